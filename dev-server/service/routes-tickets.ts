/*
 * Answers which areas an account may see, lists its tickets and shows one ticket in full. One id
 * may belong to a ticket or to a service request, and both come back in the same shape. Before
 * either is shown, `checkReader` demands that it is the reader's own or lies in an area whose
 * figures they see.
 */
import { Hono } from 'hono';
import { page } from '../paging';
import { Refusal } from '../refusal';
import type { Account, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { visibleAreas } from './selections';
import { requestDetail, ticketDetail } from './ticket-detail';
import { ticketLists, ticketRow } from './ticket-lists';

/** What an engineer may see, their tickets, and one of them as a whole. Reports open those of their areas. */
export function ticketRoutes({ service }: World): ServerApp {
  const app = new Hono<ServerEnv>();

  // The area is that of the engineer who does the work, not that of the customer.
  const checkReader = (account: Account, engineer: Account, isOwn: boolean) => {
    const reported = visibleAreas(service, account).includes(service.areas.ofEngineer(engineer));
    if (!isOwn && !reported) throw new Refusal('您没有查看该派工单的权限');
  };

  app.get('/ticket/visitarea', (c) => {
    // Without visible areas the message is an empty string, and `result` still carries the
    // account's rights.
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
    const account = c.get('account');
    // Tickets take precedence over requests. An id that neither store finds goes on to
    // `tickets.get` below.
    const request = service.tickets.find(id) ? undefined : service.points.find(id);
    if (request) {
      checkReader(account, request.engineer, request.engineer === account);
      return c.json(requestDetail(request));
    }
    const ticket = service.tickets.get(id);
    // Here `isFor` decides by the event whether the ticket is the reader's own; for a request, its
    // engineer is compared directly.
    checkReader(account, ticket.engineer, service.partRequests.isFor(account, ticket.event));
    return c.json(ticketDetail(ticket, service));
  });

  return app;
}
