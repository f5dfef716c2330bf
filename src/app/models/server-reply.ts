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

const NO_DATA = '没有数据';

/** A reply's code and its words; all else is what was asked for. */
const CODE = 'result';
const WORDS = ['message', 'msg', 'error'];

type Answered = Record<PropertyKey, unknown>;

/** Some servers say so whatever they send. */
const PRAISE = /^(查询|获取|加载|操作|保存|提交)?成功[!！。]?$/;

/** What the server has against it, under one of three names. */
export function wordsOf(answer: Answered) {
  const words = WORDS.map((name) => answer[name]).find(
    (text) => text && typeof text === 'string' && !PRAISE.test(text),
  );
  return (words ?? '') as string;
}

/** The code says no. Where `result` holds data it is no code. */
const deniedBy = ({ result }: Answered) =>
  typeof result !== 'object' && result !== '' && Number(result) <= 0;

/** What a reply holds beside its code and its words. */
const broughtBy = (answer: Answered) =>
  Object.entries(answer)
    .filter(([name, value]) => !WORDS.includes(name) && (name !== CODE || isRecord(value)))
    .map(([, value]) => value);

const isRecord = (value: unknown) => !!value && typeof value === 'object';

/** Whether a reply has anything of what was asked for, be it a 0 or an empty list. */
export const brings = (reply: object | null) =>
  Array.isArray(reply) || (!!reply && broughtBy(reply as Answered).length > 0);

/** Servers also send empty members along with a refusal. */
const isNothing = (value: unknown) =>
  !value || value === '0' || (typeof value === 'object' && !Object.keys(value).length);

/**
 * Why a reply brings nothing; empty where there simply is nothing. The server's words count unless its code says that
 * all went well, and beside an empty list only when the code says no. The code alone refuses nothing that is `named`.
 */
function reasonIn(answer: Answered, list: unknown, named = !!list) {
  const denied = deniedBy(answer);
  if (ok(answer) || (list && !denied)) return '';
  return wordsOf(answer) || (denied && !named ? NO_DATA : '');
}

/** Why a record did not come; empty when it did. What came counts whatever `result` says. */
export function refusalIn(reply: unknown): string {
  if (reply === null) return NO_DATA;
  if (typeof reply !== 'object' || Array.isArray(reply)) return '';
  const brought = broughtBy(reply as Answered);
  return brought.every(isNothing) ? reasonIn(reply as Answered, brought.find(Array.isArray)) : '';
}

/** A reply that has come: null in place of all that a record should hold is no answer. */
export function came<Reply>(reply: Reply | null): Reply {
  if (reply === null) throw new Refusal(NO_DATA);
  return reply;
}

/**
 * The rows that a server sends, bare or under their name: `rowsIn(await …)`, `rowsIn(await …, 'list')`. In place of
 * an empty list it may send null, {}, "" or nothing. Rows that came count whatever `result` says; without any, throws
 * what the server says against it, which may also stand in the rows' place. Null in place of all that should hold the
 * named rows is no answer.
 */
export function rowsIn<Row>(reply: Row[] | null | undefined): Row[];
export function rowsIn<Reply extends object, Name extends keyof Reply>(
  reply: Reply | null | undefined,
  name: Name,
): NonNullable<Reply[Name]>;
export function rowsIn(reply: unknown, name?: PropertyKey): unknown {
  const member = name ?? 'rows';
  if (Array.isArray(reply)) return reply;
  if (name) came(reply);
  const answer = (reply || {}) as Answered;
  const { [member]: held } = answer;
  const rows = linesOf(held as unknown[]);
  if (rows.length) return rows;
  const reason = reasonIn(answer, held, member in answer);
  if (reason) throw new Refusal(reason);
  return held ? rowsIn(held as unknown[]) : rows;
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
