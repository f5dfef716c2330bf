import { amountIn, exactSum } from '../../models/amounts';
import { moneyText } from '../../pipes/money';

/**
 * The amounts of all lines together as the company's records carry them, plainly added: 0.1 and 0.2 are sent as
 * 0.30000000000000004, and rounded where they are shown. What is only shown or compared here is an `exactSum`.
 */
export function sumOf<Line extends object>(lines: Line[], member: keyof Line) {
  return lines.reduce((sum, line) => sum + (amountIn(line[member]) || 0), 0);
}

/** Invoices are counted in whole numbers. */
export function countOf<Line extends object>(lines: Line[], member: keyof Line) {
  return lines.reduce((sum, line) => sum + (Math.trunc(amountIn(line[member])) || 0), 0);
}

/** As `sumOf`, but no number as long as one of the lines has no amount. */
export function completeSum<Line extends object>(lines: Line[], member: keyof Line) {
  return lines.reduce((sum, line) => sum + amountIn(line[member]), 0);
}

/** How many things all lines are, and what they cost: 12/¥3,400.00. */
export function quantityAndCost<Line extends { qty?: unknown }>(lines: Line[], cost: keyof Line) {
  const qty = Number.isNaN(completeSum(lines, 'qty')) ? '-' : exactSum(lines, 'qty');
  return `${qty}/${moneyText(completeSum(lines, cost), '¥') || '-'}`;
}
