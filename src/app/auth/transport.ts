import { Injectable } from '@angular/core';

type QueryValue = string | number | boolean | null | undefined;

/** The values by their names; pairs where a name comes more than once. */
export type Query = Record<string, QueryValue> | [name: string, value: QueryValue][];

export interface ServerRequest {
  method: 'GET' | 'POST' | 'DELETE';
  /** Complete address; may already hold a query. */
  url: string;
  query?: Query;
  /** A record travels as JSON, a text or a form as it is. */
  body?: object | string;
  headers?: Record<string, string>;
  /** The server's cookies go with it. */
  credentials?: boolean;
}

export interface ServerAnswer {
  body: unknown;
  header(name: string): string | null;
}

/** A request that did not succeed. The message is for the user's eyes; it never holds an address. */
export class ServerFailure extends Error {
  constructor(
    /** 0 when no answer came. */
    readonly status: number,
    readonly body?: unknown,
    /** False when it can have done nothing: without a network it never left. */
    private readonly sent = true,
  ) {
    super(failureText(status, body));
  }

  /** The server may have done all the same what it was asked: its answer got lost, and no words of it came instead. */
  get unanswered() {
    return (
      this.sent &&
      !messageIn(this.body) &&
      (this.status < 300 || (this.status >= 502 && this.status <= 504))
    );
  }
}

/** The failure of a request that only had to clear the way for another one, which has done nothing yet. */
export function beforehand(failure: unknown) {
  if (!(failure instanceof ServerFailure)) return failure;
  return new ServerFailure(failure.status, failure.body, false);
}

const PATIENCE = 60_000;
/** Uploads take as long as the network does, within reason. */
const UPLOAD_PATIENCE = 5 * PATIENCE;

/** Sends requests to the servers; everything that knows HTTP stands on it. */
@Injectable({ providedIn: 'root' })
export class Transport {
  private posted = 0;

  /** Something is on its way to a server, which may be the user's work. */
  get sending() {
    return this.posted > 0;
  }

  async send(request: ServerRequest): Promise<ServerAnswer> {
    const asks = request.method === 'GET';
    if (!asks) this.posted++;
    try {
      return await this.exchange(request);
    } catch (failure) {
      // No more than this: the query and the bodies may hold secrets.
      const { pathname } = new URL(request.url);
      console.warn(request.method, pathname, (failure as ServerFailure).status);
      throw failure;
    } finally {
      if (!asks) this.posted--;
    }
  }

  private async exchange(request: ServerRequest): Promise<ServerAnswer> {
    const { body } = request;
    const asItIs = body === undefined || typeof body === 'string' || body instanceof FormData;
    const headers = { ...request.headers };
    if (!asItIs) headers['Content-Type'] ??= 'application/json; charset=UTF-8';
    // A form names its type itself, with the mark that parts its fields.
    if (body instanceof FormData) delete headers['Content-Type'];
    const patience = new AbortController();
    // Older phones know no `AbortSignal.timeout`.
    const time = body instanceof FormData ? UPLOAD_PATIENCE : PATIENCE;
    const end = setTimeout(() => patience.abort(), time);
    const { onLine } = navigator;
    let status = 0;
    let text: string;
    let answer: Response;
    try {
      answer = await fetch(addQuery(request.url, request.query), {
        method: request.method,
        headers,
        body: asItIs ? body : JSON.stringify(body),
        credentials: request.credentials ? 'include' : 'same-origin',
        signal: patience.signal,
      });
      status = answer.status;
      text = await answer.text();
    } catch {
      throw new ServerFailure(0, undefined, onLine);
    } finally {
      clearTimeout(end);
    }
    const parsed = parse(text);
    if (!answer.ok) throw new ServerFailure(status, parsed.body);
    // Every address owes a reply: an empty one is not an empty list, and no consent.
    if (!parsed.json) throw new ServerFailure(status, parsed.body);
    return { body: parsed.body, header: (name) => answer.headers.get(name) };
  }
}

function addQuery(url: string, query: Query = {}) {
  const pairs = (Array.isArray(query) ? query : Object.entries(query)).map(
    ([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(value ?? '')}`,
  );
  if (!pairs.length) return url;
  return url + (url.includes('?') ? '&' : '?') + pairs.join('&');
}

function parse(text: string): { json: boolean; body: unknown } {
  try {
    return { json: true, body: JSON.parse(text) };
  } catch {
    return { json: false, body: text || null };
  }
}

function messageIn(body: unknown) {
  const message = (body as { message?: unknown } | null | undefined)?.message;
  return typeof message === 'string' ? message : '';
}

function failureText(status: number, body: unknown) {
  const message = messageIn(body);
  if (message) return message;
  if (status === 0) return '网络连接失败，请检查网络后重试';
  if (status < 300) return '服务器返回异常，请稍后重试';
  return `服务器出错，请稍后重试（${status}）`;
}
