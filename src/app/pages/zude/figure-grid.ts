import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  TemplateRef,
  booleanAttribute,
  contentChild,
  input,
  output,
} from '@angular/core';
import { linesOf } from '../../models/lines';

/**
 * Names with their figures, three to a line; each opens what it counts:
 * `<figure-grid [rows]="areas" (choose)="open($event)"><ng-template let-area>{{ area.name }}</ng-template></figure-grid>`.
 */
@Component({
  selector: 'figure-grid',
  imports: [NgTemplateOutlet],
  template: `
    @for (row of linesOf(rows()); track $index) {
      @if (plain()) {
        <span class="cell"
          ><ng-container *ngTemplateOutlet="cell(); context: { $implicit: row }"
        /></span>
      } @else {
        <button type="button" class="cell" (click)="choose.emit(row)">
          <ng-container *ngTemplateOutlet="cell(); context: { $implicit: row }" />
        </button>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(var(--columns, 3), 1fr);
      gap: 1px;
      overflow: hidden;
      background: var(--ion-background-color);
    }

    .cell {
      min-width: 0;
      min-height: 52px;
      padding: 8px 4px;
      border: 0;
      /* Lines between the cells, also where the last row is not full. */
      box-shadow: 0 0 0 1px var(--line);
      background: none;
      font: inherit;
      font-size: 14px;
      line-height: 1.4;
      text-align: center;
      align-content: center;
      overflow-wrap: anywhere;
    }

    button {
      color: var(--ion-color-primary);
    }

    button:active {
      background: var(--page-background);
    }
  `,
})
export class FigureGrid<Row> {
  readonly rows = input<Row[]>();
  /** Nothing stands behind them. */
  readonly plain = input(false, { transform: booleanAttribute });
  readonly choose = output<Row>();
  readonly linesOf = linesOf;
  readonly cell = contentChild.required<TemplateRef<{ $implicit: Row }>>(TemplateRef);
}
