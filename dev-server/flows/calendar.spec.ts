import { expect, it } from 'vitest';
import { holidays } from './calendar';

it.each([
  ['2021-04-30', '2021-05-06', { 5: [1, 2, 3, 4, 5].map((day) => `2021/5/${day}`) }],
  ['2021-05-06', '2021-05-07', {}],
  ['2021-12-31', '2022-01-04', { 1: ['2022/1/1', '2022/1/2'] }],
  // New Year's Eve and Spring Festival by the moon, Tomb-Sweeping Day by the sun.
  ['2025-01-27', '2025-01-29', { 1: ['2025/1/28', '2025/1/29'] }],
  ['2025-04-03', '2025-04-04', { 4: ['2025/4/4'] }],
  ['', '2025-04-04', {}],
])('lists the holidays from %s to %s', (from, to, expected) => {
  expect(holidays(from, to)).toEqual(expected);
});
