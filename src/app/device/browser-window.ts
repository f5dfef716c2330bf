import { Injectable, inject } from '@angular/core';
import { Phone } from './phone';

/** Web pages beside the app's own. */
@Injectable({ providedIn: 'root' })
export class BrowserWindow {
  private readonly phone = inject(Phone);

  /** A window over the app; done when the user has closed it, in a browser at once. */
  open(url: string): Promise<void> {
    return this.phone.ask(
      'browser.open',
      [url],
      () => this.openOverApp(url),
      () => openWindow(url),
    );
  }

  /** Leaves the address to the system, which knows the application for it. */
  openOutside(url: string): Promise<void> {
    const open = async () => openWindow(url);
    return this.phone.ask('browser.openOutside', [url], open, open);
  }

  private async openOverApp(url: string) {
    const { DefaultWebViewOptions, InAppBrowser } = await import('@capacitor/inappbrowser');
    let close!: () => void;
    const closed = new Promise<void>((resolve) => (close = resolve));
    const listener = await InAppBrowser.addListener('browserClosed', close);
    // An opened notification shows its page in the app, where the window would cover it. Android takes the window away by
    // itself, without a word, also when the app's icon is tapped.
    const forget = this.phone.android
      ? this.phone.on('resume', close)
      : this.phone.on('pushOpened', () => {
          InAppBrowser.close().then(close, (failure) => console.warn('browser.close', failure));
        });
    try {
      const opened = InAppBrowser.openInWebView({
        url,
        options: {
          ...DefaultWebViewOptions,
          showURL: false,
          // Android closes the window with the back key.
          showToolbar: this.phone.ios,
          closeButtonText: '关闭',
          android: { ...DefaultWebViewOptions.android, allowZoom: true, hardwareBack: false },
        },
      });
      // It may be closed before its page has come.
      await Promise.race([closed, opened.then(() => closed)]);
    } finally {
      forget();
      await listener.remove();
    }
  }
}

function openWindow(url: string) {
  window.open(url, '_blank', 'noopener');
}
