/*
 * Answers the requests about parcels: what the shipping form needs to know about a slip, the
 * sending itself, and the parcels of a slip with their lines. Sending resolves the ids of the
 * query into a receiver, a warehouse, a carrier and a return address, then hands them to
 * `parcels.send` with the chosen lines.
 */
import { Hono } from 'hono';
import { holdersOf } from '../access';
import { Refusal } from '../refusal';
import { isTimeText } from '../time';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { CARRIERS, RETURN_ADDRESSES } from './carriers';
import { wantsInsurance, wantsReturnAddress } from './parcels';
import { parcelLineRow, parcelRow } from './rows';

/** Whoever has this right sends parcels, too. The app asks for it by the code 25.29. */
export const SHIPPING = '出库发货';

/**
 * What follows this prefix in a query name is the id of a document line: `bj_17=1&bj_17=0` becomes
 * the entry '17' with the values '1' and '0'.
 */
const INSURANCE = 'bj_';

/** What leaves the house with a carrier. */
export function parcelRoutes({ company, logistics, stock }: World): ServerApp {
  const { parcels, slips } = logistics;
  const app = new Hono<ServerEnv>();

  app.get('/showShipment', (c) => {
    // A slip without a second warehouse leaves `whid` and `wh` undefined, and JSON then drops both
    // fields.
    const slip = slips.get(c.req.query('id'));
    return c.json({
      docno: slip.no,
      showReturnAddr: wantsReturnAddress(slip),
      isBj: wantsInsurance(slip),
      delivery: { docType: slip.type, adOrgId: slip.document.company.ad_org_id },
      adr: slip.address,
      whid: slip.peerWarehouse?.id,
      wh: slip.peerWarehouse?.name,
    });
  });

  app.get('/getReturnAddrList', (c) => c.json({ list: RETURN_ADDRESSES }));

  // The check of the right stands before the handler, so nobody without it gets as far as reading
  // the form.
  app.post('/createshipment', holdersOf(SHIPPING), (c) => {
    const query = c.req.query();
    const { date, hid, sid, receivedby, return_address: returnId } = query;
    if (!isTimeText(date)) throw new Refusal('发货日期未填写!');
    const receiver = company.people.find(Number(receivedby));
    // The receiver is optional: an empty or missing id passes and leaves him undefined, but an id
    // that matches nobody is refused.
    if (receivedby && !receiver) throw new Refusal('接收人不存在');
    // Two lines of a slip can serve one line of its document: the name comes twice then.
    const insurance = Object.entries(c.req.queries())
      .filter(([name]) => name.startsWith(INSURANCE))
      .map(([name, values]): [string, string[]] => [name.slice(INSURANCE.length), values]);
    // The line ids stay text here. An unknown carrier or return address becomes an empty text
    // rather than a refusal, and an unknown warehouse stays undefined.
    parcels.send(slips.get(query['pid']), (query['lineid'] ?? '').split(','), {
      address: query['adr'] ?? '',
      peerWarehouse: stock.warehouses.find(({ id }) => String(id) === sid),
      receiver,
      returnTo: RETURN_ADDRESSES.find(({ id }) => String(id) === returnId)?.name ?? '',
      carrier: CARRIERS.find(({ id }) => id === hid)?.name ?? '',
      track: query['track'] ?? '',
      shipped: date,
      note: query['des'] ?? '',
      insurance: new Map(insurance),
    });
    return c.json({ result: '1' });
  });

  app.get('/shipmentlist', (c) =>
    c.json({ list: parcels.of(slips.get(c.req.query('id'))).map(parcelRow) }),
  );

  app.get('/getlines2', (c) => {
    const { lines } = parcels.get(c.req.query('id'));
    return c.json({ list: lines.map((line) => parcelLineRow(line, stock)) });
  });

  return app;
}
