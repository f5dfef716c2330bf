import { Answer } from '../../lists/answer';
import { ServerReply } from '../../models/server-reply';

/**
 * One question of the service reports: `new Report(() => this.zude.getCommonUrlInfo<Areas>(API, query), 'list')`.
 * Replies count whatever their `result`. One without the named part is none: the older figures stand.
 */
export class Report<Reply extends object> extends Answer<Reply> {
  private readonly part: PropertyKey;

  constructor(request: () => Promise<Reply>, part: keyof Reply) {
    super(request);
    this.part = part;
  }

  protected override refusal(reply: Reply) {
    const held = reply?.[this.part as keyof Reply] ?? undefined;
    return held === undefined ? (reply as ServerReply | null)?.message || '没有数据' : '';
  }
}
