import { Component, inject } from '@angular/core';
import { Code } from '../../../models/codes';
import { PageReply } from '../../../models/server-reply';
import { ZudeTicketRow } from '../../../models/service/ticket';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { ReportedTicket } from '../reported-ticket';
import { ReportLists, TabbedReport } from '../tabbed-report';
import { reportedTicket } from '../ticket-lines';

const API_CHECK_TKT_DETAIL = '/api/v1/ticket/checkTktList';

/** An engineer's inspections, by what has become of them. */
@Component({
  selector: 'page-zude-check-tkt-list',
  imports: [ReportedTicket, TabbedReport],
  template: `
    <tabbed-report title="巡检单({{ enginner_name }})" [lists]="lists" empty="没有巡检单">
      <ng-template let-ticket><reported-ticket [ticket]="ticket" [lines]="LINES" /></ng-template>
    </tabbed-report>
  `,
})
export class ZudeCheckTktListPage {
  private readonly zude = inject(ZudeProvider);

  areaIds = '';
  area_id: Code = '';
  enginner_name = '';
  engineer_id: Code = '';

  readonly lists = new ReportLists(
    { tab1: '派单量', tab2: '完成量', tab3: '客户原因', tab4: '工程师原因' },
    'tab4',
    (tab, page) => {
      const { area_id, engineer_id, areaIds } = this;
      const query = { area_id, engineer_id, areaIds, tab, ...page };
      return this.zude.getCommonUrlInfo<PageReply<ZudeTicketRow>>(API_CHECK_TKT_DETAIL, query);
    },
  );
  readonly LINES = reportedTicket('plain', { reason: true });

  ionViewWillEnter() {
    this.lists.entered();
  }
}
