/*
 * Serves the look-ups and lists of the product master and takes its changes. Routes that write
 * pass `maintainers` before their handler, the look-ups and `checkMProduct` don't. A saved form
 * goes through `formOf`, which refuses bad input, then through the search for a double, and only
 * then to `products`. Replacing reaches further and changes both the relations and the stock.
 */
import { Hono } from 'hono';
import type { ProductCategory } from '../../src/app/models/products/product';
import { holdersOf } from '../access';
import { named, textOf, type Option } from '../options';
import { page } from '../paging';
import { entryOf } from '../records';
import { Refusal } from '../refusal';
import { bodyOf, text } from '../replies';
import type { Fields, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { ATTRIBUTES, KINDS, SKU_NAMES, UNITS } from './codes';
import type { ProductForm, Products } from './master';
import { likenessRows, productRow } from './rows';
import { search } from './search';

/** "2021-03-15 00:00:00" or nothing. */
const dayOf = (value: unknown): string => text(value).slice(0, 10);

/** What the phone's form sends, with everything that it has to name. */
function formOf(body: Fields, { categories }: Products): ProductForm {
  // The type keeps the levels apart, '1' for the category, '2' for the brand and '3' for the
  // subcategory: a brand's id sent as a category isn't found.
  const category = (member: string, type: string, name: string): ProductCategory => {
    const found = categories.find(
      (one) => one.type === type && String(one.id) === text(body[member]),
    );
    if (!found) throw new Refusal(`请选择${name}！`);
    return found;
  };
  // A code with a `name` is required, and a missing or unknown value is refused under that name.
  // Without one such a value quietly becomes the empty text.
  const code = (member: string, options: Option[], name?: string): string => {
    const value = text(body[member]);
    if (textOf(options, value)) return value;
    if (name) throw new Refusal(`请选择${name}！`);
    return '';
  };
  // The members are worked out in this order, so the first bad one decides the message. An
  // entirely empty form is told to choose a category before it hears of the missing product
  // number.
  const form: ProductForm = {
    pn: text(body['name']).trim(),
    service: body['producttype'] === 'S',
    category: category('m_product_category_id', '1', '大类'),
    subcategory: category('m_product_subcategory_id', '3', '小类'),
    kind: code('kind', KINDS, '分类'),
    brand: category('make', '2', '品牌'),
    sku: code('sku', SKU_NAMES, '识别码'),
    attribute: code('m_ATTRIBUTE_ID', ATTRIBUTES),
    unit: code('m_UNITS_MEASUREMENT', UNITS),
    released: dayOf(body['releasedate']),
    ended: dayOf(body['eoldate']),
    description: text(body['description']),
  };
  if (!form.pn) throw new Refusal('请输入产品代号!');
  // `service` above takes anything but "S" for a product, so other values have to be refused here.
  if (!['I', 'S'].includes(text(body['producttype']))) throw new Refusal('请选择所属类别!');
  // Both may exist and still not belong together, so the parent is compared as well.
  if (String(form.subcategory.parent_id) !== String(form.category.id))
    throw new Refusal(`小类${form.subcategory.name}不属于大类${form.category.name}`);
  return form;
}

/** The product master: its look-ups and lists, and who maintains it. */
export function masterRoutes({ products, stock }: World): ServerApp {
  const app = new Hono<ServerEnv>();
  const maintainers = holdersOf('产品管理');

  app.get('/searchCategory', (c) => c.json(products.categories));
  app.get('/findKindType', (c) => c.json(named(KINDS)));
  // When `entryOf` finds nothing for the type, the answer is an empty list rather than a refusal.
  app.get('/getMtype', (c) =>
    c.json(named(entryOf({ MATYPE: ATTRIBUTES, MUNITS: UNITS }, c.req.query('type')) ?? [])),
  );

  app.get('/list', (c) => {
    // Only the products of the page are made into rows; the other members of the paging result go
    // out as they are.
    const { rows, ...reply } = page(
      search(products.current, c.req.query(), products),
      c.req.query(),
    );
    return c.json({ ...reply, rows: rows.map(productRow) });
  });

  app.post('/checkMProduct', (c) => {
    const { mpname = '', m_product_category_id, make, sku = '', m_product_id } = c.req.query();
    const category = products.categories.find(({ id }) => String(id) === m_product_category_id);
    const brand = products.categories.find(({ id }) => String(id) === make);
    // The id leaves out the product being edited, which would otherwise be its own double. A
    // double in use answers 'error'; a discarded one answers 'exists' with its row, so that it can
    // be taken up by saving with its id.
    const same = products.double({ pn: mpname, category, brand, sku }, m_product_id);
    if (!same) return c.json({ result: 'success' });
    if (!same.discarded) return c.json({ result: 'error' });
    return c.json({ result: 'exists', product: productRow(same) });
  });

  app.post('/save', maintainers, async (c) => {
    const body = await bodyOf(c);
    const form = formOf(body, products);
    const id = text(body['m_product_id']);
    // Discarded doubles count too, so a new product can't be added beside one. Saving with the id
    // of the discarded product is the way round.
    if (products.double(form, id)) throw new Refusal('已存在该种产品');
    const account = c.get('account');
    // An empty id adds, any other changes. The reply names the id in both cases, so the caller
    // learns that of a new product.
    const { id: saved } = id ? products.change(id, form, account) : products.add(form, account);
    return c.json({ result: 1, m_product_id: saved });
  });

  app.post('/delete', maintainers, (c) => {
    products.discard(products.several(c.req.query('m_product_ids')));
    return c.json({ result: 1 });
  });

  app.post('/verify', maintainers, (c) => {
    const { m_product_ids, verifyId, description = '' } = c.req.query();
    const chosen = products.several(m_product_ids);
    // Only an exact "Y" approves; any other value, or none, counts as a rejection.
    products.review(chosen, verifyId === 'Y', description, c.get('account'));
    return c.json({ result: 1 });
  });

  // 2 means that the product takes part in some relation, 1 that it stands alone.
  app.get('/checkBomInfo', (c) =>
    c.json({ result: products.relations.isUsed(products.get(c.req.query('id'))) ? 2 : 1 }),
  );

  app.get('/showDetail', (c) => {
    const { type, m_product_id } = c.req.query();
    // Any type but "g" is answered with the substitutes.
    const kind = type === 'g' ? 'g' : 's';
    return c.json(likenessRows(products.get(m_product_id), kind, products.relations));
  });

  app.post('/replaceProduct', maintainers, (c) => {
    const { m_product_ids, replace_product_id } = c.req.query();
    const former = products.several(m_product_ids);
    const by = products.get(replace_product_id);
    // All the old products are checked before the first is replaced. In a single loop a refusal at
    // the third would leave the first two already changed.
    for (const old of former) products.relations.refuseReplacing(old, by);
    for (const old of former) {
      // Relations and stock each hold the product on their own, so both must change over;
      // otherwise the stock would go on under the old one.
      products.relations.replace(old, by);
      stock.rename(old, by);
    }
    return c.json({ result: 1 });
  });

  return app;
}
