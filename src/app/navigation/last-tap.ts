import { Injectable } from '@angular/core';

/**
 * What the user opens or leaves last counts. A page may come late, when its code has to be fetched: it stays away once
 * something else was tapped, or its opener has gone.
 */
@Injectable({ providedIn: 'root' })
export class LastTap {
  private newest?: object;

  /** Another tap: `const counts = this.lastTap.next(); … if (!counts()) return;` */
  next() {
    const tap = (this.newest = {});
    return () => tap === this.newest;
  }
}
