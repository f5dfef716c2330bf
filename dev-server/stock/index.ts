import { Hono } from 'hono';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { Stock } from './items';
import { seedStock } from './seed';
import { seedWarehouses } from './warehouses';

/** Every item that the company has or had, and where it is. */
export class StockWorld extends Stock {
  readonly warehouses = seedWarehouses();

  constructor({ nextId, products }: World) {
    super(nextId);
    seedStock(this, this.warehouses, products);
  }
}

/** Paths of the ERP below /api/v1. */
export const stockRoutes = (_world: World): ServerApp => new Hono<ServerEnv>();

/** What tests do behind the server's back, below /control. */
export const stockControl = (_world: World): ServerApp => new Hono<ServerEnv>();
