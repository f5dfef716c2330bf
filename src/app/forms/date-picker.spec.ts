import { DateKind, turnedTo } from './date-panel';
import { isoText, serverText } from './date-picker';

const NOW = new Date('2026-03-05T08:07+08:00');

it.each<[DateKind, string, string, string]>([
  ['date', '2021-5-6 09:05:33', '2021-05-06T09:05:33', '2021-05-06'],
  ['date', '', '2026-03-05T00:00:00', '2026-03-05'],
  ['datetime', '2021-05-06 09:05:33', '2021-05-06T09:05:33', '2021-05-06 09:05:33'],
  ['datetime', '2021-05-06T09:05:33Z', '2021-05-06T09:05:33', '2021-05-06 09:05:33'],
  ['datetime', '', '2026-03-05T08:07:00', '2026-03-05 08:07:00'],
  ['second', 'May 6, 2021 9:05:33 AM', '2021-05-06T09:05:33', '2021-05-06 09:05:33'],
  ['time', '9:05', '2026-03-05T09:05:00', '9:05'],
  ['month', '2021-11', '2021-11-01T00:00:00', '2021-11'],
  ['year', '2021', '2021-03-01T00:00:00', '2021'],
])('a %s of "%s" stands on the wheels as %s and comes back as %s', (kind, text, iso, back) => {
  expect(isoText(kind, text, NOW)).toBe(iso);
  expect(serverText(kind, iso)).toBe(back);
});

it.each([
  ['date', '2022-01-31', '2022-01-31T09:05:33'],
  ['time', '2021-05-06T10:06:00', '2021-05-06T10:06:33'],
])('a turned %s keeps the rest', (presentation, turned, value) =>
  expect(turnedTo('2021-05-06T09:05:33', presentation, turned)).toBe(value),
);
