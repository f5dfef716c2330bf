/*
 * Serves the form of a single slip: its details and lines, what it takes over from its document,
 * saving it, giving a line back, and the lists of partners, carriers and people to choose from. On
 * saving, `formOf` checks the query and replaces ids by records, and only then does `slips.change`
 * get the result.
 */
import { Hono } from 'hono';
import { employeeNumber } from '../company/people';
import { page } from '../paging';
import { Refusal } from '../refusal';
import type { Warehouse } from '../stock/warehouses';
import { isTimeText } from '../time';
import type { Person, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { deliveryDocTypeArray } from '../../src/app/models/logistics/codes';
import { CARRIERS } from './carriers';
import { contains } from './filters';
import type { Partner } from './records';
import { slipDetail, slipLineRow } from './rows';
import type { SlipForm } from './slips';

/** What the page of one slip reads and changes, and whom it lets its user choose. */
export function slipFormRoutes({ company, logistics, stock }: World): ServerApp {
  const { documents, slips } = logistics;
  const app = new Hono<ServerEnv>();

  app.get('/getxmlbyid', (c) => c.json({ obj: slipDetail(slips.get(c.req.query('id'))) }));

  /** What a slip takes over from its document. */
  app.get('/getinfobypairno', (c) => {
    // The partner's address is offered as the address of the slip. Warehouses that the document
    // does not have are left out of the JSON.
    const { partner, warehouse, peerWarehouse } = documents.get(c.req.query('id'));
    return c.json({
      peer_bp_id: partner.id,
      name: partner.name,
      m_warehouse_id: warehouse?.id,
      name2: warehouse?.name,
      peer_warehouse_id: peerWarehouse?.id,
      name3: peerWarehouse?.name,
      peer_location: partner.address,
    });
  });

  // An empty id means that no warehouse was chosen and gives undefined; an id that matches none is
  // refused. This lets the second warehouse stay open, while `formOf` insists on the first one
  // before it calls this.
  function warehouse(id: string): Warehouse | undefined {
    const found = stock.warehouses.find((house) => String(house.id) === id);
    if (id && !found) throw new Refusal('库房不存在');
    return found;
  }

  function formOf(query: Record<string, string>): SlipForm {
    const { pid, type, date, cid, wid, peer_wid = '', hid = '' } = query;
    // Needed for its present partner, which remains a valid choice below.
    const slip = slips.get(query['id']);
    const document = documents.get(pid);
    if (!isTimeText(date)) throw new Refusal('业务时间/出库时间未填写!');
    if (!wid) throw new Refusal('库房未填写!');
    if (!deliveryDocTypeArray.some(({ id }) => String(id) === type))
      throw new Refusal('出库类型有误');
    // The partner of a document can be a supplier or a warehouse, which the customers do not
    // include, so the partners of the document and the slip are put in front. When an id occurs
    // twice, the document's partner wins, with the name and address it has there.
    const partners: Partner[] = [document.partner, slip.partner, ...company.customers];
    // Without an id the slip gets the document's partner.
    const partner = cid ? partners.find(({ id }) => id === cid) : document.partner;
    if (!partner) throw new Refusal('客户不存在');
    return {
      document,
      type,
      date,
      partner,
      warehouse: warehouse(wid),
      peerWarehouse: warehouse(peer_wid),
      address: query['adr'] ?? '',
      note: query['des'] ?? '',
      carrierId: hid,
      shipped: query['date2'] ?? '',
      track: query['track'] ?? '',
    };
  }

  app.post('/save', (c) => {
    const query = c.req.query();
    // `formOf` runs before `slips.change` is entered, so a refused form leaves the slip unchanged.
    slips.change(slips.get(query['id']), formOf(query));
    return c.json({ result: '1' });
  });

  app.get('/getlines', (c) => {
    const { lines } = slips.get(c.req.query('id'));
    return c.json({ list: lines.map((line) => slipLineRow(line, stock)) });
  });

  /** Its part is in the stock again. */
  app.get('/deleteInOutLineInfo', (c) => {
    slips.returnLine(c.req.query('inoutLineId'), c.get('account').person);
    return c.json({ result: '1' });
  });

  app.get('/getCustList2Grid', (c) => {
    // Carriers and customers share one address; only 'trans' asks for the carriers. Both have the
    // `id` and `name` that the answer needs.
    const partners = c.req.query('type') === 'trans' ? CARRIERS : company.customers;
    return c.json({ list: partners.map(({ id, name }) => ({ c_bpartner_id: id, name })) });
  });

  /** Whoever can receive something. */
  app.get('/getUserList', (c) => {
    const { clause = '' } = c.req.query();
    const fits = (person: Person): boolean =>
      contains(person.name, clause) || contains(employeeNumber(person), clause);
    // Filters before it cuts out the page, so people who do not fit take up no room on it. A match
    // in the name or in the employee number is enough.
    const { rows, totalCount } = page(company.people.all.filter(fits), c.req.query());
    // The app wants the name in two parts: the first character is taken as the surname and the
    // rest as the given name, so three characters become one and two.
    const result = rows.map((person) => ({
      ad_user_id: person.h_people_id,
      lastname: person.name.slice(0, 1),
      firstname: person.name.slice(1),
      jobcardno: employeeNumber(person),
    }));
    return c.json({ result, totalCount });
  });

  return app;
}
