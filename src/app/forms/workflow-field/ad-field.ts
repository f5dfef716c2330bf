import { Component, DoCheck, OnChanges, inject, input, output } from '@angular/core';
import { isOff, isOn } from '../../models/codes';
import { DialogRow } from '../../models/dialog';
import { linesOf } from '../../models/lines';
import { FieldOption, WorkFlowField } from '../../models/workflow';
import { PageStack } from '../../navigation/page-stack';
import { numberText } from '../../pipes/money';
import { LONG_AGO } from '../date-picker';
import { FREE, SHOWN } from '../field-row';
import { KindRow, RowKind } from '../kind-row';

/** What draws each of the server's component types; any other type is only shown. */
const KINDS: Record<string, RowKind> = {
  select: 'choice',
  im_select: 'choice',
  cascade: 'choice',
  checkbox: 'toggle',
  date: 'date',
  gridtime: 'time',
  time: 'second',
  text: 'text',
  numberbox: 'number',
  dyn: 'number',
  textarea: 'area',
  dialog_text: 'pick',
};

const kindOf = ({ componenttype }: WorkFlowField): RowKind => KINDS[componenttype] ?? 'note';

/** A long text is locked unless the server opens it, anything else is open unless it is locked. */
const isOpen = (field: WorkFlowField) => !isOn(field.readOnly ?? kindOf(field) === 'area');

/** Whether the user can give the field another value. */
export const isChangeable = (field: WorkFlowField) =>
  isOn(field.display) && kindOf(field) !== 'note' && isOpen(field);

/** Tells that a field has another value than before, whoever changed it. */
export interface FieldChange {
  column: string;
  currentValue: unknown;
  previousValue: unknown;
  sql?: string;
}

/** One field of a custom flow's form, drawn and edited as the server describes it. */
@Component({
  selector: 'ad-field',
  imports: [KindRow],
  template: `
    @let field = fieldMeta();
    @if (isOn(field.display)) {
      <kind-row
        [label]="field.label"
        [required]="!isOn(field.empty)"
        [hasError]="!!field.hasError"
        [right]="right"
        [traits]="{ kind, options, from: LONG_AGO, begin: begin() }"
        [value]="shown"
        (valueChange)="change($event)"
        (pick)="openDialog(field)"
      />
    }
  `,
})
export class ADFieldComponent implements OnChanges, DoCheck {
  private readonly stack = inject(PageStack);
  readonly LONG_AGO = LONG_AGO;
  readonly isOn = isOn;
  readonly fieldMeta = input.required<WorkFlowField>();
  readonly begin = input<unknown>();
  readonly changeEmitter = output<FieldChange>();
  options?: FieldOption[];
  private previous: unknown;

  /** Another record is a new start and no change. */
  ngOnChanges() {
    const field = this.fieldMeta();
    field.label = String(field.label ?? '').replaceAll('<br>', '');
    this.previous = field.value;
    const options = linesOf(field.options);
    this.options = field.componenttype === 'cascade' ? flatten(options) : options;
  }

  ngDoCheck() {
    const { label: column, value: currentValue, sql } = this.fieldMeta();
    const previousValue = this.previous;
    if (Object.is(currentValue, previousValue)) return;
    this.previous = currentValue;
    // Who hears of it changes other fields, which must not happen while the page is being checked.
    queueMicrotask(() => this.changeEmitter.emit({ column, currentValue, previousValue, sql }));
  }

  get kind(): RowKind {
    const kind = kindOf(this.fieldMeta());
    return kind === 'pick' && this.typesText ? 'text' : kind;
  }

  /** A picked row, which the server also lets the user type. */
  private get typesText() {
    const { canNotInput, componenttype } = this.fieldMeta();
    return componenttype === 'dialog_text' && isOff(canNotInput);
  }

  get right() {
    return isOpen(this.fieldMeta()) ? FREE : SHOWN;
  }

  get shown() {
    const { componenttype, readOnly, text, value } = this.fieldMeta();
    if (componenttype === 'dialog_text') return text;
    // Of a long text that is neither open nor locked, only the caption stands.
    if (this.kind === 'area' && (readOnly ?? null) === null) return '';
    if (this.kind !== 'note') return value;
    // Computed amounts carry the traces of floating point, as 0.30000000000000004 does.
    const exact = typeof value === 'number' ? Number(value.toPrecision(15)) : value;
    // Without a point it may be a code, or a month.
    return /^-?\d+\.\d+$/.test(String(exact)) ? numberText(exact) : exact;
  }

  change(value: unknown) {
    // A 0 that the row takes for "0" is no other value.
    if (value === '0' && this.previous === 0) this.previous = value;
    // What is typed in place of a picked row stands for itself.
    const typed = { text: value, value, paramid: undefined };
    Object.assign(this.fieldMeta(), this.typesText ? typed : { value });
  }

  openDialog(field: WorkFlowField) {
    void this.stack.push('DialogSelectorPage', {
      field,
      callback: async (row: DialogRow) => this.changeSelection(row),
    });
  }

  private changeSelection({ id, title, detail, hide }: DialogRow) {
    Object.assign(this.fieldMeta(), {
      text: title,
      value: id,
      detail,
      paramid: id,
      hide,
      paramText: title,
    });
  }
}

/** Every sub-option under its option; an option without any cannot be chosen. */
export function flatten(options: FieldOption[]): FieldOption[] {
  return options.flatMap(({ value, text, options: below }) =>
    linesOf(below).map((sub) => ({
      value: `${value}|${sub.value}`,
      text: `${text} - ${sub.text}`,
    })),
  );
}
