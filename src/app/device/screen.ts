import { Injectable, NgZone, inject } from '@angular/core';
import { Phone } from './phone';

const nothing = () => undefined;

/** Status bar, splash screen, soft keyboard and orientation. A browser has none of them. */
@Injectable({ providedIn: 'root' })
export class Screen {
  private readonly phone = inject(Phone);
  private keyboardShown = false;

  constructor() {
    const zone = inject(NgZone);
    const show = (shown: boolean) => zone.run(() => (this.keyboardShown = shown));
    void this.phone.ask(
      'keyboard.watch',
      [],
      async () => {
        const { Keyboard } = await import('@capacitor/keyboard');
        await Keyboard.addListener('keyboardDidShow', () => show(true));
        await Keyboard.addListener('keyboardDidHide', () => show(false));
      },
      nothing,
    );
  }

  defaultStatusBar() {
    return this.phone.ask(
      'statusBar.default',
      [],
      async () => {
        const { StatusBar, Style } = await import('@capacitor/status-bar');
        await StatusBar.setStyle({ style: Style.Default });
      },
      nothing,
    );
  }

  showSplash() {
    return this.phone.ask(
      'splash.show',
      [],
      async () => (await import('@capacitor/splash-screen')).SplashScreen.show({ autoHide: false }),
      nothing,
    );
  }

  hideSplash() {
    return this.phone.ask(
      'splash.hide',
      [],
      async () => (await import('@capacitor/splash-screen')).SplashScreen.hide(),
      nothing,
    );
  }

  get keyboardOpen() {
    return this.keyboardShown;
  }

  closeKeyboard() {
    return this.phone.ask(
      'keyboard.close',
      [],
      async () => (await import('@capacitor/keyboard')).Keyboard.hide(),
      () => {
        this.keyboardShown = false;
      },
    );
  }

  lock(orientation: 'portrait' | 'landscape') {
    return this.phone.ask(
      'orientation.lock',
      [orientation],
      async () =>
        (await import('@capacitor/screen-orientation')).ScreenOrientation.lock({ orientation }),
      nothing,
    );
  }
}
