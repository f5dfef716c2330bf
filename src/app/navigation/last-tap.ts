import { Injectable } from '@angular/core';

const CONTROLS =
  'a, button, input, textarea, ion-button, ion-item, ion-item-option, ion-select, ion-toggle';

/**
 * What the user taps or leaves last counts. A page may come late, when its code has to be fetched: it stays away once
 * something else was tapped, a field or a line's 删除 as well, or its opener has gone.
 */
@Injectable({ providedIn: 'root' })
export class LastTap {
  private newest?: object;
  private control?: Element;

  constructor() {
    // Before the control hears of it: what it opens comes.
    document.addEventListener('click', (tap) => this.use(tap.target as Element), { capture: true });
  }

  /** Dialogs don't count: they close while a page comes. Nor does an impatient tap on what is opening it. */
  private use(target: Element) {
    const control = target.closest(CONTROLS);
    if (!control?.closest('.ion-page') || control === this.control) return;
    this.control = control;
    this.next();
  }

  /** Another tap: `const counts = this.lastTap.next(); … if (!counts()) return;` */
  next() {
    const tap = (this.newest = {});
    return () => tap === this.newest;
  }
}
