import { Component, output, input } from '@angular/core';
import { FieldRow, FlowRow } from '../field-row';

/** A link to the flow that a deal goes back to: `<related-flow label="关联请购申请" [title]="…" (open)="…" />`. */
@Component({
  selector: 'related-flow',
  imports: [FlowRow],
  template: `
    <flow-row [row]="this">
      <button type="button" (click)="open.emit()">{{ title() }}</button>
    </flow-row>
  `,
  styles: `
    button {
      color: var(--ion-color-primary);
      text-decoration: underline;
    }
  `,
})
export class RelatedFlow extends FieldRow {
  readonly title = input.required<unknown>();
  readonly open = output();
}
