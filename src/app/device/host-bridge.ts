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

/** Messages from and to the host app. It may come a little after the page has begun, and never comes anywhere else. */
@Injectable({ providedIn: 'root' })
export class HostBridge {
  private readonly phone = inject(Phone);
  private host?: HostMessages;
  /** What it has not heard yet: of each kind, the newest. */
  private readonly unheard = new Map<string, object>();

  onFocus(handler: (focus: HostFocus) => void) {
    this.phone.on('hostFocus', handler);
    this.look();
  }

  fire(event: 'subapp.ready' | 'subapp.badge', payload: object) {
    this.unheard.set(event, payload);
    this.look();
  }

  /** At each use. */
  private look() {
    if (!this.host) {
      this.host = (window as { divoriv?: HostMessages }).divoriv;
      this.host?.on('subapp.focus', (focus) => this.phone.fire('hostFocus', focus));
    }
    if (!this.host) return;
    for (const [event, payload] of this.unheard) this.host.fire(event, payload);
    this.unheard.clear();
  }
}
