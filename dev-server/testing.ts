import { serversOf } from './app';
import type { Account } from './types';
import type { World } from './world';

/** Calls the servers of a world as somebody who is signed in; the replies are read as the pages do. */
export function callerOf(world: World, base = '/dive4/api/v1') {
  const servers = serversOf(world);
  return async (account: Account, address: string, init: RequestInit = {}) => {
    const headers = {
      ...init.headers,
      Authorization: `Bearer ${world.tokens.issue(account).access}`,
    };
    return servers.request(`${base}/${address}`, { ...init, headers });
  };
}
