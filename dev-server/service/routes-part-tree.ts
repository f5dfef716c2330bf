/*
 * Serves what happens to a part once it is on its way: delivery, receipt, handover to another
 * engineer and the tracking of its parcel. Changes go through parts, and receipt and handover are
 * also noted on the event's ticket.
 */
import { Hono } from 'hono';
import { bodyOf, refuse } from '../replies';
import { now, timeText } from '../time';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { partFor } from './parts';

const STOPS = ['已揽收', '已到达上海转运中心', '正在派送，派送员：小赵 13700001234', '已签收'];

/** What an engineer does with the parts of a ticket. */
export function partTreeRoutes({ service }: World): ServerApp {
  const { events, parts, tickets } = service;
  const app = new Hono<ServerEnv>();

  app.get('/part/takeoverPart', (c) => {
    const engineer = c.get('account');
    const part = partFor(service, engineer, c.req.query('partId'));
    parts.takeOver(part, engineer);
    // Written after the handover, so the note shows part_received as it stands then.
    tickets.note(part.event, engineer, '备件交接', part.part_received ?? '');
    return c.json({ result: 1 });
  });

  app.post('/part/saveDeliveryToPartRec', async (c) => {
    const event = events.find((await bodyOf(c))['eventNo']);
    if (!event) return refuse(c, '事件单不存在');
    // Works on the whole event, not on a single part.
    parts.deliver(event);
    return c.json({ result: 1 });
  });

  app.post('/part/recParts', async (c) => {
    const engineer = c.get('account');
    const part = partFor(service, engineer, (await bodyOf(c))['partId']);
    parts.receive(part, engineer);
    tickets.note(part.event, engineer, '领件', part.part_received ?? '');
    return c.json({ result: 1 });
  });

  app.get('/part/getshipinfo', (c) => {
    const { shipment, expressNo } = c.req.query();
    if (!shipment) return c.json({ result: 0, msg: '没有快递公司，无法查询' });
    const part = parts.all.find(({ TRACKING_NO, buy_tracking_no }) =>
      [TRACKING_NO, buy_tracking_no].includes(expressNo),
    );
    if (!part) return c.json({ result: 1, json: { result: false, message: '运单号不存在' } });
    // Without a dispatch time the time of application counts. With neither, the date is invalid,
    // no stop passes the filter and the list stays empty.
    const sent = new Date(part.dispatchTm ?? part.partApplyTm ?? '').getTime();
    // Stops lie five hours apart. For a part sent at 08:00, a query at 14:00 returns those of
    // 13:00 and 08:00, the latest first.
    const stops = STOPS.map((context, index) => ({ at: sent + index * 5 * 3_600_000, context }));
    const data = stops
      .filter(({ at }) => at <= now().getTime())
      .map(({ at, context }) => ({ time: timeText(new Date(at)), context }))
      .reverse();
    return c.json({ result: 1, json: { result: true, data } });
  });

  return app;
}
