import { Injectable, WritableSignal, effect, inject } from '@angular/core';
import { Messages } from './messages';
import { userStays } from './unsaved';

interface Overlay {
  /** As the user leaves it. */
  leave: () => void;
  close: () => unknown;
  gone: Promise<void>;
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
    let end = () => undefined as void;
    const gone = new Promise<void>((resolve) => (end = resolve));
    const overlay = { leave, close, gone };
    this.overlays.push(overlay);
    return () => {
      this.overlays = this.overlays.filter((each) => each !== overlay);
      end();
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

  /**
   * As the user leaves them, the newest first. False when they stay for what is not saved. What is being saved is
   * waited for: nobody is asked about it.
   */
  async leaveAll() {
    await this.messages.idle();
    await this.messages.closeQuestions();
    for (let top = this.overlays.at(-1); top; top = this.overlays.at(-1)) {
      const stays = userStays();
      top.leave();
      const left = await Promise.race([top.gone.then(() => true), stays.then(() => false)]);
      if (!left) return false;
    }
    return true;
  }

  /** The sign-in has ended: nothing may lie over the page that comes next. */
  async closeAll() {
    const gone = this.overlays.map(({ close }) => close());
    await Promise.all([this.messages.closeQuestions(), ...gone]);
  }
}
