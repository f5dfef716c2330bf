/*
 * Shows one engineer's service reports under four tabs: total, registered, yet to be submitted and
 * yet to be uploaded, opening on the last. Two different tabs are at work here: the field tab, set
 * by the opener, chooses between events and inspections, while serviceReportTab is the one
 * selected on the page and goes into the request.
 */
import { Component, inject } from '@angular/core';
import { RecordLines } from '../../../lists/record-lines';
import { Code, same } from '../../../models/codes';
import { PageReply } from '../../../models/server-reply';
import { ZudeEventRow } from '../../../models/service/event';
import { ZudeTicketRow } from '../../../models/service/ticket';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { REPORTED_EVENT } from '../event-lines';
import { ReportedTicket } from '../reported-ticket';
import { ReportLists, TabbedReport } from '../tabbed-report';
import { reportedTicket } from '../ticket-lines';
import { inBrackets, papersTitle } from '../title-texts';

const API_REPORT_EVENT_DETAIL = '/api/v1/ticket/reportEventDetail';
const API_REPORT_CHECK_DETAIL = '/api/v1/ticket/serviceReportCheckList';

/** The service reports that an engineer owes and has given, by fault event or by inspection. */
@Component({
  selector: 'page-zude-report-service-list',
  imports: [RecordLines, ReportedTicket, TabbedReport],
  template: `
    <tabbed-report [title]="title" [lists]="lists" empty="没有服务单">
      <ng-template let-row>
        @if (ofEvents) {
          <div class="list-row"><record-lines [lines]="EVENT_LINES" [record]="row" /></div>
        } @else {
          <reported-ticket [ticket]="row" [lines]="TICKET_LINES" />
        }
      </ng-template>
    </tabbed-report>
  `,
})
export class ZudeReportServiceListPage {
  private readonly zude = inject(ZudeProvider);

  tab: Code = '';
  area: Code = '';
  name?: string;
  year = '';
  areaIds = '';
  enginner_name = '';
  engineer_id: Code = '';

  /**
   * The keys tab1 to tab4 are sent to the server as they are, so renaming one changes the request;
   * the texts are for display.
   */
  readonly lists = new ReportLists(
    { tab1: '总量', tab2: '已登记', tab3: '待提交量', tab4: '待上传量' },
    'tab4',
    (serviceReportTab, page) => {
      const { year, area, engineer_id, areaIds } = this;
      // The same test picks the lines in the template; a path that disagreed with it would fill
      // them with rows of the other kind.
      const path = this.ofEvents ? API_REPORT_EVENT_DETAIL : API_REPORT_CHECK_DETAIL;
      const query = { year, area, engineer_id, areaIds, serviceReportTab, ...page };
      return this.zude.getCommonUrlInfo<PageReply<ZudeEventRow | ZudeTicketRow>>(path, query);
    },
  );
  readonly EVENT_LINES = REPORTED_EVENT;
  readonly TICKET_LINES = reportedTicket('plain');

  /**
   * Ionic calls this whenever the page is about to come into view, also on coming back from a page
   * above it, where ngOnInit would run once.
   */
  ionViewWillEnter() {
    this.lists.entered();
  }

  get ofEvents() {
    return same(this.tab, 1);
  }

  get title() {
    return papersTitle(this) + inBrackets(this.enginner_name);
  }
}
