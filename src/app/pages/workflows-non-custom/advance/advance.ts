import { Component } from '@angular/core';
import { FeeLines, FeeLinesPage } from '../../../forms/fee-lines-page';
import { SHOWN } from '../../../forms/field-row';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { CANCEL, ROUTED } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { compareAmounts } from '../../../models/amounts';
import { Code } from '../../../models/codes';
import { shownDate } from '../../../models/local-time';
import type { Repayment } from './advanceDe';

interface Advance {
  amount?: Code;
  branchType?: string;
  /** "0" within a month, "1" later. */
  returnTime?: string;
  reason?: string;
  /** Why it takes longer than a month. */
  areReason?: string;
  recordNum?: string | null;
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
    return this.check([
      ['recordNum', '报销单号不能为空!', 'bao_xiao_dan_hao'],
      [({ amount }) => Number(amount), '暂支金额不能为空!', 'amount'],
      ['branchType', '请选择暂支类型!', 'BRANCHTYPE'],
      ['returnTime', '请选择归还时间!', 'RETURN_TIME'],
      ['reason', '暂支事由不能为空!', 'reason'],
      [
        ({ amount }) => compareAmounts(amount, this.total) === 0,
        '暂支金额与回款合计金额不等，请修改',
        'trRemimburMark',
      ],
    ]);
  }
}
