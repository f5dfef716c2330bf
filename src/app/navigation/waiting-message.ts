import { Injectable, inject } from '@angular/core';
import { Push, PushFields } from '../device/push';
import { WorkflowInList } from '../models/workflow';
import { AppState } from '../state';
import { Events } from './events';

/** The opened notification that waits for the page that can open it. */
@Injectable({ providedIn: 'root' })
export class WaitingMessage {
  private readonly push = inject(Push);
  /** The newest one that was opened, until its user comes back from its page. */
  private opened = '';
  private shown = false;

  constructor() {
    // The server may have ended the sign-in long before: its page has shown nothing yet.
    inject(Events).subscribe('user:logout', () => {
      AppState.JPUSH_MESSAGE ||= this.opened;
      this.opened = '';
    });
  }

  /** The flow or the ticket that it names; nothing while none waits. */
  get fields(): (PushFields & Partial<WorkflowInList>) | undefined {
    const text = AppState.JPUSH_MESSAGE;
    if (!text) return undefined;
    try {
      const message = JSON.parse(text) ?? {};
      // The host app hands over the flow itself.
      return AppState.miniApp ? message : this.push.fieldsOf(message);
    } catch {
      return {};
    }
  }

  /** `show` tells whether its page has come. If not, as without the network, it waits on, unless a newer one was opened. */
  async open(show: () => Promise<boolean>) {
    const text = (this.opened = AppState.JPUSH_MESSAGE);
    AppState.JPUSH_MESSAGE = '';
    this.shown = false;
    const shown = await show();
    if (this.opened !== text) return;
    this.shown = shown;
    if (!shown) AppState.JPUSH_MESSAGE ||= text;
  }

  /** The page that opens messages shows again. */
  cameBack() {
    if (this.shown) this.opened = '';
  }
}
