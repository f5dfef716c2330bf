/*
 * Builds the ticket server: one open version route, and the service routes behind the sign-in
 * check.
 */
import { Hono } from 'hono';
import { signedIn } from './access';
import { serviceRoutes } from './service';
import { ZUDE_CLIENT } from './sign-on';
import type { ServerApp, ServerEnv } from './types';
import type { World } from './world';

/** The ticket server's paths below /api/v1. */
export function zudeServer(world: World): ServerApp {
  const app = new Hono<ServerEnv>();
  // Registered before the sign-in check, so it is answered without one.
  app.get('/ticket/versionNo', (c) => c.json({ result: 1, version_no: '2022.08.30' }));
  return app.use('*', signedIn(world, ZUDE_CLIENT)).route('/', serviceRoutes(world));
}
