import { Injectable, inject } from '@angular/core';
import { registerPlugin } from '@capacitor/core';
import { Phone } from './phone';

/** What the phone project's own plugin "Push" offers of the push service. */
interface PushPlugin {
  start(): Promise<void>;
  setDebugMode(options: { on: boolean }): Promise<void>;
  keepLatest(options: { count: number }): Promise<void>;
  setAlias(options: { sequence: number; alias: string }): Promise<void>;
  deleteAlias(options: { sequence: number }): Promise<void>;
  setBadge(options: { count: number }): Promise<void>;
  setIconBadge(options: { count: number }): Promise<void>;
  addListener(event: 'opened' | 'received', handler: (message: object) => void): Promise<unknown>;
}

const plugin = registerPlugin<PushPlugin>('Push');

/** Push notifications of the installed app. What the service answers is of no use to anybody. */
@Injectable({ providedIn: 'root' })
export class Push {
  private readonly phone = inject(Phone);

  async start() {
    await this.ask('start', [], async () => {
      await plugin.addListener('opened', (message) => this.phone.fire('pushOpened', message));
      await plugin.addListener('received', (message) => this.phone.fire('pushReceived', message));
      await plugin.start();
    });
  }

  setDebugMode(on: boolean) {
    return this.ask('setDebugMode', [on], () => plugin.setDebugMode({ on }));
  }

  keepLatest(count: number) {
    return this.ask('keepLatest', [count], () => plugin.keepLatest({ count }));
  }

  setAlias(request: { sequence: number; alias: string }) {
    return this.ask('setAlias', [request], () => plugin.setAlias(request));
  }

  deleteAlias(request: { sequence: number }) {
    return this.ask('deleteAlias', [request], () => plugin.deleteAlias(request));
  }

  /** iOS: the service's own count, from which it goes on counting. */
  setBadge(count: number) {
    return this.ask('setBadge', [count], () => plugin.setBadge({ count }));
  }

  /** iOS: the count on the icon. */
  setIconBadge(count: number) {
    return this.ask('setIconBadge', [count], () => plugin.setIconBadge({ count }));
  }

  onOpened(handler: (message: object) => void) {
    this.phone.on('pushOpened', handler);
  }

  onReceived(handler: (message: object) => void) {
    this.phone.on('pushReceived', handler);
  }

  private ask(name: string, args: unknown[], onPhone: () => Promise<void>) {
    return this.phone
      .ask(`push.${name}`, args, onPhone, () => undefined)
      .catch((failure) => console.warn(`push.${name}`, failure));
  }
}
