import { expect, it } from 'vitest';
import { firstMissing } from '../../../models/checks';
import { SETTINGS } from '../../../settings';
import { SHIPMENT_CHECKS, ShipmentForm, shippedLines } from './shipment-checks';

const line = (status: number | string, check = true, ISBJ = '') => ({
  ...{ nInoutlineId: 1, status, check, ISBJ },
});

const READY: ShipmentForm = {
  ...{ doc_type: 8, adr: '科苑路88号', shipper: '通联物流', hid: 20001845 },
  ...{ shipdate: '2022-09-06 14:03:05', trackno: 'TL_1-a', received: '' },
  ...{ showReturnAddr: false, return_address: '', isBj: false, lines: [line(2)] },
};
const { express, withoutNumber, other } = SETTINGS.carriers;
const EXPRESS = { hid: String(express), shipper: '迅达速运', received: '高志远' };
const EXPRESS_NUMBER = '跟踪单号必须为数字或横杠[12至32位],或者SF开头加数字或横杠[13至32位]!';
const ANY_NUMBER = '跟踪单号必须为数字,字母及横杠[1至32位]!';
const NO_LINES = '请勾选发货设备!';
const WHOLE = '此类型发货只能全部发货，请选择未发货商品重试！';

const complaint = (form: Partial<ShipmentForm>) =>
  firstMissing({ ...READY, ...form }, SHIPMENT_CHECKS);

it.each<[string, Partial<ShipmentForm>, string | undefined]>([
  ['a complete form', {}, undefined],
  ['the express carrier first', { ...EXPRESS, received: '', adr: '' }, '接收人未填写！'],
  ['no address', { adr: '', shipper: '' }, '收货地址未填写!'],
  ['no carrier', { shipper: '', hid: '', shipdate: '' }, '物流公司未填写!'],
  ['no date', { shipdate: '', trackno: '' }, '发货日期未填写!'],
  ['no number', { trackno: '', showReturnAddr: true }, '跟踪单号未填写!'],
  ['no return address', { showReturnAddr: true, trackno: '/' }, '退货地址未填写!'],
  ['a bad number before the lines', { trackno: 'a b', lines: [] }, ANY_NUMBER],
  ['the workshop', { doc_type: '5', shipper: 0, hid: 0, trackno: 'N/A' }, undefined],
  ['no tracking', { hid: String(withoutNumber), trackno: '---' }, undefined],
  ['dashes alone', { ...EXPRESS, trackno: '---' }, EXPRESS_NUMBER],
  ['another carrier', { shipper: other, trackno: '司机 张三/138' }, undefined],
  [
    'no choice of insurance',
    { isBj: true, lines: [line(2, true, '1'), line(2)] },
    '报价信息未填写!',
  ],
  [
    'no insurance for what stays',
    { isBj: true, lines: [line(2, true, '0'), line(2, false)] },
    undefined,
  ],
  ['nothing ticked', { lines: [line(2, false)] }, NO_LINES],
  ['only what can’t leave', { lines: [0, 1, 4, 3, 21].map((status) => line(status)) }, NO_LINES],
  ['a part of a sale', { lines: [line('2'), line(2, false)] }, undefined],
  ['a part of a return', { doc_type: '20', lines: [line('2'), line(2, false)] }, WHOLE],
  ['the rest of an exchange', { doc_type: 23, lines: [line(2), line(3, false)] }, undefined],
])('judges %s', (_name, form, expected) => {
  expect(complaint(form)).toBe(expected);
});

it('knows the tracking numbers of each carrier', () => {
  const fits = (form: Partial<ShipmentForm>, numbers: string[]) =>
    numbers.map((trackno) => !complaint({ ...form, trackno }));
  const digits = (count: number) => '1'.repeat(count);
  const good = [`SF${digits(13)}`, digits(12), digits(32), `SF${digits(31)}-`];
  const bad = [`SF${digits(12)}`, `sf${digits(13)}`, digits(11), digits(33), `SF${digits(33)}`];
  expect(fits(EXPRESS, good)).not.toContain(false);
  expect(fits(EXPRESS, bad)).not.toContain(true);
  expect(fits({}, ['A', 'a_B-9', 'x'.repeat(32)])).not.toContain(false);
  expect(fits({}, ['x'.repeat(33), 'a b', 'a/b', '单号1'])).not.toContain(true);
});

it('ships only ticked lines that are out of the warehouse', () => {
  const lines = [line('2'), line(2, false), line(3), line(0)];
  expect(shippedLines({ lines })).toEqual([lines[0]]);
});
