import { Component, inject } from '@angular/core';
import { PagedList, pageOf } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_CUSTOMERS = '/api/v1/workflow/contract/queryCustomer';

/** A customer who has signed with the company, in the server's words. */
interface SignedCustomerRow {
  c_bpartner_id: number | string;
  c_bpartnercode: string;
  /** As colleagues call it, and in full. */
  name: string;
  name2: string;
  str_customerrate: string;
  str_c_industrycode_id: string;
  str1_avenue: string;
}

/** Chooses one of the customers who have signed with the company. */
@Component({
  selector: 'page-customer-select',
  imports: [PickList],
  template: `
    <pick-list
      title="已签约客户信息"
      placeholder="公司名称"
      key="c_bpartner_id"
      missing="请选择一条记录"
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
  readonly page =
    inject<ModalPage<{ operation: 'cancel' } | { operation: 'select'; row: SignedCustomerRow }>>(
      ModalPage,
    );

  readonly customers = new PagedList<SignedCustomerRow>(
    25,
    async ({ count, posStart }, name) =>
      pageOf(
        await this.erp.getCommonUrlInfo<SignedCustomerRow[]>(API_CUSTOMERS, {
          name,
          count,
          posStart,
        }),
        { count, posStart },
      ),
    '',
  );
}
