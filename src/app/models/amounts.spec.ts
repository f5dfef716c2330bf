/*
 * Pins how amounts are read, added and compared when they come as numbers, texts or neither.
 */
import { amountIn, compareAmounts, difference, exactSum, product } from './amounts';

it('counts money to the last digit, whatever it is written as', () => {
  expect(exactSum([{ pay: '99.90' }, { pay: 0.2 }, { pay: 'x' }, { pay: null }], 'pay')).toBe(
    100.1,
  );
  expect(exactSum<{ pay: number }>(undefined, 'pay')).toBe(0);
  expect(difference('1,000.10', 1000)).toBe(0.1);
  expect([amountIn('12,000'), amountIn('1000元'), amountIn('')]).toEqual([12000, NaN, 0]);
  expect(product(0.1, '3')).toBe(0.3);
  // In floating point 0.1 + 0.2 is 0.30000000000000004; rounding both sides to cents makes them
  // equal.
  expect(compareAmounts(0.1 + 0.2, '0.3')).toBe(0);
  expect(compareAmounts('9', '10')).toBeLessThan(0);
});
