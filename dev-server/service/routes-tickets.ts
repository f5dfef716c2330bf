import { Hono } from 'hono';
import { page } from '../paging';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { visibleAreas } from './selections';
import { requestDetail, ticketDetail } from './ticket-detail';
import { ticketLists, ticketRow } from './ticket-lists';

/** What an engineer may see, their tickets, and one of them as a whole. */
export function ticketRoutes({ service }: World): ServerApp {
  const app = new Hono<ServerEnv>();

  app.get('/ticket/visitarea', (c) => {
    const account = c.get('account');
    const areas = visibleAreas(service, account).map(({ id }) => id);
    return c.json({ result: account.ticketRights, message: areas.join(',') });
  });

  app.get('/ticket/list', (c) => {
    const query = c.req.query();
    const { rows, counts } = ticketLists(service, c.get('account'), query);
    return c.json({
      rows: page(rows, query).rows.map((ticket) => ticketRow(ticket, service)),
      ...counts,
    });
  });

  app.get('/ticket/info', (c) => {
    const id = c.req.query('tktid');
    const request = service.tickets.find(id) ? undefined : service.points.find(id);
    if (request) return c.json(requestDetail(request));
    return c.json(ticketDetail(service.tickets.get(id), service));
  });

  return app;
}
