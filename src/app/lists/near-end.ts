import { DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';

/**
 * Tells that the user has come near the end of a list, and again as long as more rows have not moved it away: stand
 * it there while more can follow.
 */
@Directive({ selector: '[nearEnd]' })
export class NearEnd {
  readonly nearEnd = output();

  constructor() {
    const element = inject<ElementRef<Element>>(ElementRef).nativeElement;
    const observer = new IntersectionObserver((entries) => {
      if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
      // Looked at anew, it tells where it then is. Otherwise it would only tell changes.
      observer.unobserve(element);
      observer.observe(element);
      this.nearEnd.emit();
    });
    observer.observe(element);
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }
}
