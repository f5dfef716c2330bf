import { ZudePartInfo } from '../../../models/service/part';
import { chooseType, isOffered, missingOf, takesSn } from './return-types';

const received = {
  zude_lgstcs_part_id: 1,
  part_received: 'HPSU-750',
  part_received_sn: 'SN1',
  rec_product_id: 7,
};
const other = { part_returned: 'HFAN-48', part_returned_sn: '', rtn_product_id: 8 };
const asReceived = { part_returned: 'HPSU-750', part_returned_sn: 'SN1', rtn_product_id: 7 };
const nothing = { part_returned: '', part_returned_sn: '', rtn_product_id: '' };

it.each([
  [100342, asReceived, '', false],
  ['100343', nothing, '没有填写预返件PN', true],
  [100344, asReceived, '', false],
  [100345, other, '没有填写预返件SN', true],
  [100346, nothing, '', false],
  [100682, asReceived, '', false],
  ['100683', other, '没有填写预返件SN', true],
  [101022, nothing, '', true],
  [999, other, '', false],
])('knows what type %s makes of the returned part', (type, returned, missing, typedSn) => {
  const part: ZudePartInfo = { ...received, ...other };
  expect(missingOf(part)).toBe('请选择预返件类型');
  chooseType(part, type);
  expect(part).toMatchObject(returned);
  expect(missingOf(part)).toBe(missing);
  expect(takesSn(part)).toBe(typedSn);
});

it('offers fewer types for a part with others inside it', () => {
  const whole = { ...received, partInfo: [received] };
  const types = [100342, 100343, 100344, 100345, 100346, 100682, 100683, 101022, 999];
  expect(types.filter((id) => isOffered(id, whole))).toEqual([100342, 100343, 100344, 100346]);
  expect(types.every((id) => isOffered(id, received))).toBe(true);
});
