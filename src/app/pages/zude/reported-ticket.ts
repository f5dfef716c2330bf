import { Component, inject, input } from '@angular/core';
import { RecordLines, RecordText } from '../../lists/record-lines';
import { Code } from '../../models/codes';
import { PageStack } from '../../navigation/page-stack';

/** A row of the reports that opens its ticket: `<reported-ticket [ticket]="row" [lines]="LINES" />`. */
@Component({
  selector: 'reported-ticket',
  imports: [RecordLines],
  template: `
    <button type="button" class="list-row" (click)="open()">
      <record-lines [lines]="lines()" [record]="ticket()" />
    </button>
  `,
  styles: ':host { display: block }',
})
export class ReportedTicket<Row extends { zude_tkt_ticket_id: Code }> {
  private readonly stack = inject(PageStack);
  readonly ticket = input.required<Row>();
  readonly lines = input.required<RecordText<Row>[][]>();

  /** Whoever reads a report does nothing with its tickets. */
  open() {
    const { zude_tkt_ticket_id } = this.ticket();
    void this.stack.push('ZudeTktInfoPage', { zude_tkt_ticket_id, initIndex: 0, canDo: 'false' });
  }
}
