import type { Fields } from '../../definition';

/** Members that a line must have, each with what is said without it. */
export type Required = Record<string, string>;

export const firstMissing = (lines: Fields[], required: Required): string | undefined =>
  lines
    .flatMap((line) => Object.entries(required).filter(([member]) => !line[member]))
    .map(([, message]) => message)[0];
