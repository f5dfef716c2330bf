/*
 * Runs `firstMissing` on one small set of checks, with and without the right to edit.
 */
import { Check, firstMissing } from './checks';

interface Payment {
  payee?: string;
  pay?: number | string;
  from?: string;
  to?: string;
}

/**
 * Only the payee row names a column, so it alone is skipped when `edit` is false. Without dates
 * the last row compares '' <= '' and holds.
 */
const CHECKS: Check<Payment>[] = [
  ['payee', '请选择付款对象!', 'PAYAIM'],
  ['pay', '请填写付款金额!'],
  [({ from = '', to = '' }) => from <= to, '结束时间必须大于开始时间!'],
];

it.each<[string, Payment, boolean, string | undefined]>([
  ['the first one missing', {}, true, '请选择付款对象!'],
  ['nothing of what is locked', {}, false, '请填写付款金额!'],
  ['the number 0', { payee: 'A', pay: 0 }, true, '请填写付款金额!'],
  ['no typed 0', { payee: 'A', pay: '0' }, true, undefined],
  [
    'what a function finds',
    { pay: 1, from: '2026-02', to: '2026-01' },
    false,
    '结束时间必须大于开始时间!',
  ],
])('tells %s', (_case, record, edit, message) => {
  expect(firstMissing(record, CHECKS, () => ({ view: true, edit }))).toBe(message);
});
