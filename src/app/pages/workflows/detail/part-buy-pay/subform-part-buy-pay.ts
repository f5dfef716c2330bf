import { Component } from '@angular/core';
import { FieldLine, FieldLineEditor } from '../../../../forms/line-editor';

/** Edits one item of a payment for spare parts. */
@Component({
  selector: 'page-subform-part-buy-pay',
  imports: [FieldLine],
  template: '<field-line [editor]="this" />',
})
export class SubformPartbuyPayPage extends FieldLineEditor {}
