import {
  AfterViewInit,
  Component,
  Directive,
  Injectable,
  OnDestroy,
  inject,
  input,
} from '@angular/core';
import { ADFieldComponent, FieldChange } from './workflow-field/ad-field';
import { markMissing } from './workflow-instance/meta-form';
import { WorkFlowField, WorkFlowInstance } from '../models/workflow';
import { Events } from '../navigation/events';
import { Messages } from '../navigation/messages';
import { GuardedPage, PageStack } from '../navigation/page-stack';
import { LineFrame } from './line-frame';

const HAND_BACK = 'updated_form_events';

/**
 * A page that edits one line of a form in place. Left with unsaved changes it asks, and puts the line back
 * when the user gives them up. Whichever way it is left, the opener gets the line back.
 */
@Directive()
export abstract class FormComponent<Form extends object> implements GuardedPage, AfterViewInit {
  private readonly events = inject(Events);
  private readonly messages = inject(Messages);
  private readonly stack = inject(PageStack);

  /** The opener's own record. */
  form!: Form;
  instance: WorkFlowInstance = {};
  /** Takes the record when it is saved, before the page closes. */
  callback?: (form: Form) => Promise<unknown>;
  readOnly = false;
  subBtnShow = false;
  private backup!: Form;

  /** Once the rows are drawn: drawing tidies the captions, which is no change of the user's. */
  ngAfterViewInit() {
    this.backup = structuredClone(this.form);
  }

  /** Marks what is missing. True when nothing is. */
  abstract validMeta(): boolean;

  async saveCurrentForm() {
    if (!this.validMeta()) return;
    this.backup = structuredClone(this.form);
    await this.callback?.(this.form);
    await this.stack.pop();
  }

  async canLeave() {
    if (this.isChanged() && !(await this.mayDiscard())) return false;
    this.events.publish(HAND_BACK, this.form);
    return true;
  }

  private isChanged() {
    return JSON.stringify(this.form) !== JSON.stringify(this.backup);
  }

  private async mayDiscard() {
    let discard = false;
    const alert = await this.messages.alert(
      { title: '提示', message: '当前信息未保存,是否放弃修改?' },
      {
        buttons: [{ text: '放弃', handler: () => void (discard = true) }, { text: '继续' }],
      },
    );
    await alert.onDidDismiss();
    if (discard) restore(this.form, this.backup);
    return discard;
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
    field.hasError = !field.empty && field.value === '';
  }

  field(sql: string) {
    return this.form.find((field) => field.sql === sql);
  }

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

/** The opener's side: opens a line's editor and hears once when the line comes back. `providers: [LineEditors]`. */
@Injectable()
export class LineEditors implements OnDestroy {
  private readonly events = inject(Events);
  private readonly stack = inject(PageStack);
  private stopListening?: () => void;
  /** An editor is on its way: a second tap on "新增" must not add another line. */
  busy = false;

  async open<Form extends object>(
    page: string,
    form: Form,
    inputs: object,
    handBack: (form: Form) => void = () => undefined,
  ) {
    if (this.busy) return;
    this.busy = true;
    this.ngOnDestroy();
    this.stopListening = this.events.subscribe(HAND_BACK, (returned: Form) => {
      if (returned !== form) return;
      this.ngOnDestroy();
      handBack(returned);
    });
    await this.stack.push(page, { form, ...inputs });
    this.busy = false;
  }

  ngOnDestroy() {
    this.stopListening?.();
  }
}
