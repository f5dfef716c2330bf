/*
 * Pages through the calls that have been pending for long and opens the detail of the one tapped.
 * The opener narrows the list by age, reason, areas and pending type through the fields; these go
 * out with each page's request, and the age and the name also make the title. A row hands on its
 * ids and its days, so the detail page needn't ask for the days.
 */
import { Component, OnInit, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { RecordLines } from '../../../lists/record-lines';
import { Code } from '../../../models/codes';
import { PageReply, came } from '../../../models/server-reply';
import { ZudeTicketRow } from '../../../models/service/ticket';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { reportedTicket } from '../ticket-lines';

const API_REPORT_DETAIL = '/api/v1/ticket/pendingCallList';

/**
 * The keys are values of dayType, which is also sent as a filter; a value without an entry, such
 * as '', adds nothing to the title.
 */
const AGES: Record<string, string> = {
  countDay3_7: '(3~7天)',
  countDay7_14: '(7~14天)',
  countDay14: '(大于14天)',
};

/** Calls that have been open for days. */
@Component({
  selector: 'page-zude-pending-call-list',
  imports: [PAGE_PARTS, PagedRows, RecordLines],
  template: `
    <title-bar [title]="title" />
    <paged-rows [list]="list" empty="没有符合条件的Call">
      <ng-template let-ticket>
        <button type="button" class="list-row" (click)="gotoPendingCallInfo(ticket)">
          <record-lines [lines]="LINES" [record]="ticket" />
        </button>
      </ng-template>
    </paged-rows>
  `,
})
export class ZudePendingCallListPage implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);

  /** Of any age: empty. */
  dayType = '';
  /** For any reason: "all", without a name. */
  wfm_reason: Code = '';
  name = '';
  areaIds = '';
  pendingType: Code = '';

  readonly list = new PagedList<ZudeTicketRow>(
    10,
    async (page) => {
      const { dayType, wfm_reason, areaIds, pendingType } = this;
      const query = { dayType, wfm_reason, areaIds, pendingType, ...page };
      type Reply = PageReply<ZudeTicketRow> & { count?: Code };
      const reply = came(await this.zude.getCommonUrlInfo<Reply>(API_REPORT_DETAIL, query));
      // The reply calls its total count, while the list is given it as totalCount.
      return { ...reply, totalCount: reply.count };
    },
    '',
  );
  readonly LINES = reportedTicket('plain');

  ngOnInit() {
    void this.list.reload();
  }

  /**
   * With dayType countDay7_14 and name East it reads pendingCall(7~14天)(East); with neither, plain
   * pendingCall.
   */
  get title() {
    return `pendingCall${AGES[this.dayType] ?? ''}${this.name ? `(${this.name})` : ''}`;
  }

  /**
   * The keys must match the detail page's fields: there the ticket id is called tktid.
   */
  gotoPendingCallInfo({ zude_tkt_event_id, zude_tkt_ticket_id, pendingDays }: ZudeTicketRow) {
    const inputs = { zude_tkt_event_id, tktid: zude_tkt_ticket_id, pendingDays };
    void this.stack.push('ZudePendingCallDetailPage', inputs);
  }
}
