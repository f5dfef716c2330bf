import { createHash, randomBytes } from 'node:crypto';
import { now, timeText } from './time';

export function newSeed(): string {
  return randomBytes(16).toString('hex');
}

/** The six digits that a phone with this seed shows in the given minute. */
export function dynamicPassword(seed: string, at = now()): string {
  const minute = timeText(at).slice(0, 16);
  const digest = createHash('sha256')
    .update(seed + minute, 'latin1')
    .digest('hex');
  const digits = (half: string) => half.replace(/\D/g, '');
  const first = digits(digest.slice(0, 32)).slice(0, 3);
  return (first + digits(digest.slice(32))).slice(0, 6).padEnd(6, '0');
}
