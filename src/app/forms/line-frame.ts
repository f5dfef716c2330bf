import { Component, input, output } from '@angular/core';
import { PAGE_PARTS } from '../navigation/page-parts';
import { FREE, RowsAround, SHOWN } from './field-row';

/** The page around the rows of a line's editor; while nothing may be changed, it locks them. */
@Component({
  selector: 'line-frame',
  imports: [PAGE_PARTS],
  template: `
    <ion-header>
      <ion-toolbar>
        <back-arrow slot="start" />
        <ion-title>{{ title() }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="rows"><ng-content /></div>
      @if (editable()) {
        <ion-button expand="block" (click)="save.emit()">保存</ion-button>
      }
    </ion-content>
  `,
  styles: `
    .rows {
      background: var(--ion-background-color);
    }

    ion-button {
      margin: 24px 16px;
    }
  `,
  providers: [{ provide: RowsAround, useExisting: LineFrame }],
  host: { class: 'ion-page' },
})
export class LineFrame implements RowsAround {
  readonly title = input.required<string>();
  readonly editable = input(false);
  readonly save = output();

  rightOf() {
    return this.editable() ? FREE : SHOWN;
  }
}
