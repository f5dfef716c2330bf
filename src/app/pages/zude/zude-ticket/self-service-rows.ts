/*
 * Describes as plain data how events, service requests and the parts history of a device are laid
 * out. The outer arrays are lines, the inner ones the texts of a line: a label, then a member's
 * name or a function of the row, then an optional style. SelfService shows these layouts and takes
 * HISTORY_TREE apart by position, so the event level must stay first and the part level second.
 */
import { RecordText, bracketed } from '../../../lists/record-lines';
import { TreeLayout } from '../../../lists/tree';
import {
  DeviceHistory,
  PartApplication,
  ZudeEventRow,
  ZudeWorkPoint,
} from '../../../models/service/event';

export const EVENT_LINES: RecordText<ZudeEventRow>[][] = [
  [
    ['', 'zude_tkt_event_id', 'red'],
    ['', bracketed('request_content')],
    ['', bracketed('event_status')],
    ['', bracketed('call_service_type')],
    ['', bracketed('service_type')],
    ['', bracketed('service_level')],
    ['', bracketed('project_num')],
  ],
  [
    ['使用客户(改)：', 'event_cust_name', 'bold'],
    ['开单时间:', 'event_open_time'],
  ],
  [['', 'event_desc']],
];

/**
 * A missing time becomes an empty text, so a request that has started but not ended reads '09:00~'
 * and not '09:00~undefined'.
 */
export const REQUEST_LINES: RecordText<ZudeWorkPoint>[][] = [
  [
    ['', 'zude_tkt_ticket_id', 'red'],
    ['', bracketed('zude_tkt_event_id')],
    ['', bracketed('event_cust_name')],
    ['', bracketed('tkt_type_name')],
    ['', bracketed('breakdown_id_name')],
    ['', bracketed('lc_num')],
    ['', bracketed('funnel_name')],
  ],
  [
    ['基础分：', 'point', 'bold'],
    ['积分:', 'get_point', 'bold'],
    ['', bracketed('point_status')],
  ],
  [
    [
      '处理时间：',
      ({ SERVICE_START_TIME, SERVICE_end_TIME }) =>
        `${SERVICE_START_TIME ?? ''}~${SERVICE_end_TIME ?? ''}`,
    ],
  ],
  [['请求内容:', 'event_desc']],
  [['审核意见:', 'verified_note']],
];

/**
 * Joins both kinds of row, so that the two levels of one tree can each name members of their own.
 */
type HistoryRow = DeviceHistory & PartApplication;

/** An event of a device, with the parts that were applied for below it. */
export const HISTORY_TREE: TreeLayout<HistoryRow>[] = [
  {
    treeType: 'event',
    children: 'part_apply',
    texts: [
      [['事件单号：', 'zude_tkt_event_id']],
      [
        ['工程师：', 'engineer'],
        ['1.5线：', 'engineer15'],
      ],
      [
        ['开单时间：', 'event_open_time'],
        ['关单时间：', 'oper_time'],
      ],
      [['故障描述：', 'event_desc']],
    ],
  },
  {
    treeType: 'part',
    children: 'part_apply',
    texts: [
      [
        ['申请PN:', 'ApplyPn', 'red'],
        ['', bracketed('IsConfirm')],
      ],
      [['收货地址：', 'deliveryaddr']],
      [['', 'partDesc']],
    ],
  },
];
