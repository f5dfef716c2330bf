/**
 * The company's servers answer more loosely than this one. With LOOSE set, every JSON reply that a browser gets is
 * changed as they might send it, so that the browser tests say what breaks: not `/control`, and not what a test asks
 * by itself.
 *
 *   LOOSE=null     every empty list is null          LOOSE=without  members that are null, "" or [] are left out
 *   LOOSE=record   every empty list is {}            LOOSE=texts    every number is a text, ids and `result` too
 *   LOOSE=blank    every empty list is ""            LOOSE=numbers  every text that is a plain number is a number
 *   LOOSE=nulls    every empty text is null
 *   LOOSE=padded   members that are not there are null: those that other rows of a list have, and what a reply may say
 *   LOOSE=commas   amounts are texts with commas, as they were typed years ago
 *   LOOSE=crossed  every second address sends texts, the others numbers; LOOSE=crossed2 the other way round
 *
 * Several go together: docs/architecture.md names the four runs that cover all. To find the member that breaks a test,
 * halve the names: SPARE=name,name leaves members of these names as they are, ONLY=name,name changes no others.
 *
 * What comes back as it was sent means what it meant: it is turned back on its way in. A value that the app hands on
 * under another name may keep its new type: a test that fails only in what the server then holds, 5 for "5", has found
 * nothing, and should compare the value.
 */
const [modes, only, spare] = ['LOOSE', 'ONLY', 'SPARE'].map(
  (name) => new Set((process.env[name] ?? '').split(',').filter(Boolean)),
);
const empty = Object.entries({ null: null, record: {}, blank: '' }).find(([mode]) =>
  modes.has(mode),
);
const SAID = { result: null, message: null, msg: null, error: null };
/** The type of these members counts, and the servers keep to it. */
['w_flow_definite_id', 'w_flow_noteoper_id', 'w_FLOW_NOTEOPER_ID'].forEach((name) =>
  spare.add(name),
);
/** Records then keep what a post leaves out. */
export const leavesOut = modes.has('without');

/** No phone, identity or account numbers: no server sends them as numbers. */
const NUMBER = /^-?(0|[1-9]\d{0,9})(\.\d{1,6})?$/;

/** An amount, by its member's name. */
const AMOUNT = /(money|cost|price|amount|total|sum|univalence|^pay|^costPay)$/i;

/** What stood where something else was sent, by member and sent value. */
const sent = new Map<string, unknown>();
/** What was also sent just so: nobody can tell it from the other. */
const plain = new Set<string>();
const mark = (name: string, value: unknown) => `${name} ${JSON.stringify(value)}`;
/** The app hands an id on under other names, too. */
const ID = /^\d{5,15}$/;
const marksOf = (name: string, value: unknown) =>
  ID.test(String(value)) ? [mark(name, value), mark('', value)] : [mark(name, value)];

const isList = (value: unknown): value is unknown[] => Array.isArray(value);
const isRecord = (value: unknown): value is Record<string, unknown> =>
  !!value && typeof value === 'object' && !isList(value);
const isEmptyRecord = (value: unknown) =>
  !!value && typeof value === 'object' && !isList(value) && !Object.keys(value).length;

/** How an address writes what could be a number. */
function typesOf(path: string): 'texts' | 'numbers' | undefined {
  const odd = [...path].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % 2 === 1;
  if (modes.has('crossed')) return odd ? 'texts' : 'numbers';
  if (modes.has('crossed2')) return odd ? 'numbers' : 'texts';
  return (['texts', 'numbers'] as const).find((mode) => modes.has(mode));
}

/** A value as a looser server sends it; undefined where it sends none. */
function loose(name: string, value: unknown, types?: string): unknown {
  if ((only.size && !only.has(name)) || spare.has(name)) return value;
  const none = isList(value) && !value.length;
  if (none && empty) return empty[1];
  if (modes.has('without') && (value === null || value === '' || none)) return undefined;
  if (modes.has('nulls') && value === '') return null;
  if (modes.has('commas') && AMOUNT.test(name) && NUMBER.test(String(value)))
    return String(value).replace(/^-?\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, ','));
  if (types === 'texts' && typeof value === 'number') return String(value);
  if (types === 'numbers' && typeof value === 'string' && NUMBER.test(value)) return Number(value);
  return value;
}

/** All members that any of the records has: the others have null there. */
function padded(records: Record<string, unknown>[]): Record<string, unknown>[] {
  const none = Object.fromEntries(records.flatMap(Object.keys).map((name) => [name, null]));
  return records.map((record) => ({ ...none, ...record }));
}

function change(name: string, value: unknown, types?: string): unknown {
  const changed = loose(name, value, types);
  if (changed !== value) {
    if (changed !== undefined) marksOf(name, changed).forEach((key) => sent.set(key, value));
    return changed;
  }
  if (isList(value)) {
    const rows = modes.has('padded') && value.every(isRecord) ? padded(value) : value;
    return rows.map((one) => change(name, one, types) ?? one);
  }
  if (value && typeof value === 'object') {
    plain.add(mark(name, {}));
    const members = Object.entries(value).map(
      ([key, one]) => [key, change(key, one, types)] as const,
    );
    return Object.fromEntries(members.filter(([, one]) => one !== undefined));
  }
  marksOf(name, value).forEach((key) => plain.add(key));
  return value;
}

/** A sent-back value as the development server knows it. */
function turnedBack(name: string, value: unknown): unknown {
  if (isList(value)) return value.map((one) => turnedBack(name, one));
  if (value && typeof value === 'object' && !isEmptyRecord(value)) {
    const members = Object.entries(value).map(([key, one]) => [key, turnedBack(key, one)]);
    return Object.fromEntries(members);
  }
  const key = marksOf(name, value).find((one) => sent.has(one) && !plain.has(one));
  return key === undefined ? value : sent.get(key);
}

const isJson = (of: Request | Response) => of.headers.get('Content-Type')?.includes('json');

export async function loosely(
  request: Request,
  answer: (request: Request) => Response | Promise<Response>,
): Promise<Response> {
  const { method, headers, url } = request;
  const { pathname } = new URL(url);
  // Only browsers say how they fetch.
  if (!modes.size || !headers.has('Sec-Fetch-Mode') || pathname.startsWith('/control'))
    return answer(request);
  let asked = request;
  if (method !== 'GET' && isJson(request)) {
    let body = await request.text();
    try {
      body = JSON.stringify(turnedBack('', JSON.parse(body)));
    } catch {
      // What can't be read is the server's to refuse.
    }
    const kept = new Headers(headers);
    kept.delete('Content-Length');
    asked = new Request(url, { method, headers: kept, body });
  }
  const reply = await answer(asked);
  if (!isJson(reply)) return reply;
  const text = await reply.text();
  const kept = new Headers(reply.headers);
  kept.delete('Content-Length');
  let body = text;
  try {
    let answered: unknown = JSON.parse(text);
    if (modes.has('padded') && isRecord(answered)) answered = { ...SAID, ...answered };
    body = JSON.stringify(change('', answered, typesOf(pathname)) ?? null);
  } catch {
    // A fault that a test has ordered.
  }
  return new Response(body, { status: reply.status, headers: kept });
}
