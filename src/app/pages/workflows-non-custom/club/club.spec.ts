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
