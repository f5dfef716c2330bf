import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { HubTab } from './hub-tab';

/** The points for the engineer's work, on their way through the review. */
@Component({
  selector: 'my-points',
  imports: [IonContent],
  template: `<ion-content><p class="list-end">即将开放</p></ion-content>`,
  providers: [{ provide: HubTab, useExisting: MyPoints }],
})
export class MyPoints extends HubTab {}
