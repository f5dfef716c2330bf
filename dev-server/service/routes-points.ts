/*
 * Lists an engineer's points and service requests, and takes new or corrected requests. Both lists
 * start from `points.of` for the account, filter it by the query and pass through `reply`, which
 * cuts out one page but sums up the whole selection. Posting a request needs the right to open
 * events, which is tested before the body is read.
 */
import { Hono } from 'hono';
import { page } from '../paging';
import { Refusal } from '../refusal';
import { bodyOf } from '../replies';
import type { Account, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { pointRow, requestRow, sumsOf } from './points';
import type { Point } from './records';

/** Only some open events and service requests themselves. */
export function checkSelfService({ ticketRights }: Account): void {
  // Rights of 10 and 11 pass, while 1, which is enough to see area figures, does not.
  if (ticketRights < 10) throw new Refusal('您没有自助开单的权限');
}

/**
 * A blank search matches everything. Otherwise one text must contain the trimmed words, in the
 * same case.
 */
const holds = (searched = '', texts: string[]) =>
  !searched.trim() || texts.some((one) => one.includes(searched.trim()));

/** A page of them, and what all of them come to. */
const reply = <Row>(points: Point[], query: Record<string, string>, row: (one: Point) => Row) => ({
  rows: page(points, query).rows.map(row),
  total_count: points.length,
  ...sumsOf(points),
});

/** Paths for points and service requests. */
export function pointRoutes({ service }: World): ServerApp {
  const { points } = service;
  const app = new Hono<ServerEnv>();

  app.get('/ticket/mypointList', (c) => {
    const query = c.req.query();
    const { searchKey, yearMM_start: first = '', yearMM_end: last, status } = query;
    const found = points.of(c.get('account')).filter(({ review, ticketId, eventId, work }) => {
      // `2026-05-04 09:30` becomes `2026-05`, and months in this form sort correctly as text. Both
      // ends of the range are included, and a missing end leaves it open.
      const month = work.start.slice(0, 7);
      const { customer, project, opportunity } = work;
      return (
        review === status &&
        month >= first &&
        (!last || month <= last) &&
        holds(searchKey, [ticketId, eventId, customer, project?.num ?? '', opportunity?.num ?? ''])
      );
    });
    return c.json(reply(found, query, pointRow));
  });

  app.get('/ticket/workpointlist', (c) => {
    const query = c.req.query();
    const { searchKey, order_flg, status } = query;
    // Without a `status` this list shows requests in any state of review, whereas the list of
    // points above needs an exact match.
    const found = points
      .of(c.get('account'))
      .filter(
        ({ work, review, ticketId }) =>
          work.type && (!status || review === status) && holds(searchKey, [ticketId]),
      );
    // `reverse` works in place, but on the array that `filter` has just made, so the order of the
    // stored points stays as it was.
    return c.json(reply(order_flg === '1' ? found.reverse() : found, query, requestRow));
  });

  app.post('/event/newServiceRequest', async (c) => {
    checkSelfService(c.get('account'));
    points.request(c.get('account'), await bodyOf(c));
    return c.json({ result: 1, message: '' });
  });

  return app;
}
