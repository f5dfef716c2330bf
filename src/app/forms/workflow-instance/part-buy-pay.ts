/*
 * Extends the purchase payment form for settled spare parts. The settlement number in DIALOG_TEXT2
 * ties it together: it is sent along when the settled amounts are asked for, and handed to the two
 * detail pages. The totals of the form's own lines are worked out on each read, apart from the
 * settled amounts that the server reports.
 */
import { Component, inject } from '@angular/core';
import { FlowLink } from '../field-rows';
import { FlowGroup } from '../flow-group';
import { LineList } from '../line-list';
import { WorkFlowField } from '../../models/workflow';
import { Answer } from '../../lists/answer';
import { PageName } from '../../navigation/page-registry';
import { PageStack } from '../../navigation/page-stack';
import { MoneyPipe } from '../../pipes/money';
import type { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { FieldLine, valuesOf } from './lines-form';
import { MetaFields } from './meta-form';
import { PurchasePaymentForm, totalOf } from './purchase-payment';

const API_COUNT = '/api/v1/workflow/custom/mxcount';

/** The order of a line's fields. */
const indexOption = [
  'PAY_ID',
  'PAY_TIME',
  'PAY_CONTENT',
  'PAY_NUM',
  'TAX_RATE',
  'UNTAXED_PRICE',
  'PAY_NOTE',
] as const;

/** What was settled, in the server's words. */
interface PayCount {
  settleprice?: string;
  notaxmoney?: string;
  tprice?: string;
}

/** Asks to pay for spare parts that were settled with their supplier. */
@Component({
  selector: 'part-buy-pay',
  imports: [FlowGroup, FlowLink, LineList, MetaFields, MoneyPipe],
  templateUrl: './part-buy-pay.html',
  styleUrl: './plain-form.scss',
})
export class PartBuyPayComponent extends PurchasePaymentForm {
  private readonly stack = inject(PageStack);
  protected readonly key = 'process1000360';
  protected readonly lineEditor = 'SubformPartbuyPayPage';
  /**
   * Serves as a group of rowFields too, so it follows the order of a picked row: the title goes to
   * DIALOG_TEXT4, the first detail to DIALOG_TEXT6 and the second to DIALOG_TEXT5. The name has to
   * stay first, since the base class takes the first entry as the payee.
   */
  protected readonly payeeFields = ['DIALOG_TEXT4', 'DIALOG_TEXT6', 'DIALOG_TEXT5'];
  protected readonly rowFields = [['DIALOG_TEXT2', 'DIALOG_TEXT3'], this.payeeFields];
  /** Of the settlement that the flow was opened with. */
  private readonly settled = new Answer(() =>
    this.workflowProvider.getCommonUrlInfo<PayCount>(API_COUNT, { jsdh: String(this.payNo ?? '') }),
  );

  override setFlowOptions(workflowProvider: WorkflowProvider) {
    super.setFlowOptions(workflowProvider);
    // Asked after the call to super, because the request goes through workflowProvider.
    void this.settled.ask();
  }

  get payCount() {
    return this.settled.value;
  }

  get moneyCount() {
    return totalOf(this.lines, 'PAY_NUM');
  }

  get noTaxCount() {
    return totalOf(this.lines, 'UNTAXED_PRICE');
  }

  show(line: FieldLine) {
    return valuesOf(line, indexOption);
  }

  openSettleDetail() {
    this.openReference('SettleDetailPage');
  }

  openDocumentDetail() {
    this.openReference('DocumentDetailPage');
  }

  protected override takeRow(field: WorkFlowField) {
    super.takeRow(field);
    // DIALOG_TEXT1 is in no group of rowFields, so super fills nothing for it. Its shown text
    // becomes the id of the picked row.
    if (field.sql === 'DIALOG_TEXT1') field.text = String(field.paramid);
  }

  private get payNo() {
    return this.field('DIALOG_TEXT2')?.value;
  }

  private openReference(page: PageName) {
    void this.stack.push(page, { payNo: this.payNo });
  }
}
