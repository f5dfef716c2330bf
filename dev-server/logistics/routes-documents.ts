/*
 * Lists the source documents and changes the few things that can be changed of them: note,
 * company, warehouse and counted figures. The list runs the query through a table of filters and
 * then cuts out a page. Changes look the document up first and leave the work to the documents or
 * orders of the world, whose refusals end the request.
 */
import { Hono } from 'hono';
import { page } from '../paging';
import { entryOf } from '../records';
import { Refusal } from '../refusal';
import { BEIJING_BRANCH, HEAD_OFFICE } from '../seed-accounts';
import type { Organisation, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { outStatus } from './documents';
import { contains, fitting, type Filters } from './filters';
import type { SourceDocument } from './records';
import { documentLineRow, documentRow } from './rows';

const COMPANIES = [HEAD_OFFICE, BEIJING_BRANCH];

function companyOf(id: unknown): Organisation {
  const company = COMPANIES.find(({ ad_org_id }) => String(ad_org_id) === String(id));
  if (!company) throw new Refusal('请选择公司');
  return company;
}

/** Which codes of the filter stand for which states. */
const OUT = { '0': '0', '2': '1', '1': '2' } as Record<string, string>;
/**
 * One code may cover several states: 0 fits documents in state 2001763 as well as 3.
 */
const FLOWS = { '0': ['2001763', '3'], '1': ['4'], '2': ['2001765'] } as Record<string, string[]>;

/** The filters of the documents, by their names in the query. */
const FILTERS: Filters<SourceDocument> = {
  // Ids are compared as text, as the query delivers them; 0 switches this filter off, as -1 does
  // for the codes below.
  adOrgs: ({ company }, id) => id === '0' || String(company.ad_org_id) === id,
  // The codes 1 and 2 are swapped against the states, so code 1 finds documents whose out status
  // is 2.
  finished: (document, code) => code === '-1' || outStatus(document) === OUT[code],
  // A code without an entry fits no document.
  flow: ({ status }, code) => code === '-1' || !!entryOf(FLOWS, code)?.includes(status),
  type: ({ type }, code) => code === '-1' || type === code,
  // One hit in any of the five is enough, in upper or lower case.
  name: ({ id, no, project, callNo, orderNo }, text) =>
    [String(id), no, project.num, callNo, orderNo].some((one) => contains(one, text)),
};

/** The documents, and what can be changed of them. */
export function documentRoutes({ logistics, stock }: World): ServerApp {
  const { documents, orders } = logistics;
  const app = new Hono<ServerEnv>();

  app.get('/getDocList', (c) => {
    const query = c.req.query();
    // Filtered before paging, so `totalCount` covers everything that fits, not just the page.
    const { rows, totalCount } = page(fitting(documents.all, FILTERS, query), query);
    return c.json({ documents: rows.map(documentRow), totalCount });
  });

  /** "0" stands for all of them. */
  app.get('/getAdorgs', (c) => {
    const own = COMPANIES.map(({ ad_org_id, name }) => ({
      ADORGID: String(ad_org_id),
      ORGNAME: name,
    }));
    return c.json({ adOrgs: [{ ADORGID: '0', ORGNAME: '全部' }, ...own] });
  });

  app.get('/showorderline', (c) => {
    const { lines } = documents.get(c.req.query('docid'));
    return c.json({ documentLineList: lines.map(documentLineRow) });
  });

  app.post('/setDes4DOC', (c) => {
    const { id, des = '' } = c.req.query();
    // Takes `get`, not `getOpen` as for company and warehouse, so the note doesn't depend on that
    // check.
    documents.describe(documents.get(id), des);
    return c.json({ result: '1' });
  });

  app.post('/syncLinesCount', (c) => {
    // Works out the planned and outgoing figures from the orders again, and with them which
    // approved orders are finished.
    orders.count(documents.get(c.req.query('docid')));
    return c.json({ result: '1' });
  });

  app.get('/showorg', (c) => c.json({ adOrgs: COMPANIES }));

  app.post('/changeorg', (c) => {
    const { doc_id, org_id } = c.req.query();
    // The document is looked up before the company, so its refusal comes first if both are wrong.
    documents.move(documents.getOpen(doc_id), companyOf(org_id));
    return c.json({ result: '1' });
  });

  /** Broken parts are kept where nothing is sent from; `power` 0 also asks for such warehouses. */
  app.get('/showwarehouse', (c) => {
    // Without `adOrgId` the list stays empty, as no company id equals undefined; a missing name
    // lets all names through.
    const { adOrgId, name = '', power } = c.req.query();
    const mWareHouses = stock.warehouses
      .filter(({ company }) => String(company.ad_org_id) === adOrgId)
      .filter((house) => house.name.includes(name.trim()))
      .filter((house) => power === '0' || !house.name.includes('坏件'))
      .map(({ id, name: text }) => ({ m_warehouse_id: id, name: text }));
    return c.json({ mWareHouses });
  });

  app.post('/setWareHouse4DOC', (c) => {
    const { id, warehouse } = c.req.query();
    documents.entrust(documents.getOpen(id), warehouse);
    return c.json({ result: '1' });
  });

  return app;
}
