import Big from 'big.js';

/** An exact amount; texts that are no number count as nothing. */
export function amount(value: unknown): Big {
  try {
    return new Big(String(value).replaceAll(',', ''));
  } catch {
    return new Big(0);
  }
}

export const sum = (amounts: unknown[]): Big =>
  amounts.reduce<Big>((total, one) => total.plus(amount(one)), new Big(0));

/** Whole cents, as a plain number for replies that the phone goes on counting with. */
export const cents = (value: Big): number => value.round(2).toNumber();

/** 1234.5 reads "1,234.50". */
export const grouped = (value: unknown): string =>
  amount(value)
    .toFixed(2)
    .replace(/\B(?=(\d{3})+\.)/g, ',');

/** 1234.5 reads "1,234.50元"; nothing reads as nothing. */
export const yuan = (value: unknown, before = ''): string =>
  amount(value).eq(0) ? '' : `${before}${grouped(value)}元`;

/** 1 of 3 reads "33.33%"; a share of nothing is empty. */
export const share = (part: Big, whole: Big): string =>
  whole.eq(0) ? '' : `${part.div(whole).times(100).round(2)}%`;

/** What is wrong with a claim of money whose total has to be that of its lines. */
export function totalComplaint(lines: unknown[], total: unknown): string | undefined {
  if (!lines.length) return '请填写费用明细';
  return sum(lines).round(2).eq(amount(total).round(2)) ? undefined : '合计金额与明细不符，请核对';
}

/** What is wrong with lines of which each has to name an amount. */
export const lineComplaint = (lines: unknown[]): string | undefined =>
  lines.some((line) => amount(line).eq(0)) ? '明细金额不能为0，请修改' : undefined;
