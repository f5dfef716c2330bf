import type { Fields } from './types';

export const isRecord = (value: unknown): value is Fields =>
  !!value && typeof value === 'object' && !Array.isArray(value);

/** The records of a list that somebody has sent: whatever else stands in its place counts as none. */
export const recordsIn = (list: unknown): Fields[] =>
  Array.isArray(list) ? list.filter(isRecord) : [];

/** What a table says of a key that somebody has sent, which may be any text. */
export const entryOf = <Value>(table: Record<string, Value>, key: unknown): Value | undefined =>
  Object.hasOwn(table, String(key)) ? table[String(key)] : undefined;
