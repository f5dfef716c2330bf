import { moneyText } from '../../pipes/money';

/** The amounts of all lines together, in plain floating point: what is shown of it is rounded. */
export function sumOf<Line extends object>(lines: Line[], member: keyof Line) {
  return lines.reduce((sum, line) => sum + (Number(line[member]) || 0), 0);
}

/** Invoices are counted in whole numbers. */
export function countOf<Line extends object>(lines: Line[], member: keyof Line) {
  return lines.reduce((sum, line) => sum + (Math.trunc(Number(line[member])) || 0), 0);
}

/** The same, but no number as long as one of the lines has no amount. */
export function completeSum<Line extends object>(lines: Line[], member: keyof Line) {
  return lines.reduce((sum, line) => sum + Number(line[member]), 0);
}

/** How many things all lines are, and what they cost: 12/¥3,400.00. */
export function quantityAndCost<Line extends { qty?: unknown }>(lines: Line[], cost: keyof Line) {
  const qty = completeSum(lines, 'qty');
  return `${Number.isNaN(qty) ? '-' : qty}/${moneyText(completeSum(lines, cost), '¥') || '-'}`;
}
