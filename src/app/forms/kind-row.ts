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

/** What a row of a kind has beside what every row has. */
export interface KindTraits {
  kind?: RowKind;
  /** Of a choice. */
  options?: object[] | Answer<object[]> | null;
  /** How the options name their members. */
  valueKey?: string;
  textKey?: string;
  /** The value with which a choice is taken back. */
  none?: unknown;
  /** The first day that can be chosen. */
  from?: string;
  /** The date at which the wheels stand as long as the row has none. */
  begin?: unknown;
  /** Of a text. */
  placeholder?: string;
  /** What a toggle holds. */
  on?: unknown;
  off?: unknown;
}

/** Any field row, by its kind: for forms whose rows are data. */
@Component({
  selector: 'kind-row',
  imports: [FlowArea, FlowChoice, FlowDate, FlowMoney, FlowNote, FlowPick, FlowText, FlowToggle],
  template: `
    @let right = may;
    @let own = traits();
    @switch (own.kind) {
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
          [placeholder]="own.placeholder ?? '请输入'"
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
          [on]="own.on ?? true"
          [off]="own.off ?? false"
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
            [multiple]="own.kind === 'choices'"
            [options]="own.options"
            [valueKey]="own.valueKey ?? 'value'"
            [textKey]="own.textKey ?? 'text'"
            [none]="own.none"
            [(value)]="value"
          />
        } @else if (date; as kind) {
          <flow-date
            [label]="label()"
            [right]="right"
            [required]="required()"
            [hasError]="hasError()"
            [kind]="kind"
            [from]="own.from ?? ''"
            [begin]="own.begin"
            [(value)]="value"
          />
        } @else {
          <flow-text
            [label]="label()"
            [right]="right"
            [required]="required()"
            [hasError]="hasError()"
            [type]="typed"
            [placeholder]="own.placeholder ?? '请输入'"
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
  /** All in one: handed on one by one, a new one would get lost on the way. */
  readonly traits = input.required<KindTraits>();
  readonly value = model<unknown>();
  readonly pick = output();

  private get kind() {
    return this.traits().kind ?? 'text';
  }

  get typed() {
    if (this.kind === 'code') return this.kind;
    return ['count', 'number'].includes(this.kind) ? 'number' : 'text';
  }

  get choice() {
    return this.kind === 'choice' || this.kind === 'choices';
  }

  get date() {
    const { kind } = this;
    return (
      ['date', 'datetime', 'second', 'time', 'month', 'year'].includes(kind) && (kind as DateKind)
    );
  }
}
