import { CUSTOM_ELEMENTS_SCHEMA, Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { defineCustomElement } from '@ionic/core/components/ion-datetime.js';
import { ModalPage } from '../navigation/modal-pages';

defineCustomElement();

export type DateKind = 'date' | 'time' | 'datetime';

/** Where the user rolls a date, a time of day or both. */
@Component({
  selector: 'date-panel',
  imports: [IonButton],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: `
    <div class="buttons">
      <ion-button fill="clear" (click)="panel.close()">取消</ion-button>
      <ion-button fill="clear" (click)="panel.close(value)">确定</ion-button>
    </div>
    <ion-datetime
      locale="zh-CN"
      hour-cycle="h23"
      prefer-wheel="true"
      size="cover"
      min="1950-01-01"
      max="2050-12-31T23:59:59"
      [presentation]="presentations[kind]"
      [value]="value"
      (ionChange)="value = $any($event.detail.value)"
    />
  `,
  styles: `
    ion-datetime {
      --background: var(--ion-background-color);
      --wheel-fade-background-rgb: 255, 255, 255;
    }

    .buttons {
      display: flex;
      justify-content: space-between;
      padding: 4px 8px 0;
    }
  `,
})
export class DatePanel {
  readonly panel = inject(ModalPage);
  readonly presentations = { date: 'date', time: 'time', datetime: 'date-time' } as const;
  kind: DateKind = 'date';
  /** Local time in ISO form, without a zone. */
  value = '';
}
