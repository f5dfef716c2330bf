const two = (part: number) => String(part).padStart(2, '0');

export const dateText = (date: Date): string =>
  `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;

export const timeText = (date: Date): string =>
  `${dateText(date)} ${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`;

/** Whether a text is such a time. */
export const isTimeText = (text = ''): boolean => /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(text);

export function daysAfter(date: Date, days: number): Date {
  const later = new Date(date);
  later.setDate(later.getDate() + days);
  return later;
}
