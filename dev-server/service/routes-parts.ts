import { Hono } from 'hono';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';

/** Applying for parts, the engineer's parts and their way back. */
export const partRoutes = (_world: World): ServerApp => new Hono<ServerEnv>();
