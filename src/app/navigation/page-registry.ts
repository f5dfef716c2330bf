import { Injectable, InjectionToken, Type, inject } from '@angular/core';

/** The built pages by name, each with what fetches its code at its first opening. */
export type Pages = Record<string, () => Promise<Type<unknown>>>;

export const PAGES = new InjectionToken<Pages>('pages');

/** Every page of the app under its registered name, which is its class name. */
@Injectable({ providedIn: 'root' })
export class PageRegistry {
  private readonly pages = inject(PAGES);

  /** A page that is still to come gives a plain page and its title. */
  async load(name: string): Promise<{ page: Type<unknown>; title?: string }> {
    if (Object.hasOwn(this.pages, name)) return { page: await this.pages[name]() };
    const [{ ComingSoonPage }, { COMING_PAGES }] = await Promise.all([
      import('./coming-soon'),
      import('./coming-pages'),
    ]);
    if (!Object.hasOwn(COMING_PAGES, name)) throw new Error(`没有名为 ${name} 的页面`);
    return { page: ComingSoonPage, title: COMING_PAGES[name] };
  }
}
