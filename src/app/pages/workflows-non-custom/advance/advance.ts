import { Component } from '@angular/core';
import { AdvanceFields, advanceChecks } from '../../../forms/advance-checks';
import { FeeLines, FeeLinesPage } from '../../../forms/fee-lines-page';
import { SHOWN } from '../../../forms/field-row';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { CANCEL, ROUTED } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { shownDate } from '../../../models/local-time';
import type { Repayment } from './advanceDe';

interface Advance extends AdvanceFields {
  /** Why it takes longer than a month. */
  areReason?: string;
  wFormAdvanceFeeDeList?: Repayment[];
}

/** Asks for cash in advance, which is closed once all of it has been paid back. */
@Component({
  selector: 'page-advance',
  imports: [FeeLines, FORM_PARTS],
  providers: FLOW_ACTIONS,
  templateUrl: './advance.html',
})
export class advancePage extends FeeLinesPage<Repayment, Advance> {
  readonly flow: FlowForm = {
    ...ROUTED,
    path: 'advanceFee',
    showId: 34,
    store: 'shared',
    flowName: '暂支申请流程',
    key: 'wformAdvanceFeeId',
    opinions: { ...ROUTED.opinions, [CANCEL]: '请输入项目取消意见!' },
    recordNum: { member: 'recordNum', column: 'bao_xiao_dan_hao', flowId: 34, optional: true },
  };

  readonly fees: FeeLinesPage<Repayment, Advance>['fees'] = {
    title: '回款信息',
    list: 'wFormAdvanceFeeDeList',
    editor: 'AdvanceDePage',
    amount: 'amount',
    texts: ({ payDate, recordNum, remark }) => [shownDate(payDate), recordNum, remark],
  };

  readonly SHOWN = SHOWN;
  readonly periods = [
    { value: '0', text: '一个月以内' },
    { value: '1', text: '一个月以上' },
  ];

  override vaildForm() {
    return this.check(advanceChecks(() => this.total));
  }
}
