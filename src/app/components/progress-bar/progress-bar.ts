import { Component, input } from '@angular/core';

/** Shows how much of something is done: `<progress-bar [progress]="40" />`. */
@Component({
  selector: 'progress-bar',
  template: '<div [style.width.%]="progress()"></div>',
  styles: `
    :host {
      display: block;
      width: 96%;
      height: 6px;
      margin: 8px auto;
      border-radius: 3px;
      background: var(--line);
      overflow: hidden;
    }

    div {
      height: 100%;
      background: var(--ion-color-primary);
      transition: width 0.2s;
    }
  `,
  host: { role: 'progressbar', '[attr.aria-valuenow]': 'progress()' },
})
export class ProgressBarComponent {
  /** A percentage. */
  readonly progress = input(0);
}
