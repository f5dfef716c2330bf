import { Hono } from 'hono';
import { page } from '../paging';
import { entryOf } from '../records';
import type { ServerApp, ServerContext, ServerEnv } from '../types';
import type { World } from '../world';
import { contains, fitting, type Filters } from './filters';
import type { Slip } from './records';
import { slipLineRow, slipRow } from './rows';

/** Which states the codes of the filter stand for: not shipped, shipped, cancelled; any other one for all. */
const STATES = { '0': '012', '1': '3', '3': '4' } as Record<string, string>;

/** The filters of the slips, by their names in the query. */
const FILTERS: Filters<Slip> = {
  docid: ({ document }, id) => String(document.id) === id,
  documentNo: ({ no }, text) => contains(no, text),
  pno: ({ document: { id, no } }, text) => contains(no, text) || contains(String(id), text),
  sn: ({ lines }, text) => lines.some(({ item }) => contains(item.sn, text)),
  MAS: ({ status }, code) => entryOf(STATES, code)?.includes(status) ?? true,
};

/** The slips, and what the list does with them. */
export function slipRoutes({ logistics, stock }: World): ServerApp {
  const { slips } = logistics;
  const app = new Hono<ServerEnv>();
  const personOf = (c: ServerContext) => c.get('account').person;

  /** One address for the slips and for the lines of one of them. */
  app.get('/searchList', (c) => {
    const query = c.req.query();
    if (query['searchContent'] === 'inoutline') {
      const { lines } = slips.get(query['inoutId']);
      return c.json({ list: lines.map((line) => slipLineRow(line, stock)) });
    }
    const { rows, totalCount } = page(fitting(slips.all, FILTERS, query), query);
    return c.json({ list: rows.map(slipRow), totalCount });
  });

  app.post('/completeInOutInfo', (c) => {
    slips.complete(slips.get(c.req.query('inoutId')), personOf(c));
    return c.json({ result: '1' });
  });

  app.post('/deleteInOutInfo', (c) => {
    slips.remove(slips.get(c.req.query('inoutId')), personOf(c));
    return c.json({ result: '1' });
  });

  app.post('/cancelInOut', (c) => {
    slips.cancel(slips.get(c.req.query('id')), personOf(c));
    return c.json({ result: '1' });
  });

  app.get('/getMainEngineerInfo', (c) => {
    const { engineer } = slips.get(c.req.query('n_inout_id')).document;
    const { name = '', mobilephone: moble1 = '' } = engineer ?? {};
    return c.json({ name, moble1, moble2: engineer ? `021-5080${engineer.h_people_id}` : '' });
  });

  return app;
}
