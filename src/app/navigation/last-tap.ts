import { DestroyRef, Injectable, inject } from '@angular/core';

const CONTROLS =
  'a, button, input, textarea, ion-button, ion-item, ion-item-option, ion-segment-button, ion-select, ion-toggle';

/** They close while a page comes. */
const DIALOGS = 'ion-alert, ion-action-sheet, ion-toast';

/** The control that a tap means. */
export const controlAt = ({ target }: Event) => (target as Element).closest(CONTROLS);

/** Hears every tap before its control does. In tests, many apps share the window, one after the other. */
export function hearTaps(on: Window | Document, hear: (tap: PointerEvent) => void) {
  on.addEventListener('click', hear as (tap: Event) => void, { capture: true });
  inject(DestroyRef).onDestroy(() =>
    on.removeEventListener('click', hear as (tap: Event) => void, { capture: true }),
  );
}

/**
 * What the user taps or leaves last counts. A page may come late, when its code has to be fetched: it stays away once
 * something else was tapped, a field or a line's 删除 as well, or its opener has gone.
 */
@Injectable({ providedIn: 'root' })
export class LastTap {
  private newest = new AbortController();
  private control?: Element;

  constructor() {
    hearTaps(document, (tap) => {
      const control = controlAt(tap);
      // An impatient tap on what is opening a page is no other one.
      if (!control || control === this.control || control.closest(DIALOGS)) return;
      this.control = control;
      this.next();
    });
  }

  /** Another tap. Gives what tells that it is no longer the last one. */
  next() {
    this.newest.abort();
    this.newest = new AbortController();
    return this.newest.signal;
  }
}
