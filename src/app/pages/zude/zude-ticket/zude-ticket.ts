import { Component, OnInit, inject, viewChildren } from '@angular/core';
import { FilterButton } from '../../../lists/filter-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TabStrip } from '../../../lists/tab-strip';
import { ZudeVisitArea } from '../../../models/service/ticket';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageRegistry } from '../../../navigation/page-registry';
import { PageStack } from '../../../navigation/page-stack';
import { WaitingMessage } from '../../../navigation/waiting-message';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { thisMonth } from '../months';
import { BusinessSummary } from './business-summary';
import { HubTab } from './hub-tab';
import { MyPoints } from './my-points';
import { MyTickets } from './my-tickets';
import { SelfService } from './self-service';

const API_VISIT_AREA = '/api/v1/ticket/visitarea';

/** The tabs by their names, in their order. */
const TITLES = {
  summary: '业务汇总',
  tickets: '我的工单',
  points: '我的积分',
  selfService: '自助开单',
};

type TabName = keyof typeof TITLES;

/** What the user may see beside their tickets and points. */
interface HubRights {
  selfService: boolean;
  summary: boolean;
  /** Those whose figures the summary covers, parted by commas. */
  areaIds: string;
}

/** The engineer's home: their tickets and points, what they open themselves, and the figures of their areas. */
@Component({
  selector: 'page-zude-ticket',
  imports: [
    FilterButton,
    BusinessSummary,
    IonSpinner,
    MyPoints,
    MyTickets,
    PAGE_PARTS,
    SelfService,
    TabStrip,
  ],
  templateUrl: './zude-ticket.html',
  styleUrl: './zude-ticket.scss',
})
export class ZudeTicketPage implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);
  private readonly registry = inject(PageRegistry);
  private readonly waiting = inject(WaitingMessage);
  private readonly tabs = viewChildren(HubTab);

  /** Without them the page shows nothing yet; the tickets are on their way meanwhile. */
  rights?: HubRights;
  tabNames: TabName[] = [];
  menus: string[] = [];
  shown?: TabName;
  /** The points and the summary begin anew with each month: the app may stay open over New Year. */
  month = thisMonth();
  private rightsKnown = false;
  private entered = false;

  ngOnInit() {
    void this.askRights();
    this.registry.prepare('ZudeTktInfoPage');
  }

  ionViewWillEnter() {
    this.waiting.cameBack();
    // One that names a flow waits for the inbox.
    const ticket = this.waiting.fields?.zude_tkt_ticket_id;
    if (ticket) {
      const inputs = { zude_tkt_ticket_id: ticket, initIndex: 0 };
      void this.waiting.open(() => this.stack.push('ZudeTktInfoPage', inputs));
    } else if (this.entered) {
      if (!this.rightsKnown) void this.askRights();
      const begins = this.month !== thisMonth();
      this.month = thisMonth();
      // A new summary asks by itself.
      const tabs = this.tabs().filter((tab) => !begins || !(tab instanceof BusinessSummary));
      for (const tab of tabs) tab.entered();
    }
    this.entered = true;
  }

  /** The one whose filters the funnel opens. */
  get shownTab() {
    const place = this.shown === 'tickets' ? MyTickets : MyPoints;
    return this.tabs().find((tab) => tab instanceof place);
  }

  /** Without an answer the user has what everybody has, until the page is entered again. */
  private async askRights() {
    const first = !this.rights;
    const reply = await this.zude.getCommonUrlInfo<ZudeVisitArea>(API_VISIT_AREA).catch(() => null);
    if (!reply && !first) return;
    this.rightsKnown = !!reply;
    const result = Number(reply?.result);
    const areaIds = String(reply?.message ?? '');
    const selfService = result >= 10;
    const summary = result % 10 === 1;
    this.rights = { selfService, summary, areaIds: summary ? areaIds : '' };
    const granted = { summary, tickets: true, points: true, selfService };
    this.tabNames = (Object.keys(TITLES) as TabName[]).filter((name) => granted[name]);
    this.menus = this.tabNames.map((name) => TITLES[name]);
    if (first) this.shown = this.tabNames.find((tab) => tab === this.shown) ?? this.tabNames[0];
  }
}
