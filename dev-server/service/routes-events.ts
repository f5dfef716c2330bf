import { Hono } from 'hono';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';

/** Paths for devices, events, projects and contacts. */
export const eventRoutes = (_world: World): ServerApp => new Hono<ServerEnv>();
