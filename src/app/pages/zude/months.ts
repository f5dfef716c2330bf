import { dayText, two } from '../../models/local-time';

/** The months of a year as choices: "01" to "12". */
export const MONTH_OPTIONS = Array.from({ length: 12 }, (_, index) => {
  const value = two(index + 1);
  return { value, text: value };
});

/** Such as "2026-05". */
export const thisMonth = () => dayText(new Date()).slice(0, 7);
export const thisYear = () => thisMonth().slice(0, 4);
