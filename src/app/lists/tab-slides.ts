import { Component, ElementRef, NgZone, ViewEncapsulation, inject, model } from '@angular/core';
import { followTab } from './side-scroll';

/**
 * The contents of a page's tabs, between which a finger swipes, each with its own scroll position:
 * `<tab-slides [(tab)]="tab"> one ion-content a tab </tab-slides>`.
 */
@Component({
  selector: 'tab-slides',
  template: '<ng-content />',
  styleUrl: './tab-slides.scss',
  // The contents are the page's elements.
  encapsulation: ViewEncapsulation.None,
})
export class TabSlides {
  readonly tab = model(0);

  constructor() {
    followTab(
      this.tab,
      () => 1,
      (tab) => this.tab.set(tab),
    );
    const slides: HTMLElement = inject(ElementRef).nativeElement;
    inject(NgZone).runOutsideAngular(() => {
      // A swipe from the edge would take the whole page off: the stack listens further out.
      for (const start of ['touchstart', 'mousedown']) {
        slides.addEventListener(start, (event) => event.stopPropagation(), { passive: true });
      }
    });
  }
}
