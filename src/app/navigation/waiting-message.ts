import { Injectable, inject } from '@angular/core';
import { Push, PushFields } from '../device/push';
import { WorkflowInList } from '../models/workflow';
import { AppState } from '../state';

/** The opened notification that waits for the page that can open it. */
@Injectable({ providedIn: 'root' })
export class WaitingMessage {
  private readonly push = inject(Push);
  private opening = '';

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
    const text = (this.opening = AppState.JPUSH_MESSAGE);
    AppState.JPUSH_MESSAGE = '';
    if (!(await show()) && this.opening === text) AppState.JPUSH_MESSAGE ||= text;
  }
}
