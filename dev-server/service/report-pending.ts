/*
 * Reports fault events that were opened at least three days ago and are either still open or
 * closed without a report. The pending selection feeds both the counts and the list, which split
 * it further by age band and by reason. The detail route starts from a ticket id instead, checks
 * that the account may see its engineer, and adds a history of the whole event.
 */
import { Hono } from 'hono';
import type { PendingCalls, PendingReport } from '../../src/app/models/service/summary';
import { entryOf } from '../records';
import { Refusal } from '../refusal';
import { now } from '../time';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import type { Area } from './areas';
import type { Ticket } from './records';
import { areasAsked, engineersAsked, reportPage, type Tabs } from './selections';
import { ticketDetail } from './ticket-detail';
import { PENDING_REASONS, pendingReason, ticketRow } from './ticket-lists';
import { isInspection } from './tickets';

type Query = Record<string, string>;

/**
 * Fractions of a day count: 36 hours give 1.5. The age runs from opening to now, for closed events
 * too.
 */
const daysOpen = ({ event }: Ticket) => (now().getTime() - event.opened.getTime()) / 86_400_000;

/**
 * Each band includes its lower end and excludes its upper one, so an event of exactly 7 days is in
 * countDay7_14 alone.
 */
const BANDS: Tabs<Ticket, 'countDay3_7' | 'countDay7_14' | 'countDay14'> = {
  countDay3_7: (ticket) => daysOpen(ticket) >= 3 && daysOpen(ticket) < 7,
  countDay7_14: (ticket) => daysOpen(ticket) >= 7 && daysOpen(ticket) < 14,
  countDay14: (ticket) => daysOpen(ticket) >= 14,
};

/** Calls that are not finished, and finished ones whose service report is missing. */
const DIMENSIONS: Record<string, (ticket: Ticket) => boolean> = {
  1: ({ event }) => !event.closed,
  0: ({ event, report }) => !!event.closed && !report,
};

/** Fault events that have been open for days: their main tickets stand for them. */
export function pendingReports({ service }: World): ServerApp {
  const { tickets } = service;
  const app = new Hono<ServerEnv>();

  const reasonOf = (ticket: Ticket) => pendingReason(ticket, service);

  /** What was done for the event, the assignment of each ticket included. */
  const history = ({ event }: Ticket) =>
    tickets
      .of(event)
      .flatMap(({ tktInfo, engineer, log }) => [
        ...log.map(({ oper, operDesc, time }) => ({ oper, operDesc, operTime: time ?? '' })),
        {
          oper: '新派工单',
          operDesc: `${tktInfo.ticket_no} ${engineer.person.name}`,
          operTime: tktInfo.tkt_time ?? '',
        },
      ])
      .sort((one, other) => other.operTime.localeCompare(one.operTime));

  // An unknown dimension falls back to the open events. The limit of 3 days matches the start of
  // the first band, so each selected ticket falls into a band.
  const pending = (areas: Area[], dimension: string) => {
    const engineers = engineersAsked(service, areas);
    const belongs = entryOf(DIMENSIONS, dimension) ?? DIMENSIONS[1];
    return tickets.all.filter(
      (ticket) =>
        !isInspection(ticket) &&
        ticket.tktInfo.tkt_ismain === '是' &&
        daysOpen(ticket) >= 3 &&
        belongs(ticket) &&
        engineers.includes(ticket.engineer),
    );
  };

  function counts(calls: Ticket[]): PendingCalls {
    const band = (name: keyof typeof BANDS) => calls.filter(BANDS[name]);
    // Reasons are compared as objects, so pendingReason has to return the very entries of
    // PENDING_REASONS; a copy would never be counted. Reasons with a count of zero are left out.
    const reasons = (held: Ticket[]) =>
      PENDING_REASONS.map((reason) => ({
        ...reason,
        count: held.filter((ticket) => reasonOf(ticket) === reason).length,
      })).filter(({ count }) => count);
    return {
      countDay3_7: band('countDay3_7').length,
      countDay7_14: band('countDay7_14').length,
      countDay14: band('countDay14').length,
      list3_7: reasons(band('countDay3_7')),
      list7_14: reasons(band('countDay7_14')),
      list14: reasons(band('countDay14')),
    };
  }

  app.get('/ticket/pendingCallReportSearch', (c) => {
    const areas = areasAsked(service, c.get('account'), c.req.query());
    // The position carries the meaning: first the closed events without a report, then the open
    // ones.
    const pendingCall = ['0', '1'].map((dimension) => counts(pending(areas, dimension)));
    return c.json({ result: 1, pendingCall } satisfies PendingReport);
  });

  app.get('/ticket/pendingCallList', (c) => {
    const query: Query = c.req.query();
    const { dayType, wfm_reason = 'all', pendingType } = query;
    const areas = areasAsked(service, c.get('account'), query);
    // An absent or unknown dayType sets no limit on the age, just as the reason 'all' sets none on
    // the reason.
    const inBand = entryOf(BANDS, dayType) ?? (() => true);
    const calls = pending(areas, pendingType).filter(
      (ticket) => inBand(ticket) && (wfm_reason === 'all' || reasonOf(ticket).id === wfm_reason),
    );
    return c.json(
      reportPage(calls, query, (ticket) => ({
        ...ticketRow(ticket, service),
        wfm_reason: reasonOf(ticket).name,
      })),
    );
  });

  app.get('/ticket/pendingCallDetail', (c) => {
    const ticket = tickets.get(c.req.query('tktid'));
    // The empty query keeps the caller's own filters out of this check: what counts is which
    // engineers the account can see.
    const visible = engineersAsked(service, areasAsked(service, c.get('account'), {}));
    if (!visible.includes(ticket.engineer)) throw new Refusal('您没有查看该区域的权限');
    const { tktInfo, asset, location, eventInfo } = ticketDetail(ticket, service);
    // The history is sorted by the text of its times, newest first. Entries without a time hold an
    // empty string and so come last.
    return c.json({
      cust_name: eventInfo?.event_cust_name,
      asset,
      tktInfo: { ...tktInfo, wfmReason: reasonOf(ticket).name },
      location,
      oper: { operArr: history(ticket) },
    });
  });

  return app;
}
