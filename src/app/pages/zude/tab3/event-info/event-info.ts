import { Component } from '@angular/core';
import { PAGE_PARTS } from '../../../../navigation/page-parts';

/** Kept for whoever opens it by its name: it has nothing to show yet. */
@Component({
  selector: 'page-event-info',
  imports: [PAGE_PARTS],
  template: `
    <ion-header>
      <ion-toolbar>
        <back-arrow slot="start" />
        <ion-title>event_info</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class EventInfoPage {}
