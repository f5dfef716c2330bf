import { Component, input, model, output } from '@angular/core';
import { followTab } from './side-scroll';

/**
 * The titles of a page's tabs: `<ion-toolbar><tab-strip [titles]="titles" [(tab)]="tab" /></ion-toolbar>`.
 * With `shown="5"` so many of them fill the width, and the others are reached by swiping.
 */
@Component({
  selector: 'tab-strip',
  template: `
    @for (title of titles(); track $index) {
      <button
        type="button"
        role="tab"
        [attr.aria-selected]="$index === tab()"
        (click)="tab.set($index); tapped.emit($index)"
      >
        <span>{{ title }}</span>
      </button>
    }
  `,
  styleUrl: './tab-strip.scss',
  host: { role: 'tablist', '[style.--shown]': 'inView()' },
})
export class TabStrip {
  readonly titles = input.required<string[]>();
  readonly tab = model(0);
  /** At every tap, also on the title that is shown. */
  readonly tapped = output<number>();
  /** How many titles fill the width; all of them when not given. */
  readonly shown = input<number | string>();

  constructor() {
    followTab(this.tab, () => this.inView());
  }

  inView() {
    return Number(this.shown()) || this.titles().length || 1;
  }
}
