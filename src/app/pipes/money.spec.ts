import { moneyText } from './money';
import { RMBPipe } from './rmb';

describe('money', () => {
  it.each([
    [1234567.891, '¥1,234,567.89'],
    ['999.995', '¥1,000.00'],
    ['1,200.00', '¥1,200.00'],
    [1.005, '¥1.01'],
    [-1.005, '-¥1.01'],
    [0.1 + 0.2, '¥0.30'],
    [-0.001, '¥0.00'],
    [0, '¥0.00'],
    ['', ''],
    [null, ''],
    [undefined, ''],
    [NaN, ''],
    ['abc', ''],
  ])('shows %s as "%s"', (value, text) => expect(moneyText(value, '¥')).toBe(text));
});

describe('RMB', () => {
  const money = new RMBPipe();

  it.each([
    ['1234567.891', '￥1,234,567.89'],
    ['1234.5', '￥1,234.50'],
    ['-123456.5', '￥-123,456.50'],
    ['1.999', '￥1.99'],
    ['0', '￥0.00'],
    [0, '￥.00'],
    [undefined, '￥.00'],
    ['abc', '￥abc.00'],
  ])('writes %s as %s', (value, text) => expect(money.transform(value)).toBe(text));

  it.each([
    ['￥1,234.50', '1234.50'],
    ['￥1,234.00', '1234'],
    ['￥1,234.05', '1234.05'],
    ['12.345', '12.34'],
    ['￥.00', ''],
    ['', ''],
  ])('reads %s as "%s"', (text, number) => expect(money.parse(text)).toBe(number));

  it('leaves the decimals out when none are asked for', () => {
    expect(money.transform('1234.56', 0)).toBe('￥1,234');
    expect(money.parse('￥1,234.56', 0)).toBe('1234');
  });
});
