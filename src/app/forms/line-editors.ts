import { Injectable, inject } from '@angular/core';
import { Events } from '../navigation/events';
import { PageName } from '../navigation/page-registry';
import { PageStack } from '../navigation/page-stack';

/** Published with its record by a pushed editor that is gone, whichever way it was left. */
export const HAND_BACK = 'updated_form_events';

/** The opener's side of pushed editors (`FormComponent`); pages open one with `pushLine` of `FlowActions`. */
@Injectable()
export class LineEditors {
  private readonly events = inject(Events);
  private readonly stack = inject(PageStack);

  /** Has the record edited. True after 保存. */
  open(page: PageName, form: object, inputs: object = {}) {
    return new Promise<boolean>((answer) => {
      const leave = this.events.subscribe(HAND_BACK, (left: object) => {
        if (left === form) close(false);
      });
      const close = (saved: boolean) => {
        leave();
        answer(saved);
      };
      const callback = async () => close(true);
      void this.stack.push(page, { ...inputs, form, callback }).then((shown) => {
        if (!shown) close(false);
      });
    });
  }
}
