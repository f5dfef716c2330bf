import { Code } from '../../../models/codes';
import { PageReply, came } from '../../../models/server-reply';

/** Lists of points and events tell the number of their rows under a name of their own. */
export interface CountedReply<Row> {
  rows?: Row[];
  total_count?: Code;
}

export const counted = <Row, Reply extends CountedReply<Row>>(
  reply: (Reply & CountedReply<Row>) | null,
): PageReply<Row> & Reply =>
  ({ ...came(reply), totalCount: reply?.total_count }) as PageReply<Row> & Reply;
