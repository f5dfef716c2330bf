import { Component, ViewEncapsulation } from '@angular/core';

/**
 * Figures in columns: `<ruled-table><table><thead>…</thead><tbody>…</tbody></table></ruled-table>`.
 * Where a phone is too narrow for them, the first column stays and the others scroll.
 */
@Component({
  selector: 'ruled-table',
  template: '<ng-content />',
  // The table is its user's element.
  encapsulation: ViewEncapsulation.None,
  styles: `
    ruled-table {
      display: block;
      overflow-x: auto;
      background: var(--ion-background-color);

      table {
        width: 100%;
        border-collapse: separate;
        border-spacing: 0;
        font-size: 14px;
        font-variant-numeric: tabular-nums;
      }

      :is(th, td) {
        min-width: 40px;
        height: 44px;
        padding: 2px 3px;
        border: solid var(--line);
        border-width: 1px 0 0 1px;
        text-align: center;
        white-space: nowrap;
      }

      th {
        font-weight: 600;
        background: var(--page-background);
      }

      :is(th, td):first-child {
        border-left: 0;
      }

      /* A second row of heads has none above the first column. */
      :is(tbody tr, thead tr:first-child) > :first-child {
        position: sticky;
        left: 0;
        z-index: 1;
        background: var(--ion-background-color);
        box-shadow: 1px 0 0 var(--line);
      }

      thead tr:first-child > :first-child {
        background: var(--page-background);
      }

      button {
        min-width: 100%;
        min-height: 44px;
        padding: 0;
        border: 0;
        background: none;
        font: inherit;
        color: var(--ion-color-primary);
      }
    }
  `,
})
export class RuledTable {}
