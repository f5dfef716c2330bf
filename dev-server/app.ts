/*
 * Builds the app in two layers. The inner one, from serversOf, joins the servers of one World with
 * common CORS headers, traffic watching and error replies. The outer one, from createApp, stays
 * while the inner one is replaced: a reset swaps it for another with a newly seeded World.
 * Requests under the listed prefixes that no earlier route has answered pass through loosely to
 * the current inner app.
 */
import { getConnInfo } from '@hono/node-server/conninfo';
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { ipRestriction } from 'hono/ip-restriction';
import { control } from './control';
import { erpServer } from './erp';
import { seedFlows } from './flows/seed';
import { legacyWeb } from './legacy';
import { loosely } from './loose-replies';
import { Refusal } from './refusal';
import { refuse } from './replies';
import { signOnServer } from './sign-on';
import { screenContent } from './screen-content';
import { builtApp } from './static-files';
import { watchTraffic } from './traffic';
import { World } from './world';
import { zudeServer } from './zude';

const LOOPBACK = ['127.0.0.0/8', '::1', '::ffff:127.0.0.0/104'];

/** All servers of one world. */
export function serversOf(world: World): Hono {
  const zude = zudeServer(world);
  // Hono runs handlers in the order of registration. Control requests answered here therefore
  // reach neither cors nor watchTraffic below.
  const servers = new Hono().route('/control', control(world));
  servers.use(
    // The phone app and the live-reload server call from origins of their own. No cookie counts here.
    cors({
      origin: (origin) => origin,
      credentials: true,
      allowHeaders: ['ENV', 'X_OAuth_Code', 'Authorization', 'Content-Type'],
      exposeHeaders: ['X-Refresh-Token'],
    }),
    watchTraffic(world),
  );
  servers
    .route('/dive4/api/v1', erpServer(world))
    .route('/rizo3', legacyWeb(world))
    .route('/auth/api/v2', signOnServer(world))
    .route('/api/v1', zude)
    .route('/zude2/api/v1', zude);
  servers.notFound((c) => c.json({ result: 0, message: `没有这个接口：${c.req.path}` }, 404));
  servers.onError((error, c) => {
    if (error instanceof Refusal) return refuse(c, error.message, error.more);
    console.error(c.req.method, c.req.path, error);
    return c.json({ result: 0, message: '服务器内部错误' }, 500);
  });
  return servers;
}

export interface Settings {
  /** The folder of the built app; empty when another program serves it. */
  appFolder: string;
  /** Answers control requests from other machines too. */
  openControl: boolean;
}

export function createApp({ appFolder, openControl }: Settings): Hono {
  const fresh = () => {
    const world = new World();
    seedFlows(world);
    return serversOf(world);
  };
  let servers = fresh();
  const app = new Hono();
  if (!openControl) app.use('/control/*', ipRestriction(getConnInfo, { allowList: LOOPBACK }));
  app.post('/control/reset', (c) => {
    servers = fresh();
    return c.body(null, 204);
  });
  if (appFolder) app.route('/dive4/mobile', screenContent(appFolder));
  for (const base of ['control', 'dive4', 'rizo3', 'zude2', 'auth', 'api']) {
    // Reads the variable servers at each request; a reference taken once would keep serving the
    // old World after a reset.
    app.all(`/${base}/*`, (c) => loosely(c.req.raw, (request) => servers.fetch(request, c.env)));
  }
  return appFolder ? app.route('/', builtApp(appFolder)) : app;
}
