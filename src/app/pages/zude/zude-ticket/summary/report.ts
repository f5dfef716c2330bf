import { Answer } from '../../../../lists/answer';
import { brings } from '../../../../models/server-reply';

/**
 * What a block asks: `new Report(() => this.zude.getCommonUrlInfo<Areas>(API, query))`. A reply without any figure is
 * none: the older ones stand. One without its list has an empty one: read it with `linesOf`.
 */
export class Report<Reply extends object> extends Answer<Reply> {
  protected override refusal(reply: Reply | null) {
    return super.refusal(reply) || (brings(reply) ? '' : '没有数据');
  }
}
