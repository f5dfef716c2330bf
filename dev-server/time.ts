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

const two = (part: number) => String(part).padStart(2, '0');

export const dateText = (date: Date): string =>
  `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;

export const timeText = (date: Date): string =>
  `${dateText(date)} ${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`;

/** Whether a text is such a time. */
export const isTimeText = (text = ''): boolean => /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(text);

export function daysAfter(date: Date, days: number): Date {
  const later = new Date(date);
  later.setDate(later.getDate() + days);
  return later;
}
