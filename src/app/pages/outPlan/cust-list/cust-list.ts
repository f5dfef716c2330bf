import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { Code, same } from '../../../models/codes';
import { came } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { BusinessPartner } from '../pick-lists';

const API_queryCustListInfo = '/api/v1/delivery/getCustList2Grid';

/** Gives a customer, or a carrier. */
@Component({
  selector: 'page-cust-list',
  imports: [PickList],
  template: `
    <pick-list
      [title]="title"
      [empty]="carriers ? '没有物流公司' : '没有客户'"
      [searchable]="false"
      [list]="partners"
      (confirm)="page.close({ operation: 'select', selectInfo: $event })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-partner>{{ partner.name }}</ng-template>
    </pick-list>
  `,
})
export class CustListPage {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject(ModalPage);

  /** 1 for the carriers. */
  flag: Code = 0;

  readonly partners = new PagedList(
    100,
    async () => {
      const type = this.carriers ? 'trans' : 'customer';
      const reply = came(
        await this.erp.getCommonUrlInfo<{ list?: BusinessPartner[] }>(API_queryCustListInfo, {
          type,
        }),
      );
      return { ...reply, rows: reply.list };
    },
    '',
  );

  get carriers() {
    return same(this.flag, 1);
  }

  get title() {
    return this.carriers ? '物流列表' : '客户列表';
  }
}
