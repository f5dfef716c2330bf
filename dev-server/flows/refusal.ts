/** Refused with a text for the user; nothing has changed. */
export class Refusal extends Error {}
