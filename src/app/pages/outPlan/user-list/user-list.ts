import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { came } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { Receiver } from '../pick-lists';

const API_queryUserListInfo = '/api/v1/delivery/getUserList';

/** Gives the colleague who receives a parcel. */
@Component({
  selector: 'page-user-list',
  imports: [PickList],
  template: `
    <pick-list
      title="接收人列表"
      placeholder="工号/姓名"
      cancel="clear"
      empty="没有符合条件的人员"
      [list]="users"
      (confirm)="page.close({ operation: 'select', selectInfo: $event })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-user>
        {{ user.lastname }}{{ user.firstname }} (工号:{{ user.jobcardno }})
      </ng-template>
    </pick-list>
  `,
})
export class UserListPage {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject(ModalPage);

  readonly users = new PagedList(
    20,
    async (page, clause) => {
      const reply = came(
        await this.erp.getCommonUrlInfo<{
          result?: Receiver[];
          totalCount?: number;
        }>(API_queryUserListInfo, { head: 1, clause, ...page }),
      );
      return { ...reply, rows: reply.result };
    },
    '',
  );
}
