import { Component } from '@angular/core';
import { PAGE_PARTS } from '../../../../navigation/page-parts';

/** Kept for whoever opens it by its name: it has nothing to show yet. */
@Component({
  selector: 'page-event-info',
  imports: [PAGE_PARTS],
  template: `
    <title-bar title="event_info" />
    <ion-content />
  `,
})
export class EventInfoPage {}
