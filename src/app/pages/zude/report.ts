import { Answer } from '../../lists/answer';
import { ServerReply } from '../../models/server-reply';

/**
 * One question of the service reports: `new Report(() => this.zude.getCommonUrlInfo<Areas>(API, query), 'list')`.
 * Replies count whatever their `result`. One without the named part is none: the older figures stand.
 */
export class Report<Reply extends object> extends Answer<Reply> {
  constructor(
    request: () => Promise<Reply>,
    private readonly part: keyof Reply,
  ) {
    super(request);
  }

  protected override refusal(reply: Reply) {
    const missing = reply?.[this.part] === undefined || reply[this.part] === null;
    return missing ? (reply as ServerReply | null)?.message || '没有数据' : '';
  }
}
