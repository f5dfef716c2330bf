/*
 * Tests the payment page for its two demands, the payment number and the asset numbers, and for
 * what switching the payee does to the bank account. The pages are opened through a shared helper
 * with a form and, where needed, the rights and the node.
 */
import { openForm } from '../../../forms/testing';
import { fixedassetspayPage } from './fixedassetspay';

/**
 * What a case passes as more is spread last, so it can replace isActiviti.
 */
const open = (forms: object, more: object = {}) =>
  openForm(fixedassetspayPage, { isActiviti: 'Y', forms, ...more });

const closed = [{ name: 'recordNum', view: true, edit: false }];
/**
 * The number column is closed here, so that a complaint can come only from the asset numbers.
 */
const numbering = { columnList: closed, instance: { note_name: '行政填写资产编号' } };
const lines = (...numbers: string[]) => ({
  wFormFixedassetsPayDes: numbers.map((fixeNumber) => ({ fixeNumber })),
});

// Null lacks a number, but an empty text passes. Asset numbers are demanded at the numbering node
// alone, and there a single empty one among several is enough to refuse.
it.each([
  [{ record_num: null }, {}, '请生成报销单号！'],
  [{ record_num: '' }, {}, ''],
  [{ record_num: null }, { columnList: closed }, ''],
  [{ record_num: null }, { isActiviti: 'N' }, ''],
  [lines('ZC-1', ''), numbering, '请填写资产编号！'],
  [lines('ZC-1', 'ZC-2'), numbering, ''],
  [lines(''), { columnList: closed }, ''],
])('checks a payment (%#)', async (forms, node, complaint) => {
  const { page, said } = await open(forms, node);
  expect(page.vaildForm()).toBe(!complaint);
  expect(said).toEqual(complaint ? [complaint] : []);
});

it('forgets the bank account whenever the payee changes', async () => {
  const account = { bankName: '工商银行', bankNo: '62', cbPartnerId: 7, cbankeListId: 8 };
  const none = { bankName: '', bankNo: '', cbPartnerId: null, cbankeListId: null };
  const { page } = await open(
    { isPersonal: 'Y', payAim: '张伟', ...account },
    { instance: { proposername: '李娜' } },
  );
  // Loading must leave a stored payee and account alone; only a switch clears them.
  expect(page.forms).toMatchObject({ payAim: '张伟', ...account });
  page.toggleIsPerson('N');
  expect(page.forms).toMatchObject({ isPersonal: 'N', payAim: '', ...none });
  // Going back to "Y" does not restore 张伟: the payee becomes the proposer, and the account stays
  // empty.
  page.toggleIsPerson('Y');
  expect(page.forms).toMatchObject({ isPersonal: 'Y', payAim: '李娜', ...none });
});
