import { Component, input, output } from '@angular/core';
import { FieldRight } from '../models/flow';
import { SHOWN } from './field-row';
import { FlowNote } from './field-rows';
import { KindRow, KindTraits, RowKind } from './kind-row';

/** A member of the record, or what is made of it. */
type Value<Record> = (keyof Record & string) | ((record: Record) => unknown);

/** What a row has beside its caption and its member. */
export interface RowTraits<Record> extends Omit<KindTraits, 'options' | 'begin'> {
  /** The column that lets it be changed; without one the row only shows, unless `right` says otherwise. */
  column?: string;
  right?: (record: Record) => FieldRight | undefined;
  /** Of a choice; a row that only shows gives the text of its code. */
  options?: KindTraits['options'] | ((record: Record) => KindTraits['options']);
  /** The date at which the wheels stand as long as the row has none. */
  begin?: Value<Record>;
  required?: boolean | ((record: Record) => boolean);
  /** The row stands only in records of which this is true. */
  when?: (record: Record) => unknown;
  /** The name under which the row may be marked as changed, where it is not the member shown; empty for never. */
  mark?: string;
  /** Its value stands out in red, whether marked or not. */
  red?: boolean;
  /** A mark reddens the caption, too. */
  marksCaption?: boolean;
  /** A row of the kind "pick" was tapped. */
  pick?: (record: Record) => unknown;
}

/**
 * A row as data: `['客户名称', 'bpartner_name']` and `['金额', ({ pay }) => moneyText(pay, '¥')]` only show,
 * `['备注', 'remark', { column: 'REMARK', kind: 'area' }]` can be changed where the column is open.
 */
export type RecordRow<Record> = [label: string, value: Value<Record>, traits?: RowTraits<Record>];

/** The rows of a record, drawn from a table: `<record-rows [rows]="header" [record]="forms" />`. */
@Component({
  selector: 'record-rows',
  imports: [FlowNote, KindRow],
  template: `
    @for (row of rows(); track row) {
      @let traits = row[2] ?? {};
      @if (!traits.when || traits.when(record())) {
        @let marked = isMarked(row);
        @if (kindOf(row) === 'note') {
          <!-- Pages show hundreds of these. -->
          <flow-note
            [class.changed]="marked"
            [class.wholly]="marked && traits.marksCaption"
            [label]="row[0]"
            [column]="traits.column ?? ''"
            [right]="traits.right?.(record())"
            [required]="isRequired(traits, record())"
            [value]="valueOf(row[1])"
          />
        } @else {
          <kind-row
            [class.changed]="marked"
            [class.wholly]="marked && traits.marksCaption"
            [label]="row[0]"
            [column]="traits.column ?? ''"
            [right]="rightOf(traits)"
            [required]="isRequired(traits, record())"
            [hasError]="isMissing(row)"
            [traits]="{
              ...traits,
              kind: kindOf(row),
              options: optionsOf(traits),
              begin: traits.begin && valueOf(traits.begin),
            }"
            [value]="valueOf(row[1])"
            (valueChange)="change(row, $event)"
            (pick)="traits.pick?.(record())"
          />
        }
      }
    }
  `,
})
export class RecordRows<Fields extends object> {
  readonly rows = input.required<RecordRow<Fields>[]>();
  readonly record = input.required<Fields>();
  /** What a change has altered, by the names of its marks: these rows are red. */
  readonly marks = input<{ [mark: string]: unknown }>();
  /** Of a list's record: the key that ends its marks, as in "money_17". */
  readonly line = input<unknown>();
  /** The members that are marked as missing. */
  readonly missing = input<Record<string, boolean>>({});
  /** The member that the user has just changed. */
  readonly changed = output<keyof Fields & string>();

  readonly isRequired = isRequired;

  kindOf([, , traits]: RecordRow<Fields>): RowKind {
    if (traits?.options) return traits.kind ?? 'choice';
    if (!traits || !(traits.column || traits.right)) return 'note';
    return traits.kind ?? 'text';
  }

  rightOf({ column, right }: RowTraits<Fields>) {
    return column || right ? right?.(this.record()) : SHOWN;
  }

  valueOf(value: Value<Fields>) {
    const record = this.record();
    return typeof value === 'function' ? value(record) : record[value];
  }

  isMissing([, member]: RecordRow<Fields>) {
    return typeof member === 'string' && !!this.missing()[member];
  }

  isMarked([, member, traits]: RecordRow<Fields>) {
    if (traits?.red) return true;
    const mark = traits?.mark ?? (typeof member === 'string' ? member : '');
    const line = this.line();
    return !!this.marks()?.[line === undefined ? mark : `${mark}_${line}`];
  }

  optionsOf({ options }: RowTraits<Fields>) {
    return typeof options === 'function' ? options(this.record()) : options;
  }

  change([, member, traits]: RecordRow<Fields>, value: unknown) {
    if (typeof member !== 'string') return;
    const held = traits?.kind === 'count' && !isNaN(Number(value)) ? Number(value) || '' : value;
    this.record()[member] = held as Fields[typeof member];
    this.changed.emit(member);
  }
}

/** Whether the row stands in this record and must have a value, as its red star says. */
export function isRequired<Record>({ required = false, when }: RowTraits<Record>, record: Record) {
  if (when && !when(record)) return false;
  return typeof required === 'function' ? required(record) : required;
}
