import { Component, input } from '@angular/core';
import { TemplateSum } from '../models/card-template';
import { exactSum } from '../models/amounts';
import { moneyText } from '../pipes/money';

export interface ShownSum {
  label: string;
  value: string;
}

/** What a list comes to, below its page's content: `<sum-footer [sums]="[{ label: '合计', value: '100%' }]" />`. */
@Component({
  selector: 'sum-footer',
  template: `
    @for (sum of sums(); track $index) {
      <p>
        {{ sum.label }}<strong>{{ sum.value }}</strong>
      </p>
    }
  `,
  styles: `
    :host:not(:empty) {
      display: block;
      padding: 6px 16px calc(6px + var(--ion-safe-area-bottom, 0px));
      background: var(--ion-background-color);
      border-top: 1px solid var(--line);
    }

    p {
      display: flex;
      justify-content: space-between;
      gap: 12px;
      margin: var(--sum-gap, 6px) 0;
      color: var(--caption);
    }

    strong {
      font-variant-numeric: tabular-nums;
      color: var(--ion-text-color, #000);
    }
  `,
})
export class SumFooter {
  readonly sums = input.required<ShownSum[]>();
}

/** The sums that a template asks for, over the given records. The template itself is shared by all pages. */
export const sumsOf = (sums: TemplateSum[] | undefined, rows: object[] | null | undefined) =>
  (sums ?? []).map(({ label, column }): ShownSum => ({
    label,
    value: moneyText(exactSum(rows as Record<string, unknown>[], column)),
  }));
