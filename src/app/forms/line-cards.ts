import { Component, input } from '@angular/core';
import { NearRows } from '../lists/near-rows';
import { linesOf } from '../models/lines';
import { RecordRow, RecordRows } from './record-rows';
import { Flags } from './template-card';

type Line = Record<string, unknown>;

/** What stands above a card: its caption and value, and the name under which that may be marked as changed. */
export type CardHead = [caption: string, value: (line: Line) => unknown, mark: string];

/**
 * The lines of a form's list to read, one card each:
 * `<line-cards key="w_form_locationcode_id" [lines]="projectList" [head]="HEAD" [rows]="rowsOf" />`.
 */
@Component({
  selector: 'line-cards',
  imports: [NearRows, RecordRows],
  template: `
    <ng-template #card let-line>
      <section>
        <h3 [class.changed]="isChange()?.[head()[2] + '_' + line[key()]]">
          {{ head()[0] }}{{ head()[1](line) }}
        </h3>
        <record-rows
          [rows]="rows()(line)"
          [record]="line"
          [marks]="isChange()"
          [line]="line[key()]"
        />
      </section>
    </ng-template>
    @let held = linesOf(lines());
    <!-- A card has up to thirteen rows, and a phone takes a second for thirty cards. -->
    <near-rows [rows]="held" [row]="card" [step]="5" />
    @if (!held.length) {
      <p class="list-end">{{ empty() }}</p>
    }
  `,
  styles: `
    :host {
      /* They are read, not tapped. */
      --row-height: 36px;
      --row-padding: 4px;

      display: block;
    }

    section {
      margin-bottom: 12px;
      background: var(--ion-background-color);
    }

    h3 {
      margin: 0;
      padding: 12px 16px 8px;
      border-bottom: 1px solid var(--line);
      font-size: 16px;
      font-weight: 600;
      overflow-wrap: anywhere;
    }
  `,
})
export class LineCards {
  readonly lines = input.required<Line[] | null | undefined>();
  readonly head = input.required<CardHead>();
  /** The rows of a line; the same list for the same kind of line. */
  readonly rows = input.required<(line: Line) => RecordRow<Line>[]>();
  /** The member that tells the lines apart. */
  readonly key = input.required<string>();
  /** What a change has altered: "money_17" is the member and the line's key. */
  readonly isChange = input<Flags>();
  /** Why there are no lines. */
  readonly empty = input.required<string>();
  readonly linesOf = linesOf;
}
