/*
 * Plays whole dispatch stories through the HTTP routes: plan, approve, take out, ship, and undo.
 * Each test gets a fresh world, makes its document through the control routes and reads it back
 * through them, so the figures checked are those the server keeps. The calls go out in the name of
 * the account in `user`, which a test may change midway. Refusals are expected as ordinary JSON
 * replies with result 0 or a message.
 */
import { beforeEach, expect, it } from 'vitest';
import type { DeliveryDocument, DocumentLine } from '../../src/app/models/logistics/document';
import type { InventoryItem } from '../../src/app/models/products/inventory';
import type { ServerReply } from '../../src/app/models/server-reply';
import { callerOf } from '../testing';
import { World } from '../world';
import { logisticsControl, type HeldDocument, type TestDocument } from './control';

type Values = Record<string, string | number>;
let world: World;
let user: string;

beforeEach(() => {
  // The tests change stock, orders and even an account's menus, so no world may pass from one test
  // to the next.
  world = new World();
  user = 'zhoujie';
});

async function call<Reply>(name: string, query: Values = {}, method = 'GET'): Promise<Reply> {
  // URLSearchParams turns the numbers into text; the cast only satisfies the type checker.
  const values = new URLSearchParams(query as Record<string, string>);
  // Looked up at each call, so a new value of `user` counts from the next request on.
  const account = world.accountNamed(user)!;
  return (await callerOf(world)(account, `delivery/${name}?${values}`, { method })).json();
}
const post = (name: string, query: Values) =>
  call<ServerReply & { n_outplan_id: number }>(name, query, 'POST');

async function own(options: TestDocument): Promise<HeldDocument> {
  const init = { method: 'POST', body: JSON.stringify(options) };
  return (await logisticsControl(world).request('/documents', init)).json();
}
/**
 * Asks anew each time: a document fetched earlier is a JSON copy and doesn't follow later changes.
 */
const held = async ({ n_document_id }: DeliveryDocument): Promise<HeldDocument> =>
  (await logisticsControl(world).request(`/documents/${n_document_id}`)).json();

const headerOf = (document: DeliveryDocument) => ({
  ...{ id: '', doc_id: document.n_document_id, doc_type: document.doc_type, requestedby: 1008 },
  ...{ requested: '2022-09-06 14:03:05', des: '', warehouse_id: document.m_warehouse_id! },
  ...{ adorgid: document.ad_org_id, received_address: '机房', receivedby: '高志远' },
  received_tel: '13900001111',
});

/**
 * `product` carries the id of the document line, not of a product, so the server can also offer
 * what stands in for it.
 */
const offers = async (line: DocumentLine, warehouse: string | number) =>
  (
    await call<{ inventories: InventoryItem[] }>('inoutlistbyproduct', {
      product: line.n_document_line_id,
      warehouse2: warehouse,
    })
  ).inventories;

// The line wants 3 and the stock has 1: one piece is taken from the stock, two are bought.
it('moves every figure on the way from the document to the slip, and back', async () => {
  const document = await own({ lines: [{ qty: 3, stock: 1 }] });
  const [line] = document.lines;
  const { n_outplan_id: id } = await post('saveOutPlan', headerOf(document));
  const add = (more: Values) =>
    post('saveOutPlanLine', { id, docline_id: line.n_document_line_id, no: '', rate: '', ...more });
  const [item] = await offers(line, 301);
  expect(item.color).toBe(1);
  await add({ type: 1, qty: 1, no: item.no! });
  // Nobody is offered it again.
  expect(await offers(line, 301)).toEqual([]);
  // The quantity would still fit, 1 + 1 of 3; it is refused because the item is already set aside.
  expect(await add({ type: 1, qty: 1, no: item.no! })).toMatchObject({ result: 0 });
  // One piece is planned already, and 1 + 3 is more than 3.
  expect(await add({ type: 2, qty: 3 })).toMatchObject({ message: '调度数超出单证数量' });
  await add({ type: 2, qty: 2 });
  // Planning alone raises `qty_finished`; `out_qty_finished` waits until a slip is completed.
  expect((await held(document)).lines[0]).toMatchObject({ qty_finished: 3, out_qty_finished: 0 });

  const commit = (status: number, more: Values = {}) =>
    post('commitOutPlan', { id, status, ...more });
  await commit(1);
  await commit(2, { result: '同意', deli: 'true' });
  const approved = await held(document);
  // Approval split the purchase of 2 into two lines of one piece each, now of kind 3.
  expect(approved.orders[0].lines.map(({ type }) => Number(type))).toEqual([1, 3, 3]);
  // Only the piece from the stock went into the slip of the approval; the bought ones need a slip
  // of their own.
  expect(approved.slips.map(({ lines }) => lines.length)).toEqual([1]);

  const arrived = await call<{ list: InventoryItem[] }>('getInventory4Rev', { id });
  const ids = arrived.list.map(({ makeid }) => makeid).join();
  const docid = document.n_document_id;
  expect(await post('createdelivery', { docid, ids })).toMatchObject({ result: '1' });
  // The same pieces again: a slip holds them now, so they can't go into a second one.
  expect(await post('createdelivery', { docid, ids })).toMatchObject({ result: 0 });

  // Two slips, with one and two pieces, so 3 are out once both are completed.
  for (const { nInoutId: inoutId } of (await held(document)).slips)
    await post('completeInOutInfo', { inoutId, flag: 2 });
  const out = await held(document);
  expect(out).toMatchObject({ out_status: '2', lines: [{ out_qty_finished: 3 }] });
  expect(Number(out.orders[0].status)).toBe(3);
  expect(world.stock.numbered(item.no)!.away?.how).toBe('shipped');
  // An approval can't be withdrawn once any line of the order has been taken out.
  expect(await commit(4)).toMatchObject({ message: '调度单已有备件出库，不能取消审核' });

  // The last slip is the one with the piece from the stock. Cancelling it lowers both figures from
  // 3 to 2 and offers the item again.
  await post('cancelInOut', { id: out.slips.at(-1)!.nInoutId });
  expect((await held(document)).lines[0]).toMatchObject({ qty_finished: 2, out_qty_finished: 2 });
  expect((await offers(line, 301)).map(({ no }) => no)).toEqual([item.no]);
});

