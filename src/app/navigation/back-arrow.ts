import { Component, OnDestroy, inject, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronBack } from 'ionicons/icons';
import { ModalPage } from './modal-pages';
import { PageStack } from './page-stack';
import { WayOut } from './way-out';

addIcons({ 'chevron-back': chevronBack });

/** The way out of a page that ends in its own way, as a modal page does. */
@Component({
  selector: 'leave-arrow',
  imports: [IonButton, IonButtons, IonIcon],
  template: `
    <ion-buttons>
      <ion-button aria-label="返回" (click)="leave.emit()">
        <ion-icon slot="icon-only" name="chevron-back" />
      </ion-button>
    </ion-buttons>
  `,
})
export class LeaveArrow implements OnDestroy {
  private readonly wayOut = inject(WayOut, { optional: true });
  readonly leave = output();

  constructor() {
    if (this.wayOut) this.wayOut.take = () => this.leave.emit();
  }

  ngOnDestroy() {
    if (this.wayOut) this.wayOut.take = undefined;
  }
}

/** The title bar's way back; nothing on a stack's root page. */
@Component({
  selector: 'back-arrow',
  imports: [LeaveArrow],
  template: `
    @if (stack && shown) {
      <leave-arrow (leave)="stack.pop()" />
    } @else if (stack && over) {
      <leave-arrow (leave)="over.leave()" />
    }
  `,
})
export class BackArrow {
  readonly stack = inject(PageStack, { optional: true });
  /** The stack lies over other pages. */
  readonly over = inject(ModalPage, { optional: true });
  /** Decided once: a page above must not give the root an arrow while it slides in. */
  readonly shown = (this.stack?.depth ?? 0) > 1;
}
