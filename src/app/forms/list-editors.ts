import { Injectable, OnDestroy, inject } from '@angular/core';
import { Events } from '../navigation/events';
import { PageName } from '../navigation/page-registry';
import { PageStack } from '../navigation/page-stack';
import { HAND_BACK } from './line-editors';

/** The opener's side of pages that edit a whole list of its record. One instance a page: `providers: [ListEditors]`. */
@Injectable()
export class ListEditors implements OnDestroy {
  private readonly events = inject(Events);
  private readonly stack = inject(PageStack);
  private stop: () => void = () => undefined;

  /**
   * The editor changes the list itself, whichever way it is left; `saved` hears of its 保存, which gives back what
   * was `handed` over. Only the newest editor is heard: an earlier one was left without it.
   */
  open(page: PageName, inputs: object, handed: unknown, saved: () => unknown) {
    this.stop();
    const stop = this.events.subscribe(HAND_BACK, (given: unknown) => {
      if (given !== handed) return;
      stop();
      saved();
    });
    this.stop = stop;
    return this.stack.push(page, inputs);
  }

  ngOnDestroy() {
    this.stop();
  }
}
