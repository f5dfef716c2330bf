import { TestBed } from '@angular/core/testing';
import { KeyValueStorage } from '../device/storage';
import { Events } from '../navigation/events';
import { Messages } from '../navigation/messages';
import { AppState } from '../state';
import { BearerClient } from './bearer-client';
import { StoredAccount } from './stored-account';
import { PlainClient, TokenInterceptor } from './token-interceptor';
import { ServerAnswer, ServerFailure, ServerRequest, Transport } from './transport';

type Respond = (request: ServerRequest) => unknown;

const answer = (body: unknown, headers: Record<string, string> = {}): ServerAnswer => ({
  body,
  header: (name) => headers[name] ?? null,
});

function setUp(respond: Respond) {
  const sent: ServerRequest[] = [];
  const toasts: unknown[] = [];
  const send = async (request: ServerRequest) => {
    sent.push(request);
    const reply = await respond(request);
    if (reply instanceof Error) throw reply;
    return (reply as ServerAnswer)?.header ? reply : answer(reply);
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: Transport, useValue: { send } },
      { provide: Messages, useValue: { toast: (text: unknown) => toasts.push(text) } },
    ],
  });
  const signOuts: unknown[][] = [];
  TestBed.inject(Events).subscribe('user:logout', (...payload) => signOuts.push(payload));
  return { sent, toasts, signOuts, storage: TestBed.inject(KeyValueStorage) };
}

const get = (url: string): ServerRequest => ({ method: 'GET', url });
const bearer = (request: ServerRequest) => request.headers?.['Authorization'];

beforeEach(() => localStorage.clear());

describe('BearerClient', () => {
  const expired = new ServerFailure(401);

  async function withTokens(respond: Respond, refreshToken = 'refresh') {
    const world = setUp(respond);
    await world.storage.set('dive4_token', 'old');
    if (refreshToken) await world.storage.set('dive4_refresh_token', refreshToken);
    return { ...world, client: TestBed.inject(BearerClient) };
  }

  it('renews once for two requests that expire together', async () => {
    let release!: () => void;
    const both = new Promise<void>((resolve) => (release = resolve));
    let met = 0;
    const { client, sent, signOuts, storage } = await withTokens(async (request) => {
      if (request.url.endsWith('/refreshToken')) {
        expect(bearer(request)).toBe('Bearer refresh');
        return { result: '1', token: 'Bearer new', refresh_token: 'Bearer refresh2' };
      }
      if (bearer(request) === 'Bearer new') return { rows: [request.url] };
      if (++met === 2) release();
      await both;
      return expired;
    });

    const answers = await Promise.all([client.send(get('/a')), client.send(get('/b'))]);

    expect(answers.map((each) => each.body)).toEqual([{ rows: ['/a'] }, { rows: ['/b'] }]);
    expect(sent.filter((request) => request.url.endsWith('/refreshToken'))).toHaveLength(1);
    expect(await storage.get('dive4_token')).toBe('new');
    expect(await storage.get('dive4_refresh_token')).toBe('refresh2');
    expect(signOuts).toEqual([]);
  });

  const renewals: [string, unknown, string, number][] = [
    ['refused', { result: 0, message: '登录已在别处注销' }, '登录已在别处注销', 1],
    ['accepted without a token', { result: 1, token: '' }, 'token已过期，请重新登录！', 1],
    ['answered 401', expired, 'token已过期，请重新登录！', 1],
    ['failed', new ServerFailure(500), '服务器出错，请稍后重试（500）', 0],
    ['answered with nothing', null, '服务器返回异常，请稍后重试', 0],
  ];
  it.each(renewals)('a renewal that is %s', async (_name, renewal, message, signOutCount) => {
    const { client, signOuts, storage } = await withTokens((request) =>
      request.url.endsWith('/refreshToken') ? renewal : expired,
    );
    await expect(client.send(get('/a'))).rejects.toThrow(message);
    expect(signOuts).toHaveLength(signOutCount);
    expect(await storage.get('dive4_token')).toBe(signOutCount ? null : 'old');
  });

  it('signs out once when the new token is refused to every request', async () => {
    const { client, signOuts } = await withTokens((request) =>
      request.url.endsWith('/refreshToken') ? { result: 1, token: 'Bearer new' } : expired,
    );
    const both = await Promise.allSettled([client.send(get('/a')), client.send(get('/b'))]);
    expect(both.map((each) => each.status)).toEqual(['rejected', 'rejected']);
    expect(signOuts).toHaveLength(1);
  });

  it.each([
    ['a colleague has signed in', 'lina', '"next"'],
    ['the user has signed out', '', null],
  ])('sends nothing once %s in another tab', async (_name, username, token) => {
    const { client, sent, signOuts, storage } = await withTokens(() => ({ result: 1 }));
    await storage.set('username', 'zhangwei');
    await client.send(get('/a'));
    // As the other tab leaves it.
    const stored = { username: JSON.stringify(username), dive4_token: token };
    for (const [key, value] of Object.entries(stored)) {
      if (value) localStorage.setItem(`zivarovu.${key}`, value);
      else localStorage.removeItem(`zivarovu.${key}`);
    }
    await expect(client.send(get('/b'))).rejects.toThrow('登录已失效');
    expect([sent.length, signOuts.length]).toEqual([1, 1]);
    expect(await storage.get('dive4_token')).toBe(token && 'next');
  });

  const lost = new ServerFailure(0);
  const losses: [string, unknown[], boolean][] = [
    ['a request', [lost], true],
    ['its renewal, before anything was done', [expired, lost], false],
    ['its repetition', [expired, { result: 1, token: 'Bearer new' }, lost], true],
  ];
  it.each(losses)('without an answer to %s', async (_name, replies, unanswered) => {
    const { client, sent } = await withTokens(() => replies[sent.length - 1]);
    await expect(client.send(get('/a'))).rejects.toMatchObject({ unanswered });
  });

  it('stays signed in without a refresh token', async () => {
    const { client, signOuts } = await withTokens(() => expired, '');
    await expect(client.send(get('/a'))).rejects.toThrow('refreshtoken 不存在');
    expect(signOuts).toEqual([]);
  });

  const renewed = { result: 1, token: 'Bearer new', refresh_token: 'Bearer new' };
  const answers: [string, unknown[]][] = [
    ['a request', [expired]],
    ['its renewal', [expired, renewed]],
    ['its refused renewal', [expired, { result: 0 }]],
    ['its expired renewal', [expired, expired]],
    ['its repetition', [expired, renewed, expired]],
  ];
  it.each(answers)('the answer to %s is nothing to the next user', async (_name, replies) => {
    const { client, sent, signOuts, storage } = await withTokens(async () => {
      const last = sent.length === replies.length;
      if (last) await changeUser();
      return replies[sent.length - 1];
    });
    await expect(client.send(get('/a'))).rejects.toThrow();
    expect(sent).toHaveLength(replies.length);
    expect(signOuts).toEqual([]);
    expect(await storage.get('dive4_token')).toBe('next');
    expect(await storage.get('dive4_refresh_token')).toBeNull();
  });
});

