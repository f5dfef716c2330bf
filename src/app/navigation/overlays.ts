import { ElementRef, Injectable, WritableSignal, effect, inject } from '@angular/core';
import { hideCovered, holdFocus } from './covered';
import { Messages } from './messages';
import { SecondTaps } from './second-taps';

interface Overlay {
  /** As the user leaves it. */
  leave: () => void;
  close: () => unknown;
  /** Something would be lost with it. */
  unsaved: () => boolean;
  /** Takes away what lies uppermost in it; false when there is only itself. */
  back: () => boolean;
  /** Those who leave it on the user's behalf: they hear whether it has gone. */
  listeners: ((gone: boolean) => void)[];
}

/** What lies over the pages: questions on top, then menus and modal pages, the newest first. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly messages = inject(Messages);
  private readonly secondTaps = inject(SecondTaps);
  private overlays: Overlay[] = [];

  constructor() {
    hideCovered(
      () => this.secondTaps.screenChanges(),
      () => this.secondTaps.screenRests(),
    );
  }

  get any() {
    return this.overlays.length > 0;
  }

  /** One of them has what would be lost if the app ended now. */
  get unsaved() {
    return this.overlays.some(({ unsaved }) => unsaved());
  }

  /** Gives back what tells that it has gone, or that the user stays for what is not saved. */
  cover(
    leave: () => void,
    close: () => unknown = leave,
    unsaved = () => false,
    back = () => false,
  ) {
    const overlay: Overlay = { leave, close, unsaved, back, listeners: [] };
    this.overlays.push(overlay);
    const tell = (gone: boolean) => overlay.listeners.splice(0).forEach((hear) => hear(gone));
    return {
      stays: () => tell(false),
      gone: () => {
        this.overlays = this.overlays.filter((each) => each !== overlay);
        tell(true);
      },
    };
  }

  /** For a menu that a signal opens, in its constructor: `inject(Overlays).follow(this.open);` */
  follow(open: WritableSignal<boolean>) {
    const menu = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const leave = () => open.set(false);
    effect((ended) => {
      if (!open()) return;
      const { gone } = this.cover(leave);
      const giveBack = holdFocus(menu, leave);
      this.secondTaps.screenChanges();
      ended(() => {
        gone();
        giveBack();
        this.secondTaps.screenChanges();
      });
    });
  }

  /** The back key takes one of them away. True when it has nothing to do with the page below. */
  leaveTop() {
    if (this.messages.loading || this.messages.cancelQuestion()) return true;
    const top = this.overlays.at(-1);
    if (top && !top.back()) top.leave();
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
      const gone = new Promise<boolean>((resolve) => top.listeners.push(resolve));
      top.leave();
      if (!(await gone)) return false;
    }
    return true;
  }

  /** The sign-in has ended: nothing may lie over the page that comes next. */
  async closeAll() {
    const gone = this.overlays.map(({ close }) => close());
    await Promise.all([this.messages.closeQuestions(), ...gone]);
  }
}
