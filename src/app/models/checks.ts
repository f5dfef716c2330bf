import { FieldRight } from './flow';

/**
 * What a record must have, and what is said without it: the member's name, or a function that tells whether all is
 * well. With a column the row counts only while the user can change that column, also where they can't see it. The
 * user is led to the field whose caption the message holds, or else to the one named last.
 */
export type Check<Fields> = [
  what: (keyof Fields & string) | ((record: Fields) => unknown),
  message: string,
  column?: string,
  caption?: string,
];

/** What the first row that does not hold says, and of which field. The number 0 is missing, a typed "0" is not. */
export function firstComplaint<Fields extends object>(
  record: Fields,
  rows: Check<Fields>[],
  right?: (column: string) => FieldRight,
) {
  const open = (column?: string) => !column || !right || right(column).edit;
  const failing = rows.find(
    ([what, , column]) =>
      open(column) && !(typeof what === 'function' ? what(record) : record[what]),
  );
  if (!failing) return undefined;
  const [, message, , caption = message] = failing;
  return { message, caption };
}

/** Its message alone. */
export const firstMissing = <Fields extends object>(
  ...given: Parameters<typeof firstComplaint<Fields>>
) => firstComplaint(...given)?.message;
