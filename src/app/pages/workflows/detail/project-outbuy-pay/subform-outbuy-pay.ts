import { Component } from '@angular/core';
import { FieldChange } from '../../../../forms/workflow-field/ad-field';
import { FieldLine, FieldLineEditor } from '../../../../forms/line-editor';
import { product } from '../../../../models/amounts';
import { WorkFlowField } from '../../../../models/workflow';

/** Edits one bought item of a payment and works out its total. */
@Component({
  selector: 'page-subform-outbuy-pay',
  imports: [FieldLine],
  template: '<field-line [editor]="this" />',
})
export class SubformOutbuyPayPage extends FieldLineEditor {
  override changeField(change: FieldChange, field: WorkFlowField) {
    if (field.sql !== 'TOTAL') super.changeField(change, field);
    const total = this.field('TOTAL');
    if (!total || (field.sql !== 'PAY_NUM' && field.sql !== 'UNIT_PRICE')) return;
    const amount = lineTotal(this.field('PAY_NUM')?.value, this.field('UNIT_PRICE')?.value);
    total.value = amount;
    total.hasError = amount !== '' && amount <= 0;
  }
}

/** Exact, and rounded only where it is shown. Without a quantity or a price there is none. */
export function lineTotal(quantity: unknown, price: unknown) {
  return quantity && price ? product(quantity, price) : '';
}
