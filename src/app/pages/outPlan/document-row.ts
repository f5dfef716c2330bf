import { RecordText, bracketed } from '../../lists/record-lines';
import {
  codeName,
  inStatusArray,
  outStatusArray,
  priorityArray,
  statusArray,
  typeArray,
} from '../../models/logistics/codes';
import { DeliveryDocument } from '../../models/logistics/document';

type Text = RecordText<DeliveryDocument>;

/** A source document in a list. Each page has words of its own for its state, and may colour it. */
export const documentLines = (stateCaption: string, stateColour?: Text[2]): Text[][] => [
  [
    ['', 'n_document_id', 'red'],
    ['', bracketed('external_id', '电商订单号:')],
    ['', bracketed('n_call_id', 'CALL号')],
    ['', ({ doc_type }) => `(${codeName(typeArray, doc_type)})`],
    ['', bracketed('ad_org_name')],
    ['', bracketed('location_num')],
  ],
  [
    ['出库状态：', ({ out_status }) => codeName(outStatusArray, out_status)],
    ['入库状态：', ({ in_status }) => codeName(inStatusArray, in_status)],
    [stateCaption, ({ status }) => codeName(statusArray, status), stateColour],
  ],
  [
    ['主责库房：', 'warehousename'],
    ['期望到货时间:', 'expired'],
    ['优先级:', ({ priority }) => codeName(priorityArray, priority)],
  ],
  [
    ['收货公司:', 'receivername'],
    ['收货库房:', 'peer_warehouse_name'],
    ['收货地址:', 'peer_location'],
  ],
  [
    ['申请人:', 'createdbyname'],
    ['申请时间:', 'created'],
  ],
  [
    ['审核人:', 'reviewedby_name'],
    ['审核时间:', 'reviewed'],
  ],
  [
    ['制单人:', 'createdbyname'],
    ['制单时间:', 'created'],
  ],
  [['', 'description']],
];
