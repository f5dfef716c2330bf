import { Component, inject } from '@angular/core';
import { ModalPage } from './modal-pages';
import { PAGE_PARTS } from './page-parts';

/** Stands where a page is still to come. */
@Component({
  selector: 'page-coming-soon',
  imports: [PAGE_PARTS],
  template: `
    <ion-header>
      <ion-toolbar>
        <back-arrow slot="start" />
        <ion-title>{{ title }}</ion-title>
        @if (opened) {
          <ion-buttons slot="end">
            <ion-button (click)="opened.close()">关闭</ion-button>
          </ion-buttons>
        }
      </ion-toolbar>
    </ion-header>
    <ion-content><p class="list-end">即将开放</p></ion-content>
  `,
})
export class ComingSoonPage {
  readonly opened = inject(ModalPage, { optional: true });
  title = '';
}
