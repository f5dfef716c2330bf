import { Component, input } from '@angular/core';

export type LabelledFigure = [label: string, figure: unknown];

/** Figures below each other: `<figure-rows [rows]="[['GP', gp], ['成本', cost]]" />`. */
@Component({
  selector: 'figure-rows',
  template: `
    @for (row of rows(); track row[0]) {
      <span class="row">
        <span class="label">{{ row[0] }}</span>
        <span class="figure">{{ row[1] }}</span>
      </span>
    }
  `,
  styles: `
    :host {
      display: block;
      font-size: 14px;
    }

    .row {
      display: flex;
      justify-content: space-between;
      gap: 12px;
      padding: 3px 0;
    }

    .label {
      color: var(--caption);
    }

    .figure {
      color: var(--figure);
      font-variant-numeric: tabular-nums;
      overflow-wrap: anywhere;
    }
  `,
})
export class FigureRows {
  readonly rows = input.required<LabelledFigure[]>();
}
