import { Injectable, inject } from '@angular/core';
import { Phone } from './phone';

export type Stored = string | number;

/** On the phone these lie in the system's secure store. */
const SECRETS = ['dive4_token', 'dive4_refresh_token', 'dive4_seed', 'password'];

const PREFIX = 'zivarovu.';

/**
 * Key-value storage that outlives restarts. Numbers stay numbers. The phone's secure store may fail, a browser's be full
 * or blocked: the run then goes on with what it has written.
 */
@Injectable({ providedIn: 'root' })
export class KeyValueStorage {
  private readonly phone = inject(Phone);
  /** What this run has written. */
  private readonly written = new Map<string, Stored>();
  /** Keys of which the store has refused the latest change. */
  private readonly refused = new Set<string>();

  /** Nothing when the key was never written. */
  async get(key: string): Promise<Stored | null> {
    if (this.refused.has(key)) return this.written.get(key) ?? null;
    try {
      return await this.phone.ask(
        'storage.get',
        [key],
        async () => {
          if (SECRETS.includes(key)) {
            const { SecureStorage } = await secure();
            return SecureStorage.get(key) as Promise<Stored | null>;
          }
          const { Preferences } = await preferences();
          const { value } = await Preferences.get({ key });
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

  async set(key: string, value: Stored) {
    this.written.set(key, value);
    const kept = await this.change(key, () =>
      this.phone.ask(
        'storage.set',
        [key],
        async () => {
          if (SECRETS.includes(key)) return (await secure()).SecureStorage.set(key, value);
          return (await preferences()).Preferences.set({ key, value: JSON.stringify(value) });
        },
        () => localStorage.setItem(PREFIX + key, JSON.stringify(value)),
      ),
    );
    // The next start must not take a former user's value for this one's.
    if (!kept) await this.erase(key).catch(() => undefined);
  }

  async remove(key: string) {
    this.written.delete(key);
    await this.change(key, () => this.erase(key));
  }

  private async change(key: string, work: () => Promise<void>) {
    try {
      await work();
      this.refused.delete(key);
      return true;
    } catch (failure) {
      console.warn('storage', key, (failure as Error).name);
      this.refused.add(key);
      return false;
    }
  }

  private erase(key: string): Promise<void> {
    return this.phone.ask(
      'storage.remove',
      [key],
      async () => {
        if (SECRETS.includes(key)) await (await secure()).SecureStorage.remove(key);
        else await (await preferences()).Preferences.remove({ key });
      },
      () => localStorage.removeItem(PREFIX + key),
    );
  }

  /** An iPhone keeps them when the app is removed: a new installation must not find them. */
  async forgetSecrets() {
    await Promise.all(SECRETS.map((key) => this.remove(key)));
  }
}

// The modules: an async function can't give a plugin back, which answers to every name, `then`, too.
const preferences = () => import('@capacitor/preferences');
const secure = () => import('@aparajita/capacitor-secure-storage');

/** A text of the web view's own storage, which can be read at once; empty when there is none. */
export function webText(key: string) {
  try {
    return localStorage.getItem(key) ?? '';
  } catch {
    return '';
  }
}

/** Keeps it for the next start, where the storage is neither full nor blocked. An empty one goes. */
export function keepWebText(key: string, text: string) {
  try {
    localStorage.removeItem(key);
    if (text) localStorage.setItem(key, text);
  } catch (failure) {
    console.warn('storage', key, (failure as Error).name);
  }
}
