/*
 * Draws one button whose label and effect both follow from `ticks().all`: a fully ticked list is
 * cleared, any other, also a half-ticked one, is filled up. It keeps no state itself, since the
 * marks live in the rows behind `ticks`.
 */
import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { Ticks } from './ticks';

/** Ticks all rows of a list that can be ticked, or none of them: `<tick-all [ticks]="ticks" />`. */
@Component({
  selector: 'tick-all',
  imports: [IonButton],
  template: `
    @let all = ticks().all;
    <ion-button [fill]="fill()" [disabled]="!ticks().any" (click)="ticks().setAll(!all)">
      {{ all ? '取消全选' : '全选' }}
    </ion-button>
  `,
  styles: `
    :host {
      display: contents;
    }

    /* Beside the title of a part, also on a narrow screen. */
    .button-clear {
      --padding-start: 6px;
      --padding-end: 6px;
      min-height: 44px;
      margin: 0;
      font-size: 15px;
    }
  `,
})
export class TickAll<Row extends object> {
  readonly ticks = input.required<Ticks<Row>>();
  readonly fill = input<'outline' | 'clear'>('outline');
}
