import { firstMissing } from '../../../models/checks';
import { Renewal, demands } from './renewal';

it.each<[string | undefined, string, string, boolean, Renewal]>([
  ['请选择是否续签!', '0', '上级节点2', false, {}],
  ['请选择直接上级是否续签!', '2020', '总裁/董事长', true, {}],
  [undefined, '2020', '上级节点', true, { renewal: 'N' }],
  ['请选择是否续签完成!', '0', 'HR确认', true, { renewal: 'Y' }],
  [
    '请输入劳动合同期限开始时间!',
    '0',
    'HR确认',
    true,
    { renewal: 'Y', finished: '0', idtype: '2' },
  ],
  ['请选择计划离职时间!', '0', 'HR确认', true, { renewal: 'N' }],
  [undefined, '0', 'HR确认', false, { renewal: 'Y' }],
  [undefined, '2020', 'HR确认', true, { renewal: 'Y' }],
  ['请选择员工本人是否续签!', '2020', '员工本人', true, { renewal: 'Y' }],
  [undefined, '2020', '员工本人', false, {}],
  [undefined, '2031', '上级节点', true, {}],
  [undefined, '0', '', true, {}],
])('asks "%s"', (text, version, node, approves, record) => {
  expect(firstMissing(record, demands(version, node, approves))).toBe(text);
});
