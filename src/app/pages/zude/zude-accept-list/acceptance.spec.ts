import { backgroudColor, over3month } from './acceptance';

it.each([
  ['2025-01-31', '2025-05-01 00:00:00', false],
  ['2025-01-31', '2025-05-01 00:00:01', true],
  ['2025-11-30', '2026-03-02 00:00:01', true],
  ['2025-11-30', '2026-03-01 23:59:59', false],
  ['', '2026-01-01 00:00:00', false],
  ['待定', '2026-01-01 00:00:00', false],
])('knows whether an end on %s is long past at %s', (end, now, past) => {
  expect(over3month(end, new Date(now.replace(' ', 'T')))).toBe(past);
});

it.each([
  [['已签字', '', ''], ''],
  [['', '等待', ''], 'primary'],
  [['', '', '等待'], 'primary'],
  [['', '', ''], 'danger'],
  // What the server leaves out counts as written.
  [[undefined, '', ''], ''],
])('marks projects without feedback (%j)', ([now, last, before], colour) => {
  const record = { feedback: now, last_month_feedback: last, last_last_month_feedback: before };
  expect(backgroudColor({ accept_list_id: 1, ...record })).toBe(colour);
});
