/*
 * Runs the whole app in memory and checks sign-in from the outside: token pairs, text message
 * codes, host sign-on and WeChat, then faults and the request log. Tests send requests through
 * `send` and steer the server through its `/control` routes. They share one app and its state, so
 * each hires employees of its own with `newcomer`. Only the last, table-driven test builds a
 * separate world and a small server around `watchTraffic`.
 */
import { Hono } from 'hono';
import { describe, expect, it } from 'vitest';
import { SETTINGS } from '../src/app/settings';
import { createApp } from './app';
import { md5 } from './replies';
import { watchTraffic } from './traffic';
import { World } from './world';

/**
 * `openControl` goes with the `/control` routes that the tests below depend on.
 */
const app = createApp({ appFolder: '.', openControl: true });
const ERP = '/dive4/api/v1';
const INBOX = `${ERP}/workflow/pending/list`;
const DEVICE = SETTINGS.browserDeviceId;

/**
 * Takes the method first, so that `get` and `post` can be made from it.
 */
const send =
  (method: string) =>
  async (path: string, body?: string | object, headers = {}) => {
    // A text is sent as a form and an object as JSON. An empty text still counts as a form.
    const form = typeof body === 'string';
    const response = await app.request(path, {
      method,
      headers: {
        'Content-Type': form ? 'application/x-www-form-urlencoded' : 'application/json',
        ...headers,
      },
      body: form ? body : body && JSON.stringify(body),
    });
    // The members of the reply lie beside `status` and `headers`, and a member of the same name
    // replaces them. An empty reply adds nothing. Replies that are lists are better read with
    // `app.request`, as spreading would turn them into numbered members.
    const reply = await response.text();
    return { status: response.status, headers: response.headers, ...(reply && JSON.parse(reply)) };
  };
const get = (path: string, headers = {}) => send('GET')(path, undefined, headers);
const post = send('POST');

/** A new employee and what the sign-in page sends for them. */
async function newcomer(options = {}) {
  // With no options the control route chooses all members; tests pass only what matters to them,
  // such as `devices: []` for an unbound device.
  const account = await post('/control/accounts', options);
  const form = {
    name: account.username,
    phone_password: account.password,
    ad_org_id: account.organisations[0].ad_org_id,
    ad_client_id: SETTINGS.clientId,
    imei: DEVICE,
  };
  return { ...account, form, control: `/control/accounts/${account.username}` };
}

describe('tokens', () => {
  it('renews a pair once and ends it', async () => {
    const { form, control } = await newcomer();
    const old = await post(`${ERP}/user/login/mobile`, form);
    await post(`${control}/tokens`, { access: 'expire' });
    expect((await get(INBOX, { Authorization: old.token })).status).toBe(401);

    // Sends the old refresh token each time, so the second call shows that a used one is refused.
    const renew = () =>
      post(`${ERP}/system/refreshToken`, '', { Authorization: old.refresh_token });
    const fresh = await renew();
    expect((await get(INBOX, { Authorization: fresh.token })).status).toBe(200);
    expect((await renew()).status).toBe(401);
    expect(await get(control)).toMatchObject({ renewals: 1 });
  });

  it('never takes a refresh token for an access token, nor a blocked account', async () => {
    const { form, control } = await newcomer();
    const { token, refresh_token } = await post(`${ERP}/user/login/mobile`, form);
    expect((await get(INBOX, { Authorization: refresh_token })).status).toBe(401);
    // Blocking comes after sign-in: a token already handed out must stop working too.
    await send('PATCH')(control, { blocked: true });
    expect((await get(INBOX, { Authorization: token })).status).toBe(401);
  });
});

describe('second factor', () => {
  it('signs in on an unbound device only after a code was sent for that name', async () => {
    const { form, control, username } = await newcomer({ devices: [] });
    const other = await newcomer();
    const first = await post(`${ERP}/user/login/mobile`, form);
    expect(first).toMatchObject({ result: 2 });
    expect(first).not.toHaveProperty('token');

    // A code sent for somebody else must not open the way for this name.
    await post(`${ERP}/user/identifyingCode`, { name: other.username });
    const again = () => post(`${ERP}/user/login/mobile2`, form);
    expect(await again()).toMatchObject({ result: 0, message: '请先获取短信验证码' });

    const { key } = await post(`${ERP}/user/identifyingCode`, { name: username });
    const outbox = await app.request(`${control}/sms`);
    // The reply gives only the MD5 of the code, so the outbox is hashed to compare. Exactly one
    // message is expected, which also shows that the other employee's code did not land here.
    expect((await outbox.json()).map(({ code }: { code: string }) => md5(code))).toEqual([key]);
    expect(await again()).toMatchObject({ result: 1, username });
    // The successful sign-in has used up the code.
    expect(await again()).toMatchObject({ result: 0 });
  });
});

