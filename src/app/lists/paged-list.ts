import { PageQuery, PageReply, ServerReply, ok } from '../models/server-reply';
import { readable } from '../navigation/messages';

type Asking = 'reload' | 'renew' | 'next';

/**
 * The rows of one server list, fetched page by page:
 * `new PagedList<Ticket, TicketFilter>(20, (page, filter) => this.zude.tickets({ ...page, ...filter }), {})`.
 * `More` is what the list's replies hold beside their rows, such as counters and sums.
 */
export class PagedList<Row, Filter = string, More = unknown> {
  rows: Row[] = [];
  totalCount = 0;
  /** True from the first successful reply on. */
  touched = false;
  /** The newest reply. */
  reply?: PageReply<Row> & More;
  /** What is on its way. */
  asking?: Asking;
  /** Why the newest request failed; empty when it did not. */
  failure = '';
  /** What `retry` asks for again. */
  failed?: Asking;
  /** What every page of the present rows was asked with: a copy, for the user goes on typing. */
  asked: Filter;
  private newest = 0;

  /**
   * `ask` gives the rows as `rows` and their number as `totalCount`, whatever the server calls them;
   * `settled` hears of every reply that counts, and of every failure.
   */
  constructor(
    private readonly count: number,
    private readonly ask: (query: PageQuery, filter: Filter) => Promise<PageReply<Row> & More>,
    /** What the user has typed or chosen; it counts from the next reload on. */
    public filter: Filter,
    private readonly settled: (failure?: unknown) => void = () => undefined,
  ) {
    this.asked = structuredClone(filter);
  }

  /** Other rows are on their way. */
  get loading() {
    return this.asking === 'reload';
  }

  /** The server holds more rows than this list. */
  get more() {
    return this.totalCount > this.rows.length;
  }

  /** Replaces the rows by the first page of what the filter now says. True when it came. */
  reload() {
    return this.load('reload', [0], structuredClone(this.filter));
  }

  /** Asks again for all pages on the screen, when the user comes back to them. */
  renew() {
    if (!this.rows.length) return this.reload();
    const offsets = [0];
    for (let offset = this.count; offset < this.rows.length; offset += this.count) {
      offsets.push(offset);
    }
    return this.load('renew', offsets);
  }

  /** Appends the next page, unless other rows are on their way. */
  async next() {
    return !this.asking && this.load('next', [this.rows.length]);
  }

  retry() {
    return this[this.failed ?? 'reload']();
  }

  private async load(asking: Asking, offsets: number[], filter = this.asked) {
    const request = ++this.newest;
    this.asking = asking;
    // A next page mends no search that has failed.
    if (asking !== 'next' || this.failed === 'next') this.failure = '';
    try {
      const pages = await Promise.all(offsets.map((posStart) => this.page(posStart, filter)));
      if (request !== this.newest) return false;
      // What follows a page that is not full was asked for in vain.
      const last = pages.findIndex(({ rows }) => rows.length < this.count);
      const held = last < 0 ? pages : pages.slice(0, last + 1);
      const rows = held.flatMap((page) => page.rows);
      const { reply } = held.at(-1)!;
      this.rows = asking === 'next' ? [...this.rows, ...rows] : rows;
      // A server that promises more and then sends nothing is not asked for ever.
      const ended = asking === 'next' && !rows.length;
      this.totalCount = Number((ended ? undefined : reply?.totalCount) ?? this.rows.length);
      this.reply = reply;
      this.asked = filter;
      this.touched = true;
      this.asking = undefined;
      this.settled();
      return true;
    } catch (failure) {
      if (request !== this.newest) return false;
      this.failure = readable(failure);
      this.failed = asking;
      this.asking = undefined;
      this.settled(failure);
      return false;
    }
  }

  private async page(posStart: number, filter: Filter) {
    const reply = await this.ask({ posStart, count: this.count }, filter);
    const rows = reply?.rows;
    if (Array.isArray(rows)) return { reply, rows };
    // Where the server sends a bare list, a refusal comes in the rows' place.
    const answer = (rows ?? reply ?? {}) as ServerReply;
    if (answer.result !== undefined && !ok(answer)) throw answer;
    return { reply, rows: [] };
  }
}

/** For servers that answer with a bare list: a full page promises another one. */
export function pageOf<Row>(rows: Row[] | null, { posStart, count }: PageQuery): PageReply<Row> {
  // A refusal comes in the rows' place.
  if (rows && !Array.isArray(rows)) return rows;
  const held = rows ?? [];
  const more = held.length === count ? 1 : 0;
  return { rows: held, totalCount: posStart + held.length + more };
}
