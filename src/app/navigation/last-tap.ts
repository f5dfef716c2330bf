import { Injectable } from '@angular/core';

const CONTROLS =
  'a, button, input, textarea, ion-button, ion-item, ion-item-option, ion-segment-button, ion-select, ion-toggle';

/** They close while a page comes. */
const DIALOGS = 'ion-alert, ion-action-sheet, ion-toast';

/** Until then, in milliseconds, a tap may belong to the one before it. */
const SECOND_TAP = 600;

/**
 * What the user taps or leaves last counts. A page may come late, when its code has to be fetched: it stays away once
 * something else was tapped, a field or a line's 删除 as well, or its opener has gone.
 */
@Injectable({ providedIn: 'root' })
export class LastTap {
  private newest = new AbortController();
  private control?: Element;
  private place?: { left: string; top: string };

  constructor() {
    // Before the control hears of it: what it opens comes.
    document.addEventListener('click', (tap) => this.use(tap), { capture: true });
  }

  /** An impatient tap on what is opening a page is no other one. */
  private use({ target, detail, clientX, clientY }: MouseEvent) {
    // A key, or the app itself, has pressed it where no finger is.
    if (detail) this.place = { left: `${clientX}px`, top: `${clientY}px` };
    const control = (target as Element).closest(CONTROLS);
    if (!control || control === this.control || control.closest(DIALOGS)) return;
    this.control = control;
    this.next();
  }

  /** Another tap. Gives what tells that it is no longer the last one. */
  next() {
    this.newest.abort();
    this.newest = new AbortController();
    return this.newest.signal;
  }

  /**
   * Something comes or goes on the screen. What then lies under the finger has not been tapped yet, though a hurried
   * second tap meets it: 提交 of the form may stand where 保存 of its line's editor stood.
   */
  guard() {
    if (!this.place) return;
    const guard = document.createElement('div');
    guard.className = 'tapped';
    Object.assign(guard.style, this.place);
    document.body.append(guard);
    setTimeout(() => guard.remove(), SECOND_TAP);
  }
}
