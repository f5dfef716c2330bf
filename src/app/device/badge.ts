import { Injectable, inject } from '@angular/core';
import { Phone } from './phone';

/** The count on the app's icon. */
@Injectable({ providedIn: 'root' })
export class IconBadge {
  private readonly phone = inject(Phone);

  /** A phone that shows no counts ignores it. */
  set(count: number) {
    return this.phone
      .ask(
        'badge.set',
        [count],
        async () => (await import('@capawesome/capacitor-badge')).Badge.set({ count }),
        () => undefined,
      )
      .catch(() => undefined);
  }
}