it('makes one slip only, however often an approval is withdrawn', async () => {
  const document = await own({ slip: 'draft' });
  const [{ n_outplan_id: id, lines }] = document.orders;
  const review = () => post('commitOutPlan', { id, status: 2, result: '同意', deli: 'true' });
  // Status 4 on an approved order withdraws the approval, which removes the draft slip and opens
  // the order for another submission.
  await post('commitOutPlan', { id, status: 4 });
  expect((await held(document)).slips).toEqual([]);
  await post('commitOutPlan', { id, status: 1 });
  await review();
  expect((await held(document)).slips).toHaveLength(1);

  // A cancelled line leaves the draft, and its part is free again.
  await post('cancelLines', { lines: lines[0].n_outplan_line_id });
  // Of the two planned pieces one is cancelled, which leaves 1 in the slip and 1 in the count.
  const left = await held(document);
  expect(left.slips[0].lines).toHaveLength(1);
  expect(left.lines[0].qty_finished).toBe(1);
  expect(world.stock.isFree(world.stock.numbered(lines[0].no)!)).toBe(true);

  await post('deleteInOutInfo', { inoutId: left.slips[0].nInoutId });
  expect(await held(document)).toMatchObject({ slips: [], lines: [{ qty_finished: 0 }] });
});

it('counts anew what a document had wrong', async () => {
  // Picks a seeded document whose planned figure has no live order lines behind it. This is the
  // server's own object, so the recount shows in it directly.
  const document = world.logistics.documents.all.find(({ lines }) => lines[0].planned)!;
  await post('syncLinesCount', { docid: document.id });
  expect(document.lines[0].planned).toBe(0);
});

it('filters documents by what its codes mean, and refuses whoever lacks the menu', async () => {
  const count = async (query: Values) => {
    // These defaults let everything through, so each query narrows the list by the filter it
    // names.
    const all = { adOrgs: 0, finished: -1, flow: -1, name: '', type: -1, ...query };
    return (await call<{ totalCount: number }>('getDocList', all)).totalCount;
  };
  const total = await count({});
  // Adds up the totals of the single codes. If the sum equals the unfiltered total, every document
  // falls under exactly one code, or an overlap hides a gap. The reduce has no start value, so
  // `codes` mustn't be empty.
  const parts = async (name: string, codes: number[]) =>
    (await Promise.all(codes.map((code) => count({ [name]: code })))).reduce((a, b) => a + b);
  expect(await parts('finished', [0, 1, 2])).toBe(total);
  expect(await parts('flow', [0, 1, 2])).toBe(total);
  expect(await count({ finished: 0, flow: 0 })).toBeGreaterThan(45);

  user = 'lina';
  expect(await post('syncLinesCount', { docid: 1 })).toMatchObject({ result: 0 });
});

/** What a parcel needs beside its slip and lines. */
const PARCEL = {
  ...{
    adr: '科苑路88号 & 3号楼',
    hid: 20001845,
    date: '2022-09-06 14:03:05',
    track: 'TL-1',
    des: '',
  },
  ...{ sid: '', receivedby: 1008 },
};

