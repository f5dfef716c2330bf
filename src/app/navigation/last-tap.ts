import { DestroyRef, inject, Injectable } from '@angular/core';

const CONTROLS =
  'a, button, input, textarea, ion-button, ion-item, ion-item-option, ion-segment-button, ion-select, ion-toggle';

/** They close while a page comes. */
const DIALOGS = 'ion-alert, ion-action-sheet, ion-toast';

/** Until then, in milliseconds, and so near, in pixels, a tap may belong to the one before it. */
const SECOND_TAP = 600;
const NEAR = 24;
/**
 * The same where a tap does nothing yet: whoever goes back twice, or on to the next row of a form, may be as quick.
 * Anything else must have come to rest for as long.
 */
const QUICK_TAP = 350;
/** No finger is as fast: a label hands its tap on. */
const SAME_TAP = 50;
/** Nor is a tap heard later. Some host apps' web views give it a time of another clock. */
const LATEST = 5000;

/**
 * What the user taps or leaves last counts. A page may come late, when its code has to be fetched: it stays away once
 * something else was tapped, a field or a line's 删除 as well, or its opener has gone.
 */
@Injectable({ providedIn: 'root' })
export class LastTap {
  private newest = new AbortController();
  private control?: Element;
  /** The last tap of a finger, on whatever it was. What it does to the screen comes once it is heard. */
  private tapped?: { x: number; y: number; at: number; heard: number; control: Element | null };
  /** When something else came under it. */
  private changed = -SECOND_TAP;
  /** When that had come to rest. */
  private still = -QUICK_TAP;

  constructor() {
    const hear = (tap: Event) => this.hear(tap as PointerEvent);
    // Before the control hears of it: what it opens comes.
    document.addEventListener('click', hear, { capture: true });
    // In tests, many apps share the document, one after the other.
    inject(DestroyRef).onDestroy(() =>
      document.removeEventListener('click', hear, { capture: true }),
    );
  }

  private hear(tap: PointerEvent) {
    if (!this.isSecond(tap)) return this.use(tap);
    tap.preventDefault();
    tap.stopPropagation();
  }

  private isSecond(tap: PointerEvent) {
    const { target, detail, pointerType, clientX, clientY } = tap;
    // A mouse counts by itself, as its user has set it.
    if (!this.tapped || !detail || (pointerType === 'mouse' && detail === 1)) return false;
    const { x, y, at, heard, control } = this.tapped;
    const came = timeOf(tap);
    if (came < at + SAME_TAP || Math.hypot(clientX - x, clientY - y) >= NEAR) return false;
    // A line that is deleted makes room for the next one, and titles move on.
    const other = control !== (target as Element).closest(CONTROLS);
    const harmless = isHarmless(target as Element);
    if (!harmless && came < this.still + QUICK_TAP) return true;
    const time = harmless ? QUICK_TAP : SECOND_TAP;
    return came < this.changed + time || (other && came < heard + time);
  }

  /** An impatient tap on what is opening a page is no other one. */
  private use(tap: PointerEvent) {
    const { target, detail, clientX, clientY } = tap;
    const control = (target as Element).closest(CONTROLS);
    // A key, or the app itself, has pressed it where no finger is.
    const heard = performance.now();
    if (detail) this.tapped = { x: clientX, y: clientY, at: timeOf(tap), heard, control };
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
   * second tap meets it: 提交 of the form may stand where 保存 of its line's editor stood. The finger may scroll there.
   */
  guard() {
    this.changed = performance.now();
  }

  /**
   * It has stopped moving, which takes half a second, and longer on a slow phone: what it has uncovered only now can't
   * have been seen and meant yet.
   */
  settled() {
    this.still = performance.now();
  }
}

/** When the finger was there: a slow phone hears of it long after. */
function timeOf({ timeStamp }: Event) {
  const now = performance.now();
  return Math.abs(now - timeStamp) < LATEST ? timeStamp : now;
}

/** It leads back, and asks what would be lost, or opens a row's choice or keyboard. */
function isHarmless(target: Element) {
  const place = target.closest('leave-arrow, flow-row');
  return !!place && !place.querySelector('ion-toggle, .clear');
}
