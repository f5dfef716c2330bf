import { PageQuery, PageReply, Refusal } from '../models/server-reply';
import { PagedList } from './paged-list';

/**
 * A server list that answers nothing but a search:
 * `new SearchList<Device>(({ posStart }, sn) => …, '请输入SN号后查询', (text) => this.page.toast(text))`.
 * Without a text it asks nothing, and tells the user so when it is given words for it. It then also tells what the
 * server has against a search, and keeps its rows.
 */
export class SearchList<Row> extends PagedList<Row> {
  constructor(
    ask: (page: PageQuery, text: string) => Promise<PageReply<Row> | null>,
    private readonly wanted = '',
    private readonly tell?: (text: string) => void,
  ) {
    super(20, ask, '', (failure) => this.settle(failure));
    this.keeps = !!tell;
  }

  override async reload() {
    if (this.filter.trim()) return super.reload();
    if (this.wanted) this.tell?.(this.wanted);
    return false;
  }

  override async renew() {
    return !!this.filter.trim() && super.renew();
  }

  private settle(failure: unknown) {
    if (!this.tell || !(failure instanceof Refusal)) return;
    this.tell(failure.message);
    this.failure = '';
    // It has been searched: the page may say what to do without rows.
    this.touched = true;
    // A page that was refused is not asked for again.
    if (this.failed === 'next') this.totalCount = this.rows.length;
  }
}
