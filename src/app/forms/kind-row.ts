import { Component, input, model, output } from '@angular/core';
import { Answer } from '../lists/answer';
import type { DateKind } from './date-panel';
import { FieldRow } from './field-row';
import { FlowArea, FlowDate, FlowNote, FlowPick, FlowText, FlowToggle } from './field-rows';
import { FlowChoice } from './flow-choice';
import { FlowMoney } from './flow-money';

/**
 * What a row lets the user do: nothing, type, choose, switch, or open a list. A "count" is held as a number, and 0
 * is none.
 */
export type RowKind =
  | 'note'
  | 'text'
  | 'code'
  | 'number'
  | 'count'
  | 'area'
  | 'money'
  | 'choice'
  | 'choices'
  | 'toggle'
  | 'pick'
  | DateKind;

/** Any field row, by its kind: for forms whose rows are data. */
@Component({
  selector: 'kind-row',
  imports: [FlowArea, FlowChoice, FlowDate, FlowMoney, FlowNote, FlowPick, FlowText, FlowToggle],
  template: `
    @let right = may;
    @switch (kind()) {
      @case ('note') {
        <flow-note
          [label]="label()"
          [right]="right"
          [required]="required()"
          [hasError]="hasError()"
          [value]="value()"
        />
      }
      @case ('area') {
        <flow-area
          [label]="label()"
          [right]="right"
          [placeholder]="placeholder() ?? '请输入'"
          [required]="required()"
          [hasError]="hasError()"
          [(value)]="value"
        />
      }
      @case ('money') {
        <flow-money
          [label]="label()"
          [right]="right"
          [required]="required()"
          [hasError]="hasError()"
          [(value)]="value"
        />
      }
      @case ('toggle') {
        <flow-toggle
          [label]="label()"
          [right]="right"
          [required]="required()"
          [hasError]="hasError()"
          [on]="on()"
          [off]="off()"
          [(value)]="value"
        />
      }
      @case ('pick') {
        <flow-pick
          [label]="label()"
          [right]="right"
          [required]="required()"
          [hasError]="hasError()"
          [value]="value()"
          (pick)="pick.emit()"
        />
      }
      @default {
        @if (choice) {
          <flow-choice
            [label]="label()"
            [right]="right"
            [required]="required()"
            [hasError]="hasError()"
            [multiple]="kind() === 'choices'"
            [options]="options()"
            [valueKey]="valueKey()"
            [textKey]="textKey()"
            [none]="none()"
            [(value)]="value"
          />
        } @else if (date; as kind) {
          <flow-date
            [label]="label()"
            [right]="right"
            [required]="required()"
            [hasError]="hasError()"
            [kind]="kind"
            [from]="from()"
            [begin]="begin()"
            [(value)]="value"
          />
        } @else {
          <flow-text
            [label]="label()"
            [right]="right"
            [required]="required()"
            [hasError]="hasError()"
            [type]="typed"
            [placeholder]="placeholder() ?? '请输入'"
            [(value)]="value"
          />
        }
      }
    }
  `,
  // A written-out row has it from its template: a browser test reads there whether the flow knows the column.
  host: { '[attr.column]': 'column() || null' },
})
export class KindRow extends FieldRow {
  readonly kind = input<RowKind>('text');
  readonly value = model<unknown>();
  readonly options = input<object[] | Answer<object[]> | null>();
  readonly valueKey = input('value');
  readonly textKey = input('text');
  readonly none = input<unknown>();
  readonly from = input('');
  readonly begin = input<unknown>();
  /** Of a text. */
  readonly placeholder = input<string>();
  /** What a toggle holds. */
  readonly on = input<unknown>(true);
  readonly off = input<unknown>(false);
  readonly pick = output();

  get typed() {
    const kind = this.kind();
    if (kind === 'code') return kind;
    return ['count', 'number'].includes(kind) ? 'number' : 'text';
  }

  get choice() {
    return this.kind() === 'choice' || this.kind() === 'choices';
  }

  get date() {
    const kind = this.kind();
    return (
      ['date', 'datetime', 'second', 'time', 'month', 'year'].includes(kind) && (kind as DateKind)
    );
  }
}
