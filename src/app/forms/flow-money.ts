import { Component, DoCheck, inject, model } from '@angular/core';
import { CurrencyFormatterDirective } from '../directives/currency-formatter';
import { Written } from '../directives/written';
import { halfWidth } from '../models/typed';
import { RMBPipe } from '../pipes/rmb';
import { FieldRow, FlowRow } from './field-row';

/** An amount of money: `<flow-money label="付款金额" [(value)]="form.pay" />`. */
@Component({
  selector: 'flow-money',
  imports: [CurrencyFormatterDirective, FlowRow, Written],
  template: `
    @let right = may;
    @if (right.view) {
      <flow-row [row]="this">
        @if (right.edit) {
          <input
            CurrencyFormatter
            #amount
            inputmode="decimal"
            placeholder="请输入"
            [attr.aria-label]="label()"
            [written]="shown"
            (input)="type(amount, $any($event).isComposing)"
            (compositionend)="type(amount)"
            (blur)="shown = amountText"
          />
        } @else {
          <span class="text">{{ amountText }}</span>
        }
      </flow-row>
    }
  `,
})
export class FlowMoney extends FieldRow implements DoCheck {
  private readonly money = inject(RMBPipe);
  readonly value = model<unknown>();
  /** What stands in the field: the amount as money, or what the user has typed of it. */
  shown = '';
  private held: unknown;

  ngDoCheck() {
    const value = this.value();
    if (value === this.held) return;
    this.held = value;
    this.shown = this.amountText;
  }

  get amountText() {
    return this.value() ? this.money.transform(this.value()) : '';
  }

  type(input: HTMLInputElement, composing = false) {
    const text = amountOf(input.value);
    this.held = typedAmount(text);
    this.value.set(this.held);
    // A keyboard that is still composing would write its letters once more.
    if (composing) return;
    if (text !== input.value) {
      const caret = amountOf(input.value.slice(0, input.selectionEnd!)).length;
      input.value = text;
      input.setSelectionRange(caret, caret);
    }
    this.shown = text;
  }
}

/** What belongs to no amount, such as a pasted 元, does not stay in the field. */
const amountOf = (typed: string) => halfWidth(typed).replace(/[^\d.,-]/g, '');

/**
 * What the field will show once it is left, as a plain number: 1,234.567 is 1234.56, and 5 typed behind a 0 is 5.
 * Without a digit it is empty.
 */
export function typedAmount(text: string) {
  const amount = /^-?\d*\.?\d{0,2}/.exec(text.replaceAll(',', ''))![0];
  return /\d/.test(amount) ? amount.replace(/^(-?)0+(?=\d)/, '$1') : '';
}
