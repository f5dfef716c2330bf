import { Injectable, inject } from '@angular/core';
import { dateText, momentText, two } from '../models/local-time';
import { ModalPages } from '../navigation/modal-pages';
import type { DateKind } from './date-panel';

/** For days in somebody's life. */
export const LONG_AGO = '1950-01-01';

const FROM = '2010-01-01';
const TO = '2050-12-31T23:59:59';

/** Lets the user choose a date; texts come and go in the server's own form, without any time zone. */
@Injectable({ providedIn: 'root' })
export class DatePicker {
  private readonly modals = inject(ModalPages);

  /** Nothing when the user cancelled. The first day that can be chosen is empty for the usual one. */
  async pick(title: string, kind: DateKind, text: string, from = '') {
    const panel = async () => (await import('./date-panel')).DatePanel;
    const inputs = {
      title,
      kind,
      value: isoText(kind, text, new Date()),
      from: from || FROM,
      to: TO,
    };
    const chosen = await this.modals.openPanel<string>('DatePanel', panel, inputs);
    return chosen && serverText(kind, chosen);
  }
}

/** What the wheels can show: the text's own parts, and where it has none those of now, by the company's clock. */
export function isoText(kind: DateKind, text: string, now: Date) {
  const held = dateText(text);
  const [thisYear, thisMonth, today, thisHour, thisMinute] = momentText(now).split(/\D/);
  const [year, month = thisMonth, date = 1] =
    /(\d{4})(?:-(\d{1,2}))?(?:-(\d{1,2}))?/.exec(held)?.slice(1) ?? [];
  const day = year ? [year, month, date] : [thisYear, thisMonth, today];
  const [hour, minute, second = 0] =
    /(\d{1,2}):(\d{1,2})(?::(\d{1,2}))?/.exec(held)?.slice(1) ?? [];
  const wantsTime = ['time', 'datetime', 'second'].includes(kind);
  const time = hour ? [hour, minute, second] : wantsTime ? [thisHour, thisMinute, 0] : [0, 0, 0];
  return `${day.map(two).join('-')}T${time.map(two).join(':')}`;
}

/** "2021", "2021-05", "2021-05-06", "9:05" or "2021-05-06 09:05:33". */
export function serverText(kind: DateKind, iso: string) {
  const [date, time = '00:00:00'] = iso.split('T');
  if (kind === 'time') return time.slice(0, 5).replace(/^0/, '');
  if (kind === 'datetime' || kind === 'second') return `${date} ${time.slice(0, 8)}`;
  return date.slice(0, { year: 4, month: 7, date: 10 }[kind]);
}
