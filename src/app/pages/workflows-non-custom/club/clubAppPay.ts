import { Component } from '@angular/core';
import { FeeLines, FeeLinesPage } from '../../../forms/fee-lines-page';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { CANCEL, ROUTED } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { shownDate } from '../../../models/local-time';
import { ACTIVITY_TYPES, QUARTERS } from './clubActivity';
import type { ClubCost } from './clubAppPayDe';

interface ClubPayment {
  activityType?: string;
  /** The approved application of the activity. */
  title2?: string;
  moneyQuarterBegin?: string;
  moneyQuarterEnd?: string;
  activityPeople?: string;
  recordNum?: string | null;
  wFormClubPayAppDeList?: ClubCost[];
}

/** Claims what an activity of a club or a department has cost. */
@Component({
  selector: 'page-club-app-pay',
  imports: [FeeLines, FORM_PARTS],
  providers: FLOW_ACTIONS,
  templateUrl: './clubAppPay.html',
})
export class clubAppPayPage extends FeeLinesPage<ClubCost, ClubPayment> {
  readonly flow: FlowForm = {
    ...ROUTED,
    path: 'clubPayApp',
    showId: 19,
    store: 'shared',
    flowName: 'CLUB及部门活动费用申请',
    key: 'wformAdvanceFeeId',
    opinions: { ...ROUTED.opinions, [CANCEL]: '请输入项目取消意见!' },
    recordNum: { member: 'recordNum', column: 'RECORD_NUM', flowId: 19, optional: true },
  };

  readonly fees: FeeLinesPage<ClubCost, ClubPayment>['fees'] = {
    title: '报销明细信息',
    list: 'wFormClubPayAppDeList',
    editor: 'clubAppPayDePage',
    amount: 'trCost',
    texts: ({ activeProject, costDate, trQty }) => [
      `日期:${shownDate(costDate)}`,
      `活动项目:${activeProject ?? ''}`,
      `发票数量:${trQty ?? ''}`,
    ],
  };

  readonly types = ACTIVITY_TYPES;
  readonly quarters = QUARTERS;

  /** Only where the server says so. */
  override get canRemove() {
    return ['0', 'false'].includes(String(this.instinceInfo?.['readonly']));
  }

  override vaildForm() {
    return this.check([['recordNum', '报销单号不能为空!', 'RECORD_NUM']]);
  }
}
