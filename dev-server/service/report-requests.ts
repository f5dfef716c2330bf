/*
 * Reports on service requests, meaning points whose work has a type, by the state of their review.
 * The requests are gathered engineer by engineer and limited to a year, then counted for areas and
 * engineers or listed by tab. Counts and list use the same tabs, so they agree.
 */
import { Hono } from 'hono';
import type { ReportedRequest } from '../../src/app/models/service/event';
import type { RequestsReport } from '../../src/app/models/service/summary';
import { timeText } from '../time';
import type { Account, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { ARCHIVED, SENT_BACK, WAITING, requestRow } from './points';
import type { Point } from './records';
import {
  areasAsked,
  byArea,
  byEngineer,
  countTabs,
  engineersAsked,
  reportPage,
  tabRows,
  type Tabs,
} from './selections';

/**
 * The tabs do not cover everything: an archived request that still earns points is found in tab1
 * alone.
 */
const TABS: Tabs<Point, 'tab1' | 'tab2' | 'tab4' | 'tab5'> = {
  tab1: () => true,
  tab2: ({ review }) => review === WAITING,
  // Whoever gets nothing for it has failed the review.
  tab4: ({ review, base, minus }) => review === ARCHIVED && minus >= base,
  tab5: ({ review }) => review === SENT_BACK,
};

/** The figures of a selection, by the names that areas and engineers share. */
function figures(points: Point[]) {
  // The names do not follow the order of the tabs: countNg is what was sent back, countNg2 what
  // was archived with nothing earned, such as a base of 2 with a minus of 2.
  const { tab1, tab2, tab4, tab5 } = countTabs(points, TABS);
  return { count: tab1, countWait: tab2, countNg: tab5, countNg2: tab4 };
}

const shown = (point: Point): ReportedRequest => {
  // The members taken out here are sent under other names; those left in row are picked one by one
  // below, so a new member of requestRow does not reach the client by itself.
  const { lc_num, tkt_type_name, breakdown_id_name, point_status, ...row } = requestRow(point);
  return {
    zude_tkt_ticket_id: row.zude_tkt_ticket_id,
    zude_tkt_event_id: row.zude_tkt_event_id,
    project_num: lc_num,
    funnel_name: row.funnel_name,
    bp_name: row.event_cust_name,
    statusName: point_status,
    tkt_type_name,
    breakdown_name: breakdown_id_name,
    service_start_time: row.SERVICE_START_TIME,
    service_end_time: row.SERVICE_end_TIME,
    createdTime: timeText(point.filed),
    base_point: point.base,
    minus_point: point.minus,
    get_point: row.get_point,
    event_desc: row.event_desc,
    verified_note: row.verified_note,
  };
};

/** Service requests, counted in the areas of their engineers. */
export function requestReports({ service }: World): ServerApp {
  const app = new Hono<ServerEnv>();

  // The year is compared with the start of the date's text. The default, an empty text, matches
  // each date and so keeps all years.
  const requestsOf = (engineers: Account[], year = '') =>
    engineers.flatMap((engineer) =>
      service.points.of(engineer).filter(({ work }) => work.type && work.start.startsWith(year)),
    );

  app.get('/ticket/serviceRequestSearch', (c) => {
    const query = c.req.query();
    const areas = areasAsked(service, c.get('account'), query);
    // Counted over all engineers of the areas at once. Of the two failed counts, just the one sent
    // back goes out as ngCount.
    const all = figures(requestsOf(engineersAsked(service, areas), query['year']));
    return c.json({
      result: 1,
      count: all.count,
      waitCount: all.countWait,
      ngCount: all.countNg,
      list: byArea(service, areas, (engineers) => figures(requestsOf(engineers, query['year']))),
    } satisfies RequestsReport);
  });

  app.get('/ticket/serviceRequestByEnginner', (c) => {
    const query = c.req.query();
    const areas = areasAsked(service, c.get('account'), query);
    return c.json(
      byEngineer(service, areas, (engineer) => figures(requestsOf([engineer], query['year']))),
    );
  });

  app.get('/ticket/serviceRequestList', (c) => {
    const query = c.req.query();
    const areas = areasAsked(service, c.get('account'), query);
    const requests = requestsOf(engineersAsked(service, areas, query), query['year']);
    return c.json(reportPage(tabRows(requests, TABS, query['tab']), query, shown));
  });

  return app;
}
