import { Injectable } from '@angular/core';
import { controlAt, hearTaps } from './last-tap';

/** A second tap lies so near the first one, in pixels. */
const NEAR = 24;
/** So long, in milliseconds, what has changed under the finger can't have been seen and meant. */
const UNSEEN = 600;
/** The same where a tap does no harm, and for what has only stopped moving. */
const SHORTLY = 350;
/** No finger is as fast: a label hands its tap on. */
const SAME_TAP = 50;
/** Nor is a tap heard later. Some host apps' web views give it a time of another clock. */
const LATEST = 5000;

/**
 * A hurried second tap meets what the first one has brought under the finger: 提交 of the form may stand where 保存 of
 * its line's editor stood. Nothing hears it until its user can have seen what is there. The finger may scroll.
 */
@Injectable({ providedIn: 'root' })
export class SecondTaps {
  /** When the finger was there, and when that was heard: only then does the screen change. */
  private first?: { x: number; y: number; at: number; heard: number; control: Element | null };
  private changed = -Infinity;
  private rested = -Infinity;

  constructor() {
    // The window hears a tap before `LastTap` does.
    hearTaps(window, (tap) => {
      if (this.isTooEarly(tap)) {
        tap.preventDefault();
        tap.stopPropagation();
      } else if (isFinger(tap)) {
        const { clientX: x, clientY: y } = tap;
        this.first = { x, y, at: timeOf(tap), heard: performance.now(), control: controlAt(tap) };
      }
    });
  }

  /** Something comes or goes on the screen. */
  screenChanges() {
    this.changed = performance.now();
  }

  /** It has stopped moving, which takes half a second, and longer on a slow phone: only now can all of it be seen. */
  screenRests() {
    this.rested = performance.now();
  }

  private isTooEarly(tap: PointerEvent) {
    const { first } = this;
    // A mouse counts by itself, as its user has set it.
    const counted = tap.pointerType === 'mouse' && tap.detail === 1;
    if (!first || !isFinger(tap) || counted) return false;
    const at = timeOf(tap);
    const near = Math.hypot(tap.clientX - first.x, tap.clientY - first.y) < NEAR;
    if (!near || at < first.at + SAME_TAP) return false;
    // Another control stands there: a line was deleted, or a title has moved on.
    const changed =
      controlAt(tap) === first.control ? this.changed : Math.max(this.changed, first.heard);
    return isHarmless(tap)
      ? at < changed + SHORTLY
      : at < Math.max(changed + UNSEEN, this.rested + SHORTLY);
  }
}

/** Or a mouse. A key, or the app itself, presses a control where no finger is. */
const isFinger = ({ detail }: PointerEvent) => detail > 0;

/** When the finger was there: a slow phone hears of it long after. */
function timeOf({ timeStamp }: Event) {
  const now = performance.now();
  return Math.abs(now - timeStamp) < LATEST ? timeStamp : now;
}

/** It leads back, and asks what would be lost, opens a row's choice or keyboard, or marks an option of a dialog. */
function isHarmless({ target }: Event) {
  const place = (target as Element).closest('leave-arrow, flow-row, .alert-tappable');
  return !!place && !place.querySelector('ion-toggle, .clear');
}
