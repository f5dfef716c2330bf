import { Injectable, inject } from '@angular/core';
import { AppState } from '../state';
import { ServerReply, TokenReply, ok } from '../models/server-reply';
import { StoredAccount, tokensOf } from './stored-account';
import { ServerAnswer, ServerFailure, ServerRequest, Transport, beforehand } from './transport';

const API_REFRESH_TOKEN = '/api/v1/system/refreshToken';
const EXPIRED = 'token已过期，请重新登录！';

/**
 * Sends requests with the stored access token. An expired token is renewed once for all requests
 * that met it, and each of them is repeated; when that fails too, the sign-in has ended.
 */
@Injectable({ providedIn: 'root' })
export class BearerClient {
  private readonly transport = inject(Transport);
  private readonly account = inject(StoredAccount);
  private readonly state = inject(AppState);
  /** Those under way, by sign-in. */
  private readonly renewals = new Map<number, Promise<void>>();

  async send(request: ServerRequest): Promise<ServerAnswer> {
    const { signIn } = this.account;
    const token = await this.token(signIn);
    try {
      return await this.sendWith(token, request);
    } catch (failure) {
      if (!isExpired(failure)) throw failure;
    }
    await this.refreshToken(signIn, token);
    const renewed = await this.token(signIn);
    if (!renewed) throw new Error(EXPIRED);
    try {
      return await this.sendWith(renewed, request);
    } catch (failure) {
      if (!isExpired(failure)) throw failure;
      this.account.end(signIn, EXPIRED);
      throw new Error(EXPIRED);
    }
  }

  /** One renewal at a time, shared by every request that waits for it, also in the browser's other tabs. */
  private refreshToken(signIn: number, expired: string) {
    const running = this.renewals.get(signIn);
    if (running) return running;
    const renew = async () => {
      // Another request may have renewed the token while this one was on its way.
      if ((await this.token(signIn)) === expired) await this.renew(signIn);
    };
    // Only safe addresses have locks, and all servers but those of developers are such.
    const renewal = Promise.resolve(navigator.locks?.request('zivarovu.renewal', renew) ?? renew())
      // A browser that blocks the storage refuses locks, too.
      .catch((failure: Error) => {
        if (failure.name !== 'SecurityError') throw failure;
        return renew();
      })
      .finally(() => this.renewals.delete(signIn));
    this.renewals.set(signIn, renewal);
    return renewal;
  }

  private async renew(signIn: number) {
    const refreshToken = await this.account.textOf(signIn, AppState.KEY_SESSION_REFRESH_TOKEN);
    if (!refreshToken) throw new Error('refreshtoken 不存在');
    let reply: TokenReply;
    try {
      const url = this.state.get<string>(AppState.PROP_SERVER_URL) + API_REFRESH_TOKEN;
      const answer = await this.sendWith(refreshToken, { method: 'POST', url, body: '' });
      // A server that says nothing has not refused.
      if (!answer.body) throw new ServerFailure(200);
      reply = answer.body as TokenReply;
    } catch (failure) {
      if (!isExpired(failure)) throw beforehand(failure);
      reply = {};
    }
    if (!ok(reply) || !reply.token) {
      if (await this.renewedElsewhere(signIn, refreshToken)) return;
      const reason = (reply as ServerReply).message || EXPIRED;
      this.account.end(signIn, reason);
      throw new Error(reason);
    }
    await this.account.keep(signIn, tokensOf(reply));
  }

  /** Another tab may have used the refresh token first. What it has stored can be seen here a little later. */
  private async renewedElsewhere(signIn: number, refreshToken: string) {
    await new Promise((seen) => setTimeout(seen, 500));
    const stored = await this.account.textOf(signIn, AppState.KEY_SESSION_REFRESH_TOKEN);
    return stored !== refreshToken;
  }

  private sendWith(token: string, request: ServerRequest) {
    const headers: Record<string, string> = {
      'Content-Type': 'application/json; charset=UTF-8',
      Accept: 'application/json',
      ...request.headers,
    };
    if (token) headers['Authorization'] = `Bearer ${token}`;
    return this.transport.send({ ...request, headers });
  }

  private token(signIn: number) {
    return this.account.textOf(signIn, AppState.KEY_SESSION_TOKEN);
  }
}

function isExpired(failure: unknown) {
  return failure instanceof ServerFailure && failure.status === 401;
}
