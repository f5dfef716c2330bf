import { Component, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { INBOX } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { LineList } from '../../../forms/line-list';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { TripPage } from '../../../forms/trip-page';
import { sumOf } from '../../../forms/workflow-instance/line-sums';
import { ListAnswer } from '../../../lists/answer';
import { amountIn } from '../../../models/amounts';
import { Code, YES_NO, nameOf, same } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { dateText, shownDate } from '../../../models/local-time';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageStack } from '../../../navigation/page-stack';
import { MoneyPipe } from '../../../pipes/money';
import type { TravelExpense } from './reimbursementDetail';
import type { ChosenTrip, TravelApplicationRow } from './tourApplySelect';

/** The trip, as its application has it, and what it has cost. */
interface Reimbursement extends Partial<
  Pick<
    TravelApplicationRow,
    'project_ID' | 'project_NUM' | 'project_NAME' | 'type' | 'w_FORM_TRAVEL_ID'
  >
> {
  /** The application's flow. */
  w_ins_id?: Code;
  start_DATE?: string | null;
  return_DATE?: string | null;
  cost_SUM?: number | string | null;
  /** Invoices. */
  qty_SUM?: number | string | null;
  /** "Y": beyond the rules, and approved all the same. */
  is_TP?: string | null;
  record_num?: string | null;
  wformTrReimbursementDeList?: TravelExpense[];
}

/** Claims what a trip has cost. */
@Component({
  selector: 'page-tour-reimbursement',
  imports: [FORM_PARTS, IonButton, LineList, MoneyPipe],
  providers: FLOW_ACTIONS,
  templateUrl: './tourReimbursement.html',
  styles: `
    ol {
      margin: 0;
      padding: 12px 16px 12px 34px;
      font-size: 13px;
      line-height: 1.6;
      color: var(--quiet-text);
    }

    p > span {
      white-space: nowrap;
    }
  `,
})
export class tourReimbursementPage extends TripPage<Reimbursement> implements OnInit {
  private readonly modals = inject(ModalPages);
  private readonly stack = inject(PageStack);
  readonly day = shownDate;

  readonly flow: FlowForm = {
    ...INBOX,
    path: 'travel',
    showId: 5,
    store: 'body',
    flowName: '差旅报销流程',
    key: 'w_FORM_TR_REIMBURSEMENT_ID',
    audit: 'small',
    lockable: true,
    recordNum: { member: 'record_num', column: 'RECORD_NUM_NOW', path: 'queryRECORD_NUMByID' },
  };

  readonly travelDeType = new ListAnswer(() =>
    this.erp.getCommonUrlInfo<{ value: Code; name: string }[]>(
      '/api/v1/workflow/travel/queryTravelDeType',
    ),
  );
  readonly YES_NO = YES_NO;
  readonly rules = [
    '差旅报销必须关联差旅申请。',
    '与项目相关的差旅，请填写项目号（LocationID）。',
    '不属于任何项目和销售的差旅，请使用 Z0000。',
    '提交后，请申请人在电脑上登录ERP，在“已处理”流程中打开本流程，用页面右下角的打印按钮打印，并按标准粘贴发票。',
    '单据须在3天内提交，逾期将被退回。',
    '超出报销规定的，由财务审核人勾选特批并退回申请人；申请人填写原因后，由事业部总经理特批。',
  ];

  override async ngOnInit() {
    const loaded = super.ngOnInit();
    void this.travelDeType.ask();
    await loaded;
  }

  /** What the trip was for. */
  get applyType() {
    return same(this.forms?.type, 1) ? '商机' : '项目';
  }

  async openSelectModal() {
    const chosen = await this.modals.open<ChosenTrip>('tourApplySelectPage');
    if (chosen?.operation === 'select') this.link(chosen.selectTravelInfo);
  }

  /** Expenses that are there already follow to the other trip, with their own days. */
  private link(trip: TravelApplicationRow) {
    const { project_ID, project_NUM, project_NAME, type, w_FORM_TRAVEL_ID } = trip;
    const lines = linesOf(this.forms!.wformTrReimbursementDeList);
    for (const line of lines) Object.assign(line, { project_ID, project_NUM });
    Object.assign(this.forms!, {
      w_ins_id: trip.w_flow_instance_id,
      project_ID,
      project_NUM,
      project_NAME,
      type,
      w_FORM_TRAVEL_ID,
      wformTrReimbursementDeList: lines,
    });
    this.start_date = dateText(trip.START_DATE);
    this.return_date = dateText(trip.RETURN_DATE);
  }

  showApplication() {
    void this.stack.push('tourApplyPage', {
      id: this.forms!.w_ins_id,
      title: '关联差旅申请查看',
      taskid: 1,
      url: '',
      status: 'closed',
    });
  }

  typeOf({ tr_TYPE }: TravelExpense) {
    return nameOf(tr_TYPE, this.travelDeType.value, 'value', 'name');
  }

  async addDetailModal(index: number) {
    const { applyType, instance, return_date, start_date, travelDeType } = this;
    const times = start_date && return_date;
    const isReady = this.check([
      ['project_NAME', '请选择关联出差申请!'],
      [({ project_NAME }) => project_NAME === 'Z0000' || times, '请先选择出发时间和回程时间!'],
    ]);
    if (!isReady) return;
    const { project_ID = '', project_NUM = '', type } = this.forms!;
    const changed = await this.flowActions.editLine(
      'reimbursementDetailPage',
      this.forms!,
      'wformTrReimbursementDeList',
      index,
      {
        COST_DATE: '',
        location: '',
        project_NUM,
        project_ID,
        tr_TYPE: '',
        tr_COST: '',
        tr_QTY: '',
        remark: '',
      },
      {
        travelDeType,
        applyTypeName: `${applyType}号`,
        h_people_id: instance?.h_people_id,
        project_ID,
        START_DATE: start_date.slice(0, 10),
        RETURN_DATE: return_date.slice(0, 10),
        type,
      },
    );
    if (changed) this.calcSum();
  }

  deleteLine(index: number) {
    this.forms!.wformTrReimbursementDeList!.splice(index, 1);
    this.calcSum();
  }

  private calcSum() {
    const lines = linesOf(this.forms!.wformTrReimbursementDeList);
    this.forms!.cost_SUM = sumOf(lines, 'tr_COST');
    this.forms!.qty_SUM = sumOf(lines, 'tr_QTY');
  }

  override vaildForm() {
    return this.check([
      ['project_NAME', '请选择关联出差申请!'],
      [({ cost_SUM }) => amountIn(cost_SUM), '请先填写报销费用!'],
      [() => this.start_date, '请选择出发时间！'],
      [() => this.return_date, '请选择回程时间！'],
      [() => this.start_date < this.return_date, '回程时间必须大于出发时间!'],
    ]);
  }

  protected override getFormParam() {
    return { ...super.getFormParam(), applyType: this.applyType };
  }
}
