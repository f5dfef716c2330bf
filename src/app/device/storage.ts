import { Injectable, inject } from '@angular/core';
import { Phone } from './phone';

export type Stored = string | number;

/** On the phone these lie in the system's secure store. */
const SECRETS = ['dive4_token', 'dive4_refresh_token', 'dive4_seed', 'password'];

const PREFIX = 'zivarovu.';

/** Key-value storage that outlives restarts. Numbers stay numbers. */
@Injectable({ providedIn: 'root' })
export class KeyValueStorage {
  private readonly phone = inject(Phone);
  /** What this run has written. */
  private readonly written = new Map<string, Stored>();

  /** Nothing when the key was never written. A phone's secure store may fail: then only what this run has written. */
  async get(key: string): Promise<Stored | null> {
    try {
      return await this.phone.ask(
        'storage.get',
        [key],
        async () => {
          if (SECRETS.includes(key)) {
            return (await this.secure()).get(key) as Promise<Stored | null>;
          }
          const { value } = await (await this.preferences()).get({ key });
          return value === null ? null : JSON.parse(value);
        },
        () => JSON.parse(localStorage.getItem(PREFIX + key) ?? 'null'),
      );
    } catch (failure) {
      console.warn('storage', key, (failure as Error).name);
      return this.written.get(key) ?? null;
    }
  }

  /** The key's text; empty when it was never written. */
  async text(key: string) {
    return String((await this.get(key)) ?? '');
  }

  set(key: string, value: Stored): Promise<void> {
    this.written.set(key, value);
    return this.phone.ask(
      'storage.set',
      [key],
      async () => {
        if (SECRETS.includes(key)) return (await this.secure()).set(key, value);
        return (await this.preferences()).set({ key, value: JSON.stringify(value) });
      },
      () => localStorage.setItem(PREFIX + key, JSON.stringify(value)),
    );
  }

  remove(key: string): Promise<void> {
    this.written.delete(key);
    return this.phone.ask(
      'storage.remove',
      [key],
      async () => {
        if (SECRETS.includes(key)) await (await this.secure()).remove(key);
        else await (await this.preferences()).remove({ key });
      },
      () => localStorage.removeItem(PREFIX + key),
    );
  }

  /** An iPhone keeps them when the app is removed: a new installation must not find them. */
  async forgetSecrets() {
    await Promise.all(SECRETS.map((key) => this.remove(key)));
  }

  private async preferences() {
    return (await import('@capacitor/preferences')).Preferences;
  }

  private async secure() {
    return (await import('@aparajita/capacitor-secure-storage')).SecureStorage;
  }
}
