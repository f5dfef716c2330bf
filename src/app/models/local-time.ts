export const two = (part: number | string) => String(part).padStart(2, '0');

/** The local day, as the servers write it: 2022-03-05. */
export function dayText(date: Date) {
  return [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-');
}

/** Today by UTC, with which new lines start. */
export const utcDay = () => new Date().toISOString().slice(0, 10);

/** The day of a server's date, or with its time: 2022-03-05, 2022-03-05 09:30:00. */
export function shownDate(value: unknown, withTime = false) {
  return String(value ?? '')
    .replace('T', ' ')
    .slice(0, withTime ? 19 : 10);
}
