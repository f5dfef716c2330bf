/** The amounts of all lines together, in plain floating point: what is shown of it is rounded. */
export function sumOf<Line extends object>(lines: Line[], member: keyof Line) {
  return lines.reduce((sum, line) => sum + (Number(line[member]) || 0), 0);
}

/** Invoices are counted in whole numbers. */
export function countOf<Line extends object>(lines: Line[], member: keyof Line) {
  return lines.reduce((sum, line) => sum + (Math.trunc(Number(line[member])) || 0), 0);
}
