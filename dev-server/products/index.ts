import { Hono } from 'hono';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { Products } from './master';
import { priceRoutes } from './routes-prices';
import { masterRoutes } from './routes-products';
import { relationRoutes } from './routes-relations';

export { productControl } from './control';

/** The company's products, with their relations and prices. */
export class ProductsWorld extends Products {
  constructor({ accounts, nextId }: World) {
    super(nextId, accounts.find(({ username }) => username === 'wuting')!.person);
  }
}

/** Paths of the ERP below /api/v1. */
export const productRoutes = (world: World): ServerApp =>
  new Hono<ServerEnv>()
    .route('/mproduct', masterRoutes(world))
    .route('/mproduct', relationRoutes(world))
    .route('/mproduct', priceRoutes(world));
