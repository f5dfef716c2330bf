export const two = (part: number | string) => String(part).padStart(2, '0');

/** The local day, as the servers write it: 2022-03-05. */
export function dayText(date: Date) {
  return [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-');
}
