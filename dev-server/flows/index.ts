/*
 * Puts the flow routes together under their prefixes and serves the menu of flows that can be
 * started. Two apps come out: flowRoutes, whose inbox reads the account from the request context
 * and so needs sign-in to have run before it, and openFlowRoutes, which carries the download route
 * apart from that. Within the workflow app the order of mounting decides which handler sees an
 * address first.
 */
import { Hono } from 'hono';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { formAddress } from './definition';
import { DEFINITIONS } from './definitions';
import { inbox } from './inbox';
import { attachmentRoutes, downloadRoute } from './routes-attachments';
import { customRoutes } from './routes-custom';
import { activityRoutes, projectRoutes } from './routes-projects';
import { answerRoutes, recordRoutes } from './routes-record';

export { FlowEngine } from './engine';

/** The flows that can be started, by the groups of the new-flow menu. */
function menu() {
  const groups = new Map<string, object[]>();
  for (const definition of DEFINITIONS) {
    // A definition without a menu group can't be started from here, though it stays in
    // DEFINITIONS.
    if (!definition.menu) continue;
    const { key, name } = definition;
    const entry = {
      definite_KEY: key,
      definite_NAME: name,
      url: `${formAddress(definition)}&status=new`,
      id: '',
      taskid: '',
    };
    // The map keeps insertion order, so groups appear in the order in which their first definition
    // is listed.
    groups.set(definition.menu, [...(groups.get(definition.menu) ?? []), entry]);
  }
  return [...groups].map(([name, workflows]) => ({ name, workflows }));
}

/** Everything about flows that needs a signed-in account. */
export function flowRoutes(world: World): ServerApp {
  const app = new Hono<ServerEnv>();
  app.get('/pending/list', (c) => c.json(inbox(world, c.get('account').person, c.req.query())));
  app.get('/list', (c) => c.json(menu()));
  // The shared addresses come before those that any form's path fits.
  app.route('/', attachmentRoutes(world.flows));
  app.route('/', customRoutes(world));
  app.route('/', projectRoutes(world));
  app.route('/', recordRoutes(world));
  return new Hono<ServerEnv>()
    .route('/', answerRoutes(world))
    .route('/workflow', app)
    .route('/activity', activityRoutes(world));
}

export function openFlowRoutes(world: World): ServerApp {
  return new Hono<ServerEnv>().route('/workflow', downloadRoute(world));
}