describe('sign-on', () => {
  const host = { ENV: 'Divoriv' };

  // Signs in to the host and returns a function that asks for codes in that session. The refused
  // request to the inbox supplies the client id and the redirect address.
  async function codeFor({ username, password }: { username: string; password: string }) {
    const login = `username=${username}&password=${md5(password)}`;
    const { sessionId } = await post('/auth/api/v2/user/login', login);
    const { status, client_id, redirect_uri } = await get(INBOX, host);
    expect(status).toBe(401);
    const request = (redirectUrl: string) =>
      post(
        '/auth/api/v2/user/code',
        String(new URLSearchParams({ clientId: client_id, sessionId, redirectUrl })),
      );
    expect(await request(redirect_uri)).not.toHaveProperty('code');
    return { request: () => request(redirect_uri.replace('https://', 'http://')) };
  }

  it('gives a host request its token for a code, once', async () => {
    const account = await newcomer();
    const { request } = await codeFor(account);
    const { code } = await request();
    // The code travels twice, in the query and in a header, and both must agree. The mismatch
    // tried first must not use it up, since the next call still succeeds.
    const repeat = (inQuery: string) =>
      get(`${INBOX}?code=${inQuery}`, { ...host, X_OAuth_Code: code });

    expect((await repeat('another')).status).toBe(401);
    const answer = await repeat(code);
    expect(answer.status).toBe(200);
    const Authorization = `Bearer ${answer.headers.get('X-Refresh-Token')}`;
    expect((await get(INBOX, { ...host, Authorization })).status).toBe(200);
    expect((await repeat(code)).status).toBe(401);

    // Ending the sessions on the server makes the `sessionId` kept in `request` worthless.
    await send('DELETE')(`${account.control}/sessions`);
    expect(await request()).not.toHaveProperty('code');
  });

  it('tells host users whom the ERP does not know', async () => {
    // Such a user still gets a code; the refusal comes only when the code is used.
    const { request } = await codeFor(await newcomer({ erp: false }));
    const { code } = await request();
    expect(await get(`${INBOX}?code=${code}`, { ...host, X_OAuth_Code: code })).toMatchObject({
      status: 403,
      message: 'erp中不存在对应的用户',
    });
  });
});

describe('WeChat', () => {
  it('leads an unregistered employee through registration to a bound device', async () => {
    // An empty password marks the account as not yet registered.
    const { username, unionid } = await newcomer({ password: '', devices: [] });
    const { code } = await post('/control/wechat-codes', { unionid });
    const signIn = (body: object) => post(`${ERP}/user/weixinLogin`, { imei: 'phone-1', ...body });
    expect(await signIn({ code })).toMatchObject({ result: 3, unionid, username });
    // The first answer has used the code, even though it led to registration and not to a sign-in.
    expect(await signIn({ code })).toMatchObject({ result: 0 });

    const form = { name: username, phone_password: 'abc123', imei: 'phone-1' };
    expect(await post(`${ERP}/user/register`, form)).toMatchObject({ result: 1 });
    expect(await post(`${ERP}/user/weixinLogin2`, { unionid, imei: 'phone-1' })).toMatchObject({
      result: 1,
      password: md5('abc123'),
    });
    // Registering is possible once; after that the account has a password.
    expect(await post(`${ERP}/user/register`, form)).toMatchObject({ result: 0 });
  });
});

it('answers faults to their user alone and writes no secret down', async () => {
  const [one, two] = [await newcomer(), await newcomer()];
  const path = `${ERP}/user/login/mobile`;
  await post('/control/faults', { path, username: one.username, status: 500 });
  // The other user goes first, to show that the waiting fault neither hits them nor is spent by
  // them.
  expect((await post(path, two.form)).status).toBe(200);
  expect((await post(path, one.form)).status).toBe(500);
  expect(await post(path, one.form)).toMatchObject({ status: 200, result: 1 });

  const log = await (await app.request(`/control/requests?username=${one.username}`)).text();
  // Matching a list also checks its length, so exactly the two sign-ins of this user may be
  // logged.
  expect(JSON.parse(log)).toMatchObject([
    { status: 500, body: { imei: DEVICE } },
    { status: 200, body: { imei: DEVICE } },
  ]);
  expect(log).not.toContain(one.password);
});

// Each row is a fault and the exact text it must produce. `body: ''` is sent as JSON, hence two
// quotes, while `text: ''` leaves the reply empty. Patches apply in order: `seen.*` first sets
// both entries to null, then `seen.0` fills the first again.
it.each([
  [{ body: null }, 'null'],
  [{ body: '' }, '""'],
  [{ text: '' }, ''],
  [{ body: { result: 0, message: '没有权限' } }, '{"result":0,"message":"没有权限"}'],
  [{ patch: { 'seen.*': null, 'seen.0': { id: '1' } } }, '{"seen":[{"id":"1"},null],"total":2}'],
  [{ without: ['seen.*.id'], numbersAsText: true }, '{"seen":[{},{}],"total":"2"}'],
])('answers once with the fault %j', async (fault, reply) => {
  // A fresh world keeps these faults away from the shared app.
  const world = new World();
  world.traffic.faults.push({ path: '/list', times: 1, ...fault });
  const server = new Hono()
    .use(watchTraffic(world))
    .get('/list', (c) => c.json({ seen: [{ id: 1 }, { id: 2 }], total: 2 }));
  expect(await (await server.request('/list')).text()).toBe(reply);
  // With `times: 1` the fault is spent, so the second answer is the untouched one.
  expect(await (await server.request('/list')).json()).toMatchObject({ total: 2 });
});
