/*
 * Serves flows that have forms of their own. `answerRoutes` registers the extra addresses that
 * definitions bring along, and `recordRoutes` the common ones for showing, saving, submitting and
 * deleting. Both build on `callOf`, which bundles world, account, query and parsed body for a
 * definition's code, while posts for the engine pass through `postOf` first.
 */
import { Hono } from 'hono';
import { isRecord } from '../records';
import { Refusal } from '../refusal';
import { bodyOf } from '../replies';
import type { ServerApp, ServerContext, ServerEnv } from '../types';
import type { World } from '../world';
import type { Fields, FlowCall, RecordFlow } from './definition';
import { DEFINITIONS } from './definitions';
import type { FlowPost } from './engine';
import { latest, toId } from './flow';
import { recordReply } from './record-form';

/** Some forms post their values as a query text, others a list of records. */
function parsed(body: string): Fields {
  // A body that isn't JSON is read as a query text, so "a=1&b=2" becomes a record of two texts. An
  // empty body isn't JSON either and gives an empty record, which is what requests without a body
  // rely on.
  let sent: unknown;
  try {
    sent = JSON.parse(body);
  } catch {
    return Object.fromEntries(new URLSearchParams(body));
  }
  // Wrapping and flattening lets one check serve a single record and a list alike. `null`, a bare
  // number and `[null]` are refused, an empty list passes.
  if (![sent].flat().every(isRecord)) throw new Refusal('提交的内容不完整');
  return sent as Fields;
}

/**
 * The default covers only missing `forms`; an explicit `null` is refused. `instance` is copied, so
 * setting its members later leaves the posted body as it was.
 */
export function postOf(body: Fields): FlowPost {
  const { instance, forms = {} } = body;
  if (!isRecord(instance) || !isRecord(forms)) throw new Refusal('提交的内容不完整');
  return { ...body, instance: { ...instance } };
}

const callOf = async (world: World, c: ServerContext): Promise<FlowCall> => ({
  world,
  account: c.get('account'),
  query: c.req.query(),
  body: parsed(await c.req.text()),
});

/** Addresses that single forms have of their own. */
export function answerRoutes(world: World): ServerApp {
  const app = new Hono<ServerEnv>();
  for (const flow of DEFINITIONS) {
    const base = `/workflow/${'path' in flow ? flow.path : 'custom'}`;
    for (const [name, answer] of Object.entries(flow.answers ?? {})) {
      // With the path "contract", the name "sum" answers at "/workflow/contract/sum"; a name that
      // begins with a slash is taken as the whole address. Flows without a path share "custom".
      const address = name.startsWith('/') ? name : `${base}/${name}`;
      app.on(['GET', 'POST', 'DELETE'], address, async (c) =>
        c.json(answer(await callOf(world, c))),
      );
    }
  }
  return app;
}

/** Flows with forms of their own. Saving and the rest find the flow by its ids, never by the path. */
export function recordRoutes(world: World): ServerApp {
  const engine = world.flows;
  const app = new Hono<ServerEnv>();

  app.get('/getRecordNum', (c) =>
    c.json({ result: 1, num: engine.recordNumber(c.req.query('w_flow_definite_id')) }),
  );

  app.on('GET', ['/:path/show', '/:path/view'], async (c) => {
    const call = await callOf(world, c);
    // The path serves only to find a definition, and only if `view` asks for one.
    const view = engine.view(call.account.person, call.query, () =>
      flowAt(c.req.param('path'), call.query['w_flow_definite_id']),
    );
    const { definition } = view.instance;
    if ('fields' in definition) throw new Refusal('该流程没有自己的表单');
    return c.json(recordReply(definition, view, call));
  });

  app.post('/:path/save', async (c) => {
    const flow = engine.save(c.get('account').person, postOf(await bodyOf(c)));
    // The ids go back so that the form can refer to the flow it has just saved.
    return c.json({
      result: 1,
      message: '保存成功',
      w_flow_instance_id: flow.id,
      w_flow_noteoper_id: latest(flow).id,
      pid: flow.pid,
    });
  });

  app.post('/:path/submit', async (c) => {
    engine.submit(c.get('account').person, postOf(await bodyOf(c)));
    return c.json({ result: 1, message: '提交成功' });
  });

  app.on(['POST', 'DELETE'], '/:path/delete', async (c) => {
    // The query is spread last, so its values win over those of the same name in the body.
    engine.remove(c.get('account').person, { ...(await bodyOf(c)), ...c.req.query() });
    return c.json({ result: 1, message: '删除成功' });
  });

  return app;
}

const flowsAt = (path: string): RecordFlow[] =>
  DEFINITIONS.filter((flow): flow is RecordFlow => 'path' in flow && flow.path === path);

/** Some forms ask with another flow's id; only forms that serve two flows need it. */
function flowAt(path: string, id: unknown): RecordFlow {
  const flows = flowsAt(path);
  // An id that fits none of the flows at this path is passed over in favour of the first one; only
  // a path without flows is refused.
  const flow = flows.find((one) => one.id === toId(id)) ?? flows[0];
  if (!flow) throw new Refusal('没有这个流程');
  return flow;
}
