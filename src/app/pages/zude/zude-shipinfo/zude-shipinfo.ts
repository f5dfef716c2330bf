/*
 * Prints a shipment's tracking events in the order in which they are handed in. The page makes no
 * request: the opener gives it the number, the shipment and the events, and an empty list shows a
 * notice instead.
 */
import { Component } from '@angular/core';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { ZudeTrackingEvent } from '../../../models/service/part';
import { PAGE_PARTS } from '../../../navigation/page-parts';

/**
 * Two lines for an event, both without a label: the time in bold, then the text.
 */
const LINES: RecordText<ZudeTrackingEvent>[][] = [[['', 'time', 'bold']], [['', 'context']]];

/** Where a shipment has been, as its courier tells. */
@Component({
  selector: 'page-zude-shipinfo',
  imports: [PAGE_PARTS, RecordLines],
  template: `
    <title-bar title="{{ shipment }}({{ expressNo }})" />
    <ion-content>
      @for (event of shipinfo; track event) {
        <record-lines [lines]="LINES" [record]="event" />
      } @empty {
        <p class="list-end">没有物流信息</p>
      }
    </ion-content>
  `,
  styles: `
    record-lines {
      padding: 10px 16px;
      border-bottom: 1px solid var(--line);
      background: var(--ion-background-color);
    }
  `,
})
export class ZudeShipinfoPage {
  expressNo = '';
  shipment = '';
  shipinfo: ZudeTrackingEvent[] = [];
  readonly LINES = LINES;
}
