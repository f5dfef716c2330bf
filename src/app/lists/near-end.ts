import { Component, DestroyRef, ElementRef, inject, output } from '@angular/core';

/**
 * Tells that the user has come near the end of a list, and again as long as more rows have not moved it away: stand
 * `<near-end (near)="…" />` behind the rows, in a box of their height, while more can follow.
 */
@Component({
  selector: 'near-end',
  template: '',
  styles: `
    /* Reaches up into the rows, to be seen before their end is. */
    :host {
      position: absolute;
      bottom: 0;
      width: 1px;
      height: 600px;
      max-height: 100%;
      pointer-events: none;
    }
  `,
})
export class NearEnd {
  readonly near = output();

  constructor() {
    const element = inject<ElementRef<Element>>(ElementRef).nativeElement;
    const observer = new IntersectionObserver((entries) => {
      if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
      // An observer tells changes only. Watched anew, the end is told again if the next rows have not moved it away.
      observer.unobserve(element);
      observer.observe(element);
      this.near.emit();
    });
    observer.observe(element);
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }
}
