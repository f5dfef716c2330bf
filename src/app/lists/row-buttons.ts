import { Component, input, output } from '@angular/core';

/** What a button says, what it does, and for which rows it is there. */
export type RowButton<Row> = [text: string, action: string, condition?: (row: Row) => unknown];

/** The buttons of a list's row: `<row-buttons [buttons]="BUTTONS" [row]="part" (act)="do($event, part)" />`. */
@Component({
  selector: 'row-buttons',
  template: `
    @for (button of buttons(); track button) {
      @if (!button[2] || button[2](row())) {
        <button type="button" (click)="choose(button[1], $event)">
          <span>{{ button[0] }}</span>
        </button>
      }
    }
  `,
  styleUrl: './row-buttons.scss',
})
export class RowButtons<Row> {
  readonly buttons = input.required<RowButton<Row>[]>();
  readonly row = input.required<Row>();
  /** A tap on a button is one on the row around it, too. */
  readonly tapsRow = input(false);
  readonly act = output<string>();

  choose(action: string, tap: Event) {
    if (!this.tapsRow()) tap.stopPropagation();
    this.act.emit(action);
  }
}
