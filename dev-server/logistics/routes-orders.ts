/*
 * Answers the requests about dispatch orders: their list and details, saving and removing them,
 * their way through submission and approval, their lines, and the slips for parts that have
 * arrived. The handlers take their input from the query, the POST ones too, find the records by
 * it, and leave the change itself to `orders` or `slips`. A Refusal thrown on the way ends the
 * request before that change. Answers with data go through the row functions, which give the
 * records the field names of the app.
 */
import { Hono } from 'hono';
import { choices, named } from '../options';
import { page } from '../paging';
import { Refusal } from '../refusal';
import { ASSET_TYPES, CONDITIONS } from '../stock/codes';
import type { ServerApp, ServerContext, ServerEnv } from '../types';
import type { World } from '../world';
import { typeArray } from '../../src/app/models/logistics/codes';
import { contains, fitting, type Filters } from './filters';
import type { DispatchOrder, OrderForm } from './records';
import { offerRow, orderDetail, orderLineRow, orderRow } from './rows';

/** What the lists call the states of an order: as a document, and as a plan. */
const STATES = named(choices(['草稿', '已提交', '已审核', '已审核', '已退回']));
/**
 * Goes out as `status2` beside `status`, so the same five states have a second set of names. Both
 * lists must keep the same order and length.
 */
const PROGRESS = named(choices(['未提交', '待审核', '未完成', '已完成', '待修改']));
/**
 * The ids become text because the type arrives as text in the query, and `formOf` compares the two
 * with `===`.
 */
const TYPES = typeArray.map(({ id, name }) => ({ value: String(id), name }));

/** The filters of the orders, by their names in the query. */
const FILTERS: Filters<DispatchOrder> = {
  docid: ({ document }, id) => String(document.id) === id,
  // '0' lets the orders of every company through, as '-1' does below for every state. The ids are
  // compared as text, because that is how the query brings them.
  adorgId: ({ document }, id) => id === '0' || String(document.company.ad_org_id) === id,
  name: ({ no }, text) => contains(no, text),
  doc: ({ document: { id, no } }, text) => contains(no, text) || contains(String(id), text),
  // A line for something to be bought may have no item yet, so it has no serial number to search
  // and cannot match.
  sn: ({ lines }, text) => lines.some(({ item }) => !!item && contains(item.sn, text)),
  sta: ({ status }, code) => code === '-1' || status === code,
};

