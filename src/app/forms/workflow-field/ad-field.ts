import { Component, DoCheck, OnChanges, inject, input, output } from '@angular/core';
import type { DateKind } from '../date-panel';
import {
  FREE,
  FlowArea,
  FlowChoice,
  FlowDate,
  FlowNote,
  FlowPick,
  FlowText,
  FlowToggle,
  SHOWN,
} from '../field-rows';
import { DialogRow } from '../../models/dialog';
import { FieldOption, WorkFlowField } from '../../models/workflow';
import { PageStack } from '../../navigation/page-stack';

/** What draws each of the server's component types; any other type is only shown. */
const KINDS: Record<string, string> = {
  select: 'choice',
  im_select: 'choice',
  cascade: 'choice',
  checkbox: 'toggle',
  date: 'date',
  gridtime: 'date',
  time: 'date',
  text: 'text',
  numberbox: 'number',
  dyn: 'number',
  textarea: 'area',
  dialog_text: 'dialog',
};

const DATE_KINDS: Record<string, DateKind> = { gridtime: 'time', time: 'datetime' };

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
  imports: [FlowArea, FlowChoice, FlowDate, FlowNote, FlowPick, FlowText, FlowToggle],
  templateUrl: './ad-field.html',
})
export class ADFieldComponent implements OnChanges, DoCheck {
  private readonly stack = inject(PageStack);
  readonly fieldMeta = input.required<WorkFlowField>();
  readonly changeEmitter = output<FieldChange>();
  dateKind: DateKind = 'date';
  options?: FieldOption[];
  private previous: unknown;

  /** Another record, as when a line's editor puts it back, is a new start and no change. */
  ngOnChanges() {
    const field = this.fieldMeta();
    field.label = (field.label ?? '').replaceAll('<br>', '');
    this.previous = field.value;
    const type = field.componenttype;
    this.dateKind = DATE_KINDS[type] ?? 'date';
    this.options = type === 'cascade' ? flatten(field.options) : field.options;
  }

  ngDoCheck() {
    const { label: column, value: currentValue, sql } = this.fieldMeta();
    const previousValue = this.previous;
    if (Object.is(currentValue, previousValue)) return;
    this.previous = currentValue;
    // Who hears of it changes other fields, which must not happen while the page is being checked.
    queueMicrotask(() => this.changeEmitter.emit({ column, currentValue, previousValue, sql }));
  }

  get kind() {
    const { canNotInput, componenttype } = this.fieldMeta();
    const kind = KINDS[componenttype] ?? 'note';
    return kind === 'dialog' && canNotInput === false ? 'typedDialog' : kind;
  }

  get right() {
    const { readOnly } = this.fieldMeta();
    // A long text is locked unless the server opens it, anything else is open unless it is locked.
    const edit = this.kind === 'area' ? Number(readOnly ?? 1) === 0 : Number(readOnly) !== 1;
    return edit ? FREE : SHOWN;
  }

  /** Computed amounts carry the traces of floating point, as 0.30000000000000004 does. */
  get readableValue() {
    const { value } = this.fieldMeta();
    return typeof value === 'number' ? Number(value.toPrecision(15)) : value;
  }

  /** What is typed in place of a picked row stands for itself. */
  typeText(text: unknown) {
    Object.assign(this.fieldMeta(), { text, value: text, detail: [] });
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
export function flatten(options: FieldOption[] = []): FieldOption[] {
  return options.flatMap(({ value, text, options: below = [] }) =>
    below.map((sub) => ({ value: `${value}|${sub.value}`, text: `${text} - ${sub.text}` })),
  );
}
