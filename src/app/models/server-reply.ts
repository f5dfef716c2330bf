import { linesOf } from './lines';

/** What both servers answer to most calls; the operation's own fields stand beside these. */
export interface ServerReply {
  result?: number | string;
  /** The server's text, shown when it refused. */
  message?: string;
}

/** The server has done what it was asked. */
export function ok(reply: ServerReply | null | undefined) {
  return reply?.result === 1 || reply?.result === '1';
}

/** Some servers answer with the number of what they have changed. */
export function anyResult({ result }: ServerReply) {
  return !!result && !(Number(result) <= 0);
}

/** The server has answered, but gives no data. */
export class Refusal extends Error {}

/**
 * The rows that a server sends, bare or under their name: `rowsIn(await …)`, `rowsIn(await …, 'list')`. In place of
 * an empty list it may send null, {}, "" or nothing. Throws a refusal: a `result` of 0 or less, unless rows came
 * without a word against them, and a text where the rows should be.
 */
export function rowsIn<Row>(reply: Row[] | null | undefined): Row[];
export function rowsIn<Reply extends object, Name extends keyof Reply>(
  reply: Reply | null | undefined,
  name: Name,
): NonNullable<Reply[Name]>;
export function rowsIn(reply: unknown, name: PropertyKey = 'rows'): unknown {
  if (Array.isArray(reply)) return reply;
  const answer = (reply || {}) as Record<PropertyKey, unknown>;
  const { [name]: held, result } = answer;
  const rows = linesOf(held as unknown[]);
  const said = [answer['message'], answer['msg'], answer['error']].find(
    (text) => text && typeof text === 'string',
  ) as string | undefined;
  // Where `result` holds the rows it is no code.
  const isCode = typeof result !== 'object' && result !== '';
  const refused =
    isCode && Number(result) <= 0 ? said || !rows.length : said && !held && !ok(answer);
  if (refused) throw new Refusal(said || '没有数据');
  // A refusal may also come in the rows' place.
  return rows.length || !held ? rows : rowsIn(held as unknown[]);
}

export interface PageQuery {
  /** Offset of the first row wanted. */
  posStart: number;
  count: number;
}

export interface PageReply<Row> {
  rows?: Row[];
  totalCount?: number | string;
}

export interface TokenReply extends ServerReply {
  /** "Bearer " and the access token. */
  token?: string;
  refresh_token?: string;
  show?: number | string;
  /** 1: the user wants push messages. */
  receive?: number | string;
  username?: string;
  /** MD5 digest; the WeChat sign-ins give it when the account has one. */
  password?: string;
  unionid?: string;
}
