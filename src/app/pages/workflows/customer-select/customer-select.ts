import { Component, inject } from '@angular/core';
import type { ChosenCustomer, SignedCustomerRow } from '../../../forms/project/project-record';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_CUSTOMERS = '/api/v1/workflow/contract/queryCustomer';

/** Chooses one of the customers who have signed with the company. */
@Component({
  selector: 'page-customer-select',
  imports: [PickList],
  template: `
    <pick-list
      title="已签约客户信息"
      placeholder="公司名称"
      [list]="customers"
      (confirm)="page.close({ operation: 'select', row: $event })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-customer>
        <strong>公司简称:{{ customer.name }}&nbsp;&nbsp;[{{ customer.c_bpartnercode }}]</strong>
        <small>公司全称:{{ customer.name2 }}</small>
        <small>
          客户等级:{{ customer.str_customerrate }}&nbsp;&nbsp;所属行业:{{
            customer.str_c_industrycode_id
          }}
        </small>
        <small>公司地址:{{ customer.str1_avenue }}</small>
      </ng-template>
    </pick-list>
  `,
})
export class customerSelectPage {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject<ModalPage<ChosenCustomer>>(ModalPage);

  readonly customers = new PagedList<SignedCustomerRow>(
    25,
    async ({ count, posStart }, name) =>
      rowsIn(
        await this.erp.getCommonUrlInfo<SignedCustomerRow[]>(API_CUSTOMERS, {
          name,
          count,
          posStart,
        }),
      ),
    '',
  );
}
