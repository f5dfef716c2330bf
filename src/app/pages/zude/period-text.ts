/** The months that a report covers, behind a title. */
export const periodText = (start: string, end: string) => (start ? `(${start}~${end})` : '');
