/*
 * Reports how many service papers are finished and uploaded, for fault events and inspections
 * apart and together. Tickets are narrowed by engineer and year, then split by kind, and the tabs
 * turn each group into percentages or into rows of a list. The summary and engineer routes share
 * the rates, while the detail routes share the selection and the tab lookup.
 */
import { Hono } from 'hono';
import type { ZudeEventRow } from '../../src/app/models/service/event';
import type { ReportRates, ServiceReports } from '../../src/app/models/service/summary';
import type { Account, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import type { Ticket } from './records';
import { eventRow } from './routes-events';
import {
  areasAsked,
  byArea,
  byEngineer,
  countTabs,
  engineersAsked,
  percent,
  reportPage,
  tabRows,
  type Tabs,
} from './selections';
import { ticketRow } from './ticket-lists';
import { isInspection } from './tickets';

type Query = Record<string, string>;

/** How far the paper has come that a customer signs when the work is done. */
const TABS: Tabs<Ticket, 'tab1' | 'tab2' | 'tab3' | 'tab4'> = {
  tab1: () => true,
  tab2: ({ registered }) => registered,
  tab3: ({ nextOper }) => !!nextOper,
  // Finished, but without a report. It cannot overlap tab3, and rates depends on that when it
  // subtracts both.
  tab4: ({ nextOper, report }) => !nextOper && !report,
};

/**
 * Works by subtraction: of 10 tickets, 3 with a nextOper and 2 finished without a report give
 * percent(7, 10) finished and percent(5, 10) uploaded.
 */
function rates(tickets: Ticket[]) {
  const { tab1, tab3, tab4 } = countTabs(tickets, TABS);
  return {
    finish_percent: percent(tab1 - tab3, tab1),
    uploaded_percent: percent(tab1 - tab3 - tab4, tab1),
  } satisfies ReportRates;
}

/**
 * The members after the spread replace those of the same name from eventRow, so the spread has to
 * stay first.
 */
const reportedEvent = ({ event }: Ticket): ZudeEventRow => ({
  ...eventRow(event),
  pname: event.device.asset.asset_model,
  event_level: event.eventInfo.event_level_name,
  event_style: event.outOfHours ? '非工作时间' : '工作时间',
  event_type: event.eventInfo.event_type_name,
  is_service: event.eventInfo.is_service,
  area_name: event.eventInfo.event_area,
  event_time: event.eventInfo.event_time,
});

/** Service reports: one for each inspection, and one for each fault event, which its main ticket stands for. */
export function paperReports({ service }: World): ServerApp {
  const app = new Hono<ServerEnv>();

  // The year is that in which the event was opened, not when the ticket was finished. An empty or
  // absent year keeps all years.
  const ofYear = (engineers: Account[], year = '') =>
    service.tickets.all.filter(
      ({ engineer, event }) =>
        engineers.includes(engineer) && (!year || event.opened.getFullYear() === Number(year)),
    );
  // An event can have several tickets. Taking just the main one counts the event once.
  const faults = (tickets: Ticket[]) =>
    tickets.filter((ticket) => !isInspection(ticket) && ticket.tktInfo.tkt_ismain === '是');
  const inspections = (tickets: Ticket[]) => tickets.filter(isInspection);

  app.get('/ticket/serviceReportSearch', (c) => {
    const query = c.req.query();
    const areas = areasAsked(service, c.get('account'), query);
    const all = ofYear(engineersAsked(service, areas), query['year']);
    // The two groups share no ticket, so joining them counts none twice. The rates come from the
    // joined list because averaging two percentages would ignore the sizes of the groups.
    const every = rates([...faults(all), ...inspections(all)]);
    const checks = rates(inspections(all));
    // The bare finish_percent and uploaded_percent, spread in from rates, are those of the faults.
    // Inspections have names with "check", and both kinds together have names with "year".
    const serviceReport: ServiceReports = {
      year_finish_percent: every.finish_percent,
      year_uploaded_percent: every.uploaded_percent,
      ...rates(faults(all)),
      finishcheck_percent: checks.finish_percent,
      uploadedcheck_percent: checks.uploaded_percent,
      list: byArea(service, areas, (people) => rates(faults(ofYear(people, query['year'])))),
      list_check: byArea(service, areas, (people) =>
        rates(inspections(ofYear(people, query['year']))),
      ),
    };
    return c.json({ result: 1, serviceReport });
  });

  app.get('/ticket/serviceReportByEnginner', (c) => {
    const query = c.req.query();
    const areas = areasAsked(service, c.get('account'), query);
    // Any tab but '1', a missing one included, means inspections.
    const kind = query['tab'] === '1' ? faults : inspections;
    return c.json(
      byEngineer(service, areas, (engineer) => rates(kind(ofYear([engineer], query['year'])))),
    );
  });

  const asked = (account: Account, query: Query) =>
    ofYear(engineersAsked(service, areasAsked(service, account, query), query), query['year']);
  /** Some ask for all of them. */
  const tabOf = ({ serviceReportTab = 'tab1' }: Query) => serviceReportTab;

  app.get('/ticket/reportEventDetail', (c) => {
    const query = c.req.query();
    const events = tabRows(faults(asked(c.get('account'), query)), TABS, tabOf(query));
    return c.json(reportPage(events, query, reportedEvent));
  });

  // Both paths give the same list of inspections, so they share one handler.
  for (const path of ['serviceReportCheckList', 'reportDetail']) {
    app.get(`/ticket/${path}`, (c) => {
      const query = c.req.query();
      const tickets = tabRows(inspections(asked(c.get('account'), query)), TABS, tabOf(query));
      return c.json(reportPage(tickets, query, (ticket) => ticketRow(ticket, service)));
    });
  }

  return app;
}
