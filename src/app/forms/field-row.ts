import {
  Component,
  Directive,
  DoCheck,
  booleanAttribute,
  inject,
  input,
  model,
} from '@angular/core';
import { FieldRight } from '../models/flow';
import { bringIntoSight } from '../navigation/into-sight';

/** Shared constants: a new record at every redraw would redraw every row. */
export const FREE: FieldRight = { view: true, edit: true };
export const SHOWN: FieldRight = { view: true, edit: false };
export const HIDDEN: FieldRight = { view: false, edit: false };

/** The frame around a form's rows, which knows what the user may do with them. */
export abstract class RowsAround {
  /** Without a column: what holds for all rows that no column governs. */
  abstract rightOf(column: string): FieldRight;
}

let rows = 0;

/** What every field row has: its caption, the user's right, and its marks. */
@Directive()
export abstract class FieldRow {
  private readonly around = inject(RowsAround, { optional: true });
  readonly label = input('');
  /** Screen readers say caption and value of a row together. */
  readonly labelId = `row-${++rows}`;
  readonly valueId = `${this.labelId}-value`;
  /** The server's name of the column that governs the row; the frame around it knows the right. */
  readonly column = input('');
  /** For exceptions: a right that the frame does not know. */
  readonly right = input<FieldRight>();
  readonly required = input(false, { transform: booleanAttribute });
  readonly hasError = input(false);

  get may(): FieldRight {
    return this.right() ?? this.around?.rightOf(this.column()) ?? FREE;
  }

  /** What can't be changed is not asked for. */
  get asked() {
    return this.required() && this.may.edit;
  }
}

/** A row that holds a code, of which one may be 0. */
@Directive()
export abstract class CodeRow extends FieldRow implements DoCheck {
  readonly value = model<unknown>();

  protected abstract offers(code: unknown): boolean;

  /** What shows as chosen is chosen: as a number, 0 would count as missing and be sent as nothing. */
  ngDoCheck() {
    if (this.value() !== 0 || !this.offers(0)) return;
    // The record must not change while it is being drawn.
    void Promise.resolve().then(() => this.value.set('0'));
  }
}

/** What keeps a page from being sent or saved: a number was typed that is none. Its row comes into sight. */
export function misreadIn(page: Element) {
  const field = page.querySelector('input.misread');
  bringIntoSight(field);
  return field ? `${field.getAttribute('aria-label')}只能填写数字` : '';
}

const CONTROLS = 'input, textarea, button, ion-select, ion-toggle';

/** The caption and the place for a control. */
@Component({
  selector: 'flow-row',
  template: `
    <span
      class="label"
      [id]="row().labelId"
      [class.required]="row().asked"
      [textContent]="row().label()"
      (click)="tap(control)"
    ></span>
    <span #control class="control"><ng-content /></span>
  `,
  host: { '[class.error]': 'row().hasError()', '[class.stacked]': 'stacked()' },
})
export class FlowRow {
  readonly row = input.required<FieldRow>();
  readonly stacked = input(false, { transform: booleanAttribute });

  /** A tap on the caption is one on its control. */
  tap(control: HTMLElement) {
    const target = control.querySelector<HTMLElement>(CONTROLS);
    target?.focus();
    target?.click();
  }
}
