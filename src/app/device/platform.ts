import { Injectable, inject } from '@angular/core';
import { Phone } from './phone';

/** Start, resume, back key and end of the app on its phone. */
@Injectable({ providedIn: 'root' })
export class Platform {
  private readonly phone = inject(Phone);

  /** Starts the phone's own events. From then on the back key does only what its handlers do. */
  async ready() {
    await this.phone.ask(
      'platform.ready',
      [],
      async () => {
        const { App } = await import('@capacitor/app');
        await App.addListener('resume', () => this.phone.fire('resume'));
        await App.addListener('backButton', () => this.phone.fire('backKey'));
      },
      () =>
        document.addEventListener('visibilitychange', () => {
          if (!document.hidden) this.phone.fire('resume');
        }),
    );
  }

  onResume(handler: () => void) {
    this.phone.on('resume', handler);
  }

  onBackKey(handler: () => void) {
    this.phone.on('backKey', handler);
  }

  quit() {
    return this.phone.ask(
      'platform.quit',
      [],
      async () => (await import('@capacitor/app')).App.exitApp(),
      () => undefined,
    );
  }
}
