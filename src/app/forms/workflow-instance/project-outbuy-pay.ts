/*
 * Extends the purchase payment form for outside purchases of a project and ties it to
 * AdvanceFunding. setMeta fills in first choices and then hands the funding its fields; validMeta
 * and mayDecide bring the funding in again before the form leaves. Picked rows are spread by the
 * base class according to rowFields, with the approver's id added here.
 */
import { Component, inject } from '@angular/core';
import { LineList } from '../line-list';
import { isThere } from '../../models/codes';
import { WorkFlowField, WorkflowMeta } from '../../models/workflow';
import { MoneyPipe } from '../../pipes/money';
import { AdvanceFunding } from './advance-funding';
import { FieldLine, valuesOf } from './lines-form';
import { MetaFields } from './meta-form';
import { ProjectFigures } from './project-figures';
import { PurchasePaymentForm, totalOf } from './purchase-payment';

/** The order of a line's fields. */
const indexOption = [
  'PAY_INDEX',
  'PRODUCT_NAME',
  'PAY_NUM',
  'PRODUCT_TYPE',
  'INVOICE_NUM',
  'UNIT_PRICE',
  'TOTAL',
  'REMARK',
] as const;

/** By wire, invoice at hand, for deduction; advance funding has to be chosen. */
const FIRST_CHOICES = { SELECT2: '2', SELECT3: '1', SELECT4: '3', SELECT6: '3' };

/** Asks to pay for what was bought outside for a project. */
@Component({
  selector: 'project-outbuy-pay',
  imports: [LineList, MetaFields, MoneyPipe, ProjectFigures],
  providers: [AdvanceFunding],
  templateUrl: './project-outbuy-pay.html',
})
export class ProjectOutBuyPayComponent extends PurchasePaymentForm {
  private readonly funding = inject(AdvanceFunding);
  protected readonly key = 'process1000200';
  protected readonly lineEditor = 'SubformOutbuyPayPage';
  protected readonly payeeFields = ['DIALOG_TEXT4', 'DIALOG_TEXT5', 'DIALOG_TEXT6'];
  /**
   * The order is that of the picked row: title first, then its details. DIALOG_TEXT7 is in the
   * payee's group but not in payeeFields, so a contract is still filled in when a person is paid.
   */
  protected readonly rowFields = [
    ['DIALOG_TEXT1', 'DIALOG_TEXT11', 'DIALOG_TEXT10'],
    // With the number of the purchase contract.
    ['DIALOG_TEXT4', 'DIALOG_TEXT5', 'DIALOG_TEXT7', 'DIALOG_TEXT6'],
    ['DIALOG_TEXT9'],
    ['DIALOG_TEXT2'],
  ];

  override setMeta(meta: WorkflowMeta) {
    super.setMeta(meta);
    for (const [sql, choice] of Object.entries(FIRST_CHOICES)) {
      const field = this.field(sql);
      // Fills only what is empty, so a choice that was saved stays. It has to precede
      // funding.open, which is handed SELECT6.
      if (field && !isThere(field.value)) field.value = choice;
    }
    this.funding.open(meta, {
      choice: this.field('SELECT6'),
      amount: this.field('NUMBERBOX3'),
      rest: this.field('TEXT15'),
    });
  }

  override validMeta() {
    if (!super.validMeta()) return false;
    // Looks at the first line only and wants one filled value in it; a form without lines is
    // refused too.
    if (!this.lines[0]?.some(({ value }) => value)) {
      this.flow.toast('付款事项不能为空');
      return false;
    }
    this.funding.forgetOldRest();
    return true;
  }

  mayDecide(back: boolean) {
    if (!back) return this.funding.mayDecide();
    this.funding.forgetOldRest();
    return true;
  }

  get payItemTotal() {
    return totalOf(this.lines, 'TOTAL');
  }

  show(line: FieldLine) {
    return valuesOf(line, indexOption);
  }

  protected override takeRow(field: WorkFlowField) {
    // super puts the approver's name into DIALOG_TEXT2, so the id needs a field of its own.
    super.takeRow(field);
    // The flow goes to the approver by id.
    if (field.sql === 'DIALOG_TEXT2') this.fill({ DIALOG_TEXT3: field.paramid });
  }
}
