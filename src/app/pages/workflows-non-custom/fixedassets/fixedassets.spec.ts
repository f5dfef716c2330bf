import { openForm } from '../../../forms/testing';
import { fixedassetsPage } from './fixedassets';

const line = (total?: unknown) => ({
  specifications: 'E14',
  qty: 1,
  ...(total !== undefined && { total }),
});

const complete = {
  type: '1',
  etc_date: '2024-03-05 00:00:00',
  receiveby: '王芳',
  receivephone: '021',
  receiveaddr: '三楼',
  reason: '新工位',
  advice: '同款',
  wFormFixedassetsDeList: [line(5)],
  wFormFixedassetsOrderList: [line(5)],
};

const open = (forms: object, more: object = {}) =>
  openForm(fixedassetsPage, { isActiviti: 'Y', forms, ...more });

const closed = [{ name: 'tableOrderMark', view: true, edit: false }];

it.each([
  [{}, {}, ''],
  [{ type: '', advice: '' }, {}, '请选择采购类型!'],
  [{ etc_date: '' }, {}, '请选择期望交付时间!'],
  [{ advice: '' }, { columnList: closed }, '请输入采购建议!'],
  [{ wFormFixedassetsDeList: '' }, {}, '请增加请购明细信息!'],
  [{ wFormFixedassetsOrderList: [] }, {}, '请增加订单明细信息!'],
  [{ wFormFixedassetsOrderList: [] }, { columnList: closed }, ''],
])('checks a request with %o at a node with %o', async (change, node, complaint) => {
  const { page, said } = await open({ ...complete, ...change }, node);
  expect(page.vaildForm()).toBe(!complaint);
  expect(said).toEqual(complaint ? [complaint] : []);
});

it.each([
  ['部门经理审批', {}, ''],
  ['采购部确认', { companyId: '1', kavSum: '12abc', kavConfigure: '两台' }, ''],
  ['采购部确认', { companyId: '1', kavSum: 'abc' }, '总部采购金额必填'],
  ['采购部确认', { kavSum: '' }, '地方行政归属必填'],
])('checks a request of earlier years at %s', async (nodename, forms, complaint) => {
  const { page, said } = await open(forms, { isActiviti: 'N', nodename });
  page.vaildForm();
  expect(said).toEqual(complaint ? [complaint] : []);
});

it.each([
  [[line(0.1), line('0.2')], 0.1 + 0.2],
  [[], 0],
  [[line(5), line()], 800],
])(
  'takes the budget from lines that all have a total (%#)',
  async (wFormFixedassetsDeList, sum) => {
    const { page } = await open({ costSum: 800, wFormFixedassetsDeList });
    expect(page.forms!.costSum).toBe(sum);
  },
);
