import { openForm } from '../../../forms/testing';
import { sharePayPage } from './sharePay';

const complete = {
  payWay: '1',
  payDate: '2024-03-05',
  invoiceDelivery: '1',
  invoice_title: '0',
  is_personal: '0',
  payaim: '物业公司',
  bankname: '工商银行',
  bankno: '62',
  remark: '物业费',
  wFormSharePayAppDeList: [{ divisionId: 1, pay: 5, remark: '' }],
};

const open = (change: object) => openForm(sharePayPage, { forms: { ...complete, ...change } });

it.each([
  [{}, []],
  // The first title of all, as a number.
  [{ invoice_title: 0 }, []],
  [{ invoice_title: null }, ['请选择发票抬头!']],
  [{ payWay: '', remark: '' }, ['请选择付款方式!']],
  [{ remark: '', bankname: '' }, ['请填写付款说明!']],
  [{ bankno: '' }, ['请填写开户行账号!']],
  // A person's account is known elsewhere.
  [{ is_personal: 1, bankname: '', bankno: '' }, []],
  [{ wFormSharePayAppDeList: [] }, ['请增加报销明细信息!']],
])('checks a payment with %o', async (change, complaints) => {
  const { page, said } = await open(change);
  expect(page.vaildForm()).toBe(!complaints.length);
  expect(said).toEqual(complaints);
});

it('asks for one cost type as long as the payment came with one', async () => {
  const { page, said } = await open({ costType: '2' });
  page.forms!.costType = '';
  expect([page.isOldFlow, page.vaildForm()]).toEqual([true, false]);
  expect(said).toEqual(['请选择费用类型!']);
});

it('pays the applicant, or an account that is still to be chosen', async () => {
  const { page } = await open({});
  page.instance!.proposername = '张伟';
  page.payPersonally('1');
  expect(page.forms).toMatchObject({ payaim: '张伟', bankname: '', bankno: '' });
  page.forms!.bankno = '63';
  page.payPersonally('0');
  expect(page.forms).toMatchObject({ is_personal: '0', payaim: '', bankno: '63' });
});
