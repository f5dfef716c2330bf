import { Hono } from 'hono';
import type { ZudeTicketDetail } from '../../src/app/models/service/ticket';
import { bodyOf } from '../replies';
import type { Account, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { IN_WARRANTY } from './codes';
import type { Part, Review, Ticket } from './records';
import { ticketDetail } from './ticket-detail';

/** Tickets as tests need them. All take and answer the members of a whole ticket, as phones read it. */
export function ticketControl({ accounts, nextId, service }: World): ServerApp {
  const { devices, events, parts, points, tickets } = service;
  const app = new Hono<ServerEnv>();
  const desk = accounts.find(({ username }) => username === 'hemei')!;

  /**
   * {nextOper, tktInfo: {…}, eventInfo: {…}, partInfo: […]}: members that are left out stay as they are.
   * {reviewed: true} ends the ticket's appeal.
   */
  function change(ticket: Ticket, changes: ZudeTicketDetail & { reviewed?: boolean }) {
    const { event } = ticket;
    if (changes.reviewed) ticket.appeal = undefined;
    if ('nextOper' in changes) ticket.nextOper = Number(changes.nextOper) || undefined;
    Object.assign(ticket.tktInfo, changes.tktInfo);
    Object.assign(event.eventInfo, changes.eventInfo);
    if (changes.diagInfo) event.diagInfo = changes.diagInfo;
    for (const part of (changes.partInfo ?? []) as Partial<Part>[]) {
      const held = parts.find(part.zude_lgstcs_part_id);
      if (held) Object.assign(held, part);
      else parts.add(event, part);
    }
    return ticketDetail(ticket, service);
  }

  /**
   * An event in warranty, of the engineer's own if they may open any. Its device has others: those without any are
   * left to the users.
   */
  function openEvent(engineer: Account) {
    const busy = devices.filter((one) => one.cover === IN_WARRANTY && events.openOn(one));
    const device = busy[tickets.all.length % busy.length];
    const by = engineer.ticketRights < 10 ? desk : engineer;
    return events.open(device, by, { event_desc: '设备告警灯亮' });
  }

  /** A ticket of the event that is named, or of a new one. */
  app.post('/accounts/:username/tickets', async (c) => {
    const engineer = c.get('account');
    const body: ZudeTicketDetail = await bodyOf(c);
    const event = events.find(body.eventInfo?.zude_tkt_event_id) ?? openEvent(engineer);
    return c.json(change(tickets.assign(event, engineer), body));
  });

  app.use('/tickets/:id', async (c, next) =>
    tickets.find(c.req.param('id')) ? next() : c.json({ message: 'No such ticket' }, 404),
  );
  app.get('/tickets/:id', (c) => c.json(ticketDetail(tickets.get(c.req.param('id')), service)));
  app.patch('/tickets/:id', async (c) =>
    c.json(change(tickets.get(c.req.param('id')), await bodyOf(c))),
  );

  /** A device like the first one, for which nothing has been done yet. Its members may be chosen. */
  app.post('/devices', async (c) => {
    const id = String(nextId());
    const asset = { ...devices[0].asset, asset_sn: `SN${id}` };
    devices.push({ ...devices[0], ...(await bodyOf(c)), id, asset });
    return c.json({ sn: asset.asset_sn });
  });

  /** An area without people: {area: {id, name}, project: {id, num}}. Whom a test hires may work there, or see it. */
  app.post('/areas', (c) => c.json(service.areas.add()));

  /** The manager's answer to a piece of work, by its ticket: {review: "4", note: "时间有误"}. */
  app.patch('/points/:ticketId', async (c) => {
    const point = points.find(c.req.param('ticketId'));
    if (!point) return c.json({ message: 'No such point' }, 404);
    const { review, note } = (await bodyOf(c)) as { review: Review; note?: string };
    points.review(point, review, { note });
    return c.json({ result: 1 });
  });

  return app;
}
