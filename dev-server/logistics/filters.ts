/** What a value of the query asks of a record. */
export type Filters<Row> = Record<string, (row: Row, value: string) => boolean>;

export const contains = (whole: string, part: string): boolean =>
  whole.toUpperCase().includes(part.trim().toUpperCase());

/** The rows that fit every value of the query; an empty one stands for any. */
export function fitting<Row>(
  rows: Row[],
  filters: Filters<Row>,
  query: Record<string, string>,
): Row[] {
  const set = Object.entries(filters).filter(([name]) => query[name]);
  return rows.filter((row) => set.every(([name, fits]) => fits(row, query[name])));
}
