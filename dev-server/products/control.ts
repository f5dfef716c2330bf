import { Hono } from 'hono';
import { bodyOf, text } from '../replies';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import type { Product } from './records';
import { productRow } from './rows';

/** Products that no other test touches. */
export function productControl({ accounts, products, stock }: World): ServerApp {
  const app = new Hono<ServerEnv>();
  const manager = accounts.find(({ username }) => username === 'wuting')!;

  /**
   * A new product, answered as lists show it: {approved: true, stock: 2, like: "HPSU-750"}. All members may be left
   * out; any member of the server's own record may come, too.
   */
  app.post('/products', async (c) => {
    const { approved, stock: count = 0, like = 'HPSU-750', ...own } = await bodyOf(c);
    const model = products.all.find(({ pn }) => pn === text(like))!;
    const { id: _id, ...form } = model;
    const product = products.add(form, manager);
    const state: Partial<Product> = { pn: `T${product.id}`, description: `测试产品${product.id}` };
    Object.assign(product, state, own);
    if (approved) products.review([product], true, '', manager);
    const place = stock.warehouses[0].locators[0];
    const items = Array.from({ length: Number(count) }, () => stock.receive({ product, place }));
    return c.json({ ...productRow(product), items: items.map(({ no, sn }) => ({ no, sn })) });
  });

  app.get('/products/:id', (c) => {
    const product = products.all.find(({ id }) => id === c.req.param('id'));
    return product
      ? c.json({ ...productRow(product), discarded: product.discarded, opinion: product.opinion })
      : c.json({ message: 'No such product' }, 404);
  });

  return app;
}
