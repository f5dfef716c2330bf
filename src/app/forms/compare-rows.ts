import { Component, input } from '@angular/core';

/** A caption, and the members that hold the old and the new value. */
export type ComparedRow<Record> = [
  label: string,
  before: keyof Record & string,
  after: keyof Record & string,
];

/** Old and new values of a record side by side: `<compare-rows [head]="['条目', '原', '新']" [rows] [record] />`. */
@Component({
  selector: 'compare-rows',
  template: `
    <table>
      <tr>
        @for (title of head(); track $index) {
          <th>{{ title }}</th>
        }
      </tr>
      @for (row of rows(); track row) {
        <tr>
          <th>{{ row[0] }}</th>
          <td [class.changed]="marks()?.[row[1]]">{{ record()[row[1]] }}</td>
          <td [class.changed]="marks()?.[row[2]]">{{ record()[row[2]] }}</td>
        </tr>
      }
    </table>
  `,
  styles: `
    table {
      width: 100%;
      border-collapse: collapse;
      font-size: 14px;
      background: var(--page-background);
    }

    th,
    td {
      padding: 8px 6px;
      border-bottom: 1px solid var(--line);
      text-align: right;
      /* Only what is longer than the whole row: a figure is read in one piece. */
      overflow-wrap: break-word;
      text-wrap: balance;
    }

    th {
      font-weight: 400;
      color: var(--caption);
    }

    tr > :first-child {
      width: 30%;
      padding-left: 16px;
      text-align: left;
    }

    tr > :last-child {
      padding-right: 16px;
    }
  `,
})
export class CompareRows<Fields extends object> {
  readonly head = input.required<[string, string, string]>();
  readonly rows = input.required<ComparedRow<Fields>[]>();
  readonly record = input.required<Fields>();
  /** What a change has altered, by its members. */
  readonly marks = input<{ [mark: string]: unknown }>();
}
