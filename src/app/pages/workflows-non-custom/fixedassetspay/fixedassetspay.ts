/*
 * Runs the page that pays for purchases and records their asset numbers. The loaded instance
 * supplies the linked requests, the purchase type and the option lists; the form supplies the
 * payment lines and the payee. Numbers are demanded and can be edited at one node only, which is
 * recognised by its name. Before an approval at the node that confirms returned money, the
 * returned amounts must equal the cost.
 */
import { Component, inject } from '@angular/core';
import { AssetPage } from '../../../forms/asset-page';
import { HIDDEN, SHOWN } from '../../../forms/field-row';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { APPROVE, STAY, bondLink } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { LineList } from '../../../forms/line-list';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { PayeeRows, payeeOf } from '../../../forms/payee-rows';
import { RecordRow } from '../../../forms/record-rows';
import { quantityAndCost } from '../../../forms/workflow-instance/line-sums';
import { compareAmounts, exactSum } from '../../../models/amounts';
import { Code, isOn, nameOf } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { PageStack } from '../../../navigation/page-stack';
import { MoneyPipe } from '../../../pipes/money';
import type { AssetPaymentLine } from './fixedAssetsPayDetail';

interface PaidLine extends AssetPaymentLine {
  project_NUM?: string;
}

interface AssetPayment {
  costSum?: Code;
  /** "Y": the applicant gets the money. */
  isPersonal?: string;
  payAim?: string;
  /**
   * Null once the payee has been switched, as toggleIsPerson drops the old account.
   */
  cbPartnerId?: Code | null;
  cbankeListId?: Code | null;
  bankName?: string;
  bankNo?: string;
  payType?: Code;
  invoice_title?: Code;
  invoice?: Code;
  payDescription?: string;
  /**
   * Null or missing means that no number was generated yet, whereas an empty text already counts
   * as one.
   */
  record_num?: string | null;
  wFormFixedassetsPayDes?: PaidLine[];
  /**
   * The amounts that came back, which beforeOpinion compares with costSum.
   */
  wFormBidBondPayDes?: { amount?: Code }[];
}

/** The flow of a purchase request that is paid here. */
interface PaidRequest {
  w_flow_instance_id?: Code;
  w_flow_noteoper_id?: Code;
  title: string;
}

/**
 * Compared literally with the node's name, so renaming the node would switch off both the editing
 * and the check of asset numbers.
 */
const NUMBERING = '行政填写资产编号';

/** Pays for what the company has bought for itself, and gives it its asset numbers. */
@Component({
  selector: 'page-fixedassetspay',
  imports: [FORM_PARTS, LineList, MoneyPipe, PayeeRows],
  providers: FLOW_ACTIONS,
  templateUrl: './fixedassetspay.html',
})
export class fixedassetspayPage extends AssetPage<AssetPayment> {
  private readonly stack = inject(PageStack);

  readonly flow: FlowForm = {
    ...STAY,
    path: 'fixedassetspay',
    showId: 25,
    store: 'query',
    flowName: '行政物资（服务）采购付款流程',
    key: 'wformFixedassetPayId',
    latePid: true,
    emptied: bondLink,
    adoptsAlways: true,
    recordNum: { member: 'record_num', column: 'recordNum', flowId: 25, optional: true },
  };

  /**
   * Repeated as members because the template cannot see imported constants.
   */
  readonly HIDDEN = HIDDEN;
  readonly SHOWN = SHOWN;
  /** How it is paid, and why. */
  readonly terms: RecordRow<AssetPayment>[] = [
    ['付款类型', 'payType', { ...this.open('payType'), ...this.choice('payTypes') }],
    [
      '发票抬头',
      'invoice_title',
      {
        ...this.open('invoice_title'),
        // Evaluated late, since isCurrent is not settled while the rows are being built.
        when: () => this.isCurrent,
        options: [
          { value: '0', text: 'Ravaz总部' },
          { value: '1', text: '分公司' },
        ],
      },
    ],
    ['发票提供情况', 'invoice', { ...this.open('invoice'), ...this.choice('invoiceStatus') }],
    ['付款缘由说明', 'payDescription', { ...this.open('payDescription'), kind: 'area' }],
  ];

