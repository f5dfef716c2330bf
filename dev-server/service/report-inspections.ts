/*
 * Serves three reports on inspection tickets: totals with a row per area, figures per engineer,
 * and a paged list. Each request goes from the account and query to areas, from areas to
 * engineers, and from engineers to tickets. One set of tabs feeds both counts and list, so a
 * figure and its rows agree.
 */
import { Hono } from 'hono';
import type { InspectionReport } from '../../src/app/models/service/summary';
import type { Account, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import type { Ticket } from './records';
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
import { ticketRow, waitsForCustomer } from './ticket-lists';
import { isInspection } from './tickets';

/**
 * Each ticket is in tab1 and in exactly one of the others, which split on nextOper and then on
 * waitsForCustomer.
 */
const TABS: Tabs<Ticket, 'tab1' | 'tab2' | 'tab3' | 'tab4'> = {
  tab1: () => true,
  tab2: ({ nextOper }) => !nextOper,
  tab3: (ticket) => !!ticket.nextOper && waitsForCustomer(ticket),
  tab4: (ticket) => !!ticket.nextOper && !waitsForCustomer(ticket),
};

/**
 * With 8 inspections, 6 of them without a nextOper, the result is count 8 and percent(6, 8).
 */
function figures(tickets: Ticket[]) {
  const { tab1, tab2 } = countTabs(tickets, TABS);
  return { count: tab1, finish_percent: percent(tab2, tab1) };
}

/** Inspections, done and still to be done. */
export function inspectionReports({ service }: World): ServerApp {
  const app = new Hono<ServerEnv>();

  const inspectionsOf = (engineers: Account[]) =>
    service.tickets.all.filter(
      (ticket) => isInspection(ticket) && engineers.includes(ticket.engineer),
    );

  // The total is worked out from all tickets, not averaged over areas: 1 of 1 and 1 of 3 done make
  // 2 of 4.
  app.get('/ticket/checkTktReportSearch', (c) => {
    const areas = areasAsked(service, c.get('account'), c.req.query());
    return c.json({
      result: 1,
      ...figures(inspectionsOf(engineersAsked(service, areas))),
      list: byArea(service, areas, (engineers) => figures(inspectionsOf(engineers))),
    } satisfies InspectionReport);
  });

  app.get('/ticket/checkTktByEnginner', (c) => {
    const areas = areasAsked(service, c.get('account'), c.req.query());
    return c.json(byEngineer(service, areas, (engineer) => figures(inspectionsOf([engineer]))));
  });

  app.get('/ticket/checkTktList', (c) => {
    const query = c.req.query();
    const areas = areasAsked(service, c.get('account'), query);
    const rows = tabRows(inspectionsOf(engineersAsked(service, areas, query)), TABS, query['tab']);
    return c.json(reportPage(rows, query, (ticket) => ticketRow(ticket, service)));
  });

  return app;
}
