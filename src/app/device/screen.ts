import { Injectable, inject } from '@angular/core';
import { Phone } from './phone';

/** The web views of both phones can bring what is hidden to the middle, and leave alone what is not. */
interface Scrolled extends Element {
  scrollIntoViewIfNeeded?(): void;
}

type Orientation = 'portrait' | 'landscape';

/** An iPhone's own texts, in pixels, while nobody has enlarged them. */
const IPHONE_TEXT = 17;
const LARGEST_TEXT = 1.3;

/** Status bar, splash screen, soft keyboard and orientation. A browser has none of them, and a phone may refuse. */
@Injectable({ providedIn: 'root' })
export class Screen {
  private readonly phone = inject(Phone);
  private keyboardShown = false;
  /** What was locked last. Landscape: the ERP's window lies over the app. */
  locked: Orientation = 'portrait';
  /** What the app has made of its letters. */
  private textSize = '';

  constructor() {
    this.phone.on('keyboard', (shown: boolean) => this.showKeyboard(shown));
    // It closes when the app is left, and a phone may not tell so.
    this.phone.on('resume', () => this.showKeyboard(false));
    if (this.phone.ios) {
      this.enlargeText();
      this.phone.on('resume', () => this.enlargeText());
    }
    void this.ask('keyboard.watch', [], async () => {
      const { Keyboard } = await import('@capacitor/keyboard');
      await Keyboard.addListener('keyboardDidShow', () => this.phone.fire('keyboard', true));
      await Keyboard.addListener('keyboardDidHide', () => this.phone.fire('keyboard', false));
      // The number pad has no other way to close it. The plugin hides the bar.
      if (this.phone.ios) await Keyboard.setAccessoryBarVisible({ isVisible: true });
    });
  }

  /** Dark on the app's light header, whatever the phone's own colours are. */
  defaultStatusBar() {
    return this.ask('statusBar.default', [], async () => {
      const { StatusBar, Style } = await import('@capacitor/status-bar');
      await StatusBar.setStyle({ style: Style.Light });
    });
  }

  showSplash() {
    return this.ask('splash.show', [], async () =>
      (await import('@capacitor/splash-screen')).SplashScreen.show({ autoHide: false }),
    );
  }

  hideSplash() {
    return this.ask('splash.hide', [], async () =>
      (await import('@capacitor/splash-screen')).SplashScreen.hide(),
    );
  }

  get keyboardOpen() {
    return this.keyboardShown;
  }

  closeKeyboard() {
    this.showKeyboard(false);
    return this.ask('keyboard.close', [], async () =>
      (await import('@capacitor/keyboard')).Keyboard.hide(),
    );
  }

  lock(orientation: Orientation) {
    this.locked = orientation;
    return this.ask('orientation.lock', [orientation], async () =>
      (await import('@capacitor/screen-orientation')).ScreenOrientation.lock({ orientation }),
    );
  }

  /** The letters that an iPhone's user has enlarged, as far as the rows bear it. Android enlarges all pages by itself. */
  private enlargeText() {
    const sample = document.body.appendChild(document.createElement('p'));
    sample.style.cssText = 'font: -apple-system-body; -webkit-text-size-adjust: none';
    const enlarged = parseFloat(getComputedStyle(sample).fontSize) / IPHONE_TEXT;
    sample.remove();
    const size = enlarged > 1 ? `${100 * Math.min(enlarged, LARGEST_TEXT)}%` : '';
    // A host may have set a size of its own since.
    if (size === this.textSize) return;
    this.textSize = size;
    document.body.style.setProperty('-webkit-text-size-adjust', size);
  }

  private showKeyboard(shown: boolean) {
    this.keyboardShown = shown;
    // The page has become lower, and the field in use may lie below its edge.
    if (shown) (document.activeElement as Scrolled | null)?.scrollIntoViewIfNeeded?.();
  }

  private ask(name: string, args: unknown[], onPhone: () => Promise<void>) {
    return this.phone
      .ask(name, args, onPhone, () => undefined)
      .catch((failure) => console.warn(name, failure));
  }
}
