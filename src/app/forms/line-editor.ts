import { Component, Directive, OnDestroy, inject, input } from '@angular/core';
import { ADFieldComponent, FieldChange } from './workflow-field/ad-field';
import { markMissing } from './workflow-instance/meta-form';
import { isOn } from '../models/codes';
import { WorkFlowField, WorkFlowInstance } from '../models/workflow';
import { Events } from '../navigation/events';
import { GuardedPage, PageStack } from '../navigation/page-stack';
import { HAND_BACK } from './line-editors';
import { LineFrame } from './line-frame';
import { Changes } from '../navigation/unsaved';

/** A pushed page that edits a copy of one line of a form. */
@Directive()
export abstract class FormComponent<Form extends object> implements GuardedPage, OnDestroy {
  private readonly events = inject(Events);
  private readonly stack = inject(PageStack);

  form!: Form;
  instance: WorkFlowInstance = {};
  /** Takes the record when it is saved, before the page closes. */
  callback?: (form: Form) => Promise<unknown>;
  readOnly = false;
  subBtnShow = false;
  readonly changes = new Changes(() => this.form);
  private saving = false;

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

  ngOnDestroy() {
    this.events.publish(HAND_BACK, this.form);
  }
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
