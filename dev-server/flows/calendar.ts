import { dayText, daysAfter } from '../time';

const LUNAR = new Intl.DateTimeFormat('en-u-ca-chinese', { month: 'numeric', day: 'numeric' });

/** Public holidays by the sun's calendar, month and day. */
const SOLAR = ['1-1', ...[1, 2, 3, 4, 5].map((day) => `5-${day}`)].concat(
  [1, 2, 3, 4, 5, 6, 7].map((day) => `10-${day}`),
);

/** Spring Festival, Dragon Boat and Mid-Autumn, by the moon's calendar. */
const LUNAR_HOLIDAYS = [1, 2, 3, 4, 5, 6, 7].map((day) => `1/${day}`).concat('5/5', '8/15');

/** Tomb-Sweeping Day follows the sun's position, so it moves between 4 and 5 April. */
function isQingming(date: Date): boolean {
  const year = date.getFullYear() % 100;
  const day = Math.floor(year * 0.2422 + 4.81) - Math.floor(year / 4);
  return date.getMonth() === 3 && date.getDate() === day;
}

/** Nobody works on weekends, on public holidays and on New Year's Eve of the moon's calendar. */
export function isHoliday(date: Date): boolean {
  return (
    date.getDay() % 6 === 0 ||
    SOLAR.includes(`${date.getMonth() + 1}-${date.getDate()}`) ||
    LUNAR_HOLIDAYS.includes(LUNAR.format(date)) ||
    LUNAR.format(daysAfter(date, 1)) === '1/1' ||
    isQingming(date)
  );
}

/** The holidays of a period by month number, written without leading zeros. */
export function holidays(from: string, to: string): Record<string, string[]> {
  const found: Record<string, string[]> = {};
  const first = new Date(`${from}T00:00`);
  if (Number.isNaN(first.getTime())) return found;
  // Nobody is away for longer than a year.
  for (let days = 0; days <= 366; days++) {
    const date = daysAfter(first, days);
    if (!(dayText(date) <= to)) break;
    if (!isHoliday(date)) continue;
    const month = date.getMonth() + 1;
    (found[month] ??= []).push([date.getFullYear(), month, date.getDate()].join('/'));
  }
  return found;
}
