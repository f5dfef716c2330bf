import Big from 'big.js';
import { linesOf } from './lines';

/** An exact amount: what is no number counts as nothing, and "1,234.5" is 1234.5. */
function exact(value: unknown) {
  try {
    return new Big(
      String(value ?? '')
        .replaceAll(',', '')
        .trim() || 0,
    );
  } catch {
    return new Big(0);
  }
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
