import { Component, OnInit, inject } from '@angular/core';
import { Code } from '../../../models/codes';
import { PageReply } from '../../../models/server-reply';
import { ZudeTicketRow } from '../../../models/service/ticket';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { daysText } from '../days-text';
import { thisMonth } from '../months';
import { ReportedTicket } from '../reported-ticket';
import { ReportLists, TabbedReport } from '../tabbed-report';
import { reportedTicket } from '../ticket-lines';

const API_ENGINNER_TKT_DETAIL = '/api/v1/ticket/enginnerTktList';

/** What an engineer, or everybody in an area, has accepted, will do and is doing. */
@Component({
  selector: 'page-zude-area-person-tkt-list',
  imports: [ReportedTicket, TabbedReport],
  template: `
    <tabbed-report [title]="title" [lists]="lists" empty="没有派工单">
      <ng-template let-ticket><reported-ticket [ticket]="ticket" [lines]="LINES" /></ng-template>
    </tabbed-report>
  `,
})
export class ZudeAreaPersonTktListPage implements OnInit {
  private readonly zude = inject(ZudeProvider);

  days: Code = 1;
  yearMM = '';
  areaIds = '';
  area_id: Code = '';
  /** Of all engineers: empty, as their id. */
  enginner_name = '';
  engineer_id: Code = '';

  lists!: ReportLists<ZudeTicketRow>;
  readonly LINES = reportedTicket('red', { reason: true });

  ngOnInit() {
    const arranged = `${daysText(this.days)}安排的工单`;
    const titles = { tab1: '今年的接单', tab2: arranged, tab3: '处理中' };
    this.lists = new ReportLists(titles, 'tab3', (tab, page) => {
      const { area_id, engineer_id, areaIds, days } = this;
      // This year is this year, also when the pages have stood open over New Year.
      const yearMM = this.yearMM && thisMonth();
      const query = { area_id, engineer_id, areaIds, days, yearMM, tab, ...page };
      return this.zude.getCommonUrlInfo<PageReply<ZudeTicketRow>>(API_ENGINNER_TKT_DETAIL, query);
    });
  }

  ionViewWillEnter() {
    this.lists.entered();
  }

  get title() {
    return this.enginner_name ? `派工单(${this.enginner_name})` : '派工单';
  }
}
