import type { Context, MiddlewareHandler } from 'hono';
import { refuse } from './replies';
import type { SignOnClient } from './sign-on';
import type { ServerEnv } from './types';
import type { World } from './world';

export function bearerOf(c: Context): string {
  return /^Bearer (\S+)$/.exec(c.req.header('Authorization') ?? '')?.[1] ?? '';
}

/**
 * Lets only signed-in users pass. A request from inside a host app (header ENV) that has no valid
 * token is told where to get a sign-on code; its repeat with the code gets a token of its own.
 */
export function signedIn(
  { tokens, signOn }: World,
  client: SignOnClient,
): MiddlewareHandler<ServerEnv> {
  return async (c, next) => {
    const fromHost = c.req.header('ENV') === 'Divoriv';
    const pair = tokens.find(bearerOf(c));
    let account = fromHost && !pair?.host ? undefined : pair?.account;

    const code = c.req.header('X_OAuth_Code');
    if (!account && fromHost && code && c.req.queries('code')?.includes(code)) {
      account = signOn.redeem(code, client.client_id);
      if (account) c.header('X-Refresh-Token', tokens.issue(account, true).access);
    }

    if (account && !account.blocked) {
      c.set('account', account);
      return next();
    }
    return fromHost
      ? c.json({ resultCode: 401, ...client }, 401)
      : c.json({ result: 0, message: 'token已过期，请重新登录！' }, 401);
  };
}

/** Host users need not be known to the ERP. */
export const erpUsersOnly: MiddlewareHandler<ServerEnv> = async (c, next) =>
  c.get('account').erp ? next() : c.json({ result: 0, message: 'erp中不存在对应的用户' }, 403);

/** What belongs to a menu is done only by those who have it. */
export const holdersOf =
  (menu: string): MiddlewareHandler<ServerEnv> =>
  async (c, next) =>
    c.get('account').menus.includes(menu) ? next() : refuse(c, `您没有“${menu}”的权限`);
