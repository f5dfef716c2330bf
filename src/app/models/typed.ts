/** Chinese keyboards write digits as wide as letters, and a full stop for a point: "１２。5" is 12.5. */
export const halfWidth = (typed: string) => typed.normalize('NFKC').replaceAll('。', '.');

/** Without the blanks that keyboards add, and the invisible marks that phones copy. */
export const withoutBlanks = (typed: string) => typed.replace(/[\s\p{Cf}]/gu, '');

/** What was typed or pasted as a number, as the servers read it: "￥1,200." is "1200". "3-5" stays as it is. */
export const typedNumber = (typed: string) =>
  withoutBlanks(halfWidth(typed)).replace(/[,¥元]|\.$/g, '');

/** Of such a text: "3-5" is none. */
export const isNumber = (typed: string) => /^-?\d*\.?\d+$/.test(typed);

/** Enter ends composed letters, too, and is for nobody else then. Only its old code tells. */
export const isComposing = ({ keyCode }: KeyboardEvent) => keyCode === 229;