it('ships what is out of the warehouse, by those who may', async () => {
  // An order number makes the slip ask for an insurance choice for each line.
  const document = await own({ lines: [{ qty: 2, stock: 2 }], slip: 'completed', orderNo: 'DS1' });
  const [{ nInoutId: pid, lines }] = document.slips;
  const ids = lines.map(({ nInoutlineId }) => nInoutlineId);
  // Both serve one line of the document.
  const insurance = `bj_${lines[0].nDocumentLineId}`;
  const send = async (lineid: string, choices: string[], more: Values = {}) => {
    const query = new URLSearchParams({ ...PARCEL, pid, lineid, ...more } as never);
    // Appended rather than set: both choices share one key, and their order decides which slip
    // line each belongs to.
    for (const choice of choices) query.append(insurance, choice);
    const account = world.accountNamed(user)!;
    const address = `delivery/createshipment?${query}`;
    return (await callerOf(world)(account, address, { method: 'POST' })).json();
  };

  user = 'fangmin';
  const menus = world.accountNamed(user)!.menus;
  // Leaves the menu that opens the routes but not the one for shipping, so the refusal comes from
  // the shipping right itself.
  world.accountNamed(user)!.menus = ['出库调度'];
  expect(await send(ids.join(), ['1', '0'])).toMatchObject({ message: '您没有“出库发货”的权限' });
  world.accountNamed(user)!.menus = [...menus, '出库发货'];

  expect(await send('', [])).toMatchObject({ message: '请勾选发货设备!' });
  // One choice for two lines: the second line finds none left.
  expect(await send(ids.join(), ['1'])).toMatchObject({ message: '报价信息未填写!' });
  expect(await send(ids.join(), ['1', '0'], { track: '' })).toMatchObject({ result: 0 });
  // The refused attempts left nothing behind, as every check runs before the parcel is stored.
  expect((await held(document)).slips[0].parcels).toEqual([]);
  expect(await send(ids.join(), ['0', '1'])).toMatchObject({ result: '1' });
  const [slip] = (await held(document)).slips;
  // The choices 0 and 1 insure the second line only. The address holds an `&`, which must survive
  // the query string.
  expect(slip.parcels).toMatchObject([{ address: PARCEL.adr, insured: [lines[1].no] }]);
  // Both lines are shipped, so the slip as a whole is too.
  expect(Number(slip.status)).toBe(3);
  expect(await post('cancelInOut', { id: pid })).toMatchObject({
    message: '已发货，不能取消出库',
  });
});

it('puts a transfer into the stock of the other warehouse', async () => {
  const document = await own({ type: '11', lines: [{ qty: 1, stock: 1 }], slip: 'completed' });
  const [{ nInoutId: pid, lines }] = document.slips;
  const item = world.stock.numbered(lines[0].no)!;
  expect(world.stock.isFree(item)).toBe(false);
  await post('createshipment', { ...PARCEL, pid, lineid: lines[0].nInoutlineId });
  expect(item.place?.warehouse.name).toBe(document.peer_warehouse_name);
  expect(world.stock.isFree(item)).toBe(true);
  // The slip still tells where it came from.
  const after = await held(document);
  // The item's own place is the other warehouse by now, so the slip line must remember the old
  // one.
  expect(after.slips[0].lines[0].m_warehouse_name).toBe(document.warehousename);
  // One piece arrived of one wanted, so the transfer is complete.
  expect(after.in_status).toBe('2');
});

it('returns single lines of a draft, whose parts can be planned anew', async () => {
  const document = await own({ lines: [{ qty: 2, stock: 2 }], slip: 'draft' });
  const [{ lines }] = document.slips;
  // Sent with GET, the default of `call`, unlike the other changes.
  const back = (id: string | number) =>
    call<ServerReply>('deleteInOutLineInfo', { sourceId: 0, inoutLineId: id });
  await back(lines[0].nInoutlineId);
  const after = await held(document);
  expect(after).toMatchObject({ lines: [{ qty_finished: 1 }], slips: [{ lines: [{}] }] });
  expect(world.stock.isFree(world.stock.numbered(lines[0].no)!)).toBe(true);
  // The line is gone from the slip, so its id is refused the second time.
  expect(await back(lines[0].nInoutlineId)).toMatchObject({ result: 0 });

  const inoutId = document.slips[0].nInoutId;
  await post('completeInOutInfo', { inoutId, flag: 2 });
  expect(await back(lines[1].nInoutlineId)).toMatchObject({
    message: '出库单已出库，不能退回明细',
  });
});
