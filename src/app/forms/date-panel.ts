import { CUSTOM_ELEMENTS_SCHEMA, Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { defineCustomElement } from '@ionic/core/components/ion-datetime.js';
import { IonPickerColumnOption } from '@ionic/core/components/ion-picker-column-option.js';
import { ModalPage } from '../navigation/modal-pages';

/** Android enlarges the letters on the wheels, but not their rows, which would cut them off below. */
const row = IonPickerColumnOption as unknown as { style: Record<string, string> };
const centred =
  '.picker-column-option-button { display: grid; align-content: center; line-height: 1 }';
const { ios, md } = row.style;
Object.defineProperty(row, 'style', { value: { ios: ios + centred, md: md + centred } });

defineCustomElement();

/** A `datetime` shows its minutes, a `second` its seconds, too. */
export type DateKind = 'date' | 'time' | 'datetime' | 'second' | 'month' | 'year';

/** The wheels of each kind, one below the other: a day with its year first, then the time. */
const WHEELS = {
  date: ['date'],
  time: ['time'],
  datetime: ['date', 'time'],
  second: ['date', 'time'],
  month: ['month-year'],
  year: ['year'],
} as const;

/** Each wheel changes its own part only: a turned day keeps the time, and a turned minute the seconds. */
export function turnedTo(value: string, presentation: string, turned: string) {
  const [day, time] = value.split('T');
  const [newDay, newTime = time] = turned.split('T');
  if (presentation !== 'time') return `${newDay}T${time}`;
  return `${day}T${newTime.slice(0, 5)}${time.slice(5)}`;
}

/** Where the user rolls a date, a time of day or both, a month or a year. */
@Component({
  selector: 'date-panel',
  imports: [IonButton],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: `
    <div class="buttons">
      <ion-button fill="clear" (click)="panel.close()">取消</ion-button>
      <strong>{{ title }}</strong>
      <ion-button fill="clear" (click)="panel.close(value)">确定</ion-button>
    </div>
    <!-- In Taiwan's Chinese, 12月 stands between 2026年 and 24日; in the mainland's it would be 十二月. -->
    @for (presentation of wheels; track presentation) {
      <ion-datetime
        locale="zh-TW"
        hour-cycle="h23"
        prefer-wheel="true"
        size="cover"
        [min]="from"
        [max]="to"
        [presentation]="presentation"
        [value]="value"
        (ionChange)="turn(presentation, $any($event.detail.value))"
      />
    }
  `,
  styles: `
    ion-datetime {
      --background: var(--ion-background-color);
      --wheel-fade-background-rgb: 255, 255, 255;
    }

    .buttons {
      display: flex;
      align-items: center;
      justify-content: space-between;
      padding: 4px 8px 0;
      text-align: center;
    }

    .buttons ion-button {
      flex: none;
    }
  `,
})
export class DatePanel {
  readonly panel = inject(ModalPage);
  title = '';
  kind: DateKind = 'date';
  /** Local time in ISO form, without a zone. */
  value = '';
  from = '';
  to = '';

  get wheels() {
    return WHEELS[this.kind];
  }

  turn(presentation: string, turned: string) {
    this.value = turnedTo(this.value, presentation, turned);
  }
}
