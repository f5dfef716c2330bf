import { Hono } from 'hono';
import { SETTINGS } from '../src/app/settings';
import { bearerOf } from './access';
import { newSeed } from './dynamic-password';
import { bodyOf, md5, refuse, text } from './replies';
import type { TokenPair } from './tokens';
import type { Account } from './types';
import type { World } from './world';

const TENANT = String(SETTINGS.clientId);
const BLOCKED = '账号已停用，请联系管理员';
const NO_CODE = '请先获取短信验证码';

function goodPassword(password: string): boolean {
  return /^(?=.*[A-Za-z])(?=.*\d)[A-Za-z\d]{6,50}$/.test(password);
}

function tokenReply({ account, access, refresh }: TokenPair) {
  return {
    result: 1,
    token: `Bearer ${access}`,
    ...(account.withoutRefreshToken ? {} : { refresh_token: `Bearer ${refresh}` }),
  };
}

/** What the ERP answers before anybody is signed in: sign-in, registration, codes and renewal. */
export function signInRoutes(world: World): Hono {
  const { accounts, sms, tokens, weChat } = world;
  const app = new Hono();

  const employee = (name: unknown) => {
    const account = world.accountNamed(text(name));
    return account?.erp ? account : undefined;
  };

  const signIn = (account: Account) => {
    const { username, show, receive } = account;
    return { ...tokenReply(tokens.issue(account)), username, show, receive };
  };

  app.get('/user/getOrg', (c) => {
    const known = c.req.query('clientId') === TENANT && employee(c.req.query('username'));
    return c.json(known ? known.organisations : []);
  });

  for (const secondCall of [false, true]) {
    app.post(secondCall ? '/user/login/mobile2' : '/user/login/mobile', async (c) => {
      const body = await bodyOf(c);
      const account = employee(body['name']);
      if (account && !account.password) return refuse(c, '您还没有注册，请先注册');
      if (!account || account.password !== body['phone_password']) {
        return refuse(c, '用户名或密码不正确');
      }
      if (account.blocked) return refuse(c, BLOCKED);
      const org = text(body['ad_org_id']);
      if (
        text(body['ad_client_id']) !== TENANT ||
        !account.organisations.some(({ ad_org_id }) => String(ad_org_id) === org)
      ) {
        return refuse(c, '您不属于所选的公司');
      }
      if (secondCall) {
        return sms.useCode(account) ? c.json(signIn(account)) : refuse(c, NO_CODE);
      }
      return account.devices.includes(text(body['imei']))
        ? c.json(signIn(account))
        : c.json({ result: 2, username: account.username, message: '该设备未绑定，请验证手机' });
    });

    app.post(secondCall ? '/user/weixinLogin2' : '/user/weixinLogin', async (c) => {
      const body = await bodyOf(c);
      const unionid = secondCall
        ? text(body['unionid'])
        : weChat.userOf(text(body['code']))?.unionid;
      if (!unionid) return refuse(c, '微信授权已失效，请重新授权');

      const account = accounts.find((one) => one.erp && one.unionid === unionid);
      const username = account?.username;
      if (!account?.password) {
        return c.json({ result: 3, unionid, username, message: '该微信号还没有注册' });
      }
      if (account.blocked) return refuse(c, BLOCKED);
      if (account.devices.includes(text(body['imei'])) || (secondCall && sms.useCode(account))) {
        return c.json({ ...signIn(account), unionid, password: md5(account.password) });
      }
      return secondCall
        ? refuse(c, NO_CODE)
        : c.json({ result: 2, unionid, username, message: '该设备未绑定，请验证手机' });
    });
  }

  app.post('/user/xcxweixinLogin', (c) => {
    const unid = c.req.query('unid');
    const account = accounts.find((one) => one.erp && unid && one.unid === unid);
    if (!account) return refuse(c, '该微信号没有对应的ERP用户');
    if (account.blocked) return refuse(c, BLOCKED);
    return c.json({
      ...signIn(account),
      ...(account.password && { password: md5(account.password) }),
    });
  });

  app.post('/user/identifyingCode', async (c) => {
    const account = employee((await bodyOf(c))['name']);
    if (!account) return refuse(c, '用户不存在');
    return c.json({ result: 1, key: sms.sendCode(account) });
  });

  app.post('/user/register', async (c) => {
    const body = await bodyOf(c);
    const account = employee(body['name']);
    const password = text(body['phone_password']);
    if (!account) return refuse(c, 'ERP中没有该用户，请联系人力资源部');
    if (account.blocked) return refuse(c, BLOCKED);
    if (account.password) return refuse(c, '该用户已注册，请直接登录');
    if (!goodPassword(password)) return refuse(c, '密码必须为6到50位字母和数字');
    account.password = password;
    account.seed = newSeed();
    const imei = text(body['imei']);
    if (imei) account.devices.push(imei);
    return c.json({ result: 1, key: account.seed });
  });

  // The phone has compared an SMS code or the old password before it asks for this.
  app.post('/user/resetPassword', async (c) => {
    const body = await bodyOf(c);
    const account = employee(body['name']);
    const password = text(body['phone_password']);
    if (!account?.password) return refuse(c, '该用户还没有注册');
    if (!goodPassword(password)) return refuse(c, '密码必须为6到50位字母和数字');
    account.password = password;
    return c.json({ result: 1, message: '密码已修改' });
  });

  app.post('/system/refreshToken', (c) => {
    const pair = tokens.renew(bearerOf(c));
    if (pair === 'expired') return c.json({ result: 0, message: '登录已过期，请重新登录' }, 401);
    if (pair === 'revoked') return refuse(c, '登录已被取消，请重新登录');
    return c.json(tokenReply(pair));
  });

  return app;
}
