/** How all records write a day, and a time. */
export { dayText, momentText as timeText } from '../src/app/models/local-time';

// The servers stand in China, wherever this one runs.
process.env['TZ'] = 'Asia/Shanghai';

/** How far the servers' clock is ahead of the machine's. CLOCK says when they start: "2026-12-27T22:00". */
export const CLOCK_AHEAD = process.env['CLOCK'] ? Date.parse(process.env['CLOCK']) - Date.now() : 0;

let past: Date | undefined;

/** The time at the servers: all records are dated by it, and only tokens and codes run out by the machine's. */
export const now = (): Date => (past ? new Date(past) : new Date(Date.now() + CLOCK_AHEAD));

/** Lets something happen at another time, to give records a past. */
export function asOf<Result>(time: Date, happen: () => Result): Result {
  const before = past;
  past = time;
  try {
    return happen();
  } finally {
    past = before;
  }
}

/** Whether a text is such a time. */
export const isTimeText = (text = ''): boolean => /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(text);

export function daysAfter(date: Date, days: number): Date {
  const later = new Date(date);
  later.setDate(later.getDate() + days);
  return later;
}
