/*
 * Lets an engineer list their parts, match a part to a delivery line and send parts back. The
 * handlers share the `parts` store, and the lists are picked by status code, so a part moves from
 * one list to the next when its status changes. A return has two stages, prepared and then sent,
 * and a timer later checks the parts in as if they had reached the warehouse. Requests that cannot
 * be met end in a thrown `Refusal` or in the answer of `refuse`.
 */
import { Hono } from 'hono';
import { page } from '../paging';
import { Refusal } from '../refusal';
import { bodyOf, refuse, text } from '../replies';
import type { Account, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { PRE_RETURNED, RECEIVED, RETURNING, RETURN_TYPES } from './codes';
import { partFor, shownPart } from './parts';

/** The lists of an engineer's parts, with the state that each one shows. */
const LISTS = { receive: RECEIVED, return: PRE_RETURNED, rtnconfirm: RETURNING };

/** So long is a returned part on its way to the warehouse. In life it takes days. */
const WAY_BACK = 2 * 60_000;

/** The engineer's parts: which ones the warehouse has sent, which ones they have, and how those go back. */
export function partRoutes({ service }: World): ServerApp {
  const { catalogue, parts, tickets } = service;
  const app = new Hono<ServerEnv>();

  // The status is made a string first, so that a code stored as a number still equals the text
  // codes of `LISTS`.
  const mine = ({ username }: Account, state: string) =>
    parts.all.filter(
      (part) => part.engineer === username && String(part.lgstcs_part_status) === state,
    );

  app.get('/part/list', (c) => {
    const query = c.req.query();
    const lists = Object.entries(LISTS).map(([what, state]) => ({
      what,
      own: mine(c.get('account'), state),
    }));
    // An unknown or absent `what` gives an empty page, while the three counts below still cover
    // the engineer's whole lists.
    const asked = lists.find(({ what }) => what === query['what'])?.own ?? [];
    return c.json({
      partList: page(asked, query).rows.map(shownPart),
      ...Object.fromEntries(lists.map(({ what, own }) => [`${what}Count`, own.length])),
    });
  });

  app.get('/part/findDeliveryPart', (c) => {
    const erpNo = c.req.query('erpNo') ?? '';
    const product = parts.delivered(erpNo).map(({ part, pn, sn, taken }) => {
      // A PN that the catalogue does not have keeps its row, with an empty brand and the
      // description under which the part was applied for.
      const known = catalogue.approved.find((one) => one.pn === pn);
      return {
        n_inoutline_id: part.zude_lgstcs_part_id,
        n_document_id: erpNo,
        pn,
        sn,
        band: known?.brand.name ?? '',
        description: known?.description ?? part.apply_part_desc,
        ismap: taken ? '是' : '否',
      };
    });
    return c.json({ result: 1, product });
  });

  app.post('/part/savePartDeliveryInfo', async (c) => {
    const { partid, deliveryline } = await bodyOf(c);
    const part = partFor(service, c.get('account'), partid);
    const lines = parts.delivered(part.erpNo!);
    // The line is sought only among those delivered under this part's own `erpNo`, so the id of a
    // line from another delivery is refused. Both ids are compared as text because form values may
    // arrive as strings.
    const line = lines.find((one) => String(one.part.zude_lgstcs_part_id) === text(deliveryline));
    if (!line) return refuse(c, '发货明细不存在');
    parts.match(part, line);
    return c.json({ result: 1 });
  });

  app.get('/part/findRtnTypeDict', (c) =>
    c.json({
      result: 1,
      rtnType: Object.entries(RETURN_TYPES).map(([id, value]) => ({ id, value })),
    }),
  );

  /** By the complete PN. */
  app.get('/part/findProductByPn', (c) => {
    // A bare plus sign in a query string is decoded as a space, so `^^` stands in for it: `ab^^1`
    // becomes `AB+1`. Case is ignored because both sides are put in capitals.
    const pn = text(c.req.query('pn')).replaceAll('^^', '+').trim().toUpperCase();
    if (!pn) return c.json({ result: 0, error: '：请输入完整的PN' });
    const found = catalogue.approved.filter((product) => product.pn.toUpperCase() === pn);
    return c.json({
      result: 1,
      project: found.map(({ id, pn: name, brand, category, subcategory, description }) => ({
        m_product_id: id,
        pn: name,
        brand: brand.name,
        category: category.name,
        subcategory: subcategory.name,
        description,
      })),
    });
  });

  app.get('/part/findRtnApplyList', (c) => {
    const eventNo = c.req.query('eventNo');
    // Parts that are prepared but not yet sent. Once `sendBack` has moved a part on, it no longer
    // belongs here.
    const own = mine(c.get('account'), PRE_RETURNED).filter(
      ({ zude_tkt_event_no }) => zude_tkt_event_no === eventNo,
    );
    return c.json({
      result: 1,
      data: own.map((part) => ({
        partId: part.zude_lgstcs_part_id,
        erpNo: part.erpNo,
        partReturn: part.part_returned,
        partReturnSn: part.part_returned_sn,
        returnType: part.returnType,
      })),
    });
  });

  /** `oper` 1 sends back what is prepared, and 2 prepares one part and sends it back. */
  app.post('/part/rtnPart', async (c) => {
    const engineer = c.get('account');
    const form = await bodyOf(c);
    // The set drops repeated ids, so `7,7` is one part: it is sent back once and passes the check
    // for a single part below.
    const ids = new Set(text(form['partId']).split(','));
    const returned = [...ids].map((id) => parts.get(id));
    if (text(form['oper']) === '2') {
      if (returned.length > 1) throw new Refusal('每次只能预返一个备件');
      const productId = text(form['productId']);
      parts.prepareReturn(returned[0], engineer, {
        type: text(form['partRtnType']),
        pn: text(form['partReturn']).trim(),
        sn: text(form['partReturnSn']).trim(),
        product: productId ? catalogue.get(productId) : undefined,
      });
    } else if (text(form['oper']) !== '1') throw new Refusal('没有这种操作');
    // Runs for both operations, and after the preparation, because a part is prepared before it is
    // on its way. The notes come last: if sending throws, none is written, and for `oper` 2 they
    // can name the part and type just prepared.
    parts.sendBack(returned, engineer);
    for (const { event, part_returned, returnType } of returned) {
      tickets.note(event, engineer, '返件申请', `${part_returned || '无返件'}（${returnType}）`);
    }
    // The answer does not wait for this. The parts are checked in after 120,000 ms, and `unref`
    // keeps the pending timer from holding the process open; if the process ends earlier, the
    // check-in does not happen.
    setTimeout(() => returned.forEach((part) => parts.checkIn(part)), WAY_BACK).unref();
    return c.json({ result: 1 });
  });

  return app;
}
