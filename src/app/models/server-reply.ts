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

/** The rows that a reply brings under their name. One that has none, not even an empty list, was refused. */
export function rowsIn<Reply extends ServerReply, Name extends keyof Reply>(
  reply: Reply | null,
  name: Name,
) {
  const rows = reply?.[name];
  if (!rows) throw new Error(reply?.message || '没有数据');
  return rows as NonNullable<Reply[Name]>;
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
