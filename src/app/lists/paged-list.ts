import { same } from '../models/codes';
import { PageQuery, PageReply, Refusal, came, rowsIn } from '../models/server-reply';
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
  /** What was found before stays when the server refuses another search. */
  keeps = false;
  private newest = 0;
  /** What was searched for last, until its rows have come. */
  private searched?: Filter;
  /** How many rows the first page had. Some servers send more than is asked for, or all at once. */
  private first = 0;

  /**
   * `ask` gives the rows as `rows` and their number as `totalCount`, whatever the server calls them, or bare rows,
   * `rowsIn(await …)`. Null is no answer. `settled` hears of every reply that counts, and of every failure.
   */
  constructor(
    private readonly count: number,
    private readonly ask: (
      query: PageQuery,
      filter: Filter,
    ) => Promise<(PageReply<Row> & More) | null> | Promise<Row[]>,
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

  /** The rows were asked with other filters than these. What these don't name, such as a search text, doesn't count. */
  askedOtherThan(filters: Partial<Filter>) {
    const names = Object.keys(filters) as (keyof Filter)[];
    return names.some((name) => !same(this.asked[name], filters[name]));
  }

  /** Replaces the rows by the first page of what the filter now says. True when it came. */
  reload() {
    return this.search(structuredClone(this.filter));
  }

  private search(filter: Filter) {
    this.searched = filter;
    return this.load('reload', [0], filter);
  }

  /** The user pulls the rows down. They stay when the server refuses them now, unless it is another search. */
  refresh() {
    const again = JSON.stringify(this.filter) === JSON.stringify(this.asked);
    return again && this.rows.length ? this.load('renew', [0]) : this.reload();
  }

  /** Asks again for all pages on the screen, when the user comes back to them, or for those that are still to come. */
  renew() {
    const open = this.searched !== undefined && (this.loading || this.failure);
    if (open) return this.search(this.searched!);
    if (!this.rows.length) return this.reload();
    const offsets = [0];
    const step = Math.max(this.count, this.first);
    for (let offset = step; offset < this.rows.length; offset += step) offsets.push(offset);
    return this.load('renew', offsets);
  }

  /**
   * Has the row hold at once what was saved of it, also where the list has come anew since it was tapped. Rows that
   * are on their way may be older, and are asked for again.
   */
  change(isMeant: (row: Row) => boolean, saved: Partial<Row>) {
    for (const row of this.rows.filter(isMeant)) Object.assign(row as object, saved);
    if (this.asking) void this.renew();
  }

  /** Appends the next page, unless other rows are on their way. */
  async next() {
    return !this.asking && this.load('next', [this.rows.length]);
  }

  retry() {
    return this[this.failed ?? 'reload']();
  }

  /** Nothing stands here until the next answer. */
  clear() {
    this.rows = [];
    this.totalCount = 0;
    this.reply = undefined;
  }

  private async load(asking: Asking, offsets: number[], filter = this.asked) {
    const request = ++this.newest;
    this.asking = asking;
    // A next page mends no search that has failed.
    if (asking !== 'next' || this.failed === 'next') this.failure = '';
    try {
      const pages = await Promise.all(offsets.map((posStart) => this.page(posStart, filter)));
      if (request !== this.newest) return false;
      const rows: Row[] = [];
      let reply: (PageReply<Row> & More) | undefined;
      for (const [index, page] of pages.entries()) {
        // What does not join the page before it was asked for in vain.
        if (offsets[index] !== offsets[0] + rows.length) break;
        rows.push(...page.rows);
        reply = page.reply;
      }
      this.rows = asking === 'next' ? [...this.rows, ...rows] : rows;
      // A server that promises more and then sends nothing is not asked for ever.
      const ended = asking === 'next' && !rows.length;
      this.totalCount = Number((ended ? undefined : reply?.totalCount) ?? this.rows.length);
      this.reply = reply;
      this.asked = filter;
      if (asking !== 'next') {
        this.searched = undefined;
        this.first = pages[0].rows.length;
      }
      this.touched = true;
      this.asking = undefined;
      this.settled();
      return true;
    } catch (failure) {
      if (request !== this.newest) return false;
      this.failure = readable(failure);
      this.failed = asking;
      this.asking = undefined;
      if (asking === 'reload' && failure instanceof Refusal && !this.keeps) {
        this.clear();
        this.asked = filter;
      }
      this.settled(failure);
      return false;
    }
  }

  private async page(posStart: number, filter: Filter) {
    const query = { posStart, count: this.count };
    const answer = came<PageReply<Row> | Row[]>(await this.ask(query, filter));
    const reply = Array.isArray(answer) ? pageOf(answer, query) : { ...answer };
    return {
      reply: reply as PageReply<Row> & More,
      rows: rowsIn<PageReply<Row>, 'rows'>(reply, 'rows'),
    };
  }
}

/** A bare list as a page: a full one promises another. A first one that is longer is the whole list. */
export function pageOf<Row>(reply: Row[] | null, { posStart, count }: PageQuery) {
  const rows = rowsIn(reply);
  const more = rows.length === count || (posStart && rows.length > count) ? 1 : 0;
  return { rows, totalCount: posStart + rows.length + more };
}
