import { Injectable, inject } from '@angular/core';
import { Messages } from '../navigation/messages';
import { AppState } from '../state';
import { StoredAccount } from './stored-account';
import { ServerAnswer, ServerFailure, ServerRequest, Transport, beforehand } from './transport';

/** Keeps the host's token off one request. */
export const InterceptorSkipHeader = 'X-Skip-Interceptor';
const OAuth2CodeHeader = 'X_OAuth_Code';
const API_PASSPORT_CODE = '/auth/api/v2/user/code';

type Next = (request: ServerRequest) => Promise<ServerAnswer>;

/** What a server answers with status 401 to a request without a valid host token. */
interface Challenge {
  client_id?: string;
  redirect_uri?: string;
}

/**
 * Carries the embedded environments' sign-in: sends their token and, when a server asks for a sign-on,
 * gets a one-time code for the session, repeats the request with it and keeps the token that comes back.
 */
@Injectable({ providedIn: 'root' })
export class TokenInterceptor {
  private readonly state = inject(AppState);
  private readonly account = inject(StoredAccount);
  private readonly messages = inject(Messages);

  async intercept(request: ServerRequest, next: Next): Promise<ServerAnswer> {
    const { [InterceptorSkipHeader]: skip, ...headers } = request.headers ?? {};
    const plain = { ...request, headers };
    const { signIn } = this.account;
    try {
      return await next(skip === undefined ? this.withHostToken(plain) : plain);
    } catch (failure) {
      const asked = failure instanceof ServerFailure && failure.status === 401 && failure.body;
      if (!asked) throw failure;
      return this.signOn(signIn, plain, failure.body as Challenge, next);
    }
  }

  private async signOn(signIn: number, request: ServerRequest, challenge: Challenge, next: Next) {
    if (!challenge.redirect_uri) throw new ServerFailure(401, challenge);
    this.account.check(signIn);
    // The sign-on server knows its clients by their plain address.
    const address = challenge.redirect_uri.replace('https://', 'http://');
    const answer = await next(this.codeRequest(challenge.client_id ?? '', address)).catch(
      (failure) => Promise.reject(beforehand(failure)),
    );
    this.account.check(signIn);
    const reply = answer.body as { code?: string } | null;
    if (!reply) throw new Error('登录服务返回异常，请稍后重试');
    if (!reply.code) {
      if (AppState.PROP_URL_SESSIONID) void this.messages.toast('session已过期，请重新登录');
      else this.account.end(signIn, { flag: 'sessionTimeout' });
      throw new Error('session已过期，请重新登录');
    }
    const { url } = request;
    const repeated = await next({
      ...request,
      url: `${url}${url.includes('?') ? '&' : '?'}code=${encodeURIComponent(reply.code)}`,
      headers: { ...request.headers, [OAuth2CodeHeader]: reply.code },
    });
    const token = repeated.header('X-Refresh-Token');
    if (token) this.account.keepHostToken(signIn, token);
    return repeated;
  }

  codeRequest(clientId: string, redirectUrl: string): ServerRequest {
    const sessionId = this.account.hostSession || 'null';
    return {
      method: 'POST',
      url: this.state.get<string>(AppState.PROP_PASSPORT_URL) + API_PASSPORT_CODE,
      headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
      body: new URLSearchParams({ clientId, sessionId, redirectUrl }).toString(),
      credentials: true,
    };
  }

  private withHostToken(request: ServerRequest): ServerRequest {
    const { hostToken } = this.account;
    if (!hostToken || request.headers?.['Authorization'] || !/^https?:\/\//i.test(request.url)) {
      return request;
    }
    const headers = { ...request.headers, Authorization: `Bearer ${hostToken}` };
    return { ...request, headers };
  }
}

/** Sends every request through the interceptor. */
@Injectable({ providedIn: 'root' })
export class PlainClient {
  private readonly interceptor = inject(TokenInterceptor);
  private readonly transport = inject(Transport);

  send(request: ServerRequest): Promise<ServerAnswer> {
    return this.interceptor.intercept(request, (each) => this.transport.send(each));
  }
}
