import { DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';

/** Tells once that the user has come near the end of a list: stand it there while more can follow. */
@Directive({ selector: '[nearEnd]' })
export class NearEnd {
  readonly nearEnd = output();

  constructor() {
    const element = inject<ElementRef<Element>>(ElementRef).nativeElement;
    const observer = new IntersectionObserver((entries) => {
      if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
      observer.disconnect();
      this.nearEnd.emit();
    });
    observer.observe(element);
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }
}
