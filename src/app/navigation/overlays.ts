import { Injectable, WritableSignal, effect, inject } from '@angular/core';
import { Messages } from './messages';

interface Overlay {
  /** As the user leaves it. */
  leave: () => void;
  close: () => unknown;
}

/** What lies over the pages: questions on top, then menus and modal pages, the newest first. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly messages = inject(Messages);
  private overlays: Overlay[] = [];

  get any() {
    return this.overlays.length > 0;
  }

  /** Gives back what tells that it has gone. */
  cover(leave: () => void, close: () => unknown = leave) {
    const overlay = { leave, close };
    this.overlays.push(overlay);
    return () => {
      this.overlays = this.overlays.filter((each) => each !== overlay);
    };
  }

  /** For a menu that a signal opens, in its constructor: `inject(Overlays).follow(this.open);` */
  follow(open: WritableSignal<boolean>) {
    effect((ended) => {
      if (open()) ended(this.cover(() => open.set(false)));
    });
  }

  /** The back key takes one of them away. True when it has nothing to do with the page below. */
  leaveTop() {
    if (this.messages.loading || this.messages.cancelQuestion()) return true;
    const top = this.overlays.at(-1);
    top?.leave();
    return !!top;
  }

  /** Nothing may lie over the page that comes next: the sign-in has ended, or a notification was opened. */
  async closeAll() {
    const gone = this.overlays.map(({ close }) => close());
    await Promise.all([this.messages.closeQuestions(), ...gone]);
  }
}
