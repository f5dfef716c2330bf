import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { Code } from '../../../models/codes';
import { ServerReply, came } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { ZudeProvider } from '../../../providers/zude/zude-provider';

const API_USER_SEARCH = '/api/v1/ticket/userSearch';

interface Engineer {
  userId: Code;
  userRealname: string;
}

/** Chooses who helps with a ticket, among the engineers of one kind of support. */
@Component({
  selector: 'page-zude-user-select',
  imports: [PickList],
  template: `
    <pick-list
      title="选择工程师"
      placeholder="请输入用户名"
      empty="没有符合条件的工程师"
      [list]="list"
      (confirm)="selectUser($event)"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-row>{{ row.userRealname }}</ng-template>
    </pick-list>
  `,
})
export class ZudeUserSelectPage {
  private readonly zude = inject(ZudeProvider);
  readonly page = inject<ModalPage<object>>(ModalPage);
  skill_support_type = '';

  /** All of them come at once. */
  readonly list = new PagedList<Engineer>(
    Infinity,
    async (_page, keyword) => {
      const query = { skillTypeId: this.skill_support_type, keyword };
      const reply = came(
        await this.zude.getCommonUrlInfo<ServerReply & { support_engineer?: Engineer[] }>(
          API_USER_SEARCH,
          query,
        ),
      );
      return { ...reply, rows: reply.support_engineer };
    },
    '',
  );

  selectUser({ userId, userRealname }: Engineer) {
    void this.page.close({ operation: 'select', userId, userRealname });
  }
}
