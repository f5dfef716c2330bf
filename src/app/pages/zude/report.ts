import { Answer } from '../../lists/answer';
import { ServerReply, ok } from '../../models/server-reply';

/**
 * One question of the service reports: `new Report(() => this.zude.getCommonUrlInfo<Areas>(API, query), 'list')`.
 * Replies count whatever their `result`. One without the named part is none: the older figures stand. A list without
 * rows may come as null, {} or "" and still is one: read it with `linesOf`.
 */
export class Report<Reply extends object> extends Answer<Reply> {
  private readonly part: PropertyKey;

  constructor(request: () => Promise<Reply>, part: keyof Reply) {
    super(request);
    this.part = part;
  }

  protected override refusal(reply: Reply) {
    const held = reply?.[this.part as keyof Reply];
    const said = ok(reply) ? '' : (reply as ServerReply | null)?.message;
    return held === undefined ? said || '没有数据' : (!held && said) || '';
  }
}
