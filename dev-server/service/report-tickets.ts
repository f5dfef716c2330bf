/*
 * Reports tickets opened per area, the number of staff per line of business, and the workload of
 * each engineer. Areas lead to engineers and engineers to their tickets, which are then counted by
 * date or by tab. The workload tabs depend on the query, so they are built for each request, and
 * the engineer report and the ticket list share them.
 */
import { Hono } from 'hono';
import type { EngineerRow, OpenedReport, StaffReport } from '../../src/app/models/service/summary';
import { dayText, daysAfter, now } from '../time';
import type { Account, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { ACCEPT } from './codes';
import type { Ticket } from './records';
import {
  areasAsked,
  byArea,
  byEngineer,
  countTabs,
  engineersAsked,
  reportPage,
  tabRows,
  total,
  type Tabs,
} from './selections';
import { ticketRow } from './ticket-lists';

type Query = Record<string, string>;

/** Tickets accepted in the month's year, arranged for the coming days, and in progress. */
function workloadTabs({ yearMM = '', days }: Query): Tabs<Ticket, 'tab1' | 'tab2' | 'tab3'> {
  // Just the year of yearMM counts. Without it the prefix is empty, and tab1 takes all tickets
  // that have a receivetime.
  const year = yearMM.slice(0, 4);
  const today = now();
  // Today is the first of the days: 3 ends the day after tomorrow, while 0, a missing or an
  // unreadable number means today alone.
  const last = dayText(daysAfter(today, (Number(days) || 1) - 1));
  return {
    tab1: ({ times }) => !!times.receivetime?.startsWith(year),
    tab2: ({ nextOper, tktInfo }) => {
      // A ticket without a tkt_eta gives an empty text, which sorts before any day and so keeps it
      // out of tab2.
      const arranged = String(tktInfo.tkt_eta ?? '').slice(0, 10);
      return !!nextOper && arranged >= dayText(today) && arranged <= last;
    },
    // A ticket that still waits to be accepted is not in progress. One that is under way may be in
    // all three tabs at once.
    tab3: ({ nextOper }) => !!nextOper && nextOper !== ACCEPT,
  };
}

/** By the members in which phones expect them. */
function heads(engineers: Account[]) {
  // Called without a line, this counts the engineers whose business is undefined.
  const of = (line?: string) => engineers.filter(({ business }) => business === line).length;
  return { count: engineers.length, ma: of('MA'), ms: of('MS'), ps: of('PS'), other: of() };
}

/** Tickets opened, and what engineers have to do. */
export function ticketReports({ service }: World): ServerApp {
  const { tickets } = service;
  const app = new Hono<ServerEnv>();

  const ticketsOf = (engineers: Account[]) =>
    tickets.all.filter(({ engineer }) => engineers.includes(engineer));

  app.get('/ticket/reportSearch', (c) => {
    const areas = areasAsked(service, c.get('account'), c.req.query());
    const today = dayText(now());
    // Days, months and years are told apart by the length of the prefix: 2024-05-17, 2024-05 or
    // 2024. Tickets without a tkt_time are not counted.
    const opened = (since: string) => {
      const list = byArea(service, areas, (engineers) => ({
        count: ticketsOf(engineers).filter(({ tktInfo }) => tktInfo.tkt_time?.startsWith(since))
          .length,
      }));
      return { count: total(list.map(({ count }) => count)), list };
    };
    return c.json({
      result: 1,
      day: opened(today),
      month: opened(today.slice(0, 7)),
      year: opened(today.slice(0, 4)),
      areaList: areas.map(({ id: area_id, name }) => ({ area_id, name })),
    } satisfies OpenedReport);
  });

  app.get('/ticket/areaPersonNumSearch', (c) => {
    const areas = areasAsked(service, c.get('account'), c.req.query());
    return c.json({
      result: 1,
      ...heads(engineersAsked(service, areas)),
      list: byArea(service, areas, (engineers) => {
        const { count, ma, ms, ps, other } = heads(engineers);
        // The numbered names have an order of their own here: ps, ms, ma, then the others.
        return { count, count2: ps, count3: ms, count4: ma, count5: other };
      }),
    } satisfies StaffReport);
  });

  app.get('/ticket/areaPersonByEnginner', (c) => {
    const query = c.req.query();
    const areas = areasAsked(service, c.get('account'), query);
    const tabs = workloadTabs(query);
    const { horgName, list } = byEngineer(service, areas, (engineer) => {
      const { tab1, tab2, tab3 } = countTabs(ticketsOf([engineer]), tabs);
      return { count: tab1, count2: tab2, count3: tab3 };
    });
    type Row = EngineerRow & Record<'count' | 'count2' | 'count3', number>;
    // Gives the sums in the order count, count2, count3. Both places that take them apart rely on
    // that order.
    const sums = (rows: Row[]) => [
      total(rows.map(({ count }) => count)),
      total(rows.map(({ count2 }) => count2)),
      total(rows.map(({ count3 }) => count3)),
    ];
    const [area_tktNum, area_workTktNum, area_opingNum] = sums(list);
    return c.json({
      result: 1,
      ...heads(engineersAsked(service, areas)),
      area_tktNum,
      area_workTktNum,
      area_opingNum,
      horgName: horgName.map((name) => {
        // Adds up the rows already made for the engineers, so no tickets are counted again for the
        // groups.
        const [tktNum, workTktNum, opingNum] = sums(
          list.filter(({ horgName }) => horgName === name),
        );
        return { horgName: name, tktNum, workTktNum, opingNum };
      }),
      list,
    });
  });

  app.get('/ticket/enginnerTktList', (c) => {
    const query = c.req.query();
    const areas = areasAsked(service, c.get('account'), query);
    const held = ticketsOf(engineersAsked(service, areas, query));
    const rows = tabRows(held, workloadTabs(query), query['tab']);
    return c.json(reportPage(rows, query, (ticket) => ticketRow(ticket, service)));
  });

  return app;
}