/** While an answer is on its way, somebody else signs in. */
function changeUser() {
  const account = TestBed.inject(StoredAccount);
  return account.begin(account.signIn, { dive4_token: 'next' });
}

describe('StoredAccount', () => {
  it('keeps the seed for its user, but not for the next one', async () => {
    const { storage } = setUp(() => undefined);
    const account = TestBed.inject(StoredAccount);
    const lina = { username: 'lina', dive4_token: 'hers' };
    await account.begin(account.signIn, lina);
    const { signIn } = account;
    const seed = { dive4_seed: 'mine', dive4_seed_user: 'lina' };
    expect(await account.keep(signIn, seed)).toBe(true);
    account.end(signIn);
    expect(await account.text('username')).toBe('');
    await account.begin(account.signIn, lina);
    expect(await storage.get('dive4_seed')).toBe('mine');

    await changeUser();
    expect(await account.keep(signIn, { dive4_seed: 'late' })).toBe(false);
    expect(await storage.get('dive4_seed')).toBeNull();
  });

  it.each([
    ['the same user', 'lina', 'flow'],
    ['a colleague', 'zhangwei', ''],
  ])('keeps a waiting notification for %s: "%s"', async (_who, username, waiting) => {
    setUp(() => undefined);
    const account = TestBed.inject(StoredAccount);
    await account.begin(account.signIn, { username: 'lina' });
    account.end(account.signIn);
    AppState.JPUSH_MESSAGE = 'flow';
    await account.begin(account.signIn, { username });
    expect(AppState.JPUSH_MESSAGE).toBe(waiting);
    AppState.JPUSH_MESSAGE = '';
  });

  it('signs in where the storage takes nothing, and leaves nobody else’s there', async () => {
    const { storage } = setUp(() => undefined);
    const account = TestBed.inject(StoredAccount);
    await storage.set('dive4_token', 'former');
    const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new DOMException('full', 'QuotaExceededError');
    });
    await account.begin(account.signIn, { username: 'lina', dive4_token: 'hers' });
    account.beginHosted(account.signIn, 'session');
    full.mockRestore();
    expect(await account.textOf(account.signIn, 'dive4_token')).toBe('hers');
    expect(account.hostSession).toBe('session');
    expect(localStorage.getItem('zivarovu.dive4_token')).toBeNull();
  });
});

