import { linesOf } from './lines';

/** A code or an id: the servers send the same one now as a number, now as text. */
export type Code = number | string;

/** Whether two codes are the same; nothing and the empty text are, too. */
export function same(a: unknown, b: unknown) {
  return String(a ?? '') === String(b ?? '');
}

/** Whether there is a value at all: 0 is one, and a code, too. */
export const isThere = (value: unknown) => String(value ?? '') !== '';

/** To read where no option has the value any more: a text says something by itself, a bare code does not. */
export const textIn = (value: unknown) => (Number.isNaN(Number(value ?? '')) ? value : '');

/** Whether a flag is set; servers write it in several ways. */
export const isOn = (flag: unknown) => !['', '0', 'false', 'N'].includes(String(flag ?? ''));

/** Whether a flag has been taken back. One that is not there is neither on nor off. */
export const isOff = (flag: unknown) => isThere(flag) && !isOn(flag);

/** What a code stands for; empty when no option has it. Options may name their members otherwise. */
export function nameOf(
  code: unknown,
  options: object[] | null | undefined,
  value = 'value',
  text = 'text',
) {
  const rows = linesOf(options) as Record<string, unknown>[];
  return String(rows.find((row) => same(row[value], code))?.[text] ?? '');
}

/** The choice that most forms have somewhere. */
export const YES_NO = [
  { value: 'Y', text: '是' },
  { value: 'N', text: '否' },
];
