import { Component, OnInit, inject, model } from '@angular/core';
import { CurrencyFormatterDirective } from '../directives/currency-formatter';
import { RMBPipe } from '../pipes/rmb';
import { FieldRow, FlowRow } from './field-rows';

/** An amount of money: `<flow-money label="付款金额" [(value)]="form.pay" />`. */
@Component({
  selector: 'flow-money',
  imports: [CurrencyFormatterDirective, FlowRow],
  template: `
    @if (right().view) {
      <flow-row [row]="this">
        @if (right().edit) {
          <input
            CurrencyFormatter
            #amount
            inputmode="decimal"
            placeholder="请输入"
            [attr.aria-label]="label()"
            [value]="startText"
            (input)="value.set(typedAmount(amount.value))"
          />
        } @else {
          <span class="text">{{ startText }}</span>
        }
      </flow-row>
    }
  `,
})
export class FlowMoney extends FieldRow implements OnInit {
  private readonly money = inject(RMBPipe);
  readonly value = model<unknown>();
  readonly typedAmount = typedAmount;
  startText = '';

  ngOnInit() {
    if (this.value()) this.startText = this.money.transform(this.value());
  }
}

/** What the field will show once it is left, as a plain number: 1,234.567 is 1234.56. Anything else is 0. */
export function typedAmount(text: string) {
  const amount = /^(-?\d*\.?\d{0,2})\d*$/.exec(text.replaceAll(',', '').trim())?.[1];
  return Number(amount) ? amount! : 0;
}
