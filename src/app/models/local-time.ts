export const two = (part: number | string) => String(part).padStart(2, '0');

const utcText = (date: Date) => date.toISOString().slice(0, 19).replace('T', ' ');

/** When China had summer time for the last time. It has been eight hours ahead since. */
const SUMMER_TIMES_END = Date.UTC(1991, 8, 14, 15);

/** The company's day and time, wherever the phone is, as the servers write them: 2022-03-05 21:05:03. */
export function momentText(date: Date) {
  // A phone in China knows those summers: many colleagues were born then.
  const ahead = date.getTime() < SUMMER_TIMES_END ? -date.getTimezoneOffset() : 8 * 60;
  return utcText(new Date(date.getTime() + ahead * 60_000));
}

/** The day alone: 2022-03-05. */
export const dayText = (date: Date) => momentText(date).slice(0, 10);

/**
 * Of a period in seconds that began at `start`. Only the clock counts: timers stand still while the phone sleeps. One
 * that was set back has lost the beginning, and ends the period.
 */
export function secondsLeft(period: number, start: number) {
  const passed = Math.round((Date.now() - start) / 1000);
  return passed < 0 ? 0 : Math.max(period - passed, 0);
}

/** Today by UTC, with which new lines start. */
export const utcDay = () => new Date().toISOString().slice(0, 10);

/** A day, perhaps with its time: that of the wall clock, whatever zone follows. */
const WRITTEN = /^(\d{4})[-/](\d{1,2})[-/](\d{1,2})(?:[T ]+(\d{1,2}:\d{2}(?::\d{2})?))?/;
const MILLISECONDS = /^-?\d{9,}$/;
const IN_WORDS = /^[A-Z][a-z]{2} \d{1,2}, \d{4}/;

/**
 * Reads a server's date, however it comes: 2022-3-5, 2022-03-05T09:30:00Z, milliseconds or "Mar 5, 2022 9:30:00 AM".
 * Gives 2022-03-05 or 2022-03-05 09:30:00, and what is no whole date as it is.
 */
export function dateText(value: unknown) {
  const text = String(value ?? '').trim();
  const [, year, month, day, time] = WRITTEN.exec(text) ?? [];
  if (year) {
    const date = [year, two(month), two(day)].join('-');
    return time ? `${date} ${time.replace(/^\d:/, '0$&')}` : date;
  }
  if (MILLISECONDS.test(text)) return momentText(new Date(Number(text)));
  // Newer servers write a narrow blank before AM.
  const moment = new Date(IN_WORDS.test(text) ? `${text.replace(/\s/g, ' ')} UTC` : NaN);
  return Number.isNaN(moment.getTime()) ? text : utcText(moment);
}

/** The day of a server's date, or with its time: 2022-03-05, 2022-03-05 09:30:00. */
export const shownDate = (value: unknown, withTime = false) =>
  dateText(value).slice(0, withTime ? 19 : 10);
