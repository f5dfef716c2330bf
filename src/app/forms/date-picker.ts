import { Injectable, inject } from '@angular/core';
import { two } from '../models/local-time';
import { ModalPages } from '../navigation/modal-pages';
import type { DateKind } from './date-panel';

/** Lets the user choose a date; texts come and go in the server's own form, without any time zone. */
@Injectable({ providedIn: 'root' })
export class DatePicker {
  private readonly modals = inject(ModalPages);

  /** Nothing when the user cancelled. */
  async pick(kind: DateKind, text: string) {
    const panel = async () => (await import('./date-panel')).DatePanel;
    const value = isoText(kind, text, new Date());
    const chosen = await this.modals.openPanel<string>('DatePanel', panel, { kind, value });
    return chosen && serverText(kind, chosen);
  }
}

/** What the wheels can show: the text's own parts, and those of now where it has none. */
export function isoText(kind: DateKind, text: string, now: Date) {
  const date = /(\d{4})-(\d{1,2})-(\d{1,2})/.exec(text)?.slice(1);
  const time = /(\d{1,2}):(\d{1,2})/.exec(text)?.slice(1);
  const day = date ?? [now.getFullYear(), now.getMonth() + 1, now.getDate()];
  const hour = time ?? (kind === 'date' ? [0, 0] : [now.getHours(), now.getMinutes()]);
  return `${day.map(two).join('-')}T${hour.map(two).join(':')}:00`;
}

/** "2021-05-06", "9:05" or "2021-05-06 09:05:00". */
export function serverText(kind: DateKind, iso: string) {
  const [date, time = '00:00:00'] = iso.split('T');
  if (kind === 'date') return date;
  if (kind === 'time') return time.slice(0, 5).replace(/^0/, '');
  return `${date} ${time.slice(0, 8)}`;
}
