/** The months of a year as choices: "01" to "12". */
export const MONTH_OPTIONS = Array.from({ length: 12 }, (_, index) => {
  const value = String(index + 1).padStart(2, '0');
  return { value, text: value };
});
