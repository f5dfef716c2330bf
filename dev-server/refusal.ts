import type { Fields } from './types';

/** Refused with a text for the user; nothing has changed. */
export class Refusal extends Error {
  /** Some pages read more than the text: another `result`, or ids. */
  constructor(
    message: string,
    readonly more: Fields = {},
  ) {
    super(message);
  }
}
