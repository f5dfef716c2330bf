import { DestroyRef, ElementRef, NgZone, Signal, afterRenderEffect, inject } from '@angular/core';

const MOVE = 300;

/**
 * Lets a component's element, which scrolls sideways, follow the chosen tab. `shown` tabs fill its width.
 * `rests` is told the tab at which a swipe has come to its end. The attribute `goes-on` says that there are more at the
 * right. Belongs into a component's members.
 */
export function followTab(tab: Signal<number>, shown: () => number, rests?: (tab: number) => void) {
  const element: HTMLElement = inject(ElementRef).nativeElement;
  const zone = inject(NgZone);
  const calm = matchMedia('(prefers-reduced-motion: reduce)');
  let frame = 0;
  let rest: ReturnType<typeof setTimeout>;

  /** Where more than one fits, the tab before it stays in view: a mouse can't swipe back to it. */
  const place = () => {
    const first = shown() > 1 ? Math.max(tab() - 1, 0) : tab();
    return (first * element.clientWidth) / shown();
  };

  /** A browser's own smooth scrolling takes as long as it likes. */
  function move() {
    cancelAnimationFrame(frame);
    const from = element.scrollLeft;
    const way = Math.min(place(), element.scrollWidth - element.clientWidth) - from;
    const start = performance.now();
    const step = (now: number) => {
      const part = calm.matches ? 1 : Math.min(Math.max(now - start, 0) / MOVE, 1);
      element.scrollLeft = from + way * part * (2 - part);
      if (part < 1) frame = requestAnimationFrame(step);
      else element.style.scrollSnapType = '';
    };
    if (Math.abs(way) < 1) return;
    // Else each step would snap back to where it came from.
    element.style.scrollSnapType = 'none';
    frame = requestAnimationFrame(step);
  }

  const showEnd = () => {
    const left = element.scrollWidth - element.clientWidth - element.scrollLeft;
    element.toggleAttribute('goes-on', left > 1);
  };

  function scrolled() {
    clearTimeout(rest);
    rest = setTimeout(() => {
      const reached = (element.scrollLeft / element.clientWidth) * shown();
      // A finger may hold it between two tabs.
      if (Math.abs(reached - Math.round(reached)) < 0.02) {
        zone.run(() => rests?.(Math.round(reached)));
      }
    }, 100);
  }

  afterRenderEffect(() => {
    tab();
    zone.runOutsideAngular(move);
  });

  zone.runOutsideAngular(() => {
    element.addEventListener('scroll', showEnd, { passive: true });
    if (rests) element.addEventListener('scroll', scrolled, { passive: true });
    // At its first showing, when the phone is turned, and when the page comes back from under another one.
    const size = new ResizeObserver(() => {
      element.scrollLeft = place();
      showEnd();
    });
    size.observe(element);
    inject(DestroyRef).onDestroy(() => {
      size.disconnect();
      cancelAnimationFrame(frame);
      clearTimeout(rest);
    });
  });
}
