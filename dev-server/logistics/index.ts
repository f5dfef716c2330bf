/*
 * Builds the dispatch side of the world and mounts its routes. The constructor wires documents,
 * orders, slips and parcels around the shared stock and then seeds them; the route function puts
 * the sub-apps under one `/delivery` base path, behind one check of the caller's rights.
 */
import { Hono } from 'hono';
import { holdersOf } from '../access';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { Documents } from './documents';
import { Orders } from './orders';
import { Parcels } from './parcels';
import { documentRoutes } from './routes-documents';
import { orderRoutes } from './routes-orders';
import { SHIPPING, parcelRoutes } from './routes-parcels';
import { slipFormRoutes } from './routes-slip-form';
import { slipRoutes } from './routes-slips';
import { seedLogistics } from './seed';
import { Slips } from './slips';

export { logisticsControl } from './control';

/** Documents, dispatch orders and slips, which move the items of the stock. */
export class LogisticsWorld {
  readonly documents: Documents;
  readonly orders: Orders;
  readonly slips: Slips;
  readonly parcels: Parcels;

  constructor(world: World) {
    const { nextId, products, stock } = world;
    this.documents = new Documents(stock);
    // Orders and slips need each other, so each gets a function that is called later; `this.slips`
    // is still undefined here.
    this.orders = new Orders(nextId, stock, products.relations, () => this.slips);
    this.slips = new Slips(nextId, stock, () => this.orders);
    this.parcels = new Parcels(nextId, stock);
    // Comes last, since the seed is handed this half-built object and needs its four fields set.
    seedLogistics(world, this);
  }
}

/** Paths of the ERP below /api/v1. */
export function logisticsRoutes(world: World): ServerApp {
  const app = new Hono<ServerEnv>().basePath('/delivery');
  // Registered ahead of the routes, because Hono runs handlers in the order they were added.
  app.use('*', holdersOf('出库调度'));

  /** Two marks: somebody has the right, and may use it. */
  app.get('/getAccessbyCode', (c) => {
    const has = c.req.query('code') === '25.29' && c.get('account').menus.includes(SHIPPING);
    return c.json({ result: has ? 'Y/Y' : 'N/N' });
  });

  return app
    .route('/', documentRoutes(world))
    .route('/', orderRoutes(world))
    .route('/', slipRoutes(world))
    .route('/', slipFormRoutes(world))
    .route('/', parcelRoutes(world));
}
