import { Injectable, inject } from '@angular/core';
import { KeyValueStorage } from '../device/storage';
import { Events } from '../navigation/events';
import { AppState } from '../state';
import { ServerReply, TokenReply, ok } from '../models/server-reply';
import { ServerAnswer, ServerFailure, ServerRequest, Transport } from './transport';

const API_REFRESH_TOKEN = '/api/v1/system/refreshToken';
const EXPIRED = 'token已过期，请重新登录！';

/**
 * Sends requests with the stored access token. An expired token is renewed once for all requests
 * that met it, and each of them is repeated; when that fails too, the sign-in has ended.
 */
@Injectable({ providedIn: 'root' })
export class BearerClient {
  private readonly transport = inject(Transport);
  private readonly storage = inject(KeyValueStorage);
  private readonly state = inject(AppState);
  private readonly events = inject(Events);
  private renewal?: Promise<void>;
  /** The token whose end was already announced. */
  private ended = '';

  async send(request: ServerRequest): Promise<ServerAnswer> {
    const token = await this.token();
    try {
      return await this.sendWith(token, request);
    } catch (failure) {
      if (!isExpired(failure)) throw failure;
    }
    // Another request may have renewed the token while this one was on its way.
    if ((await this.token()) === token) await this.refreshToken();
    const renewed = await this.token();
    if (!renewed) throw new Error(EXPIRED);
    try {
      return await this.sendWith(renewed, request);
    } catch (failure) {
      if (!isExpired(failure)) throw failure;
      if (this.ended !== renewed) this.signOut();
      this.ended = renewed;
      throw new Error(EXPIRED);
    }
  }

  /** One renewal at a time, shared by every request that waits for it. */
  refreshToken(): Promise<void> {
    this.renewal ??= this.renew().finally(() => (this.renewal = undefined));
    return this.renewal;
  }

  private async renew() {
    const refreshToken = await this.storage.text(AppState.KEY_SESSION_REFRESH_TOKEN);
    if (!refreshToken) throw new Error('refreshtoken 不存在');
    let reply: TokenReply;
    try {
      const url = this.state.get<string>(AppState.PROP_SERVER_URL) + API_REFRESH_TOKEN;
      const answer = await this.sendWith(refreshToken, { method: 'POST', url, body: '' });
      reply = (answer.body ?? {}) as TokenReply;
    } catch (failure) {
      if (!isExpired(failure)) throw failure;
      this.signOut();
      throw new Error(EXPIRED);
    }
    if (!ok(reply) || !reply.token) {
      this.signOut();
      throw new Error((reply as ServerReply).message || EXPIRED);
    }
    await this.storage.set(AppState.KEY_SESSION_TOKEN, withoutScheme(reply.token));
    if (reply.refresh_token) {
      await this.storage.set(
        AppState.KEY_SESSION_REFRESH_TOKEN,
        withoutScheme(reply.refresh_token),
      );
    }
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

  private token() {
    return this.storage.text(AppState.KEY_SESSION_TOKEN);
  }

  private signOut() {
    this.events.publish('user:logout', '', Date.now());
  }
}

function isExpired(failure: unknown) {
  return failure instanceof ServerFailure && failure.status === 401;
}

/** The token of "Bearer token". */
export function withoutScheme(bearer: string) {
  return bearer.split(' ')[1] ?? '';
}
