import { Hono } from 'hono';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';

/** Documents, dispatch orders and slips, which move the items of the stock. */
export class LogisticsWorld {
  constructor(protected readonly world: World) {}
}

/** Paths of the ERP below /api/v1. */
export const logisticsRoutes = (_world: World): ServerApp => new Hono<ServerEnv>();

/** What tests do behind the server's back, below /control. */
export const logisticsControl = (_world: World): ServerApp => new Hono<ServerEnv>();
