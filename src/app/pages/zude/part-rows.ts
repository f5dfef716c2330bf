import { RecordRow } from '../../forms/record-rows';
import { ZudePartInfo } from '../../models/service/part';

/** What the warehouse has sent, for the forms about a part. */
export const SENT_ROWS: RecordRow<ZudePartInfo>[] = [
  ['备件号', 'lgstcs_part_no'],
  ['事件单号', 'zude_tkt_event_no'],
  ['ETA备件PN', 'part_send'],
  ['ETA备件SN', 'part_send_sn'],
  ['发货仓库', 'part_send_warehouse'],
  ['ETA', 'partSendTm'],
  ['ETA类型', 'etaType'],
];
