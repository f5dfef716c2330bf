import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { HubTab } from './hub-tab';

/** The figures of the service areas that the user may see. */
@Component({
  selector: 'business-summary',
  imports: [IonContent],
  template: `<ion-content><p class="list-end">业务汇总即将开放</p></ion-content>`,
  providers: [{ provide: HubTab, useExisting: BusinessSummary }],
})
export class BusinessSummary extends HubTab {
  readonly areaIds = input.required<string>();
}
