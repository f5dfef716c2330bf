import { Component, inject } from '@angular/core';
import { FlowArea, FlowDate, FlowNote, FlowPick, FlowText } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { FlowMoney } from '../../../forms/flow-money';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { Answer } from '../../../lists/answer';
import { Check } from '../../../models/checks';
import { Code } from '../../../models/codes';
import { shownDate } from '../../../models/local-time';
import { ModalPages } from '../../../navigation/modal-pages';
import type { ActivityQuery, ChosenActivity } from './activitySelect';

/** One expense of a trip. */
export interface TravelExpense {
  /** The day on which it arose. */
  COST_DATE: string;
  location: string;
  project_NUM: string;
  project_ID: Code;
  tr_TYPE: Code;
  tr_COST: Code;
  /** Invoices. */
  tr_QTY: Code;
  remark: string;
}

/** Travel that serves no project and no sale. */
const NO_PROJECT = 'Z0000';

/** Edits one expense of a trip. */
@Component({
  selector: 'page-reimbursement-detail',
  imports: [FlowArea, FlowChoice, FlowDate, FlowMoney, FlowNote, FlowPick, FlowText, LineFrame],
  template: `
    <line-frame title="报销明细信息" editable (save)="saveCurrentForm()" (leave)="dismiss()">
      @if (isFree) {
        <flow-date label="费用产生日期" [begin]="START_DATE" [(value)]="form.COST_DATE" />
      } @else {
        <flow-pick label="费用产生日期" [value]="day(form.COST_DATE)" (pick)="openSelectModal()" />
      }
      <flow-text label="出差地点" [(value)]="form.location" />
      <flow-note [label]="applyTypeName" [value]="form.project_NUM" />
      <flow-choice
        label="报销类型"
        textKey="name"
        [options]="travelDeType"
        [(value)]="form.tr_TYPE"
      />
      <flow-money label="报销费用" required [(value)]="form.tr_COST" />
      <flow-text label="发票数量" type="number" [(value)]="form.tr_QTY" />
      <flow-area label="备注" placeholder="备注" [(value)]="form.remark" />
    </line-frame>
  `,
})
export class reimbursementDetailPage
  extends ModalLineEditor<TravelExpense>
  implements ActivityQuery
{
  private readonly modals = inject(ModalPages);
  readonly day = shownDate;

  travelDeType: object[] | Answer<object[]> = [];
  /** What the trip's number is called. */
  applyTypeName = '';
  h_people_id: Code = '';
  project_ID: Code = '';
  START_DATE = '';
  RETURN_DATE = '';
  type: Code = '';

  readonly checks: Check<TravelExpense>[] = [['tr_COST', '请填写报销费用!']];

  /** Other expenses arise on the day of an activity. */
  get isFree() {
    return this.form.project_NUM === NO_PROJECT;
  }

  async openSelectModal() {
    const { h_people_id, project_ID, START_DATE, RETURN_DATE, type } = this;
    const query: ActivityQuery = { h_people_id, project_ID, START_DATE, RETURN_DATE, type };
    const chosen = await this.modals.open<ChosenActivity>('activitySelectPage', query);
    if (chosen?.operation === 'select') this.form.COST_DATE = chosen.cost_date;
  }
}
