import { Component } from '@angular/core';
import { ZudeTrackingEvent } from '../../../models/service/part';
import { PAGE_PARTS } from '../../../navigation/page-parts';

/** Where a shipment has been, as its courier tells. */
@Component({
  selector: 'page-zude-shipinfo',
  imports: [PAGE_PARTS],
  template: `
    <ion-header>
      <ion-toolbar>
        <back-arrow slot="start" />
        <ion-title>{{ shipment }}({{ expressNo }})</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <ion-list lines="full">
        @for (event of shipinfo; track event) {
          <ion-item>
            <ion-label class="ion-text-wrap">
              <h2>{{ event.time }}</h2>
              <p>{{ event.context }}</p>
            </ion-label>
          </ion-item>
        } @empty {
          <p class="list-end">没有物流信息</p>
        }
      </ion-list>
    </ion-content>
  `,
})
export class ZudeShipinfoPage {
  expressNo = '';
  shipment = '';
  shipinfo: ZudeTrackingEvent[] = [];
}
