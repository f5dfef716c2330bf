import { NgTemplateOutlet } from '@angular/common';
import { Component, OnInit } from '@angular/core';
import { DEAL_ACTIONS } from '../../../forms/deals/deal-form-page';
import { PURCHASE_FLOW, PurchasePage } from '../../../forms/deals/purchase-page';
import { FORM_PARTS } from '../../../forms/form-parts';
import { LineList } from '../../../forms/line-list';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { RecordRow } from '../../../forms/record-rows';
import { money } from '../../../forms/shown-rows';
import { WorkflowAttachment2Component } from '../../../forms/workflow-attachment2/workflow-attachment2';
import { ProjectFigures } from '../../../forms/workflow-instance/project-figures';
import { ListAnswer } from '../../../lists/answer';
import { exactSum } from '../../../models/amounts';
import { same } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { MoneyPipe, moneyText } from '../../../pipes/money';
import { LinkedContract, PurchaseRequest } from './purchase-request';

const API_CONTRACTS = '/api/v1/workflow/businessbuy/contractpurInfoByBusinessbuyId';

/** -1 stands for a request without an enquiry. */
const enquiryNumber = ({ enquiryId }: PurchaseRequest) => {
  if (Number(enquiryId) === -1) return '未询价';
  return Number(enquiryId) > 0 ? enquiryId : '';
};

/** Asks to buy goods or services: which products, from whom, and for which warehouse. */
@Component({
  selector: 'page-businessbuy',
  imports: [
    FORM_PARTS,
    LineList,
    MoneyPipe,
    NgTemplateOutlet,
    ProjectFigures,
    WorkflowAttachment2Component,
  ],
  providers: DEAL_ACTIONS,
  templateUrl: './businessbuy.html',
  // As the figures around it.
  styles: `
    flow-link {
      color: var(--ion-color-danger);
    }
  `,
})
export class businessbuyPage extends PurchasePage<PurchaseRequest> implements OnInit {
  readonly flow: FlowForm = { ...PURCHASE_FLOW, path: 'businessbuy', showId: 51 };

  readonly header: RecordRow<PurchaseRequest>[] = [
    ['采购类型', 'type', { options: () => this.options('typeList'), textKey: 'name' }],
    ['项目号', 'projectNum'],
    money('预估总金额', 'sumTotal'),
    ['询价单号', enquiryNumber],
    ['采购事由', 'reason'],
    ['采购建议', 'advice'],
    [
      '是否生成请购单',
      'generateRequisitions',
      {
        column: 'generateRequisitions',
        options: () => this.answers,
        textKey: 'name',
      },
    ],
    [
      '请购单库房',
      'mWarehouseId',
      {
        column: 'mWarehouseId',
        options: () => this.warehouses,
        valueKey: 'm_warehouse_id',
        textKey: 'name',
      },
    ],
  ];

  private answers?: object[];
  private warehouses?: object[];

  /** The contracts that were made of it. */
  readonly contracts = new ListAnswer(() =>
    this.erp.getCommonUrlInfo<LinkedContract[]>(API_CONTRACTS, { w_flow_instanceid: this.id }),
  );

  override async ngOnInit() {
    void this.contracts.ask();
    await super.ngOnInit();
  }

  /** Each choice can be taken back. */
  protected override afterLoad() {
    const name = '请选择';
    this.answers = [{ value: '', name }, ...linesOf(this.options('preDeliveryList'))];
    this.warehouses = [{ m_warehouse_id: '', name }, ...linesOf(this.options('mWareHouseList'))];
  }

  /** The code of the project; 0 stands for none. */
  get projectCode() {
    const { contractId } = this.forms!;
    return same(contractId, 0) ? '' : String(contractId ?? '');
  }

  get contractpurSum() {
    return `¥${exactSum(linesOf(this.contracts.value), 'money')}`;
  }

  async showContracts() {
    const valueList = await this.flowActions.need(this.contracts);
    if (!valueList) return;
    if (!linesOf(valueList).length) return this.flowActions.toast('没有关联的采购合同');
    const labelDefList = this.templates.FORM_CONTRACT_PUR_REQUEST_NO;
    await this.stack.push('projectCommonListPage', { valueList, labelDefList });
  }

  // The two lists.

  async showDetailModal(index: number) {
    const { forms, flowActions } = this;
    const list = 'wFormBusinessbuyDeList';
    if (await flowActions.editLine('businessbuyDePage', forms!, list, index, {}, this.rightMaps))
      this.changes.own(() => (forms!.sumTotal = exactSum(forms![list], 'total')));
  }

  showPurDetailModal(index: number) {
    const list = 'wFormBusinessbuyPurList';
    const page = 'businessbuyPurEditPage';
    return this.flowActions.editLine(page, this.forms!, list, index, {}, this.rightMaps);
  }

  deletePurLine(index: number) {
    this.forms!.wFormBusinessbuyPurList!.splice(index, 1);
  }

  get purSumTotal() {
    const sum = exactSum(linesOf(this.forms!.wFormBusinessbuyPurList), 'total');
    return sum > 0 ? moneyText(sum, '¥') : '';
  }

  override vaildForm() {
    return this.check([
      ['generateRequisitions', '请选择是否生成请购单!', 'generateRequisitions'],
      [
        ({ generateRequisitions, mWarehouseId }) => generateRequisitions !== 'Y' || mWarehouseId,
        '请选择本地库房!',
        'mWarehouseId',
        '请购单库房',
      ],
      [
        ({ wFormBusinessbuyDeList }) =>
          linesOf(wFormBusinessbuyDeList).every(({ productId }) => productId),
        '请选择明细中的采购产品名!',
        'pn',
      ],
      [
        ({ wFormBusinessbuyPurList }) => linesOf(wFormBusinessbuyPurList).length,
        '请增加采购明细!',
        'purEdit',
      ],
    ]);
  }
}
