import { Injectable, inject } from '@angular/core';
import { Phone } from './phone';

/** The message object that the host app Divoriv puts into its mini-apps' pages. */
interface HostMessages {
  on(event: string, handler: (payload: never) => void): void;
  fire(event: string, payload: object): void;
}

export interface HostFocus {
  clientId?: number | string;
  /** The flow to open, as JSON text. */
  args: string;
}

/** Messages from and to the host app; absent everywhere else. */
@Injectable({ providedIn: 'root' })
export class HostBridge {
  private readonly phone = inject(Phone);
  private readonly host = (window as { divoriv?: HostMessages }).divoriv;

  get present() {
    return !!this.host || this.phone.poses('host');
  }

  onFocus(handler: (focus: HostFocus) => void) {
    this.host?.on('subapp.focus', (focus) => this.phone.fire('hostFocus', focus));
    this.phone.on('hostFocus', handler);
  }

  fire(event: 'subapp.ready' | 'subapp.badge', payload: object) {
    if (this.host) this.host.fire(event, payload);
    else
      void this.phone.ask(
        event,
        [payload],
        async () => undefined,
        () => undefined,
      );
  }
}
