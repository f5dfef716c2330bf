import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { funnel, funnelOutline } from 'ionicons/icons';

addIcons({ funnel, 'funnel-outline': funnelOutline });

/**
 * Opens a list's filters, and is filled while they leave rows out:
 * `<filter-button slot="end" [on]="list.askedOtherThan(ANY)" (click)="filtering = true" />`.
 * Neither the search text counts, nor what the page was opened for.
 */
@Component({
  selector: 'filter-button',
  imports: [IonButton, IonButtons, IonIcon],
  template: `
    <ion-buttons>
      <ion-button aria-label="筛选" [attr.aria-pressed]="on()">
        <ion-icon slot="icon-only" [name]="on() ? 'funnel' : 'funnel-outline'" />
      </ion-button>
    </ion-buttons>
  `,
})
export class FilterButton {
  readonly on = input.required<boolean>();
}
