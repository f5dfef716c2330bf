import { Hono } from 'hono';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';

/** Every item that the company has or had, and where it is. */
export class StockWorld {
  constructor(protected readonly world: World) {}
}

/** Paths of the ERP below /api/v1. */
export const stockRoutes = (_world: World): ServerApp => new Hono<ServerEnv>();

/** What tests do behind the server's back, below /control. */
export const stockControl = (_world: World): ServerApp => new Hono<ServerEnv>();
