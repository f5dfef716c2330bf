import { Injectable, Pipe, PipeTransform } from '@angular/core';

const PREFIX = '￥';
const DECIMAL_SEPARATOR = '.';
const THOUSANDS_SEPARATOR = ',';
const PADDING = '000000';

/** The yuan text of money fields, and back. Cuts decimals where `money` rounds them. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'RMB' })
export class RMBPipe implements PipeTransform {
  transform(value: unknown, decimals = 2) {
    const [whole, fraction = ''] = String(value || '').split(DECIMAL_SEPARATOR);
    const grouped = whole.replace(/\B(?=(\d{3})+$)/g, THOUSANDS_SEPARATOR);
    return PREFIX + grouped + this.decimals(fraction, decimals);
  }

  parse(text: string | null | undefined, decimals = 2) {
    const [whole, fraction = ''] = (text ?? '').replace(PREFIX, '').split(DECIMAL_SEPARATOR);
    const hasCents = parseInt(fraction, 10) > 0;
    const digits = whole.replaceAll(THOUSANDS_SEPARATOR, '');
    return digits + (hasCents ? this.decimals(fraction, decimals) : '');
  }

  private decimals(fraction: string, count: number) {
    return count > 0 ? DECIMAL_SEPARATOR + (fraction + PADDING).slice(0, count) : '';
  }
}
