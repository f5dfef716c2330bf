/*
 * Lists products by whether they have a price type, and changes or removes that type. The two
 * changing routes pass `managers` before their handler runs, the reading ones don't. Parameters
 * come from the query string, for POST too. Changes are written straight into the product objects,
 * so the next list already shows them.
 */
import { Hono } from 'hono';
import { holdersOf } from '../access';
import { named, textOf, type Option } from '../options';
import { page } from '../paging';
import { Refusal } from '../refusal';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { KINDS, PRICE_TYPES } from './codes';
import { productRow } from './rows';
import { search } from './search';

/** A code to change to; nothing where it stays as it is. */
function chosen(options: Option[], value = ''): string | undefined {
  if (!value || value === '0') return undefined;
  if (!textOf(options, value)) throw new Refusal('所选类别不存在');
  return value;
}

/** By what price type maintenance is offered for a product. */
export function priceRoutes({ products }: World): ServerApp {
  const app = new Hono<ServerEnv>();
  const managers = holdersOf('MA分类价格管理');

  app.get('/findPriceType', (c) => c.json(named(PRICE_TYPES)));

  app.get('/maProductlist', (c) => {
    const query = c.req.query();
    // Two booleans are compared: type "1" keeps products with a price type, any other value those
    // without one.
    const segment = products.current.filter(
      ({ priceType }) => !!priceType === (query['type'] === '1'),
    );
    const { rows, totalCount } = page(search(segment, query, products), query);
    return c.json({ rows: rows.map(productRow), totalCount });
  });

  app.post('/updatePriceType', managers, (c) => {
    const { ids, price_type, kind } = c.req.query();
    // Both codes are checked before a product is touched, so an unknown one changes nothing. With
    // price_type=31 and an empty kind this gives '31' and undefined, and `??` below then keeps
    // each product's kind.
    const [priceType, sort] = [chosen(PRICE_TYPES, price_type), chosen(KINDS, kind)];
    if (!priceType && !sort) throw new Refusal('请选择产品报价类别或者分类');
    for (const product of products.several(ids)) {
      product.priceType = priceType ?? product.priceType;
      product.kind = sort ?? product.kind;
    }
    return c.json({ result: 1 });
  });

  app.post('/deletePriceType', managers, (c) => {
    // The empty text stands for no price type, which moves the product to the other segment of the
    // list.
    for (const product of products.several(c.req.query('ids'))) product.priceType = '';
    return c.json({ result: 1 });
  });

  return app;
}
