import { Observable, defer, filter, map, timer } from 'rxjs';
import { momentText, secondsLeft } from '../../models/local-time';
import { sha256_digest } from './digests';

/** A code at once, then one every `interval` seconds, until nobody listens. */
export function generateToken(seed: string, interval: number): Observable<string> {
  return defer(() => {
    let made = -Infinity;
    return timer(0, 1000).pipe(
      filter(() => !secondsLeft(interval, made)),
      map(() => codeAt(seed, new Date((made = Date.now())))),
    );
  });
}

/** The six digits of a seed in the minute of that time; the server computes the same. */
export function codeAt(seed: string, time: Date) {
  const digest = sha256_digest(seed + getDataFormat(time));
  const digits = (half: string) => half.replace(/\D/g, '');
  const first = digits(digest.slice(0, 32)).slice(0, 3);
  return (first + digits(digest.slice(32))).slice(0, 6).padEnd(6, '0');
}

/** The company's time to the minute, which is the servers' own: 2022-03-05 08:07. */
export const getDataFormat = (date: Date) => momentText(date).slice(0, 16);
