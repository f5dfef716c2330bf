import { NgTemplateOutlet } from '@angular/common';
import { Component, TemplateRef, input } from '@angular/core';
import { NearEnd } from './near-end';

/**
 * The rows of a long list that has come at once, each drawn by the template `row`. A phone takes its time for them:
 * all but the first are drawn when the user comes near them.
 */
@Component({
  selector: 'near-rows',
  imports: [NearEnd, NgTemplateOutlet],
  template: `
    @let drawn = steps * step();
    @for (each of rows().slice(0, drawn); track $index) {
      <ng-container *ngTemplateOutlet="row(); context: { $implicit: each }" />
    }
    @if (drawn < rows().length) {
      <near-end (near)="steps = steps + 1" />
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
  `,
})
export class NearRows<Row> {
  readonly rows = input.required<Row[]>();
  readonly row = input.required<TemplateRef<{ $implicit: Row }>>();
  /** How many are drawn at a time. */
  readonly step = input(25);
  steps = 1;
}
