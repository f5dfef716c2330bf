import { RecordText, framed } from '../../lists/record-lines';
import { ZudeEventRow } from '../../models/service/event';

/** What the reports say of a fault event. */
export const REPORTED_EVENT: RecordText<ZudeEventRow>[][] = [
  [
    ['', 'zude_tkt_event_id', 'red'],
    ['', ({ pname }) => `[PN:${pname ?? ''}]`],
    ['', framed('event_status')],
    ['', framed('event_level')],
    ['', framed('call_service_type')],
    ['', framed('event_style')],
  ],
  [
    ['', 'event_cust_name', 'bold'],
    ['', framed('service_type'), 'bold'],
    ['', framed('service_level'), 'bold'],
    ['', framed('event_type'), 'bold'],
    ['', framed('project_num'), 'bold'],
    ['', framed('is_service'), 'bold'],
    ['', framed('area_name'), 'bold'],
  ],
  [
    ['故障时间:', 'event_time'],
    ['开单时间:', 'event_open_time'],
  ],
  [['', 'event_desc']],
];
