import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronBack } from 'ionicons/icons';
import { PageStack } from './page-stack';

addIcons({ 'chevron-back': chevronBack });

/** The title bar's way back; nothing on a stack's root page. */
@Component({
  selector: 'back-arrow',
  imports: [IonButton, IonButtons, IonIcon],
  template: `
    @if (stack && shown) {
      <ion-buttons>
        <ion-button aria-label="返回" (click)="stack.pop()">
          <ion-icon slot="icon-only" name="chevron-back" />
        </ion-button>
      </ion-buttons>
    }
  `,
})
export class BackArrow {
  readonly stack = inject(PageStack, { optional: true });
  /** Decided once: a page above must not give the root an arrow while it slides in. */
  readonly shown = (this.stack?.depth ?? 0) > 1;
}
