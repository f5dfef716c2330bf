/*
 * Runs the page on which a purchase request is drawn up, approved and ordered. The loaded form
 * holds two lists, requests and orders, tied by the key wformFixedassetDeId, and the page edits
 * both through modal editors. A change to the requests recomputes the budget costSum, whereas
 * orders leave it alone. An order needs its request first, so adding one opens a chooser before
 * the editor. The flag isCurrent separates today's layout from that of earlier years, which has
 * its own rows and checks and keeps its stored budget.
 */
import { Component, inject } from '@angular/core';
import { AssetPage } from '../../../forms/asset-page';
import { SHOWN } from '../../../forms/field-row';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { BACK, CANCEL, STAY, bondLink } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { LineList } from '../../../forms/line-list';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { RecordRow } from '../../../forms/record-rows';
import { completeSum, quantityAndCost } from '../../../forms/workflow-instance/line-sums';
import { beginsWithAmount } from '../../../models/amounts';
import { Code, same } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { ModalPages } from '../../../navigation/modal-pages';
import { MoneyPipe, moneyText } from '../../../pipes/money';
import type { RequestLine } from './buyDetail';
import type { OrderLine } from './orderDetail';
import type { PurchaseLine } from './purchaseLine';
import type { ChosenRequest } from './selectFixedassets';

/** What was bought by a request of earlier years. */
interface FormerLine extends RequestLine {
  purchaseDate?: string;
  reason?: string;
  information?: string;
  paymentPercentage?: Code;
}

interface PurchaseRequest {
  type?: Code;
  /** The budget: what all requested lines are expected to cost. */
  costSum?: Code;
  /**
   * Holds either a bare day of ten characters or a day with a time; getFormParam brings the former
   * into the longer form.
   */
  etc_date?: string;
  receiveby?: string;
  receivephone?: string;
  receiveaddr?: string;
  reason?: string;
  advice?: string;
  wFormFixedassetsDeList?: RequestLine[];
  wFormFixedassetsOrderList?: OrderLine[];
  record_num?: string;
  /** Requests of earlier years. */
  procurement?: Code;
  companyId?: Code;
  kavSum?: Code;
  kavConfigure?: string;
}

/**
 * Start values for a new line in both editors. Spreading them gives each new line its own object.
 * The total starts empty, too, so a line counts as incomplete until a total is there.
 */
const EMPTY = {
  specifications: '',
  assetName: '',
  detailedConfig: '',
  univalence: '',
  qty: '',
  total: '',
  brand: '',
  accountPeriod: '',
  qualityAssurance: '',
};

const REASON_NEEDED = '打回必须填写审批意见';

/** Requests what the company needs for itself, until it is ordered. */
@Component({
  selector: 'page-fixedassets',
  imports: [FORM_PARTS, LineList, MoneyPipe],
  providers: FLOW_ACTIONS,
  templateUrl: './fixedassets.html',
})
export class fixedassetsPage extends AssetPage<PurchaseRequest> {
  private readonly modals = inject(ModalPages);

  readonly flow: FlowForm = {
    ...STAY,
    path: 'fixedassets',
    showId: 25,
    store: 'query',
    flowName: '行政物资（服务）采购申请流程',
    key: 'wformFixedassetId',
    latePid: true,
    // The arrow reads isCurrent when it is called, because the form is not loaded yet while this
    // object is built.
    emptied: (forms) => (this.isCurrent ? [] : bondLink(forms)),
    extra: ['tocg'],
    adoptsAlways: true,
    opinions: { [BACK]: REASON_NEEDED, [CANCEL]: REASON_NEEDED },
    recordNum: { member: 'record_num', column: 'recordNum', flowId: 25, optional: true },
  };

  /**
   * The budget has a function in place of a member name, so it is shown as text and not typed in;
   * calcBuySum sets it. The advice is governed by the column advice2 here, but by advice in
   * formerRows.
   */
  readonly rows: RecordRow<PurchaseRequest>[] = [
    ['采购类型', 'type', { ...this.open('type'), ...this.choice('typeList') }],
    ['采购预算', ({ costSum }) => moneyText(costSum, '¥')],
    ['期望交付时间', 'etc_date', { ...this.open('etc_date'), kind: 'date' }],
    ['领用人', 'receiveby', this.open('receiveby')],
    ['联系方式', 'receivephone', this.open('receivephone')],
    ['收货地址', 'receiveaddr', this.open('receiveaddr')],
    ['采购事由', 'reason', { ...this.open('reason'), kind: 'area' }],
    ['采购建议', 'advice', { ...this.open('advice2'), kind: 'area' }],
  ];

  /** Requests of earlier years, which nobody starts any more. */
  readonly formerRows: RecordRow<PurchaseRequest>[] = [
    [
      '总金额(元)',
      ({ costSum }) => moneyText(costSum, '¥'),
      { kind: 'note', right: () => this.right('payType') },
    ],
    [
      '采购方式',
      'procurement',
      {
        column: 'procurement',
        options: [
          { value: '1', text: '当地行政采购' },
          { value: '2', text: '总部行政采购' },
        ],
      },
    ],
    ['采购建议', 'advice', { column: 'advice', kind: 'area' }],
    ['地方行政归属', 'companyId', { column: 'companyId', ...this.choice('horgInfos') }],
    ['总部采购金额', 'kavSum', { column: 'kavSum' }],
    ['详细配置', 'kavConfigure', { column: 'kavConfigure', kind: 'area' }],
  ];

  /** The request whose lines stand out. */
  private currentWformFixedassetDeId: Code = '';

