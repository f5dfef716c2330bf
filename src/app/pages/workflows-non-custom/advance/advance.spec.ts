import { TestBed } from '@angular/core/testing';
import { FlowActions } from '../../../forms/flow-actions';
import { openForm } from '../../../forms/testing';
import { advancePage } from './advance';

const open = (column: string, forms: object) =>
  openForm(advancePage, { forms, columnList: [{ name: column, view: true, edit: true }] });

const repaid = (...amounts: unknown[]) => amounts.map((amount) => ({ amount }));

it.each([
  ['amount', { amount: '0' }, '暂支金额不能为空!'],
  ['amount', { amount: '0.1' }, ''],
  ['reason', { reason: null }, '暂支事由不能为空!'],
  ['RETURN_TIME', { returnTime: '' }, '请选择归还时间!'],
  ['RETURN_TIME', { returnTime: '0' }, ''],
  ['bao_xiao_dan_hao', { recordNum: '' }, '报销单号不能为空!'],
])('with %s open, checks %o', async (column, forms, complaint) => {
  const { page, said } = await open(column, forms);
  expect(page.vaildForm()).toBe(!complaint);
  expect(said).toEqual(complaint ? [complaint] : []);
});

it.each([
  ['100.10', repaid('99.90', '0.20'), 100.1, true],
  ['1,200.00', repaid('1,000.00', 200), 1200, true],
  [100.1, repaid('100.09'), 100.09, false],
  ['16777217', repaid('16777217'), 16777217, true],
  ['5', undefined, 0, false],
  ['1000元', undefined, 0, false],
])('an advance of %s is closed by %o', async (amount, wFormAdvanceFeeDeList, total, closed) => {
  const { page, said } = await open('trRemimburMark', { amount, wFormAdvanceFeeDeList });
  expect([page.total, page.vaildForm()]).toEqual([total, closed]);
  expect(said).toEqual(closed ? [] : ['暂支金额与回款合计金额不等，请修改']);
});

it.each([
  ['without a record', { forms: null, action: [{ name: 'save' }] }, '流程加载失败', []],
  ['without rights and history', { columnList: {}, action: '' }, '', []],
  [
    'with a button that nobody knows',
    { action: [{ name: 'save' }, { name: 'js_back' }] },
    '',
    ['保存'],
  ],
])('opens %s', async (_name, info, failure, actions) => {
  const { page } = await openForm(advancePage, {
    instance: { wFlowNoteoperList: {} },
    forms: {},
    ...info,
  });
  expect(page.actions.map(({ text }) => text)).toEqual(actions);
  expect(TestBed.inject(FlowActions).record?.failure).toBe(failure);
  expect(page.vaildForm()).toBe(true);
});
