import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { funnelOutline } from 'ionicons/icons';

addIcons({ 'funnel-outline': funnelOutline });

/** Opens a list's filters: `<filter-button slot="end" (click)="filtering = true" />`. */
@Component({
  selector: 'filter-button',
  imports: [IonButton, IonButtons, IonIcon],
  template: `
    <ion-buttons>
      <ion-button aria-label="筛选"><ion-icon slot="icon-only" name="funnel-outline" /></ion-button>
    </ion-buttons>
  `,
})
export class FilterButton {}
