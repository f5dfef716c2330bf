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

  /** The handler tells whether it has taken something away. */
  onBackKey(handler: () => boolean) {
    this.phone.on('backKey', handler);
    if (!this.phone.installed) hearWayBack(handler);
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

/**
 * To a browser or a host the whole app is one page, which its way back leaves from any depth. So a second entry of the
 * history covers the first one, and comes back after each press that has taken something away. A restored tab begins
 * without it (`index.html`).
 */
function hearWayBack(goBack: () => boolean) {
  const covered = () => !!history.state?.covered;
  const cover = ({ isTrusted }: Event) => {
    // Browsers pass over the entries of a page that adds one without a tap, and the app itself clicks, too.
    if (isTrusted && !covered()) history.pushState({ ...history.state, covered: true }, '');
  };
  window.addEventListener('click', cover, { capture: true });
  let stopped: ReturnType<typeof setTimeout>;
  window.addEventListener('popstate', () => {
    clearTimeout(stopped);
    if (covered() || !goBack()) return;
    // Leads to the second entry, unless a hurried second press stops it.
    history.forward();
    stopped = setTimeout(() => history.forward(), 500);
  });
}
