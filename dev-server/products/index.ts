import { Hono } from 'hono';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { seedCatalogue } from './catalogue';

/** The company's products, with their relations and prices. */
export class ProductsWorld {
  readonly catalogue = seedCatalogue();

  constructor(protected readonly world: World) {}
}

/** Paths of the ERP below /api/v1. */
export const productRoutes = (_world: World): ServerApp => new Hono<ServerEnv>();

/** What tests do behind the server's back, below /control. */
export const productControl = (_world: World): ServerApp => new Hono<ServerEnv>();
