import { Component, input } from '@angular/core';
import { RecordLines, RecordText, bracketed, framed } from '../lists/record-lines';
import { ZudeUserPoint } from '../models/service/event';

/** Engineers look at their own points; others also ask whose they are, or for which line of business. */
type Of = 'own' | 'engineer' | 'line';

const heading = (within: typeof bracketed, last: 'statusName' | 'username') =>
  [
    ['', 'p_user_point_id', 'red'],
    ['', within('zude_tkt_event_id', '事件单号')],
    ['', within('zude_tkt_ticket_id', '派工单号')],
    ['', within('project_name')],
    ['', within('funnel_name')],
    ['', within(last)],
  ] satisfies RecordText<ZudeUserPoint>[];

const lines = (of: Of): RecordText<ZudeUserPoint>[][] => [
  of === 'own' ? heading(bracketed, 'statusName') : heading(framed, 'username'),
  [
    ['服务大类:', 'type_id_name'],
    ['服务小类:', 'type_id2_name'],
    ['客户名称:', 'bpartner_name'],
  ],
  [
    [
      '服务实际时间:',
      ({ service_start_time_str: start, service_end_time_str: end }) =>
        start || end ? `${start ?? ''}~${end ?? ''}` : '',
    ],
  ],
  ...(of === 'line'
    ? [
        [
          ['业务线:', 'line_name'],
          ['积分时间:', 'updated_str'],
        ] as RecordText<ZudeUserPoint>[],
      ]
    : []),
  [
    ['基础分:', 'base_point'],
    ['扣分:', 'minus_point'],
    ['积分:', 'get_point', 'bold'],
  ],
  [
    ['派工单类型：', 'tkt_type_name'],
    ['故障因素：', 'breakdown_name'],
  ],
  [['请求内容:', 'event_desc']],
  [['审核备注:', 'verified_note']],
];

const LINES = { own: lines('own'), engineer: lines('engineer'), line: lines('line') };

/** An engineer's points for one piece of work: `<point-row [point]="row" />`. */
@Component({
  selector: 'point-row',
  imports: [RecordLines],
  template: '<record-lines [lines]="LINES[of()]" [record]="point()" />',
  styles: `
    :host {
      display: block;
      padding: 10px 16px;
      border-bottom: 1px solid var(--line);
      background: var(--ion-background-color);
    }
  `,
})
export class PointRow {
  readonly point = input.required<ZudeUserPoint>();
  readonly of = input<Of>('own');
  readonly LINES = LINES;
}
