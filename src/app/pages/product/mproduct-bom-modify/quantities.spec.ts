import { complaintAbout } from './mproduct-bom-modify';

it.each([
  [2, 1, 1, '最大数量不能小于最小数量'],
  [1, 2, 3, '最大数量不能小于增量'],
  [1, 5, 2, '最大数必须为增量的倍数'],
  [1, 4, '', '最大数必须为增量的倍数'],
  ['0.1', '0.3', '0.1', '最大数必须为增量的倍数'],
  ['1', '1.5', '0.5', ''],
])('answers to %s to %s by %s', (bomqtymin, bomqtymax, bomqtyinc, complaint) => {
  expect(complaintAbout({ bomqtymin, bomqtymax, bomqtyinc })).toBe(complaint);
});
