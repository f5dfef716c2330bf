import { Injectable, Injector, inject } from '@angular/core';
import type { AlertButton, AlertInput } from '@ionic/angular';
import { Events } from './events';
import { NeedsNewStart, late } from './late';

export interface AlertText {
  title?: string;
  subTitle?: string;
  message?: string;
}

export interface AlertChoices {
  buttons?: (string | AlertButton)[];
  inputs?: AlertInput[];
  /** False: a tap beside the alert leaves it open. */
  closable?: boolean;
  /** It is about the app, not about what the user does: it stays while pages come and go. */
  lasting?: boolean;
}

export const PAGE_FAILED = '页面加载失败，请检查网络后重试';

export type ToastPlace = 'top' | 'middle' | 'bottom';

const CODE = {
  alert: () => late(() => import('@ionic/angular/alert-controller')),
  sheet: () => late(() => import('@ionic/angular/action-sheet-controller')),
  indicator: () => late(() => import('@ionic/angular/loading-controller')),
  toast: () => late(() => import('@ionic/angular/toast-controller')),
};

/** Toasts, alerts and loading indicators. All show plain text. Their code comes at its first use, or when nothing else is to be done. */
@Injectable({ providedIn: 'root' })
export class Messages {
  private readonly injector = inject(Injector);
  private readonly events = inject(Events);
  private loadingCount = 0;
  /** What gives each toast on the screen its time anew. */
  private readonly toasts = new Map<string, () => void>();

  /** Fetches that code ahead: something may have to be said when the network has gone. */
  prepare() {
    void Promise.allSettled(Object.values(CODE).map((load) => load()));
  }

  /** What already stands on the screen is not said twice, but stays for its whole time again. */
  async toast(reason: unknown, duration = 1500, position: ToastPlace = 'middle') {
    const message = readable(reason);
    const standing = this.toasts.get(message);
    if (standing) return standing();
    this.toasts.set(message, () => undefined);
    try {
      const { ToastController } = await CODE.toast();
      const text = { message, position, cssClass: position };
      const toast = await this.injector.get(ToastController).create(text);
      let end: ReturnType<typeof setTimeout>;
      const stay = () => {
        clearTimeout(end);
        end = setTimeout(() => void toast.dismiss(), duration);
      };
      this.toasts.set(message, stay);
      void toast.onWillDismiss().then(() => this.toasts.delete(message));
      await toast.present();
      stay();
    } catch (failure) {
      this.toasts.delete(message);
      console.warn('toast', message, readable(failure));
    }
  }

  /**
   * With no buttons given there is one, "确定", that only closes the alert. Gives it while it still comes in: its
   * buttons work already.
   */
  async alert({ title, subTitle, message }: AlertText, choices: AlertChoices = {}) {
    const { AlertController } = await CODE.alert();
    const alert = await this.injector.get(AlertController).create({
      header: lines(title),
      subHeader: lines(subTitle),
      message: lines(message),
      buttons: choices.buttons ?? ['确定'],
      inputs: choices.inputs ?? [],
      backdropDismiss: choices.closable ?? true,
      cssClass: choices.lasting ? 'lasting' : undefined,
    });
    // Once it stands, the framework takes the focus, and with it the keyboard, also from a field in use. A password is
    // typed at once.
    const typed = ':focus, [type=password]';
    let field: HTMLElement | null;
    alert.addEventListener('ionAlertDidPresent', () => (field = alert.querySelector(typed)));
    void alert.present().then(() => field?.focus());
    return alert;
  }

  /** A question that nobody may miss: it closes by its buttons alone, or when the sign-in ends. */
  async agree(title: string, yes = '确认') {
    let agreed = false;
    const buttons = [{ text: '取消' }, { text: yes, handler: () => void (agreed = true) }];
    const alert = await this.alert({ title }, { buttons, closable: false, lasting: true });
    const unsubscribe = this.events.subscribe('user:logout', () => void alert.dismiss());
    await alert.onDidDismiss();
    unsubscribe();
    return agreed;
  }

