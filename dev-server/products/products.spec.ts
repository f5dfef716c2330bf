/*
 * Sends requests to a fresh World and checks the JSON replies of the product, relation and price
 * routes. Before each test the World is built anew and `user` goes back to 'wuting', so changes
 * made by one test don't reach the next. `call` looks the account up by `user` at the moment of
 * the request, so a test changes who is asking by assigning `user` first. `row` turns a product
 * number into its list row, from which the tests take the ids they pass on. The product numbers
 * come from the World's own data, so the tests depend on what it is filled with.
 */
import { beforeEach, expect, it } from 'vitest';
import type { MproductRow } from '../../src/app/models/products/product';
import type { BomInfo, BomProduct } from '../../src/app/models/products/relations';
import { callerOf } from '../testing';
import { World } from '../world';

/** Lists answer rows, everything else what each test knows of it. */
type Call = <Reply = { rows: MproductRow[]; m_product_id: string; message: string }>(
  name: string,
  query?: object,
  init?: RequestInit,
) => Promise<Reply>;

let world: World;
let call: Call;
let post: Call;
let user: string;

beforeEach(() => {
  world = new World();
  user = 'wuting';
  const caller = callerOf(world);
  // Parameters go into the query string for POST as well, since the routes read them there; only
  // `save` gets a body. URLSearchParams makes text of the values, so an undefined one would arrive
  // as "undefined".
  call = async (name, query = {}, init) => {
    const account = world.accountNamed(user)!;
    const address = `mproduct/${name}?${new URLSearchParams(query as Record<string, string>)}`;
    return (await caller(account, address, init)).json();
  };
  // `init` is spread after the method, so a test can add a body and still post.
  post = (name, query, init) => call(name, query, { method: 'POST', ...init });
});

/**
 * The list matches any part of a number, so the exact one is picked from the answered page. In
 * spite of the `!` it is undefined for a discarded product, which the first test relies on.
 */
const row = (pn: string): Promise<MproductRow> =>
  call('list', { pname: pn }).then(({ rows }) => rows.find(({ name }) => name === pn)!);

it('refuses a second product of the same kind and takes up a discarded one', async () => {
  const { name, make, sku, ...like } = await row('HPSU-750');
  // The empty id makes `save` add a product. `producttype` has to be set because the row carries
  // its display text, while the form takes "I" or "S".
  const body = { ...like, m_product_id: '', name: 'NEW-1', make, sku, producttype: 'I' };
  const save = (changes = {}) =>
    post('save', {}, { body: JSON.stringify({ ...body, ...changes }) });
  // Asks with the number in lower case, so the 'error' below also shows that case makes no
  // difference to a double.
  const check = (m_product_id = '') =>
    post('checkMProduct', {
      ...{ mpname: 'new-1', make, sku, m_product_id },
      m_product_category_id: like.m_product_category_id,
    });

  expect(await check()).toEqual({ result: 'success' });
  const { m_product_id } = await save();
  expect(await check()).toEqual({ result: 'error' });
  expect(await save()).toMatchObject({ result: 0, message: '已存在该种产品' });
  await post('delete', { m_product_ids: m_product_id });
  expect(await row('NEW-1')).toBeUndefined();

  // The discarded double is now offered for taking up. Given its own id it no longer counts as a
  // double, so saving with that id succeeds and brings it back unreviewed.
  expect(await check()).toMatchObject({ result: 'exists', product: { m_product_id } });
  expect(await check(m_product_id)).toEqual({ result: 'success' });
  await save({ m_product_id });
  expect(await row('NEW-1')).toMatchObject({ m_product_id, isverified2: '未审核' });
});

it('shows a relation at both of its products and offers neither a second time', async () => {
  const father = (await row('HSR650-B')).m_product_id;
  const part = (await row('HLPU-48-FC')).m_product_id;
  const offered = async (type: string, parentid: unknown) => {
    // The large count is meant to get all rows on one page; otherwise a missing id might just
    // stand on a later one.
    const reply = await call('popProductList', { type, parentid, count: '999' });
    return reply.rows.map((one) => one.m_product_id);
  };

  expect(await offered('1', father)).toContain(part);
  // The chosen product gets the shown one as its component.
  await post('popProductAdd', { id: father, pid: part, type: '2', m_bomalternative_id: '-1' });
  const { productNotGroup } = await call<BomInfo>('bomInfoList', { id: father });
  expect(productNotGroup.at(-1)).toMatchObject({ m_product_id: part, isverified2: '未审核' });
  const fathers = await call<BomProduct[]>('fatherBomProductList', { id: part });
  expect(fathers.find((one) => one.m_product_id === father)).toMatchObject({ isverified: '0' });
  expect(await offered('1', father)).not.toContain(part);
  expect(await offered('2', part)).not.toContain(father);
  expect(await offered('1', father)).not.toContain(father);
  // With type '1' the roles turn round: `father` would become a component of `part`, which already
  // is its component. Such a loop is refused.
  expect(await post('popProductAdd', { id: father, pid: part, type: '1' })).toMatchObject({
    result: 0,
  });
});

it('finds a product by way of what it can stand in for', async () => {
  const { m_product_id: id } = await row('HHDD-8T-FC');
  const { m_product_id: other } = await row('HFAN-48-FC');
  await post('popProductAdd', { id: other, pid: id, type: '3' });
  const fathers = await call<BomProduct[]>('fatherBomProductList', { id });
  // '0' marks uses of the product itself, '1' those of its equivalents. Type '3' made the two
  // products equivalent, so uses of `other` now count as well.
  expect(new Set(fathers.map(({ isverified }) => isverified))).toEqual(new Set(['0', '1']));
  expect(await call('checkBomInfo', { id })).toEqual({ result: 2 });
});

it('moves a product between the price segments, and changes nothing for "0"', async () => {
  const { m_product_id: ids, kind } = await row('HLC-LC-1M');
  // Type '1' lists products that have a price type, so the row is gone once the type is deleted.
  const priced = async () =>
    (await call('maProductlist', { type: '1', pname: 'HLC-LC-1M' })).rows[0];
  await post('updatePriceType', { ids, price_type: '31', kind: '' });
  expect(await priced()).toMatchObject({ price_type_name: 'A类 关键备件', kind });
  await post('updatePriceType', { ids, price_type: '0', kind: '4' });
  expect(await priced()).toMatchObject({ price_type_name: 'A类 关键备件', kind: '4' });
  await post('deletePriceType', { ids });
  expect(await priced()).toBeUndefined();
});

it('names the new product everywhere once an old one is replaced', async () => {
  const [old, by] = [await row('HFAN-48-FC'), await row('XFAN-48-FC')];
  await post('replaceProduct', {
    m_product_ids: old.m_product_id,
    replace_product_id: by.m_product_id,
  });
  // The bill of materials and the stock are kept apart, so both are checked for the old product.
  expect(await call('fatherBomProductList', { id: old.m_product_id })).toEqual([]);
  const fathers = await call<BomProduct[]>('fatherBomProductList', { id: by.m_product_id });
  expect(fathers.map(({ name }) => name)).toContain('HSR650-B');
  expect(await call('inventoryList', { pname: 'HFAN-48-FC' })).toMatchObject({ totalCount: 0 });
});

it.each([
  ['delete', '产品管理'],
  ['popProductAdd', '产品关系管理'],
  ['updatePriceType', 'MA分类价格管理'],
])('refuses %s without the menu %s', async (name, menu) => {
  // The menu is checked before the route reads its parameters, so the requests can do without
  // them.
  user = 'zhoujie';
  const { message } = await post(name, {});
  expect(message).toBe(`您没有“${menu}”的权限`);
});
