import { Directive, ElementRef, OnInit, inject } from '@angular/core';
import { Check, firstComplaint } from '../models/checks';
import { showRowNamedIn } from '../navigation/into-sight';
import { Messages } from '../navigation/messages';
import { ModalPage } from '../navigation/modal-pages';
import type { EditedLine } from './flow-actions';
import { Changes } from '../navigation/unsaved';

/**
 * A modal page that edits one line of a form. `FlowActions.editLine` opens it with a copy, which enters the form's
 * list when it is saved. Its rows stand inside
 * `<line-frame title="…" editable (save)="saveCurrentForm()" (leave)="dismiss()">`.
 */
@Directive()
export abstract class ModalLineEditor<Line extends object> implements OnInit {
  private readonly messages = inject(Messages);
  private readonly element = inject<ElementRef<Element>>(ElementRef, { optional: true })
    ?.nativeElement;
  protected readonly page = inject<ModalPage<EditedLine<Line>>>(ModalPage);

  form!: Line;
  /** The line's place in the form, or -1 for a new one. */
  index = -1;
  private readonly changes = (this.page.changes = new Changes(() => this.form));

  /** What the line must have; the first that it lacks is told. */
  abstract readonly checks: Check<Line>[];

  ngOnInit() {
    this.changes.start();
  }

  /** The line as the form's list takes it. */
  protected edited(): Line {
    return this.form;
  }

  saveCurrentForm() {
    const complaint = firstComplaint(this.form, this.checks);
    if (complaint) {
      void this.messages.alert({ title: complaint.message });
      showRowNamedIn(complaint.caption, this.element);
    } else void this.page.close({ operation: 'select', form: this.edited(), index: this.index });
  }

  dismiss() {
    return this.page.leave({ operation: 'cancel' });
  }
}
