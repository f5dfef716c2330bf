export interface Option {
  value: string;
  text: string;
  options?: Option[];
}

/** Choices whose values count up from a number. */
export const choices = (texts: string[], first = 0): Option[] =>
  texts.map((text, index) => ({ value: String(first + index), text }));

/** Some forms call an option's text its name. */
export const named = (options: Option[]) =>
  options.map(({ value, text: name }) => ({ value, name }));

export const textOf = (options: Option[], value: unknown): string =>
  options.find((option) => option.value === String(value))?.text ?? '';

/** 3 and "天" read "3天"; nothing reads as nothing. */
export const counted = (value: unknown, unit: string): string => (value ? `${value}${unit}` : '');
