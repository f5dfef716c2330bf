import { RecordText, bracketed } from '../../lists/record-lines';
import { ZudeEventRow } from '../../models/service/event';

/** What the reports say of a fault event. */
export const REPORTED_EVENT: RecordText<ZudeEventRow>[][] = [
  [
    ['', 'zude_tkt_event_id', 'red'],
    ['', ({ pname }) => `[PN:${pname ?? ''}]`],
    ['', bracketed('event_status')],
    ['', bracketed('event_level')],
    ['', bracketed('call_service_type')],
    ['', bracketed('event_style')],
  ],
  [
    ['', 'event_cust_name', 'bold'],
    ['', bracketed('service_type'), 'bold'],
    ['', bracketed('service_level'), 'bold'],
    ['', bracketed('event_type'), 'bold'],
    ['', bracketed('project_num'), 'bold'],
    ['', bracketed('is_service'), 'bold'],
    ['', bracketed('area_name'), 'bold'],
  ],
  [
    ['故障时间:', 'event_time'],
    ['开单时间:', 'event_open_time'],
  ],
  [['', 'event_desc']],
];
