/*
 * Checks that the line totals cope with typed text, separators and missing values.
 */
import { countOf, sumOf } from './line-sums';

it('adds typed and stored amounts without rounding, and leaves out what has none', () => {
  const lines = [{ pay: '100.10' }, { pay: 200.2 }, { pay: '1,000.00' }, { pay: '' }, {}];
  expect(sumOf<{ pay?: unknown }>(lines, 'pay')).toBe(100.1 + 200.2 + 1000);
});

it('counts whole invoices', () => {
  const lines = [{ count: '2.7' }, { count: 3 }, { count: undefined }, { count: '三' }];
  // 2.7 is cut to 2, and unreadable text adds 0.
  expect(countOf(lines, 'count')).toBe(5);
});
