import { setTimeout as sleep } from 'node:timers/promises';
import type { Context, MiddlewareHandler } from 'hono';
import { bearerOf } from './access';
import type { World } from './world';

const KEPT = 1000;

/** Members that are never written down, by their lower-case names. */
const SECRETS = new Set([
  'password',
  'phone_password',
  'pwd',
  'unid',
  'unionid',
  'sessionid',
  'token',
  'refresh_token',
]);
const hide = (name: string, value: unknown) =>
  value && SECRETS.has(name.toLowerCase()) ? '***' : value;

export interface SentRequest {
  /** Who sent it, as far as its token or the name in its body tells. */
  username?: string;
  method: string;
  path: string;
  /** A name that came more than once has a list. */
  query: Record<string, unknown>;
  /** The value of the header ENV. */
  env?: string;
  /** Whether a token came along. */
  bearer: boolean;
  body?: unknown;
  status: number;
  at: number;
}

/** What befalls the next requests to a path; with nothing but a delay, the true answer comes late. */
export interface Fault {
  path: string;
  /** Only this user's requests; everybody's when absent. */
  username?: string;
  times: number;
  delay?: number;
  /** In place of the true answer: any value, or a text as it stands, where "" is an empty answer. */
  status?: number;
  body?: unknown;
  text?: string;
  /** Changes in the true answer: {"page.total": "3", "list.*.name": null}. A "*" stands for all there. */
  patch?: Record<string, unknown>;
  /** Members that the true answer leaves out, named in the same way. */
  without?: string[];
  /** The true answer's numbers come as texts. */
  numbersAsText?: boolean;
}

/** The latest requests, and the faults that tests have ordered. */
export class Traffic {
  requests: SentRequest[] = [];
  faults: Fault[] = [];

  takeFault(path: string, username?: string): Fault | undefined {
    const fault = this.faults.find(
      (one) => one.path === path && (!one.username || one.username === username),
    );
    if (fault && --fault.times <= 0) this.faults = this.faults.filter((one) => one !== fault);
    return fault;
  }
}

function change(record: Record<string, unknown>, [name, ...rest]: string[], value?: unknown): void {
  for (const key of name === '*' ? Object.keys(record) : [name]) {
    if (rest.length) change(record[key] as Record<string, unknown>, rest, value);
    else if (value === undefined) delete record[key];
    else record[key] = value;
  }
}

/** The true answer with what a fault changes in it. */
async function changed(answer: Response, { patch = {}, without = [], numbersAsText }: Fault) {
  const body = JSON.parse(await answer.text(), (_, value) =>
    numbersAsText && typeof value === 'number' ? String(value) : value,
  );
  for (const [place, value] of Object.entries(patch)) change(body, place.split('.'), value);
  for (const place of without) change(body, place.split('.'));
  return Response.json(body, answer);
}

/** What was sent in a JSON or form body, without its secrets. Files are left unread. */
async function harmlessBody(c: Context): Promise<unknown> {
  const type = c.req.header('Content-Type') ?? '';
  if (type.includes('urlencoded')) {
    const form = new URLSearchParams(await c.req.text());
    return Object.fromEntries([...form].map(([name, value]) => [name, hide(name, value)]));
  }
  if (!type.includes('json')) return undefined;
  try {
    return JSON.parse(await c.req.text(), hide);
  } catch {
    return undefined;
  }
}

export function watchTraffic({ accountNamed, tokens, traffic }: World): MiddlewareHandler {
  return async (c, next) => {
    const at = Date.now();
    const { method, path } = c.req;
    const token = bearerOf(c);
    const body = await harmlessBody(c);
    const named = body && typeof body === 'object' && 'name' in body ? String(body.name) : '';
    const username = (tokens.ownerOf(token) ?? accountNamed(named))?.username;

    const fault = traffic.takeFault(path, username);
    if (fault?.delay) await sleep(fault.delay);
    if (fault?.text !== undefined) {
      c.res = new Response(fault.text, { status: fault.status });
    } else if (fault?.status || fault?.body !== undefined) {
      const { status, body = { message: '服务器繁忙，请稍后再试' } } = fault;
      c.res = Response.json(body, { status });
    } else {
      await next();
      if (fault?.patch || fault?.without || fault?.numbersAsText)
        c.res = await changed(c.res, fault);
    }

    const query = Object.entries(c.req.queries()).map(([name, values]) => [
      name,
      hide(name, values.length > 1 ? values : values[0]),
    ]);
    traffic.requests.push({
      username,
      method,
      path,
      query: Object.fromEntries(query),
      env: c.req.header('ENV'),
      bearer: token !== '',
      body,
      status: c.res.status,
      at,
    });
    if (traffic.requests.length > KEPT) traffic.requests.shift();
  };
}
