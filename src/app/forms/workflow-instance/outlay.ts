import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { FieldRight } from '../../models/flow';
import { FlowChoice } from '../flow-choice';
import { FlowText } from '../field-rows';
import { FlowActions } from '../flow-actions';
import { FlowGroup } from '../flow-group';
import { LineList } from '../line-list';
import { fillIn } from '../plain-record';
import { nameOf } from '../../models/codes';
import { linesOf } from '../../models/lines';
import { OUTLAY_TYPES, OutlayDetail, ReimbursementLimit } from '../../models/outlay';
import { WorkflowMeta } from '../../models/workflow';
import { readable } from '../../navigation/messages';
import { MoneyPipe } from '../../pipes/money';
import type { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { AppState } from '../../state';
import { countOf, sumOf } from './line-sums';
import type { WorkflowInstanceComponent } from './meta-form';
import { quotaText } from './outlay-quota';

const API_OUTLAY_NUM = '/api/v1/workflow/outlay/outlayNum';

interface OutlayForm {
  outlay_num?: string | null;
  /** "Y": a special approval is asked for. */
  istp?: string;
  money_count?: number;
  /** Invoices. */
  qyt_count?: number;
  wFormOutlayDetailList?: OutlayDetail[];
  [member: string]: unknown;
}

/** Claims back what an employee has paid for the company, one line for each expense. */
@Component({
  selector: 'outlay',
  imports: [FlowChoice, FlowGroup, FlowText, IonButton, LineList, MoneyPipe],
  templateUrl: './outlay.html',
  styleUrl: './plain-form.scss',
})
export class OutlayComponent implements WorkflowInstanceComponent {
  private readonly clientId = inject(AppState).get<number>(AppState.PROP_CLIENT_ID);
  private readonly flow = inject(FlowActions);
  private workflowProvider!: WorkflowProvider;
  meta!: WorkflowMeta;
  form!: OutlayForm;
  numberRight!: FieldRight;
  specialRight!: FieldRight;
  readonly yesNo = [
    { value: 'Y', text: '是' },
    { value: 'N', text: '否' },
  ];
  private readonly defaultLine: OutlayDetail = {
    ad_client_id: this.clientId,
    description: '',
    isactive: 'Y',
    outlay_date: new Date().toISOString().slice(0, 10),
    type: '0',
  };

  setMeta(meta: WorkflowMeta) {
    this.meta = meta;
    this.form = meta.forms ??= {};
    this.numberRight = this.rightOf('outlay_num');
    this.specialRight = this.rightOf('istp');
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

  setFlowOptions(workflowProvider: WorkflowProvider) {
    this.workflowProvider = workflowProvider;
  }

  /** Lines are checked where they are edited, and the quotas on submitting. */
  validMeta() {
    return true;
  }

  get lines() {
    return linesOf(this.form.wFormOutlayDetailList);
  }

  typeName({ outlay_type }: OutlayDetail) {
    return nameOf(outlay_type, OUTLAY_TYPES);
  }

  getReimbursementLimitByDate(line: OutlayDetail) {
    return quotaText(line, (this.meta['reimbursementLimitList'] ?? []) as ReimbursementLimit[]);
  }

  async openLine(index: number) {
    const { instance, readonly: readOnly } = this.meta;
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
    this.lines.splice(index, 1);
    this.countLines();
  }

  async getRecordNum() {
    try {
      const reply = await this.workflowProvider.getCommonUrlInfo<OutlayForm>(API_OUTLAY_NUM);
      if (reply.outlay_num) this.form.outlay_num = reply.outlay_num;
    } catch (failure) {
      console.warn('record number', readable(failure));
    }
  }

  private countLines() {
    this.form.money_count = sumOf(this.lines, 'outlay_money');
    this.form.qyt_count = countOf(this.lines, 'outlay_qty');
  }

  private rightOf(column: string): FieldRight {
    const rights = (this.meta['columnList'] ?? []) as (FieldRight & { name: string })[];
    const right = rights.filter(({ name }) => name === column).at(-1);
    return { view: !!right?.view, edit: !!right?.edit };
  }
}
