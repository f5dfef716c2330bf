/*
 * Runs the expense claim form on top of meta, so setMeta has to come before any member that reads
 * meta or form. A new claim gets default values, and a saved one keeps its own. Lines are edited
 * on a pushed page or removed here, and both ways end in countLines, which writes the two totals
 * back into the form. On submitting, mayDecide first wants a claim number and then lets
 * OutlayClaims look for a problem in the lines.
 */
import { Component, inject } from '@angular/core';
import { YES_NO, isOn, nameOf } from '../../models/codes';
import { linesOf } from '../../models/lines';
import { utcDay } from '../../models/local-time';
import { OUTLAY_TYPES, OutlayDetail, ReimbursementLimit } from '../../models/outlay';
import { ServerReply } from '../../models/server-reply';
import { WorkflowMeta } from '../../models/workflow';
import { MoneyPipe } from '../../pipes/money';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { AppState } from '../../state';
import { RowsAround } from '../field-row';
import { FlowActions } from '../flow-actions';
import { FlowChoice } from '../flow-choice';
import { FlowGroup } from '../flow-group';
import { FlowRecordNum } from '../flow-record-num';
import { LineList } from '../line-list';
import { fillIn } from '../plain-record';
import { countOf, sumOf } from './line-sums';
import type { WorkflowInstanceComponent } from './meta-form';
import { OutlayClaims } from './outlay-claims';
import { dayOf, quotaText } from './outlay-quota';

const API_OUTLAY_NUM = '/api/v1/workflow/outlay/outlayNum';

interface OutlayForm {
  outlay_num?: string | null;
  /** "Y": a special approval is asked for. */
  istp?: string;
  /**
   * Derived from the lines by countLines, like the invoice count below, so a value set elsewhere
   * lasts only until the next saved or removed line.
   */
  money_count?: number;
  /** Invoices. */
  qyt_count?: number;
  wFormOutlayDetailList?: OutlayDetail[];
  [member: string]: unknown;
}

/** Claims back what an employee has paid for the company, one line for each expense. */
@Component({
  selector: 'outlay',
  imports: [FlowChoice, FlowGroup, FlowRecordNum, LineList, MoneyPipe],
  providers: [OutlayClaims],
  templateUrl: './outlay.html',
  styleUrl: './plain-form.scss',
})
export class OutlayComponent implements WorkflowInstanceComponent {
  private readonly clientId = inject(AppState).get<number>(AppState.PROP_CLIENT_ID);
  private readonly claims = inject(OutlayClaims);
  private readonly erp = inject(WorkflowProvider);
  private readonly flow = inject(FlowActions);
  private readonly frame = inject(RowsAround);
  meta!: WorkflowMeta;
  form!: OutlayForm;
  readonly YES_NO = YES_NO;
  readonly dayOf = dayOf;
  /**
   * Has to stay below clientId, because field initialisers run in order. The day is taken once,
   * when the component is created, and not anew for each line.
   */
  private readonly defaultLine: OutlayDetail = {
    ad_client_id: this.clientId,
    description: '',
    isactive: 'Y',
    outlay_date: utcDay(),
    type: '0',
  };

  setMeta(meta: WorkflowMeta) {
    this.meta = meta;
    // An absent forms object is created and stored in meta as well, so that what is entered in
    // form is also found through meta.
    this.form = meta.forms ||= {};
    if (meta.instance.w_flow_instance_id) return;
    fillIn(this.form, {
      ad_client_id: this.clientId,
      isactive: 'Y',
      istp: 'N',
      money_count: 0,
      outlay_people: meta['h_people_id'],
      qyt_count: 0,
      status: 0,
      wFormOutlayDetailList: [],
    });
  }

  setFlowOptions() {
    // Nothing is asked for before the user wants it.
  }

  /** Lines are checked where they are edited, and the quotas on submitting. */
  validMeta() {
    return true;
  }

  async mayDecide(back: boolean) {
    // Going back needs neither a number nor kept quotas, so an unfinished claim can still be
    // returned.
    if (back) return true;
    // The number is demanded only from someone who may edit that column; others could not supply
    // it and would be stuck.
    const isNumbered = () =>
      !this.may('outlay_num').edit || (this.form.outlay_num ?? null) !== null;
    if (!this.flow.check(this.form, [[isNumbered, '请生成报销单号！']])) return false;
    const problem = await this.flow.once(
      () => this.claims.findProblem(this.lines, this.limits, this.meta.instance),
      (failure) => this.flow.toast(failure),
    );
    if (problem) this.flow.alert('错误提示', problem);
    // Only an empty string lets the flow go on. After a failed request the problem is undefined:
    // no alert appears, as the failure was already toasted, and the decision is still held back.
    return problem === '';
  }

  /** Whether a column shows, and whether it can be changed. */
  may(column: string) {
    return this.frame.rightOf(column);
  }

  get readOnly() {
    return isOn(this.meta.readonly);
  }

  get editable() {
    // A read-only form still counts as editable when the user has the right to change the number
    // or the special approval, as in a step where just the number is added.
    return !this.readOnly || ['outlay_num', 'istp'].some((column) => this.may(column).edit);
  }

  get lines() {
    return linesOf(this.form.wFormOutlayDetailList);
  }

  typeName({ outlay_type }: OutlayDetail) {
    return nameOf(outlay_type, OUTLAY_TYPES);
  }

  getReimbursementLimitByDate(line: OutlayDetail) {
    return quotaText(line, this.limits);
  }

  private get limits() {
    return linesOf(this.meta['reimbursementLimitList'] as ReimbursementLimit[]);
  }

  async openLine(index: number) {
    const { readOnly } = this;
    const { instance } = this.meta;
    const saved = await this.flow.pushLine(
      'SubformOutlayPage',
      this.form,
      'wFormOutlayDetailList',
      index,
      this.defaultLine,
      { instance, readOnly },
    );
    if (saved) this.countLines();
  }

  removeLine(index: number) {
    // Works on the form only because the array that the getter returns is the form's own; a copy
    // from linesOf would leave the line in place.
    this.lines.splice(index, 1);
    this.countLines();
  }

  async getRecordNum() {
    const reply = await this.flow.once(
      () => this.erp.getCommonUrlInfo<OutlayForm & ServerReply>(API_OUTLAY_NUM),
      (failure) => this.flow.toast(failure),
    );
    // A reply without a number leaves the form's number alone and shows the reply's message, or
    // the general text if it has none.
    if (reply?.outlay_num) this.form.outlay_num = reply.outlay_num;
    // A request that failed has been told.
    else if (reply !== undefined) this.flow.toast(reply?.message || '操作失败');
  }

  private countLines() {
    // Both totals are taken afresh from all lines, so adding, changing and removing need no
    // separate arithmetic.
    this.form.money_count = sumOf(this.lines, 'outlay_money');
    this.form.qyt_count = countOf(this.lines, 'outlay_qty');
  }
}
