import { Component } from '@angular/core';
import { DEAL_ACTIONS } from '../../../forms/deals/deal-form-page';
import { PURCHASE_FLOW, PurchasePage } from '../../../forms/deals/purchase-page';
import { BACK_TO_SALES, ROUTED } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { LineList } from '../../../forms/line-list';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { RecordRow } from '../../../forms/record-rows';
import { day, money } from '../../../forms/shown-rows';
import { WorkflowAttachment2Component } from '../../../forms/workflow-attachment2/workflow-attachment2';
import { amountIn } from '../../../models/amounts';
import { Check, firstMissing } from '../../../models/checks';
import { nameOf } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { ServerReply } from '../../../models/server-reply';
import { PageName } from '../../../navigation/page-registry';
import { MoneyPipe, moneyText } from '../../../pipes/money';
import { Enquiry, EnquiryLine, Supplier, isNamed, isOwn, rollUp, sidesOf } from './enquiry';

const API_GET_BUSINESS_BP = '/api/v1/workflow/businessenquiry/getNewBpInfo';

const SUPPLIER: Check<Supplier>[] = [
  ['bpName', '请输入供应商名称!'],
  ['contactPeople', '请输入联系人!'],
  ['contactInfo', '请输入联系方式!'],
  ['contactAddr', '请输入联系地址!'],
];
const WANTED: Check<EnquiryLine>[] = [
  ['productModel', '请输入规格型号!'],
  ['productName', '请输入描述!'],
  ['detailedConfig', '请输入请购详细配置!'],
  ['qty', '请输入数量!'],
  ['salesBpId', '请选择推荐厂商!'],
];
const PRICED: Check<EnquiryLine>[] = [
  ['enquiryBpId', '请选择询价确认厂商!'],
  ['univalence', '请选择询价单价!'],
  ['accountPeriod', '请输入账期(天)!'],
  ['qualityAssurance', '请输入保修期(月)!'],
];

/** Asks suppliers for their prices. Sales says what is wanted, purchasing what it costs and who gets the order. */
@Component({
  selector: 'page-businessenquiry',
  imports: [FORM_PARTS, LineList, MoneyPipe, WorkflowAttachment2Component],
  providers: DEAL_ACTIONS,
  templateUrl: './businessenquiry.html',
})
export class businessEnquiryPage extends PurchasePage<Enquiry> {
  readonly flow: FlowForm = {
    ...PURCHASE_FLOW,
    path: 'businessenquiry',
    showId: 52,
    extra: ['back_to_cg'],
    opinions: { ...ROUTED.opinions, [BACK_TO_SALES]: '请输入回退意见!' },
  };

  readonly header: RecordRow<Enquiry>[] = [
    ['采购类型', 'type', { options: () => this.options('typeList'), textKey: 'name' }],
    ['商机号', 'funnelId'],
    ['商机客户名称', 'funnelPartnerName'],
    money('采购预算', 'contractBudget'),
    ['成本类型', 'budgetType', { options: () => this.options('budgetTypeList'), textKey: 'name' }],
    [
      '是否预交付',
      'preDelivery',
      { options: () => this.options('preDeliveryList'), textKey: 'name' },
    ],
    ['交付对象', 'deliverPeople'],
    ['联系人联系方式', 'deliverPhone'],
    ['交付地址', 'deliverAddr'],
    money('询价总价', 'sumTotal'),
    day('期望询价时间', 'expEnquiryDate'),
    day('期望交付时间', 'expDeliverDate'),
    ['采购事由', 'reason'],
    ['采购建议', 'advice'],
  ];

  get sides() {
    return sidesOf(this.rightMaps.isEdit);
  }

  // Who is asked.

  /** A new supplier has its id before it is saved: lines name it by that. */
  async showBpDetailModal(index: number) {
    const fresh = index < 0 ? await this.getNewBpInfo() : {};
    if (fresh) await this.edit('businessbuyBpPage', 'wFormBusinessbuyBpList', index, fresh);
  }

  private async getNewBpInfo() {
    const reply = await this.flowActions.once(
      () =>
        this.erp.getCommonUrlInfo<(Supplier & ServerReply) | null>(API_GET_BUSINESS_BP, {
          pid: this.pid,
        }),
      (why) => this.flowActions.alert(why),
    );
    if (reply?.wFormBusinessbuyBpId) return reply;
    // A request that failed has been told.
    if (reply !== undefined) this.flowActions.alert(reply?.message || '操作失败');
    return undefined;
  }

  readonly mayDelete = (supplier: Supplier) => isOwn(supplier, this.sides);

  deleteBpLine(index: number) {
    const { wFormBusinessbuyBpList: suppliers, wFormBusinessbuyDeList: lines } = this.forms!;
    if (isNamed(suppliers![index], lines)) this.flowActions.alert('供应商已被选择，无法删除!');
    else suppliers!.splice(index, 1);
  }

  // What is wanted.

  showDetailModal(index: number) {
    const bpList = linesOf(this.forms!.wFormBusinessbuyBpList);
    return this.edit('businessbuyDeEditPage', 'wFormBusinessbuyDeList', index, {}, { bpList });
  }

  getBpNameById(id: unknown) {
    const suppliers = linesOf(this.forms!.wFormBusinessbuyBpList);
    return id ? nameOf(id, suppliers, 'wFormBusinessbuyBpId', 'bpName') : '';
  }

  /** What all lines come to, unless it is nothing. */
  get total() {
    const { sumTotal } = this.forms!;
    return amountIn(sumTotal) ? moneyText(sumTotal, '¥') : '';
  }

  private async edit(
    page: PageName,
    list: 'wFormBusinessbuyBpList' | 'wFormBusinessbuyDeList',
    index: number,
    fresh: Supplier & EnquiryLine,
    inputs: object = {},
  ) {
    const given = { ...this.rightMaps, ...inputs };
    if (await this.flowActions.editLine(page, this.forms!, list, index, fresh, given))
      this.changes.own(() => rollUp(this.forms!));
  }

  override vaildForm() {
    const { wFormBusinessbuyBpList: suppliers, wFormBusinessbuyDeList: lines } = this.forms!;
    const missing =
      (this.opens('bpList') && firstIn(suppliers, SUPPLIER)) ||
      (this.opens('salesAttach') && firstIn(lines, WANTED)) ||
      (this.opens('enquiryAttach') && firstIn(lines, PRICED));
    if (missing) this.flowActions.alert(missing);
    return !missing;
  }
}

/** What the first incomplete line lacks. */
const firstIn = <Line extends object>(lines: Line[] | undefined, checks: Check<Line>[]) =>
  linesOf(lines)
    .map((line) => firstMissing(line, checks))
    .find(Boolean);
