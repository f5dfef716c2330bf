/*
 * Draws a row as one button that shows its tick and flips it on a tap. State is read from and
 * written to the `Ticks` it is given, whose `role` also picks the icons, so the same row serves as
 * checkbox or radio.
 */
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkbox, ellipseOutline, radioButtonOn, squareOutline } from 'ionicons/icons';
import { Ticks } from './ticks';

// `ion-icon` finds a picture by its registered name, so each name used in ICONS has to be here.
addIcons({
  checkbox,
  'ellipse-outline': ellipseOutline,
  'radio-button-on': radioButtonOn,
  'square-outline': squareOutline,
});

/**
 * Unticked first, ticked second: the template picks by `ticked ? 1 : 0`.
 */
const ICONS = {
  checkbox: ['square-outline', 'checkbox'],
  radio: ['ellipse-outline', 'radio-button-on'],
};

/** A row that a tap ticks: `<tick-row [ticks]="ticks" [row]="part">{{ part.ApplyPn }}</tick-row>`. */
@Component({
  selector: 'tick-row',
  imports: [IonIcon],
  template: `
    @let ticked = ticks().has(row());
    <button
      type="button"
      class="list-row iconed"
      [attr.role]="ticks().role"
      [attr.aria-checked]="ticked"
      [disabled]="!ticks().can(row())"
      (click)="ticks().set(row(), !ticked)"
    >
      <span><ng-content /></span>
      <ion-icon [name]="ICONS[ticks().role][ticked ? 1 : 0]" />
    </button>
  `,
  styles: `
    :disabled ion-icon {
      color: var(--faint-text);
      opacity: 0.4;
    }
  `,
})
export class TickRow<Row extends object> {
  readonly ticks = input.required<Ticks<Row>>();
  readonly row = input.required<Row>();
  readonly ICONS = ICONS;
}
