import { Hono } from 'hono';
import { bodyOf } from '../replies';
import type { ServerApp, ServerContext, ServerEnv } from '../types';
import type { Fields, FlowCall, RecordFlow } from './definition';
import { DEFINITIONS } from './definitions';
import type { FlowEngine, FlowPost } from './engine';
import { latest, toId } from './flow';
import { recordReply } from './record-form';
import { Refusal } from './refusal';

/** Some forms post their values as a query text. */
function parsed(body: string): Fields {
  try {
    return JSON.parse(body) as Fields;
  } catch {
    return Object.fromEntries(new URLSearchParams(body));
  }
}

export function postOf(body: Fields): FlowPost {
  const { instance } = body;
  if (!instance || typeof instance !== 'object') throw new Refusal('提交的内容不完整');
  return { ...body, instance: { ...instance } };
}

/** Flows with forms of their own. Saving and the rest find the flow by its ids, never by the path. */
export function recordRoutes(engine: FlowEngine): ServerApp {
  const app = new Hono<ServerEnv>();

  const callOf = async (c: ServerContext): Promise<FlowCall> => ({
    engine,
    account: c.get('account'),
    query: c.req.query(),
    body: parsed(await c.req.text()),
  });

  app.get('/getRecordNum', (c) =>
    c.json({ result: 1, num: engine.recordNumber(c.req.query('w_flow_definite_id')) }),
  );

  app.on('GET', ['/:path/show', '/:path/view'], async (c) => {
    const call = await callOf(c);
    const view = engine.view(call.account.person, call.query, () =>
      flowAt(c.req.param('path'), call.query['w_flow_definite_id']),
    );
    const { definition } = view.instance;
    if ('fields' in definition) throw new Refusal('该流程没有自己的表单');
    return c.json(recordReply(definition, view, call));
  });

  app.post('/:path/save', async (c) => {
    const flow = engine.save(c.get('account').person, postOf(await bodyOf(c)));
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
    engine.remove(c.get('account').person, { ...(await bodyOf(c)), ...c.req.query() });
    return c.json({ result: 1, message: '删除成功' });
  });

  app.on(['GET', 'POST'], '/:path/:answer', async (c, next) => {
    const flow = flowsAt(c.req.param('path')).find(({ answers }) =>
      Object.hasOwn(answers ?? {}, c.req.param('answer')),
    );
    const answer = flow?.answers?.[c.req.param('answer')];
    return answer ? c.json(answer(await callOf(c))) : next();
  });

  return app;
}

const flowsAt = (path: string): RecordFlow[] =>
  DEFINITIONS.filter((flow): flow is RecordFlow => 'path' in flow && flow.path === path);

/** Some forms ask with another flow's id; only forms that serve two flows need it. */
function flowAt(path: string, id: unknown): RecordFlow {
  const flows = flowsAt(path);
  const flow = flows.find((one) => one.id === toId(id)) ?? flows[0];
  if (!flow) throw new Refusal('没有这个流程');
  return flow;
}
