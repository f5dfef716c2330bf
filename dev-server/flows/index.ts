import { Hono } from 'hono';
import { refuse } from '../replies';
import type { ServerApp, ServerEnv } from '../types';
import { formAddress } from './definition';
import { DEFINITIONS } from './definitions';
import type { FlowEngine } from './engine';
import { inbox } from './inbox';
import { Refusal } from './refusal';
import { attachmentRoutes, downloadRoute } from './routes-attachments';
import { customRoutes } from './routes-custom';
import { activityRoutes, projectRoutes } from './routes-projects';
import { recordRoutes } from './routes-record';

export { FlowEngine } from './engine';

/** The flows that can be started, by the groups of the new-flow menu. */
function menu() {
  const groups = new Map<string, object[]>();
  for (const definition of DEFINITIONS) {
    if (!definition.menu) continue;
    const { key, name } = definition;
    const entry = {
      definite_KEY: key,
      definite_NAME: name,
      url: `${formAddress(definition)}&status=new`,
      id: '',
      taskid: '',
    };
    groups.set(definition.menu, [...(groups.get(definition.menu) ?? []), entry]);
  }
  return [...groups].map(([name, workflows]) => ({ name, workflows }));
}

/** Everything about flows that needs a signed-in account. */
export function flowRoutes(engine: FlowEngine): ServerApp {
  const app = new Hono<ServerEnv>();
  app.onError((error, c) => {
    if (error instanceof Refusal) return refuse(c, error.message);
    console.error(error);
    return c.json({ result: 0, message: '服务器内部错误' }, 500);
  });
  app.get('/pending/list', (c) => c.json(inbox(engine, c.get('account').person, c.req.query())));
  app.get('/list', (c) => c.json(menu()));
  // The shared addresses come before those that any form's path fits.
  app.route('/', attachmentRoutes(engine));
  app.route('/', customRoutes(engine));
  app.route('/', projectRoutes(engine));
  app.route('/', recordRoutes(engine));
  return new Hono<ServerEnv>().route('/workflow', app).route('/activity', activityRoutes());
}

export function openFlowRoutes(engine: FlowEngine): ServerApp {
  return new Hono<ServerEnv>().route('/workflow', downloadRoute(engine));
}
