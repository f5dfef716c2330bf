import { Injectable, InjectionToken, Type, inject } from '@angular/core';
import { Phone } from '../device/phone';
import { fetchAhead, late } from './late';

/** The built pages by name: those of the start, and what fetches the others' code at their first opening. */
export type Pages = Record<string, Type<unknown> | (() => Promise<Type<unknown>>)>;

const isThere = (page: Pages[string]): page is Type<unknown> => 'prototype' in page;

/** The class of every page by its name, for the compiler alone: `pages.ts` fills it in, as this room knows no page. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface KnownPages {}

export type PageName = keyof KnownPages;

/** What a page's opener may set: its public members. A name that stands in a table goes with any inputs. */
export type PageInputs<Name extends PageName> = PageName extends Name
  ? object
  : Partial<KnownPages[Name]>;

/** A page with its inputs, for functions whose result has a type of its own. */
export type PageCall = {
  [Name in PageName]: [name: Name, inputs?: PageInputs<Name>];
}[PageName];

/** For a name that nobody can check before the page is opened: a server or the phone sends it. */
export const pageNamed = (name: string) => name as PageName;

/** An opener may leave an input out by giving `undefined`: the page's own default stays. */
export const givenOf = (inputs: object = {}) =>
  Object.fromEntries(Object.entries(inputs).filter(([, value]) => value !== undefined));

export const PAGES = new InjectionToken<Pages>('pages');

/** The list of those that no start needs: as long as the app is large, it comes when it is first wanted. */
export const LATER_PAGES = new InjectionToken<() => Promise<Pages>>('later pages', {
  factory: () => async () => ({}),
});

/** Every page of the app under its registered name, which is its class name. */
@Injectable({ providedIn: 'root' })
export class PageRegistry {
  private readonly pages = inject(PAGES);
  private readonly laterPages = inject(LATER_PAGES);
  private readonly phone = inject(Phone);
  private ahead: Promise<unknown> = Promise.resolve();
  /** What the user waits for. */
  private wanted?: Promise<unknown>;

  /** Not all browsers tell. An installed app fetches from the phone itself. */
  private get savesData() {
    const { connection } = navigator as { connection?: { saveData?: boolean } };
    return !this.phone.installed && !!connection?.saveData;
  }

  /**
   * Fetches ahead what may be opened next, once the screen has got what it needs: the network may be slow by then.
   * One page after another, or the one that the user wants meanwhile would have to wait for all of them.
   */
  prepare(...names: string[]) {
    if (this.savesData) return;
    const pages = [...new Set(names)].map((name) => () => this.fetch(name));
    const fetches: (() => Promise<unknown>)[] = [() => late(this.laterPages), ...pages];
    setTimeout(() => {
      for (const fetch of fetches) {
        this.ahead = this.ahead
          .then(() => this.wanted)
          .then(fetch)
          .catch(() => undefined);
      }
    }, 2000);
  }

  /**
   * All that is left comes then, into the browser's cache: neither a bad line nor a new release keeps a page away. An
   * installed app has it.
   */
  prepareAll() {
    if (this.phone.installed || this.savesData) return;
    const free = () => this.ahead.then(() => this.wanted);
    setTimeout(() => void fetchAhead(free), 3000);
  }

  /** The user waits for a page. */
  get loading() {
    return !!this.wanted;
  }

  /**
   * On a slow network a line at the screen's top answers the tap until the page is there, or another tap has overtaken
   * it.
   */
  async load(name: string, tap?: AbortSignal): Promise<Type<unknown>> {
    const { classList } = document.documentElement;
    const page = this.fetch(name);
    const wanted = (this.wanted = page.catch(() => undefined));
    const slow = setTimeout(() => classList.add('page-coming'), 300);
    const end = () => {
      clearTimeout(slow);
      if (this.wanted !== wanted) return;
      this.wanted = undefined;
      classList.remove('page-coming');
    };
    // The page that was tapped instead may be coming by then.
    tap?.addEventListener('abort', () => setTimeout(end));
    try {
      return await page;
    } finally {
      end();
    }
  }

  private async fetch(name: string) {
    const pages = Object.hasOwn(this.pages, name) ? this.pages : await late(this.laterPages);
    if (!Object.hasOwn(pages, name)) throw new Error(`没有名为 ${name} 的页面`);
    const page = pages[name];
    return isThere(page) ? page : late(page);
  }
}
