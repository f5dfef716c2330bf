import { Component, inject } from '@angular/core';
import { IonButton, IonButtons, IonIcon } from '@ionic/angular';
import { PageStack } from './page-stack';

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