  get requests() {
    // Requires a loaded instance. The linked requests sit under a different member for current
    // payments than for older ones.
    const { fixedassets, fixedassets2 } = this.instinceInfo!;
    return linesOf((this.isCurrent ? fixedassets2 : fixedassets) as PaidRequest[]);
  }

  get fixedassetsType() {
    return this.instinceInfo?.['fixedassetsType'] as string | undefined;
  }

  get lines() {
    return linesOf(this.forms?.wFormFixedassetsPayDes);
  }

  get sum() {
    return quantityAndCost(this.lines, 'subTotal');
  }

  get payAimRight() {
    // A set disableFlg overrules the right of the column, so the payee is then shown whatever the
    // node allows.
    return isOn(this.instinceInfo?.disableFlg) ? SHOWN : this.shown('selectPayAim');
  }

  /** Asset numbers are given at one node only. */
  get numbersAssets() {
    // Both conditions are needed: the right node, and the right to edit the table there.
    return this.isNumbering && this.right('aobutTrRemimburMark').edit;
  }

  private get isNumbering() {
    return this.instance?.['note_name'] === NUMBERING;
  }

  attributeOf({ attribute }: PaidLine) {
    return nameOf(attribute, this.options('assetAttributes'), 'value', 'name');
  }

  departmentOf({ deptId }: PaidLine) {
    return nameOf(deptId, this.options('horgInfos'), 'h_org_id', 'name');
  }

  viewFixedAssetsApply({ w_flow_instance_id, w_flow_noteoper_id }: PaidRequest) {
    // Opens the request with the status closed, under its own instance and task ids rather than
    // those of this payment.
    void this.stack.push('fixedassetsPage', {
      id: w_flow_instance_id,
      title: '关联行政物资（服务）采购申请查看',
      taskid: w_flow_noteoper_id,
      url: '',
      status: 'closed',
    });
  }

  toggleIsPerson(isPersonal: unknown) {
    // Writes over the payee and the bank account together, so that no account of the former payee
    // is left. "Y" puts in the proposer's name, "N" an empty one.
    Object.assign(this.forms!, payeeOf(isPersonal, this.instance?.proposername));
  }

  /**
   * The last argument fills the fields of the editor. Without the lists it could not name
   * departments and attributes, and without the type it would show only its notice.
   */
  async addBuyDetailModal(index: number) {
    await this.flowActions.editLine(
      'fixedAssetsPayDetailPage',
      this.forms!,
      'wFormFixedassetsPayDes',
      index,
      {},
      {
        horgInfos: this.options('horgInfos'),
        assetAttributes: this.options('assetAttributes'),
        fixedassetsType: this.fixedassetsType,
      },
    );
  }

  override vaildForm() {
    // Payments of the older layout are not checked at all.
    if (!this.isCurrent) return true;
    // Both getters are read once, before the check uses them. With no lines, every() is true, so
    // an empty payment does not fail for lack of asset numbers.
    const { isNumbering, lines } = this;
    return this.check([
      // An empty text is a number, too, until the flow is approved.
      [
        ({ record_num }) => (record_num ?? undefined) !== undefined,
        '请生成报销单号！',
        'recordNum',
      ],
      [() => !isNumbering || lines.every(({ fixeNumber }) => fixeNumber), '请填写资产编号！'],
    ]);
  }

  protected override beforeOpinion(oper: number) {
    // The inherited check goes first, and its refusal is final.
    if (!super.beforeOpinion(oper)) return false;
    // Other decisions, such as sending the payment back, must stay possible while the amounts
    // differ.
    if (oper !== APPROVE || this.instinceInfo?.['note_name'] !== '回款确认') return true;
    // The comparison yields 0 for equal amounts, hence the negation. Returned amounts of 0.1 and
    // 0.2 match a cost of 0.3, which plain addition would miss with 0.30000000000000004.
    const isBack = ({ wFormBidBondPayDes, costSum }: AssetPayment) =>
      !compareAmounts(exactSum(linesOf(wFormBidBondPayDes), 'amount'), costSum);
    return this.check([[isBack, '申请金额必须等于回款金额!']]);
  }
}
