import { Injectable, inject } from '@angular/core';
import { KeyValueStorage } from '../device/storage';
import { AppState } from '../state';
import { Events } from './events';
import type { PageCall } from './page-registry';

/**
 * What was sent as something new without an answer. Pages and dialogs go, and their user comes back through others, or
 * starts the app anew: it is known as long as the sign-in lasts.
 */
@Injectable({ providedIn: 'root' })
export class Unanswered {
  private readonly storage = inject(KeyValueStorage);
  /** Each with the page that shows whether it is there. */
  private readonly things = new Map<string, PageCall | null>();

  constructor() {
    inject(Events).subscribe('user:logout', () => this.things.clear());
    void this.remember();
  }

  has(thing: string) {
    return this.things.has(thing);
  }

  shownBy(thing: string) {
    return this.things.get(thing);
  }

  add(thing: string, shownBy?: PageCall) {
    this.things.set(thing, shownBy ?? null);
    this.keep();
  }

  forget(thing: string) {
    if (this.things.delete(thing)) this.keep();
  }

  private keep() {
    void this.storage.set(AppState.KEY_UNANSWERED, JSON.stringify([...this.things]));
  }

  private async remember() {
    const things = (await this.storage.text(AppState.KEY_UNANSWERED)) || '[]';
    for (const [thing, shownBy] of JSON.parse(things)) this.things.set(thing, shownBy);
  }
}
