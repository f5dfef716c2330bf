import { RecordText, bracketed, framed } from '../../lists/record-lines';
import { ZudeTicketRow } from '../../models/service/ticket';

type Text = RecordText<ZudeTicketRow>;

const numbers = (within: typeof bracketed): Text[] => [
  ['', 'zude_tkt_ticket_id', 'red'],
  ['', within('ticket_no')],
  ['', within('is_main')],
  ['', within('zude_tkt_event_id')],
  ['', within('iskav')],
  ['', within('createdby')],
];
export const NUMBERS = numbers(bracketed);

export const CUSTOMER: Text = [
  '',
  ({ event_cust_name, isvip_project }) => `${event_cust_name ?? ''}${isvip_project ?? ''}`,
  'bold',
];

export const STATUS: Text[] = [
  ['', ({ tkt_status, oper_time }) => `${tkt_status ?? ''}${oper_time ?? ''}`],
];

export const TYPE: Text[] = [
  ['', 'tkt_type'],
  ['', bracketed('havePic')],
];

/** What the reports say of a ticket. Some tell when its engineer is expected, and why it is not finished. */
export function reportedTicket(
  appointment?: 'plain' | 'red',
  { reason = false }: { reason?: boolean } = {},
): Text[][] {
  const look = appointment === 'red' ? 'red' : undefined;
  return [
    numbers(framed),
    [CUSTOMER, ['设备型号：', 'pname']],
    STATUS,
    ...(appointment ? [[['预约时间', 'ordertime', look] as Text]] : []),
    [
      ['', 'tkt_type'],
      ['', framed('havePic')],
      ['', ({ pendingDays }) => `(Pending${pendingDays ?? ''}天)`],
      ...(reason ? [['', framed('wfm_reason')] as Text] : []),
      ['备件状态:', 'part_status'],
    ],
  ];
}
