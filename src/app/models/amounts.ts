import Big from 'big.js';
import { linesOf } from './lines';

/** An amount as a server's text has it, without the commas that older records keep: "1,234.50" is "1234.50". */
export const plainAmount = (value: unknown) =>
  typeof value === 'string' ? value.replaceAll(',', '') : value;

/** Reads an amount, as all do who show, add, compare or check one. "1000元" is NaN, an empty text is 0. */
export const amountIn = (value: unknown) => Number(plainAmount(value));

/** Where an amount may be followed by its unit: "120元" begins with one. */
export const beginsWithAmount = (value: unknown) => /^\s*[+-]?\.?\d/.test(String(value ?? ''));

/** What is no amount counts as nothing. */
function exact(value: unknown) {
  const amount = amountIn(value);
  return new Big(Number.isFinite(amount) ? amount : 0);
}

/** The amounts of all lines together, to the last digit: 99.90 and 0.20 are 100.10. */
export function exactSum<Line extends object>(
  lines: Line[] | null | undefined,
  member: keyof Line,
) {
  return linesOf(lines)
    .reduce((sum, line) => sum.plus(exact(line[member])), new Big(0))
    .toNumber();
}

export const difference = (a: unknown, b: unknown) => exact(a).minus(exact(b)).toNumber();

export const product = (a: unknown, b: unknown) => exact(a).times(exact(b)).toNumber();

/** Compares to the cent: below 0 when the first is less, above 0 when it is more. */
export const compareAmounts = (a: unknown, b: unknown) => exact(a).round(2).cmp(exact(b).round(2));