describe('TokenInterceptor', () => {
  const challenge = new ServerFailure(401, {
    client_id: 'erp',
    redirect_uri: 'https://erp.example/back',
  });

  it('gets a code for the session, repeats with it and keeps the new token', async () => {
    localStorage.setItem('passport_session', 's&1');
    localStorage.setItem('access_token_dive4', 'stale');
    const { sent } = setUp((request) => {
      if (request.url.includes('/user/code')) return { code: 'c 1' };
      return request.url.includes('code=') ? answer({}, { 'X-Refresh-Token': 'fresh' }) : challenge;
    });
    await TestBed.inject(PlainClient).send(get('https://erp.example/list?a=1'));

    const [first, code, repeated] = sent;
    expect(bearer(first)).toBe('Bearer stale');
    expect(code.body).toBe(
      'clientId=erp&sessionId=s%261&redirectUrl=http%3A%2F%2Ferp.example%2Fback',
    );
    expect(repeated.url).toBe('https://erp.example/list?a=1&code=c%201');
    expect(repeated.headers).toEqual({ X_OAuth_Code: 'c 1' });
    expect(localStorage.getItem('access_token_dive4')).toBe('fresh');
  });

  it('sends in its own user’s name, whoever opens the same mini-app beside it', async () => {
    const store = (user: string) => {
      localStorage.setItem('passport_session', user);
      localStorage.setItem('access_token_dive4', user);
    };
    store('mine');
    const { sent } = setUp(() => ({}));
    const client = TestBed.inject(PlainClient);
    await client.send(get('https://erp.example/list'));
    store('hers');
    await client.send(get('https://erp.example/list'));
    expect(sent.map(bearer)).toEqual(['Bearer mine', 'Bearer mine']);
    expect(TestBed.inject(TokenInterceptor).codeRequest('erp', '').body).toContain(
      'sessionId=mine&',
    );

    const account = TestBed.inject(StoredAccount);
    account.keepHostToken(account.signIn, 'renewed');
    expect(localStorage.getItem('access_token_dive4')).toBe('hers');
  });

  it('keeps the stored token when the repeated answer brings none', async () => {
    localStorage.setItem('access_token_dive4', 'kept');
    setUp((request) => {
      if (request.url.includes('/user/code')) return { code: 'c' };
      return request.url.includes('code=') ? {} : challenge;
    });
    await TestBed.inject(PlainClient).send(get('https://erp.example/list'));
    expect(localStorage.getItem('access_token_dive4')).toBe('kept');
  });

  it.each([
    ['the host', 'from-host', 1, 0],
    ['the app', '', 0, 1],
  ])('tells %s when the session is over', async (_who, urlSession, toastCount, signOutCount) => {
    const { toasts, signOuts } = setUp((request) =>
      request.url.includes('/user/code') ? { message: 'over' } : challenge,
    );
    AppState.PROP_URL_SESSIONID = urlSession;
    await expect(TestBed.inject(PlainClient).send(get('https://erp.example/'))).rejects.toThrow();
    expect([toasts.length, signOuts.length]).toEqual([toastCount, signOutCount]);
  });

  const signOn: [string, unknown[]][] = [
    ['a request', [challenge]],
    ['its code request', [challenge, { code: 'c' }]],
    ['its refused code request', [challenge, { message: 'over' }]],
    ['its repetition', [challenge, { code: 'c' }, answer({}, { 'X-Refresh-Token': 'late' })]],
  ];
  it.each(signOn)('the answer to %s is nothing to the next user', async (_name, replies) => {
    AppState.PROP_URL_SESSIONID = '';
    const { sent, signOuts } = setUp(() => {
      const account = TestBed.inject(StoredAccount);
      if (sent.length === replies.length) account.beginHosted(account.signIn, 'next');
      return replies[sent.length - 1];
    });
    await Promise.allSettled([TestBed.inject(PlainClient).send(get('https://erp.example/'))]);
    expect(sent).toHaveLength(replies.length);
    expect(signOuts).toEqual([]);
    expect(localStorage.getItem('access_token_dive4')).toBeNull();
    expect(localStorage.getItem('passport_session')).toBe('next');
  });
});

it('a new session in the address ends the old one’s token', () => {
  const account = TestBed.inject(StoredAccount);
  const arrive = (session: string) => {
    history.replaceState(null, '', `?sessionid=${session}`);
    account.adoptUrlSession();
  };
  arrive('one');
  localStorage.setItem('access_token_dive4', 'token');
  arrive('one');
  expect(localStorage.getItem('access_token_dive4')).toBe('token');
  arrive('two');
  expect(localStorage.getItem('access_token_dive4')).toBeNull();
  expect([AppState.PROP_URL_SESSIONID, localStorage.getItem('passport_session')]).toEqual([
    'two',
    'two',
  ]);
  history.replaceState(null, '', '?');
});
