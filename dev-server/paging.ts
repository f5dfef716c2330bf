export interface Page<Row> {
  rows: Row[];
  totalCount: number;
}

export const startOf = (query: Record<string, string>): number =>
  Math.max(0, Math.trunc(Number(query['posStart'])) || 0);

/** The part of a list that a phone asks for with posStart and count. */
export function page<Row>(rows: Row[], query: Record<string, string>): Page<Row> {
  const start = startOf(query);
  const count = Math.max(1, Math.trunc(Number(query['count'])) || 20);
  return { rows: rows.slice(start, start + count), totalCount: rows.length };
}
