import { Injectable } from '@angular/core';
import { Refusal, refusalIn } from '../models/server-reply';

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
  /** The answer is a file: its body is a `Blob`. */
  file?: boolean;
  /** Nobody waits for it any more. */
  signal?: AbortSignal;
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
/** Files take as long as the network does, within reason. */
const FILE_PATIENCE = 5 * PATIENCE;

/** In bytes. One may stand in place of a file, whatever its type says. */
const LONGEST_REFUSAL = 10_000;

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
    const upload = body instanceof FormData;
    const asItIs = body === undefined || typeof body === 'string' || upload;
    const headers = { ...request.headers };
    if (!asItIs) headers['Content-Type'] ??= 'application/json; charset=UTF-8';
    // A form names its type itself, with the mark that parts its fields.
    if (upload) delete headers['Content-Type'];
    // Some servers prefer XML unless told, and some declare the reply to an upload as a page.
    if (upload || request.file) delete headers['Accept'];
    headers['Accept'] ??= 'application/json, text/plain, */*';
    const patience = new AbortController();
    // Older phones know no `AbortSignal.timeout`.
    const time = upload || request.file ? FILE_PATIENCE : PATIENCE;
    const end = setTimeout(() => patience.abort(), time);
    request.signal?.addEventListener('abort', () => patience.abort());
    if (request.signal?.aborted) patience.abort();
    const { onLine } = navigator;
    let status = 0;
    let bytes: ArrayBuffer;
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
      bytes = await answer.arrayBuffer();
    } catch {
      throw new ServerFailure(0, undefined, onLine);
    } finally {
      clearTimeout(end);
    }
    const header = (name: string) => answer.headers.get(name);
    const type = header('Content-Type') ?? '';
    if (request.file && answer.ok) {
      const refusal =
        bytes.byteLength < LONGEST_REFUSAL && refusalIn(parse(textOf(bytes, type)).body);
      if (refusal) throw new Refusal(refusal);
      return { body: new Blob([bytes], { type }), header };
    }
    const parsed = parse(textOf(bytes, type));
    if (!answer.ok) throw new ServerFailure(status, parsed.body);
    // Every address owes a reply: an empty one is not an empty list, and no consent.
    if (!parsed.json) throw new ServerFailure(status, parsed.body);
    return { body: parsed.body, header };
  }
}

function addQuery(url: string, query: Query = {}) {
  const pairs = (Array.isArray(query) ? query : Object.entries(query)).map(
    ([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(value ?? '')}`,
  );
  if (!pairs.length) return url;
  return url + (url.includes('?') ? '&' : '?') + pairs.join('&');
}

export const CHINESE = /[\u4e00-\u9fff]/;

/** Nothing when the text is in another charset. */
export function utf8(bytes: ArrayBuffer) {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    return undefined;
  }
}

/**
 * In the charset that its type names, which `Response.text()` doesn't look at. Servers name one also over UTF-8. Only a
 * short text in a Chinese one can pass for that, and has no Chinese letters then.
 */
function textOf(bytes: ArrayBuffer, type: string) {
  const charset = /charset="?([\w-]+)/i.exec(type)?.[1] ?? '';
  const text = utf8(bytes);
  if (text !== undefined && (!/^(gb|big5)/i.test(charset) || CHINESE.test(text))) return text;
  try {
    return new TextDecoder(charset || 'utf-8').decode(bytes);
  } catch {
    // No charset is called so.
    return new TextDecoder().decode(bytes);
  }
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
  if (status === 413) return '文件太大，服务器不能接收';
  return `服务器出错，请稍后重试（${status}）`;
}
