import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { md5, refuse } from './replies';
import type { Account } from './types';
import type { World } from './world';

const CODE_LIFE = 60_000;

/** A server that lets host users in by way of the sign-on server. */
export interface SignOnClient {
  client_id: string;
  redirect_uri: string;
}

export const ERP_CLIENT: SignOnClient = {
  client_id: 'dive4',
  redirect_uri: 'https://erp.zivarovu.example/dive4/sso?from=host&lang=zh',
};
export const ZUDE_CLIENT: SignOnClient = {
  client_id: 'zude',
  redirect_uri: 'https://zude.zivarovu.example/zude2/sso?from=host&lang=zh',
};

interface Code {
  sessionId: string;
  clientId: string;
  expires: number;
}

/** The sign-on server's sessions, and the one-time codes by which other servers learn whose they are. */
export class SignOn {
  private sessions = new Map<string, Account>();
  private codes = new Map<string, Code>();

  start(account: Account): string {
    const sessionId = randomUUID();
    this.sessions.set(sessionId, account);
    return sessionId;
  }

  endSessionsOf(account: Account): void {
    for (const [id, owner] of this.sessions) if (owner === account) this.sessions.delete(id);
  }

  /** Who is signed in; nobody once the session ended or the account was blocked. */
  accountOf(sessionId: string): Account | undefined {
    const account = this.sessions.get(sessionId);
    return account?.blocked ? undefined : account;
  }

  codeFor(sessionId: string, clientId: string): string {
    const code = randomUUID();
    this.codes.set(code, { sessionId, clientId, expires: Date.now() + CODE_LIFE });
    return code;
  }

  /** Whose code this is. Asking uses it up, whatever the answer. */
  redeem(value: string, clientId: string): Account | undefined {
    const code = this.codes.get(value);
    this.codes.delete(value);
    if (!code || code.clientId !== clientId || code.expires <= Date.now()) return undefined;
    return this.accountOf(code.sessionId);
  }
}

/** The sign-on server, as the app reaches it below /auth/api/v2. */
export function signOnServer({ signOn, accountNamed }: World): Hono {
  const app = new Hono();

  app.post('/user/login', async (c) => {
    const form = new URLSearchParams(await c.req.text());
    const account = accountNamed(form.get('username') ?? '');
    if (!account?.password || md5(account.password) !== form.get('password')) {
      return refuse(c, '用户名/密码错误');
    }
    if (account.blocked) return refuse(c, '账号已停用，请联系管理员');
    return c.json({ result: 1, sessionId: signOn.start(account) });
  });

  app.post('/user/code', async (c) => {
    const form = new URLSearchParams(await c.req.text());
    const client = [ERP_CLIENT, ZUDE_CLIENT].find((one) => one.client_id === form.get('clientId'));
    // The clients are registered with the http form of their addresses.
    const registered = client?.redirect_uri.replace('https://', 'http://');
    if (!client || form.get('redirectUrl') !== registered) {
      return c.json({ result: 0, message: '应用未在单点登录中登记' }, 400);
    }
    const sessionId = form.get('sessionId') ?? '';
    if (!signOn.accountOf(sessionId)) return refuse(c, 'session已过期');
    return c.json({ result: 1, code: signOn.codeFor(sessionId, client.client_id) });
  });

  return app;
}
