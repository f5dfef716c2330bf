import { AfterViewInit, Component, Directive, OnDestroy, inject, input } from '@angular/core';
import { ADFieldComponent, FieldChange } from './workflow-field/ad-field';
import { markMissing } from './workflow-instance/meta-form';
import { isOn } from '../models/codes';
import { WorkFlowField, WorkFlowInstance } from '../models/workflow';
import { Events } from '../navigation/events';
import { Messages } from '../navigation/messages';
import { GuardedPage, PageStack } from '../navigation/page-stack';
import { HAND_BACK } from './line-editors';
import { LineFrame } from './line-frame';
import { Changes, mayDiscard } from '../navigation/unsaved';

/**
 * A pushed page that edits one line of a form, or another of its records. Left with unsaved changes it asks,
 * and puts the record back when the user gives them up.
 */
@Directive()
export abstract class FormComponent<Form extends object>
  implements GuardedPage, AfterViewInit, OnDestroy
{
  private readonly events = inject(Events);
  protected readonly messages = inject(Messages);
  private readonly stack = inject(PageStack);

  form!: Form;
  instance: WorkFlowInstance = {};
  /** Takes the record when it is saved, before the page closes. */
  callback?: (form: Form) => Promise<unknown>;
  readOnly = false;
  subBtnShow = false;
  readonly changes = new Changes(() => this.form);
  private backup!: Form;
  private saving = false;

  /** Once the rows are drawn: drawing tidies the captions, which is no change of the user's. */
  ngAfterViewInit() {
    this.backup = structuredClone(this.form);
  }

  /** Marks what is missing. True when nothing is. */
  abstract validMeta(): boolean;

  async saveCurrentForm() {
    // A second tap would save the line twice.
    if (this.saving || !this.validMeta()) return;
    this.saving = true;
    try {
      this.changes.settle();
      await this.callback?.(this.form);
      await this.stack.pop();
    } finally {
      this.saving = false;
    }
  }

  async canLeave() {
    const discard = await mayDiscard(this.messages);
    if (discard) restore(this.form, this.backup);
    return discard;
  }

  ngOnDestroy() {
    this.events.publish(HAND_BACK, this.form);
  }
}

/** The record itself stays the opener's; only its contents go back. */
function restore(record: object, backup: object) {
  const members = record as Record<string, unknown>;
  if (Array.isArray(record)) record.length = 0;
  else for (const member of Object.keys(members)) delete members[member];
  Object.assign(record, structuredClone(backup));
}

/** A line editor whose line is a list of fields that the server describes. */
@Directive()
export abstract class FieldLineEditor extends FormComponent<WorkFlowField[]> {
  changeField(_change: FieldChange, field: WorkFlowField) {
    field.hasError = !isOn(field.empty) && field.value === '';
  }

  field(sql: string) {
    return this.form.find((field) => field.sql === sql);
  }

  /** Only what is empty is missing: hours of 0 are marked, and saved all the same. */
  validMeta() {
    return markMissing(this.form);
  }
}

/** The screen of such an editor: `<field-line [editor]="this" />`. */
@Component({
  selector: 'field-line',
  imports: [ADFieldComponent, LineFrame],
  template: `
    <line-frame
      title="流程明细"
      [editable]="editor().subBtnShow"
      (save)="editor().saveCurrentForm()"
    >
      @for (field of editor().form; track $index) {
        <ad-field [fieldMeta]="field" (changeEmitter)="editor().changeField($event, field)" />
      }
    </line-frame>
  `,
})
export class FieldLine {
  readonly editor = input.required<FieldLineEditor>();
}