  async choose(buttons: { text: string; choose?: () => void }[], title?: string) {
    const { ActionSheetController } = await CODE.sheet();
    const sheet = await this.injector.get(ActionSheetController).create({
      header: title,
      buttons: buttons.map(({ text, choose }) => ({
        text,
        handler: choose,
        role: choose ? undefined : 'cancel',
      })),
    });
    await sheet.present();
  }

  /** Until its user has closed whatever alert stands on the screen. */
  async read() {
    const alerts = [...document.querySelectorAll('ion-alert')];
    await Promise.all(alerts.map((alert) => alert.onDidDismiss()));
  }

  /** Without an answer, also those of form fields. What only tells or forces something stays. */
  async closeQuestions() {
    const alerts = [...document.querySelectorAll('ion-alert')];
    const choices = alerts.filter(
      ({ buttons, classList }) => buttons.length > 1 && !classList.contains('lasting'),
    );
    const sheets = document.querySelectorAll('ion-action-sheet');
    await Promise.all([...choices, ...sheets].map((question) => question.dismiss()));
    // Whoever has asked hears it before anything else happens.
    await new Promise((heard) => setTimeout(heard));
  }

  /**
   * Answers the uppermost question with its "cancel". False when there is none. One that forces a choice stays.
   */
  cancelQuestion() {
    const question = [...document.querySelectorAll('ion-alert, ion-action-sheet')].at(-1) as
      HTMLIonAlertElement | HTMLIonActionSheetElement | undefined;
    const cancel = question?.querySelector<HTMLElement>('.alert-button-role-cancel');
    // Its own button hands over what was typed.
    if (cancel) cancel.click();
    else if (question?.backdropDismiss) void question.dismiss(undefined, 'cancel');
    return !!question;
  }

  /** A loading indicator is on the screen. */
  get loading() {
    return this.loadingCount > 0;
  }

  /** Until what runs under an indicator has ended. */
  async idle() {
    while (this.loading) await new Promise((passed) => setTimeout(passed, 100));
  }

  /** Shows an indicator until the work has ended, well or not. */
  async during<T>(work: Promise<T>, message = '', showBackdrop = true): Promise<T> {
    const shown = this.showLoading(message, showBackdrop);
    try {
      return await work;
    } finally {
      void shown.then((close) => close());
    }
  }

  /** Gives back what closes the indicator. */
  async showLoading(message = '', showBackdrop = true) {
    this.loadingCount++;
    const loading = await this.indicator(message, showBackdrop);
    let closed = false;
    return () => {
      if (closed) return;
      closed = true;
      this.loadingCount--;
      void loading?.dismiss();
    };
  }

  /** Nothing when its code has not come: the work goes on without it. */
  private async indicator(message: string, showBackdrop: boolean) {
    try {
      const { LoadingController } = await CODE.indicator();
      const loading = await this.injector.get(LoadingController).create({ message, showBackdrop });
      await loading.present();
      return loading;
    } catch (failure) {
      console.warn('indicator', readable(failure));
      return undefined;
    }
  }

  /** A page's code could not be fetched. */
  pageFailed(failure: unknown) {
    console.error('page', failure);
    if (failure instanceof NeedsNewStart) this.events.publish('app:startAnew', failure.message);
    else void this.toast(PAGE_FAILED, 2000);
  }
}

/** Servers and callers part lines with "<br>"; any other markup shows as it is written. */
function lines(text: string | undefined) {
  return text === undefined ? undefined : String(text).replace(/<br\s*\/?>/gi, '\n');
}

/** What a user can read of a failure: its message, or the text itself. */
export function readable(failure: unknown): string {
  if (typeof failure === 'string') return failure;
  if (failure instanceof TypeError) {
    // What it says is for developers.
    console.error(failure);
    return '系统错误';
  }
  const message = (failure as { message?: unknown } | null | undefined)?.message;
  return typeof message === 'string' && message ? message : '系统错误';
}
