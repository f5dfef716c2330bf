import { Answer } from '../../lists/answer';
import { ServerReply, ok } from '../../models/server-reply';

/**
 * One question of the service reports: `new Report(() => this.zude.getCommonUrlInfo<Areas>(API, query), 'list')`.
 * Replies count whatever their `result`. One without any of the named parts is none: the older figures stand. A list
 * without rows may come as null, {} or "" and still is one: read it with `linesOf`.
 */
export class Report<Reply extends object> extends Answer<Reply> {
  private readonly parts: PropertyKey[];

  constructor(request: () => Promise<Reply>, ...parts: (keyof Reply)[]) {
    super(request);
    this.parts = parts;
  }

  protected override refusal(reply: Reply) {
    const held = this.parts.map((part) => reply?.[part as keyof Reply]);
    if (held.some(Boolean)) return '';
    const said = ok(reply) ? '' : (reply as ServerReply | null)?.message;
    return said || (held.every((part) => part === undefined) ? '没有数据' : '');
  }
}
