import { lineTotal } from './subform-outbuy-pay';

it.each([
  ['3', '0.1', 0.3],
  ['0', '12.5', 0],
  ['', '12.5', ''],
  ['3', '', ''],
])('works out %s pieces at %s', (quantity, price, total) =>
  expect(lineTotal(quantity, price)).toBe(total),
);
