import { Answer } from '../../../../lists/answer';
import { brings } from '../../../../models/server-reply';

/**
 * What a block asks:
 * `new Report(() => ({ year: this.year }), (query) => this.zude.getCommonUrlInfo<Areas>(API, query))`.
 * A reply without any figure is none: the older ones stand, unless they were asked for with another query. One without
 * its list has an empty one: read it with `linesOf`.
 */
export class Report<Reply extends object, Query extends object> extends Answer<Reply> {
  /** What the figures belong to; the user may be choosing something else. */
  asked!: Query;

  constructor(
    private readonly query: () => Query,
    request: (query: Query) => Promise<Reply | null>,
  ) {
    super(() => request(this.asked));
  }

  override ask() {
    const query = this.query();
    if (JSON.stringify(query) !== JSON.stringify(this.asked)) this.value = undefined;
    this.asked = query;
    return super.ask();
  }

  protected override refusal(reply: Reply | null) {
    return super.refusal(reply) || (brings(reply) ? '' : '没有数据');
  }
}
