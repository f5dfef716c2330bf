/*
 * Serves the way from looking up parts for an event to confirming the request for them. An
 * engineer queries fitting parts, chooses some, gives each line a reason and then confirms, after
 * which a line can no longer be removed or explained here. The handlers check the event and the
 * user's claim to it, while partRequests holds the lines and makes the changes. Most refusals are
 * thrown, but confirming answers with a number for each cause.
 */
import { Hono } from 'hono';
import type { Product } from '../products/records';
import { entryOf } from '../records';
import { Refusal } from '../refusal';
import { bodyOf, refuse, text } from '../replies';
import type { Account, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { APPLY_REASONS, dictionary } from './codes';
import { ROUNDS } from './part-requests';
import type { PartRequest, ServiceEvent } from './records';
import { checkSelfService } from './routes-points';

/** Phones write a plus sign in this way. */
const withPlus = (sent: unknown) => text(sent).replaceAll('%2B', '+');

/** What an engineer does to get parts for an event. */
export function applicationRoutes({ service, stock }: World): ServerApp {
  const { catalogue, events, partRequests, tickets } = service;
  const app = new Hono<ServerEnv>();

  // Throws unless the user may serve themselves, the event exists and the user has a ticket for
  // it, in this order. Callers can therefore use the result without further checks.
  function eventFor(engineer: Account, id: unknown): ServiceEvent {
    checkSelfService(engineer);
    const event = events.find(id);
    if (!event) throw new Refusal('事件单不存在');
    if (!partRequests.isFor(engineer, event)) throw new Refusal('您没有该事件单的派工单');
    return event;
  }

  /** Ids joined by commas, all of lines that the user may change. */
  function waiting(engineer: Account, ids = ''): PartRequest[] {
    // An empty text splits into one empty id, which is looked up like any other and so ends in a
    // refusal, not in an empty change. An id sent twice yields its line twice.
    const requests = ids
      .split(',')
      .map((id) => partRequests.all.find((request) => request.id === id));
    if (requests.some((request) => !request)) throw new Refusal('备件申请不存在');
    const found = requests as PartRequest[];
    // The ids may belong to different events, so the claim is checked for each line. One bad line
    // refuses the whole call before anything changes.
    for (const { event } of found) eventFor(engineer, event.id);
    const late = found.some(({ confirmed }) => confirmed);
    if (late) throw new Refusal('备件申请已经审核', { result: -3 });
    return found;
  }

  const offer = (products: Product[]) =>
    products.map((product) => ({
      productId: product.id,
      productName: product.pn,
      category: product.category.name,
      subcategory: product.subcategory.name,
      productDesc: product.description,
      hasStorage: String(stock.freeOf(product).length > 0),
    }));

  app.get('/part/queryBomPart', (c) => {
    const event = eventFor(c.get('account'), c.req.query('eventid'));
    // A refusal does not fail the query. The parts are still listed, and can_choose '0' tells the
    // phone that none may be picked.
    return c.json({
      result: 1,
      can_choose: partRequests.refusal(c.get('account'), event) ? '0' : '1',
      data: offer(partRequests.fitting(event)),
    });
  });

  app.get('/part/queryBomPartAll', (c) => {
    // Both sides are compared in capitals, and a blank name matches every part on offer.
    const name = withPlus(c.req.query('name')).trim().toUpperCase();
    const found = partRequests.offered.filter(({ pn }) => pn.toUpperCase().includes(name));
    return c.json({ result: 1, data: offer(found) });
  });

  app.post('/part/partChoose', async (c) => {
    const form = await bodyOf(c);
    const event = eventFor(c.get('account'), form['eventid']);
    const product = catalogue.get(form['productId']);
    // The phone sends back the name it showed. If the product behind the id now has another, the
    // engineer has to search again. Without withPlus, 'A%2BB' would never equal 'A+B'.
    if (withPlus(form['productName']) !== product.pn) throw new Refusal('备件已变更，请重新查询');
    partRequests.apply(c.get('account'), event, product, {
      broken: Number(form['qty']),
      standby: Number(form['qty_space']),
      note: text(form['note']).trim(),
    });
    return c.json({ result: 1 });
  });

  /** Some companies of the user may pay; those who have only one are not asked. */
  app.get('/part/queryPartChoosed', (c) => {
    const { organisations } = c.get('account');
    const event = eventFor(c.get('account'), c.req.query('event_id'));
    const chosen = partRequests.organisationOf(event);
    // A closed event reports its used rounds as the limit too, which leaves none. Once a company
    // is set for the event, YorN is 'N' and that company is sent; before, the user's first one is
    // proposed with 'Y'.
    return c.json({
      result: 1,
      data: partRequests.of(event).map((request) => partRequests.shown(request)),
      applyNums: partRequests.rounds(event),
      canApplyNums: event.closed ? partRequests.rounds(event) : ROUNDS,
      applyReasonlist: dictionary(APPLY_REASONS),
      ...(organisations.length > 1 && {
        info20160311: {
          orgid: chosen || String(organisations[0].ad_org_id),
          YorN: chosen ? 'N' : 'Y',
        },
        orgdict: organisations.map(({ ad_org_id, name }) => ({
          id: String(ad_org_id),
          value: name,
        })),
      }),
    });
  });

  app.get('/part/delPartApply', (c) => {
    partRequests.remove(waiting(c.get('account'), c.req.query('delid')));
    return c.json({ result: 1 });
  });

  app.get('/part/savePartApplyapplyreason', (c) => {
    const { partids, applyReason } = c.req.query();
    partRequests.explain(waiting(c.get('account'), partids), applyReason);
    return c.json({ result: 1 });
  });

  app.post('/part/partApplyConfirm', async (c) => {
    const engineer = c.get('account');
    const form = await bodyOf(c);
    const refusal = (result: number) => refuse(c, '备件审核失败', { result });
    const event = events.find(form['eventid']);
    if (!event || engineer.ticketRights < 10 || !partRequests.isFor(engineer, event)) {
      return refusal(-99);
    }
    if (!engineer.erp) return refusal(-30);
    // Keeps the line objects themselves, because their confirmed mark is read again after confirm
    // has run.
    const open = partRequests.of(event).filter(({ confirmed }) => !confirmed);
    if (!open.length) return refusal(-11);
    if (partRequests.refusal(engineer, event)) return refusal(-3);
    const address = text(form['deliveryaddr']).trim();
    if (!address) return refusal(-20);
    if (!entryOf(APPLY_REASONS, form['reason_apply'])) return refusal(-40);
    if (open.some(({ reason }) => !reason)) return refusal(-50);
    const toMe = text(form['isToMe']) === '1';
    const organisation = text(form['orgid']);
    const left = partRequests.confirm(engineer, event, { address, organisation, toMe });
    // What confirm returns is the number of lines still open. With three open lines, 3 means that
    // nothing went through and gives -98, while 1 notes two part names on the ticket and is sent
    // as cannotConfirmFlg.
    if (left === open.length) return refusal(-98);
    const names = open.filter(({ confirmed }) => confirmed).map(({ product }) => product.pn);
    tickets.note(event, engineer, '备件申请', names.join('、'));
    return c.json({ result: 1, cannotConfirmFlg: left });
  });

  return app;
}
