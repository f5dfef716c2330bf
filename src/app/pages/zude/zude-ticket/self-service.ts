import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { HubTab } from './hub-tab';

/** What the engineer opens themselves: fault events and service requests. */
@Component({
  selector: 'self-service',
  imports: [IonContent],
  template: `<ion-content><p class="list-end">即将开放</p></ion-content>`,
  providers: [{ provide: HubTab, useExisting: SelfService }],
})
export class SelfService extends HubTab {}
