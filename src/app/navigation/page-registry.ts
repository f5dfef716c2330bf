import { Injectable, InjectionToken, Type, inject } from '@angular/core';

/** The built pages by name, each with what fetches its code at its first opening. */
export type Pages = Record<string, () => Promise<Type<unknown>>>;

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

  /** Fetches the list ahead: a page may be opened when the network is slow. */
  prepare() {
    this.laterPages().catch(() => undefined);
  }

  /** A page that is still to come gives a plain page and its title. */
  async load(name: string): Promise<{ page: Type<unknown>; title?: string }> {
    if (Object.hasOwn(this.pages, name)) return { page: await this.pages[name]() };
    const later = await this.laterPages();
    if (Object.hasOwn(later, name)) return { page: await later[name]() };
    const [{ ComingSoonPage }, { COMING_PAGES }] = await Promise.all([
      import('./coming-soon'),
      import('./coming-pages'),
    ]);
    if (!Object.hasOwn(COMING_PAGES, name)) throw new Error(`没有名为 ${name} 的页面`);
    return { page: ComingSoonPage, title: COMING_PAGES[name] };
  }
}
