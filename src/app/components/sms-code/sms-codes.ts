import { DestroyRef, Injectable, inject } from '@angular/core';
import { secondsLeft } from '../../models/local-time';
import { withoutBlanks } from '../../models/typed';
import { Messages } from '../../navigation/messages';
import { md5 } from '../../providers/session/digests';
import { SessionProvider, SmsCode } from '../../providers/session/session-provider';

/** Seconds between two requests. */
const PAUSE = 60;
const IDLE = { text: '发送到手机', timeout: PAUSE };

/** One page's SMS codes: at most one request a minute, and the check of what the user types. */
@Injectable()
export class SmsCodes {
  private readonly session = inject(SessionProvider);
  private readonly messages = inject(Messages);
  private readonly page = inject(DestroyRef);
  private countdown?: ReturnType<typeof setInterval>;
  private sending?: Promise<void>;

  smsBtnInfo = IDLE;
  /** The latest code's digest and for whom it was sent; null while none is known. */
  userWithSms: SmsCode | null = null;

  constructor() {
    this.page.onDestroy(() => clearInterval(this.countdown));
  }

  get waiting() {
    return this.smsBtnInfo.timeout < PAUSE;
  }

  async sendSMS(username: string) {
    if (this.waiting) return;
    this.startCountdown();
    this.sending = this.send(username).finally(() => (this.sending = undefined));
    await this.sending;
  }

  private async send(username: string) {
    try {
      this.userWithSms = await this.session.sendSMS(username);
    } catch (failure) {
      if (!this.page.destroyed) void this.messages.toast(failure, 2000);
    }
  }

  /** On a slow network the SMS is here before the answer that tells its digest. */
  async answered() {
    if (this.sending) await this.messages.during(this.sending);
  }

  /** The code counts only for the name for which it was asked. */
  fits(code: string, username: string) {
    const sent = this.userWithSms;
    return !!sent && sent.name === username && sent.key === md5(withoutBlanks(code));
  }

  /** Tells the user when it is not the right one, or none was sent yet. */
  async accepts(code: string, username: string) {
    await this.answered();
    const fits = this.fits(code, username);
    const mistake = this.userWithSms ? '短信验证码不正确！' : '短信验证码未发送';
    if (!fits) void this.messages.toast(mistake, 2000);
    return fits;
  }

  private startCountdown() {
    const start = Date.now();
    const step = () => {
      const timeout = secondsLeft(PAUSE - 1, start);
      if (timeout > 0) {
        this.smsBtnInfo = { text: `(${timeout}s)后重发`, timeout };
      } else {
        clearInterval(this.countdown);
        this.smsBtnInfo = IDLE;
      }
    };
    step();
    this.countdown = setInterval(step, 1000);
  }
}
