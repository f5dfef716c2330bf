import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { Hono } from 'hono';
import { Products } from './master';

/** The company's products, with their relations and prices. */
export class ProductsWorld extends Products {
  constructor({ accounts, nextId }: World) {
    super(nextId, accounts.find(({ username }) => username === 'wuting')!.person);
  }
}

/** Paths of the ERP below /api/v1. */
export const productRoutes = (_world: World): ServerApp => new Hono<ServerEnv>();

/** What tests do behind the server's back, below /control. */
export const productControl = (_world: World): ServerApp => new Hono<ServerEnv>();
