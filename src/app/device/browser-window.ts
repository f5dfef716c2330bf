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
    // Android takes it away without a word when the app's icon or a notification is tapped.
    if (this.phone.android) this.phone.on('resume', close);
    try {
      await InAppBrowser.openInWebView({
        url,
        options: {
          ...DefaultWebViewOptions,
          showURL: false,
          // Android closes the window with the back key.
          showToolbar: this.phone.ios,
          closeButtonText: '关闭',
          android: { ...DefaultWebViewOptions.android, hardwareBack: false },
        },
      });
      await closed;
    } finally {
      await listener.remove();
    }
  }
}

function openWindow(url: string) {
  window.open(url, '_blank', 'noopener');
}
