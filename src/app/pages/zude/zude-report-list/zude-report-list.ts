/*
 * Lists an engineer's reports as rows that can't be tapped, either of fault events or of tickets.
 * The tab given by the opener settles which: it picks the path asked, the filters sent and the
 * lines by which a row is drawn, so these three must stay in step.
 */
import { Component, OnInit, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { RecordLines } from '../../../lists/record-lines';
import { Code, same } from '../../../models/codes';
import { PageReply, came } from '../../../models/server-reply';
import { ZudeEventRow } from '../../../models/service/event';
import { ZudeTicketRow } from '../../../models/service/ticket';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { REPORTED_EVENT } from '../event-lines';
import { reportedTicket } from '../ticket-lines';
import { inBrackets, papersTitle } from '../title-texts';

const API_REPORT_EVENT_DETAIL = '/api/v1/ticket/reportEventDetail';
const API_REPORT_DETAIL = '/api/v1/ticket/reportDetail';

type Row = ZudeEventRow | ZudeTicketRow;

/** All service reports of an engineer in one list. Opened by its name only. */
@Component({
  selector: 'page-zude-report-list',
  imports: [PAGE_PARTS, PagedRows, RecordLines],
  template: `
    <title-bar [title]="title" />
    <paged-rows [list]="list" empty="没有服务单">
      <ng-template let-row>
        <div class="list-row">
          @if (ofEvents) {
            <record-lines [lines]="EVENT_LINES" [record]="row" />
          } @else {
            <record-lines [lines]="TICKET_LINES" [record]="row" />
          }
        </div>
      </ng-template>
    </paged-rows>
  `,
})
export class ZudeReportListPage implements OnInit {
  private readonly zude = inject(ZudeProvider);

  type: Code = '';
  areaIds = '';
  wfm_reason: Code = '';
  pendingType: Code = '';
  area: Code = '';
  tab: Code = '';
  year = '';
  enginner_name = '';
  engineer_id: Code = '';
  name?: string;

  readonly list = new PagedList<Row>(
    20,
    async (page) => {
      const { type, wfm_reason, year, area, engineer_id, areaIds, pendingType } = this;
      // Path and filters are chosen as a pair: events go without type, dayType, wfm_reason and
      // pendingType. For tickets dayType is sent empty, as this page has no field for it.
      const [path, query] = this.ofEvents
        ? [API_REPORT_EVENT_DETAIL, { area, engineer_id, year, areaIds }]
        : [
            API_REPORT_DETAIL,
            { type, dayType: '', wfm_reason, year, area, engineer_id, areaIds, pendingType },
          ];
      type Reply = PageReply<Row> & { count?: Code };
      // The members of page are spread last and so win over a filter of the same name.
      const reply = came(await this.zude.getCommonUrlInfo<Reply>(path, { ...query, ...page }));
      return { ...reply, totalCount: reply.count };
    },
    '',
  );
  readonly EVENT_LINES = REPORTED_EVENT;
  readonly TICKET_LINES = reportedTicket();

  /**
   * The opener's fields must be set by now, as the first request reads them.
   */
  ngOnInit() {
    void this.list.reload();
  }

  /**
   * tab is a Code and may be text or a number; '1' === 1 would be false, so the comparison is left
   * to `same`.
   */
  get ofEvents() {
    return same(this.tab, 1);
  }

  get title() {
    return papersTitle(this) + inBrackets(this.enginner_name);
  }
}
