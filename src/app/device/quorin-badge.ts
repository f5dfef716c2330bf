import { Injectable, inject } from '@angular/core';
import { HostBridge } from './host-bridge';

/** The count that the host app shows on this mini-app. */
@Injectable({ providedIn: 'root' })
export class QuorinBadge {
  private readonly host = inject(HostBridge);
  private readonly clientId = new URLSearchParams(location.search).get('clientid') ?? undefined;

  setBadge(badge: number) {
    this.host.fire('subapp.badge', { clientId: this.clientId, badge });
  }
}
