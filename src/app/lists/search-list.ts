import { PageQuery, PageReply } from '../models/server-reply';
import { PagedList } from './paged-list';

interface SearchReply<Row> extends PageReply<Row> {
  /** What the server has against the search. */
  error?: string;
}

/**
 * A server list that answers nothing but a search:
 * `new SearchList<Device>(({ posStart }, sn) => …, '请输入SN号后查询', (text) => this.page.toast(text))`.
 * Without a text it asks nothing, and tells the user so when it is given words for it. The rows stay, then and
 * when the server refuses a search.
 */
export class SearchList<Row> extends PagedList<Row> {
  constructor(
    ask: (page: PageQuery, text: string) => Promise<SearchReply<Row>>,
    private readonly wanted = '',
    private readonly tell: (text: string) => void = () => undefined,
  ) {
    super(20, ask, '', (failure) => this.settle(failure));
  }

  override async reload() {
    if (this.filter.trim()) return super.reload();
    if (this.wanted) this.tell(this.wanted);
    return false;
  }

  override async renew() {
    return !!this.filter.trim() && super.renew();
  }

  private settle(failure: unknown) {
    const { error } = (failure ?? {}) as SearchReply<Row>;
    if (!error) return;
    this.failure = '';
    this.tell(error);
  }
}
