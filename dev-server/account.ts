/*
 * Builds the routes by which signed-in employees read and change their own account. The handlers
 * take the account that signedIn has put into the request context, so that middleware has to run
 * first. They change this object in place, and later requests see the change for as long as the
 * same World is in use.
 */
import { Hono } from 'hono';
import { newSeed } from './dynamic-password';
import { bodyOf, refuse, text } from './replies';
import type { ServerApp, ServerEnv } from './types';
import type { World } from './world';

/** What signed-in employees see and change of their own account. */
export function accountRoutes({ accounts, weChat }: World): ServerApp {
  const app = new Hono<ServerEnv>();

  app.get('/system/people/info', (c) => c.json(c.get('account').person));

  app.post('/system/refreshKey', (c) => {
    const account = c.get('account');
    account.seed = newSeed();
    return c.json({ result: 1, key: account.seed });
  });

  app.get('/system/query/imeiBind', (c) =>
    c.get('account').devices.includes(c.req.query('imei') ?? '')
      ? c.json({ result: 1 })
      : refuse(c, '该设备未绑定'),
  );

  app.post('/system/bind/equipment', (c) => {
    const imei = c.req.query('imei');
    if (!imei) return refuse(c, '缺少设备识别码');
    const { devices } = c.get('account');
    // Binding the same device twice succeeds and leaves a single entry.
    if (!devices.includes(imei)) devices.push(imei);
    return c.json({ result: 1 });
  });

  app.post('/system/bind/weixin', async (c) => {
    const account = c.get('account');
    const user = weChat.userOf(text((await bodyOf(c))['code']));
    if (!user) return refuse(c, '微信授权已失效，请重新授权');
    // The own account is left out of the search, so binding the same WeChat user again succeeds.
    if (accounts.some((one) => one !== account && one.unionid === user.unionid)) {
      return refuse(c, '该微信号已绑定其他用户');
    }
    account.unionid = user.unionid;
    account.person.wexin = user.wexin;
    return c.json({ result: 1 });
  });

  app.post('/system/receive/message', (c) => {
    const receive = c.req.query('receive');
    if (receive !== '0' && receive !== '1') return refuse(c, '参数receive只能是0或1');
    c.get('account').receive = receive === '1' ? 1 : 0;
    return c.json({ result: 1 });
  });

  app.get('/mproduct/searchAccess', (c) => {
    const asked = (c.req.query('menuName') ?? '').split(',');
    const { menus } = c.get('account');
    // Replies in the order of the account's menus, not of the question: with menus A and B, "B,A"
    // gives A, then B. Unknown names are dropped.
    return c.json(menus.filter((name) => asked.includes(name)).map((name) => ({ name })));
  });

  return app;
}
