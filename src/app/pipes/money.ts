import { Pipe, PipeTransform } from '@angular/core';
import Big from 'big.js';
import { amountIn, plainAmount } from '../models/amounts';

const grouped = (whole: string) => whole.replace(/\B(?=(\d{3})+$)/g, ',');

/** Any number as it is, but long ones with commas. A year has none, nor has a phone's number. */
export const numberText = (value: unknown) =>
  String(plainAmount(value) ?? '').replace(/^-?\d{5,10}(?!\d)/, grouped);

/** An amount as forms show it: -1234.5 is -￥1,234.50. Totals have the narrow sign. What is no amount shows nothing. */
export function moneyText(value: unknown, sign = '￥'): string {
  const number = amountIn(value);
  if (!String(value ?? '').trim() || !Number.isFinite(number)) return '';
  const amount = new Big(number);
  const [whole, cents] = amount.abs().toFixed(2, Big.roundHalfUp).split('.');
  const negative = amount.lt(0) && /[1-9]/.test(whole + cents);
  return `${negative ? '-' : ''}${sign}${grouped(whole)}.${cents}`;
}

@Pipe({ name: 'money' })
export class MoneyPipe implements PipeTransform {
  readonly transform = moneyText;
}
