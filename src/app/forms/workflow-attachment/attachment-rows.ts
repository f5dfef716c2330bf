/*
 * Draws the rows of an answer, then the answer's state, and a note when the list came back empty.
 * A tap goes to this component's own opener together with the folder. A removal is only emitted:
 * the parent does the deleting and reports it back through isRemoving, which puts a spinner in
 * place of the updater's name.
 */
import { Component, inject, input, output } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { Answer } from '../../lists/answer';
import { AnswerState } from '../../lists/answer-state';
import { InspectAttachment } from '../../models/flow';
import { SwipeRow } from '../swipe-row';
import { AttachmentOpener } from './attachment-opener';

/** The names of attachments and who brought them; a tap opens one. */
@Component({
  selector: 'attachment-rows',
  imports: [AnswerState, IonSpinner, SwipeRow],
  providers: [AttachmentOpener],
  template: `
    @for (attachment of list().value; track attachment.n_inspect_attachment_id) {
      <swipe-row
        [removable]="removable()"
        (choose)="opener.downloadAttachFile(attachment, folder())"
        (remove)="remove.emit(attachment)"
      >
        <h2>{{ attachment.filename }}</h2>
        @if (attachment === opener.coming || isRemoving()(attachment)) {
          <ion-spinner end />
        } @else {
          <strong end>{{ attachment.updatedbyName }}</strong>
        }
      </swipe-row>
    }
    <answer-state [of]="list()" />
    @if (list().value?.length === 0) {
      <p class="list-end">没有附件</p>
    }
  `,
  styles: `
    h2 {
      font-size: 15px;
      font-weight: 500;
      color: var(--ion-color-primary);
    }

    strong {
      font-size: 14px;
    }
  `,
})
export class AttachmentRows {
  /**
   * The template compares rows with its coming by identity, so the spinner needs the very object
   * that is in the list.
   */
  readonly opener = inject(AttachmentOpener);
  readonly list = input.required<Answer<InspectAttachment[]>>();
  /** Where the phone keeps its copies. */
  readonly folder = input.required<string>();
  readonly removable = input(false);
  /**
   * Answers false by default, so a parent that cannot delete may leave it unbound.
   */
  readonly isRemoving = input<(attachment: InspectAttachment) => boolean>(() => false);
  readonly remove = output<InspectAttachment>();
}
