import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { formerEmployee } from './company/former-employees';
import { dynamicPassword } from './dynamic-password';
import { seedPending, type PendingOptions } from './flows/seed';
import { logisticsControl } from './logistics';
import { productControl } from './products';
import { bodyOf, text } from './replies';
import type { Employee } from './seed-accounts';
import { serviceControl } from './service';
import { stockControl } from './stock';
import type { Fault } from './traffic';
import type { Account, ServerApp, ServerEnv } from './types';
import type { World } from './world';

/** The flows that a test asks for; the applicant by user name. */
export type ControlFlows = Omit<PendingOptions, 'applicant'> & { applicant?: string };

/** What tests do behind the servers' backs: own accounts, ended tokens, faults, and a look inside. */
export function control(world: World): ServerApp {
  const { accounts, signOn, sms, tokens, traffic, weChat } = world;
  const app = new Hono<ServerEnv>();

  /** An account without what signs in as it. */
  const shown = (account: Account) => {
    const { password, seed, unid, unionid, ...harmless } = account;
    return {
      ...harmless,
      registered: password !== '',
      renewals: tokens.renewals.get(account.username) ?? 0,
    };
  };

  // A fresh account also shows what its test signs in with.
  app.post('/accounts', async (c) => {
    const account = world.hire((await bodyOf(c)) as Partial<Employee>);
    const { password, unid, unionid } = account;
    return c.json({ ...shown(account), password, unid, unionid });
  });
  app.get('/accounts', (c) => c.json(accounts.map(shown)));

  app.use('/accounts/:username/*', async (c, next) => {
    const account = accounts.find(({ username }) => username === c.req.param('username'));
    if (!account) return c.json({ message: 'No such account' }, 404);
    c.set('account', account);
    return next();
  });

  app.get('/accounts/:username', (c) => c.json(shown(c.get('account'))));

  /** Changes any member: {blocked: true}, {menus: []}, {withoutRefreshToken: true}, {person: {…}}. */
  app.patch('/accounts/:username', async (c) => {
    const account = c.get('account');
    const { person, ...changes } = await bodyOf(c);
    // Flows know their people by the record itself: it stays the same one.
    Object.assign(account.person, person);
    return c.json(shown(Object.assign(account, changes)));
  });

  app.get('/accounts/:username/sms', (c) =>
    c.json(sms.outbox.filter(({ username }) => username === c.get('account').username)),
  );

  app.get('/accounts/:username/dynamic-password', (c) =>
    c.json({ code: dynamicPassword(c.get('account').seed) }),
  );

  /** {access: "expire"}, {refresh: "expire"} and {refresh: "revoke"} end all tokens of that kind. */
  app.post('/accounts/:username/tokens', async (c) => {
    const { access, refresh } = await bodyOf(c);
    const pairs = tokens.pairsOf(c.get('account'));
    for (const pair of pairs) {
      if (access === 'expire') pair.accessExpires = 0;
      if (refresh === 'expire') pair.refreshExpires = 0;
      if (refresh === 'revoke') pair.revoked = true;
    }
    return c.json({ ended: pairs.length });
  });

  app.post('/accounts/:username/sessions', (c) =>
    c.json({ sessionId: signOn.start(c.get('account')) }),
  );
  app.delete('/accounts/:username/sessions', (c) => {
    signOn.endSessionsOf(c.get('account'));
    return c.body(null, 204);
  });

  /** Somebody who worked here before: {name: ["潘", "晓雨"], identification_no}. */
  app.post('/former-employees', async (c) => {
    const { name, identification_no } = await bodyOf(c);
    const { formerEmployees } = world.company;
    const id = Math.min(...formerEmployees.map(({ h_people_id }) => h_people_id)) - 1;
    const former = formerEmployee(id, name as [string, string], text(identification_no));
    formerEmployees.push(former);
    return c.json(former);
  });

  /**
   * Flows that wait for this account, answered as its inbox shows them. All members may be left out:
   * {count: 1, id: 16, key: "clubapp", node: "财务部审核", form: {remark: "…"}, lines: [], applicant}.
   * The account decides alone on all flows of a named applicant.
   */
  app.post('/accounts/:username/flows', async (c) => {
    const { applicant, ...options } = (await bodyOf(c)) as ControlFlows;
    const from = applicant ? world.accountNamed(applicant)?.person : undefined;
    return c.json(seedPending(world, c.get('account').person, { ...options, applicant: from }));
  });

  /** What the server holds of a flow: its record, and who had it when. */
  app.get('/flows/:id', (c) => {
    const flow = world.flows.instances.get(Number(c.req.param('id')));
    if (!flow) return c.json({ message: 'No such flow' }, 404);
    const { definition, ...held } = flow;
    return c.json({ ...held, key: definition.key });
  });

  for (const part of [productControl, stockControl, logisticsControl, serviceControl]) {
    app.route('/', part(world));
  }

  /** A code as the WeChat client would get it, for a given WeChat account or an unknown one. */
  app.post('/wechat-codes', async (c) => {
    const body = await bodyOf(c);
    const unionid = text(body['unionid']) || `union-${randomUUID()}`;
    const code = weChat.authorise({ unionid, wexin: text(body['wexin']) || 'wx_user' });
    return c.json({ code, unionid });
  });

  app.post('/faults', async (c) => {
    const fault = { times: 1, ...(await bodyOf(c)) } as Fault;
    if (!fault.path) return c.json({ message: 'A fault needs a path' }, 400);
    traffic.faults.push(fault);
    return c.body(null, 204);
  });

  /** Filtered by ?username= and ?path=, oldest first. */
  app.get('/requests', (c) => {
    const { username, path } = c.req.query();
    return c.json(
      traffic.requests.filter(
        (one) => (!username || one.username === username) && (!path || one.path === path),
      ),
    );
  });

  return app;
}