/** The dispatch orders with their lines, and every step on their way. */
export function orderRoutes({ company, logistics, stock }: World): ServerApp {
  const { documents, orders, slips } = logistics;
  const app = new Hono<ServerEnv>();
  const personOf = (c: ServerContext) => c.get('account').person;

  app.get('/getOutPlans', (c) => {
    const query = c.req.query();
    const { rows, totalCount } = page(fitting(orders.all, FILTERS, query), query);
    return c.json({
      result: rows.map(orderRow),
      totalCount,
      status: STATES,
      status2: PROGRESS,
      doc_type: TYPES,
    });
  });

  app.get('/showplan', (c) => {
    // The warehouse travels beside the plan because `orderDetail` has no fields for it.
    const order = orders.get(c.req.query('id'));
    const { id: warehouseid, name: warehousename } = order.warehouse;
    return c.json({ outplan: orderDetail(order), warehouseid, warehousename });
  });

  // Turns the query into a form that can be stored, or refuses it. The document is found first,
  // since the warehouse is looked up together with the document's company.
  function formOf(query: Record<string, string>): OrderForm {
    const document = documents.getOpen(query['doc_id']);
    const form = {
      document,
      type: query['doc_type'],
      warehouse: documents.warehouse(query['warehouse_id'], document.company),
      applicant: company.people.find(Number(query['requestedby'])),
      requested: query['requested'],
      address: query['received_address'],
      receiver: query['receivedby'],
      tel: query['received_tel'],
      note: query['des'] ?? '',
    };
    // A missing type equals none of the values and is refused here as well.
    if (!TYPES.some(({ value }) => value === form.type)) throw new Refusal('请选择单证类型');
    if (!form.address || !form.receiver) throw new Refusal('收货地址和收货人未填写！');
    // Exactly eleven digits with a leading 1: 13900119698 passes, while a number with a dash or a
    // country code does not. A missing number fails, too.
    if (!/^1\d{10}$/.test(form.tel)) throw new Refusal('联系电话请填写11位的手机号码！');
    return form;
  }

  /** Without an id it is a new one. */
  app.post('/saveOutPlan', (c) => {
    const query = c.req.query();
    // The form is checked before the order is looked up or changed, so a refused form leaves
    // everything as it was.
    const form = formOf(query);
    const held = query['id'] ? orders.get(query['id']) : undefined;
    if (held) orders.change(held, form);
    // A changed order answers with its own id and number, a new one with those that `orders.add`
    // has just given it. An empty id counts as new, like a missing one.
    const { id, no } = held ?? orders.add(form, personOf(c));
    return c.json({ result: '1', n_outplan_id: id, name: no });
  });

  app.post('/delOutPlan', (c) => {
    orders.remove(orders.get(c.req.query('id')));
    return c.json({ result: '1' });
  });

  /** `status` is where the order is to go; from 2 to 4 its approval is taken back. */
  app.post('/commitOutPlan', (c) => {
    const { id, status, result = '', deli } = c.req.query();
    const order = orders.get(id);
    // Read before any step changes the order. Only an order at '1' that goes elsewhere is being
    // reviewed, and that needs an opinion. So '4' has two meanings: from '1' it rejects the order
    // with the opinion, from any other state it withdraws it without one.
    const reviewed = order.status === '1' && status !== '1';
    if (reviewed && !result) throw new Refusal('请输入审核意见！');
    // Holds for each target state, even where the opinion is not used afterwards. 255 characters
    // still pass.
    if (result.length > 255) throw new Refusal('审核信息过长！');
    if (status === '1') orders.submit(order);
    else if (status === '2') orders.approve(order, result, deli === 'true', personOf(c));
    else if (status !== '4') throw new Refusal('调度单状态有误');
    else if (reviewed) orders.reject(order, result, personOf(c));
    else orders.withdraw(order);
    return c.json({ result: '1' });
  });

  app.get('/getOutPlanLines', (c) => {
    const { lines } = orders.get(c.req.query('id'));
    // The arrow function keeps the index that `map` passes along out of the further parameters of
    // `orderLineRow`, the last of which is an item.
    return c.json({ list: lines.map((line) => orderLineRow(line, stock)) });
  });

  /** `color` 1 is the product itself, 0 what can stand in for it. */
  app.get('/inoutlistbyproduct', (c) => {
    const { product, warehouse2 } = c.req.query();
    const offers = orders.offers(documents.line(product).line, warehouse2);
    return c.json({
      inventories: offers.map(({ item, exact }) => offerRow(item, stock, { color: exact ? 1 : 0 })),
      ASSETTYPE: named(ASSET_TYPES),
      DEVSTATUS: named(CONDITIONS),
    });
  });

  /** `type` 1 takes an item of the stock, 2 has something bought. */
  app.post('/saveOutPlanLine', (c) => {
    const { id, type, docline_id, qty, no } = c.req.query();
    const order = orders.get(id);
    const { line } = documents.line(docline_id);
    // Only '1' takes an item, found by its `no`; any other type becomes a request. `qty` counts
    // for the request alone, since taking concerns a single item.
    if (type === '1') orders.take(order, line, no, personOf(c));
    else orders.request(order, line, Number(qty), personOf(c));
    return c.json({ result: '1' });
  });

  // All ids are looked up before a caller touches the first line. An empty or missing list still
  // gives one lookup, with an empty id, because splitting an empty text yields one empty part.
  const linesOf = (ids = '') => ids.split(',').map((id) => orders.line(id));

  app.post('/delOutPlanLines', (c) => {
    for (const line of linesOf(c.req.query('ids'))) orders.removeLine(line);
    return c.json({ result: '1' });
  });

  app.post('/cancelLines', (c) => {
    for (const line of linesOf(c.req.query('lines'))) orders.cancelLine(line, personOf(c));
    return c.json({ result: '1' });
  });

  app.get('/getInventory4Rev', (c) => {
    // Relies on `orders.arrived` giving only lines that have an item. `makeid` carries the id of
    // the order line, and `offerRow` repeats it on the parts built into the item.
    const arrived = orders.arrived(orders.get(c.req.query('id')));
    return c.json({
      list: arrived.map((line) => offerRow(line.item!, stock, { makeid: line.id })),
    });
  });

  /** A slip for parts that have arrived. */
  app.post('/createdelivery', (c) => {
    const { docid, ids = '' } = c.req.query();
    const document = documents.get(docid);
    const lines = linesOf(ids);
    // Compares the documents themselves, not their ids. One line of another document is enough to
    // refuse the whole slip, before anything is drafted.
    if (lines.some(({ order }) => order.document !== document))
      throw new Refusal('备件不属于该单证');
    slips.draft(document, lines, personOf(c));
    return c.json({ result: '1' });
  });

  return app;
}
