import { randomInt } from 'node:crypto';
import { md5 } from './replies';
import type { Account } from './types';

const CODE_LIFE = 10 * 60_000;

export interface ShortMessage {
  username: string;
  mobilephone: string;
  code: string;
  text: string;
  at: number;
}

/** Texts codes to the employees' phones, which here is an outbox that tests can read. */
export class Sms {
  readonly outbox: ShortMessage[] = [];
  private waiting = new Map<Account, number>();

  /** Sends a new code and returns its digest, with which the phone compares what is typed. */
  sendCode(account: Account): string {
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    const { username, person } = account;
    this.outbox.push({
      username,
      mobilephone: person.mobilephone,
      code,
      text: `【ZivarOVU】您的校验码是${code}，10分钟内有效。`,
      at: Date.now(),
    });
    this.waiting.set(account, Date.now() + CODE_LIFE);
    return md5(code);
  }

  /** Whether a code was sent to this account lately; it serves for one sign-in. */
  useCode(account: Account): boolean {
    const until = this.waiting.get(account) ?? 0;
    this.waiting.delete(account);
    return until > Date.now();
  }
}
