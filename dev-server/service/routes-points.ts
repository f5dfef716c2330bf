import { Hono } from 'hono';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';

/** Paths for points and service requests. */
export const pointRoutes = (_world: World): ServerApp => new Hono<ServerEnv>();