  protected override afterLoad() {
    // Older requests keep the budget they were stored with, since their sum is not recomputed from
    // the lines.
    if (this.isCurrent) this.calcBuySum();
  }

  get requests() {
    return linesOf(this.forms?.wFormFixedassetsDeList);
  }

  /**
   * The same lines under a wider type: the additional members are optional, so no conversion is
   * needed.
   */
  get formerLines(): FormerLine[] {
    return this.requests;
  }

  get orders() {
    return linesOf(this.forms?.wFormFixedassetsOrderList);
  }

  /**
   * Quantity and cost for display; the form's own budget is kept apart, in costSum.
   */
  get buySum() {
    return quantityAndCost(this.requests, 'total');
  }

  get orderSum() {
    return quantityAndCost(this.orders, 'total');
  }

  /** Only the last node numbers a request. */
  get numberRight() {
    // A reviewer without any action left cannot number the request, so the column's right matters
    // only while actions exist.
    return this.isReview && this.actions.length ? this.shown('recordNum') : SHOWN;
  }

  get showsNumber() {
    return this.isReview || !!this.forms?.record_num;
  }

  /** A request and its orders belong together; what is not stored yet belongs to nothing. */
  readonly isMarked = ({ wformFixedassetDeId }: PurchaseLine) =>
    !!wformFixedassetDeId && same(wformFixedassetDeId, this.currentWformFixedassetDeId);

  async addBuyDetailModal(index: number) {
    // Marking comes before the check of rights, so a user who may not edit can still tap a request
    // to see its orders. A negative index finds no line and clears the mark.
    this.currentWformFixedassetDeId = this.requests[index]?.wformFixedassetDeId ?? '';
    if (!this.right('aobutTrRemimburMark').edit) return;
    const changed = await this.flowActions.editLine(
      'buyDetailPage',
      this.forms!,
      'wFormFixedassetsDeList',
      index,
      { ...EMPTY, contactInfo: '' },
    );
    // A new price or quantity changes the total of the line, and the budget would go stale without
    // this.
    if (changed) this.calcBuySum();
  }

  deleteRequest(index: number) {
    this.requests.splice(index, 1);
    this.calcBuySum();
  }

  /** The budget stays as it is while a line has no total, or an approval would shrink it. */
  private calcBuySum() {
    // Totals of 100 and 50 give a budget of 150; with 100 and a missing total the sum is NaN, and
    // costSum keeps its former value.
    const sum = completeSum(this.requests, 'total');
    if (!Number.isNaN(sum)) this.forms!.costSum = sum;
  }

  async addOrderDetailModal(index: number) {
    const request = await this.requestOf(index);
    // Only undefined means that the choice was given up. An empty key is a valid answer: it stands
    // for a chosen request that has not been stored yet.
    if (request === undefined) return;
    this.currentWformFixedassetDeId = request;
    if (!this.right('tableOrderMark').edit) return;
    await this.flowActions.editLine(
      'orderDetailPage',
      this.forms!,
      'wFormFixedassetsOrderList',
      index,
      { wformFixedassetDeId: request, ...EMPTY, paymentPercentage: '', description: '' },
    );
  }

  /** What is ordered anew is ordered for a request, which the user chooses first. */
  private async requestOf(index: number) {
    // A line that exists already knows its request, so nobody is asked; a negative index stands
    // for a new order.
    if (index >= 0) return this.orders[index].wformFixedassetDeId ?? '';
    const chosen = await this.modals.open<ChosenRequest>('selectFixedassetsPage', {
      wFormFixedassetsDeList: this.requests,
    });
    // Closing without any result is treated like the cancel operation.
    return chosen?.operation === 'select' ? chosen.wformFixedassetDeId : undefined;
  }

  deleteOrder(index: number) {
    // No sum follows, because the budget depends on the requests alone.
    this.orders.splice(index, 1);
  }

  override vaildForm() {
    if (!this.isCurrent) return this.validFormer();
    // The orders carry the column tableOrderMark, so they are demanded only where the user can
    // edit that column. The rows without a column do not depend on a right.
    return this.check([
      ['type', '请选择采购类型!'],
      ['etc_date', '请选择期望交付时间!'],
      ['receiveby', '请输入领用人!'],
      ['receivephone', '请输入联系方式!'],
      ['receiveaddr', '请输入收货地址!'],
      ['reason', '请输入采购事由!'],
      ['advice', '请输入采购建议!'],
      [() => this.requests.length, '请增加请购明细信息!'],
      [() => this.orders.length, '请增加订单明细信息!', 'tableOrderMark'],
    ]);
  }

  private validFormer() {
    // At other nodes an older request passes unchecked, as these three members are filled in by
    // the purchasing department's confirmation.
    if (this.instinceInfo?.nodename !== '采购部确认') return true;
    return this.check([
      ['companyId', '地方行政归属必填', 'companyId'],
      [({ kavSum }) => beginsWithAmount(kavSum), '总部采购金额必填', 'kavSum'],
      ['kavConfigure', '请填写详细配置', 'kavConfigure'],
    ]);
  }

  /** A day that was chosen here has no time yet. */
  protected override getFormParam() {
    const form = super.getFormParam();
    const { etc_date } = this.forms!;
    // "2021-05-06" has ten characters and is sent as "2021-05-06 00:00:00"; a longer text is sent
    // unchanged. The form in memory keeps the short day, because the result is a copy.
    return etc_date?.length === 10 ? { ...form, etc_date: `${etc_date} 00:00:00` } : form;
  }
}
