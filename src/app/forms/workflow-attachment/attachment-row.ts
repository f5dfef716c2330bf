import { Component, inject, input, output } from '@angular/core';
import { SwipeRow } from '../swipe-row';
import { InspectAttachment } from '../../models/flow';
import { AttachmentOpener } from './attachment-opener';

/** An attachment's name and who brought it; a tap opens it. */
@Component({
  selector: 'attachment-row',
  imports: [SwipeRow],
  template: `
    <swipe-row
      [removable]="removable()"
      (choose)="opener.downloadAttachFile(attachment(), folder())"
      (remove)="remove.emit()"
    >
      <h2>{{ attachment().filename }}</h2>
      <strong end>{{ attachment().updatedbyName }}</strong>
    </swipe-row>
  `,
  styles: `
    h2 {
      font-size: 15px;
      font-weight: 500;
      white-space: normal;
      overflow-wrap: anywhere;
      color: var(--ion-color-primary);
    }

    strong {
      font-size: 14px;
    }
  `,
})
export class AttachmentRow {
  readonly opener = inject(AttachmentOpener);
  readonly attachment = input.required<InspectAttachment>();
  /** Where the phone keeps its copy. */
  readonly folder = input.required<string>();
  readonly removable = input(false);
  readonly remove = output();
}
