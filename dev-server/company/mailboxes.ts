import { Refusal } from '../refusal';
import type { People } from './people';

/** Kept for the auditors: the mail server won't let go of it. */
export const LOCKED_MAILBOX = 'guidang@zivarovu.example';

/** The company's mail server. Every employee has a mailbox; flows open and close others. */
export class Mailboxes {
  private readonly changed = new Map<string, boolean>([[LOCKED_MAILBOX, true]]);

  constructor(private readonly people: People) {}

  isOpen(address: string): boolean {
    return this.changed.get(address) ?? this.people.all.some(({ email }) => email === address);
  }

  open(address: string): void {
    this.changed.set(address, true);
  }

  close(address: string): void {
    if (address === LOCKED_MAILBOX) throw new Refusal('邮箱已归档锁定，无法删除');
    this.changed.set(address, false);
  }
}
