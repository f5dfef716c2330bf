import { TestBed } from '@angular/core/testing';
import { FlowActions } from '../../../forms/flow-actions';
import { openForm } from '../../../forms/testing';
import { clubAppPage } from './clubApp';
import { clubAppPayPage } from './clubAppPay';

it.each([
  ['ACTIVITY_MONEY', {}, ''],
  ['reason', {}, '暂支事由不能为空!'],
  ['amount', { amount: '0' }, '暂支金额不能为空!'],
  ['trRemimburMark', {}, ''],
  ['trRemimburMark', { amount: '5' }, '暂支金额与回款合计金额不等，请修改'],
])('with %s open, checks an activity with %o', async (name, forms, complaint) => {
  const columnList = [{ name, view: true, edit: true }];
  const { page, said } = await openForm(clubAppPage, { forms, columnList });
  expect(page.vaildForm()).toBe(!complaint);
  expect(said).toEqual(complaint ? [complaint] : []);
});

it.each([
  [0, true],
  ['0', true],
  [false, true],
  [1, false],
  ['', false],
  [undefined, false],
])('has the lines of a payment deleted where readonly is %o: %s', async (readonly, canRemove) => {
  const { page } = await openForm(clubAppPayPage, { forms: {}, readonly });
  expect(page.canRemove).toBe(canRemove);
});

it('can be sent back, but not approved, without a number that its holder may give and cannot see', async () => {
  const columnList = [{ name: 'RECORD_NUM', view: false, edit: true }];
  const { page, said } = await openForm(clubAppPayPage, { forms: {}, columnList });
  const flowActions = TestBed.inject(FlowActions);
  const send = vi.fn(async () => undefined);
  Object.assign(flowActions, { askOpinion: async () => '请补充', send });
  await page.doAction('批准');
  expect(said).toEqual(['报销单号不能为空!']);
  expect(send).not.toHaveBeenCalled();
  await page.doAction('回退');
  expect(send).toHaveBeenCalledOnce();
});
