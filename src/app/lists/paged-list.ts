import { PageQuery, PageReply } from '../models/server-reply';

/** A pull-to-refresh or infinite-scroll control that waits for its load. */
export interface ScrollEvent {
  target: EventTarget | null;
}

/** The rows of one server list, fetched page by page. */
export class PagedList<Row, Filter = string> {
  rows: Row[] = [];
  totalCount = 0;
  /** True from the first successful reply on. */
  touched = false;
  /** Fresh rows are on their way. */
  loading = false;
  /** What the user has typed or chosen; it counts from the next reload on. */
  filter: Filter;
  /** The filter of the latest reload, which every page of its rows keeps. */
  asked: Filter;
  private reloads = 0;

  constructor(
    private readonly count: number,
    private readonly ask: (query: PageQuery, filter: Filter) => Promise<PageReply<Row>>,
    filter: Filter,
    private readonly failed: (failure: unknown) => void = () => undefined,
  ) {
    this.filter = this.asked = filter;
  }

  /** The server holds more rows than this list. */
  get more() {
    return this.totalCount > this.rows.length;
  }

  /** Replaces the rows once the first page is there. True when it came. */
  async reload(event?: ScrollEvent) {
    this.asked = this.filter;
    const reload = ++this.reloads;
    this.loading = true;
    const came = await this.load(0, event);
    if (reload === this.reloads) this.loading = false;
    return came;
  }

  /** Appends the next page of what is on the screen. */
  next(event?: ScrollEvent) {
    return this.load(this.rows.length, event);
  }

  private async load(posStart: number, event?: ScrollEvent) {
    const reload = this.reloads;
    try {
      const reply = await this.ask({ posStart, count: this.count }, this.asked);
      if (reload !== this.reloads || !reply?.rows) return false;
      // Asked for before a reload had replaced the rows that it was to follow.
      if (posStart && posStart !== this.rows.length) return false;
      this.rows = posStart ? [...this.rows, ...reply.rows] : reply.rows;
      this.totalCount = Number(reply.totalCount ?? this.rows.length);
      this.touched = true;
      return true;
    } catch (failure) {
      if (reload === this.reloads) this.failed(failure);
      return false;
    } finally {
      void (event?.target as HTMLIonRefresherElement | null)?.complete();
    }
  }
}
