import { createHash } from 'node:crypto';

const two = (value: number) => String(value).padStart(2, '0');

/** The six digits that a phone with this seed shows in the given minute. */
export function dynamicPassword(seed: string, at = new Date()): string {
  const day = `${at.getFullYear()}-${two(at.getMonth() + 1)}-${two(at.getDate())}`;
  const minute = `${day} ${two(at.getHours())}:${two(at.getMinutes())}`;
  const digest = createHash('sha256')
    .update(seed + minute, 'latin1')
    .digest('hex');
  const digits = (half: string) => half.replace(/\D/g, '');
  const first = digits(digest.slice(0, 32)).slice(0, 3);
  return (first + digits(digest.slice(32))).slice(0, 6).padEnd(6, '0');
}
