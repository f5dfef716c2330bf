import { Directive } from '@angular/core';
import { ROUTED } from '../flow-traits';
import { FlowForm } from '../non-custom-form-page';
import { DealFormPage } from './deal-form-page';

/** What an enquiry and a purchase request are at the server. */
export const PURCHASE_FLOW = {
  ...ROUTED,
  store: 'shared',
  key: 'wFormBusinessbuyId',
  flowName: '业务类物资服务采购申请流程',
} satisfies Partial<FlowForm>;

/** Columns that are filled in before a decision is thought about. */
const FIRST = ['generateRequisitions', 'mWarehouseId', 'pn'];

/** A form on the way to a purchase: the enquiry and the request. */
@Directive()
export abstract class PurchasePage<Fields extends object> extends DealFormPage<Fields> {
  protected override beforeOpinion(oper: number) {
    const complete = !FIRST.some((column) => this.opens(column)) || this.vaildForm();
    return complete && super.beforeOpinion(oper);
  }
}
