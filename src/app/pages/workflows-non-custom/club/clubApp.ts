import { Component } from '@angular/core';
import { AdvanceFields, advanceChecks } from '../../../forms/advance-checks';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { CANCEL, ROUTED } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';
import { ACTIVITY_TYPES, QUARTERS } from './clubActivity';

/** The server may also ask for the cash that was advanced. */
interface ClubActivity extends AdvanceFields {
  /** 1 within the department, 2 of the whole company. */
  activityType?: string;
  activityDate?: string;
  activityMoney?: string;
  /** The quarters whose budget bears the cost. */
  moneyQuarterBegin?: string;
  moneyQuarterEnd?: string;
  activityPeople?: string;
  activityDetail?: string;
  remark?: string;
}

/** Applies for a department's activity or a company outing. */
@Component({
  selector: 'page-club-app',
  imports: [FORM_PARTS],
  providers: FLOW_ACTIONS,
  templateUrl: './clubApp.html',
})
export class clubAppPage extends NonCustomFormPage<ClubActivity> {
  readonly flow: FlowForm = {
    ...ROUTED,
    path: 'clubapp',
    showId: 16,
    store: 'shared',
    flowName: 'CLUB&部门活动费用申请流程',
    key: 'wformAdvanceFeeId',
    opinions: { ...ROUTED.opinions, [CANCEL]: '请输入项目取消意见!' },
  };

  readonly types = ACTIVITY_TYPES;
  readonly quarters = QUARTERS;

  /** Repayments have no place in this form. */
  override vaildForm() {
    return this.check(advanceChecks(() => 0));
  }
}
