import { linesOf } from '../../models/lines';
import { shownDate } from '../../models/local-time';

/** From one half of a day to another; halves are 0 in the morning and 1 in the afternoon. */
export interface Period {
  begin: string;
  beginHalf: number;
  end: string;
  endHalf: number;
}

/** The holidays within a period, by month; dates as 2021/5/3. */
export type Holidays = Record<string, string[]>;

export function daysBetween(begin: string, end: string) {
  return (Date.parse(end) - Date.parse(begin)) / 86_400_000;
}

/** Calendar days, in halves; 0 or less when the end lies before the beginning. */
export function daysOf({ begin, beginHalf, end, endHalf }: Period) {
  return daysBetween(begin, end) + (endHalf - beginHalf + 1) / 2;
}

/** How much of the period is a holiday anyway. */
export function holidayDays(period: Period, holidays: Holidays | null) {
  const dates = new Set(
    Object.values(holidays ?? {}).flatMap((month) => linesOf(month).map((date) => shownDate(date))),
  );
  return [...dates]
    .filter((date) => date >= period.begin && date <= period.end)
    .map((date) =>
      daysOf({
        begin: date,
        beginHalf: date === period.begin ? period.beginHalf : 0,
        end: date,
        endHalf: date === period.end ? period.endHalf : 1,
      }),
    )
    .reduce((sum, days) => sum + days, 0);
}
