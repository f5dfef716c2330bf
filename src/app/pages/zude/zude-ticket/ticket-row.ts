import { Component, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { RecordLines, RecordText, bracketed } from '../../../lists/record-lines';
import { ZudeTicketRow } from '../../../models/service/ticket';

type Text = RecordText<ZudeTicketRow>;
type Line = Text[];

const NUMBERS: Line = [
  ['', 'zude_tkt_ticket_id', 'red'],
  ['', bracketed('ticket_no')],
  ['', bracketed('is_main')],
  ['', bracketed('zude_tkt_event_id')],
  ['', bracketed('iskav')],
  ['', bracketed('createdby')],
];
const CUSTOMER: Text = [
  '',
  ({ event_cust_name, isvip_project }) => `${event_cust_name ?? ''}${isvip_project ?? ''}`,
  'bold',
];
const STATUS: Line = [['', ({ tkt_status, oper_time }) => `${tkt_status ?? ''}${oper_time ?? ''}`]];
const TYPE: Line = [
  ['', 'tkt_type'],
  ['', bracketed('havePic')],
];
const APPOINTMENT: Line = [
  ['', ({ ordertime }) => (ordertime ? `预约时间${ordertime}` : ''), 'red'],
  ['', bracketed('eta_user'), 'red'],
];

const DONE: Line[] = [
  NUMBERS,
  [CUSTOMER, ['设备型号：', 'pname']],
  STATUS,
  [...TYPE, ['备件状态:', 'part_status']],
];

/** What the rows of each list say. */
const LINES = {
  assign: [...DONE, APPOINTMENT],
  assign2: [NUMBERS, [CUSTOMER, ...TYPE], STATUS, APPOINTMENT],
  oping: [...DONE, APPOINTMENT],
  complete: DONE,
};

export type TicketSegment = keyof typeof LINES;

/** A ticket in one of the engineer's lists. A swipe to the left offers what can be done with it at once. */
@Component({
  selector: 'ticket-row',
  imports: [IonItem, IonItemOption, IonItemOptions, IonItemSliding, RecordLines],
  template: `
    @let row = ticket();
    @let place = segment();
    <ion-item-sliding #sliding [disabled]="place === 'oping'">
      <ion-item>
        <div class="ticket">
          <button type="button" (click)="open.emit()">
            <record-lines [lines]="LINES[place]" [record]="row" />
          </button>
          @if (place !== 'complete' && row.event_cust_user && row.event_cust_phone) {
            <p>
              {{ place === 'oping' ? '客户联系人：' : '' }}{{ row.event_cust_user }}
              <a [href]="'tel:' + row.event_cust_phone">{{ row.event_cust_phone }}</a>
            </p>
          }
        </div>
      </ion-item>
      @if (place !== 'oping') {
        <ion-item-options side="end">
          @if (place === 'complete') {
            <ion-item-option (click)="sliding.close(); upload.emit()">上传服务单</ion-item-option>
          } @else {
            <ion-item-option (click)="sliding.close(); accept.emit()">接单</ion-item-option>
          }
        </ion-item-options>
      }
    </ion-item-sliding>
  `,
  styles: `
    ion-item {
      --padding-start: 0;
      --inner-padding-end: 0;
    }

    .ticket {
      width: 100%;
    }

    button {
      width: 100%;
      padding: 10px 16px;
      border: 0;
      background: none;
      font: inherit;
      color: inherit;

      &:active {
        background: var(--page-background);
      }
    }

    p {
      display: block;
      margin: -10px 0 0;
      padding: 0 16px;
      font-size: 14px;
    }

    a {
      display: inline-block;
      padding: 12px 8px;
      text-decoration: none;
      color: var(--ion-color-primary);
    }

    ion-item-option {
      min-width: 88px;
      font-size: 16px;
    }
  `,
})
export class TicketRow {
  readonly ticket = input.required<ZudeTicketRow>();
  readonly segment = input.required<TicketSegment>();
  readonly open = output();
  readonly accept = output();
  readonly upload = output();
  readonly LINES = LINES;
}
