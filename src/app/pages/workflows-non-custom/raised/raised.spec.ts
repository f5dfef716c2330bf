import { openForm } from '../../../forms/testing';
import { raisedPage } from './raised';

const complete = {
  projectType: 29,
  payAim: '物业公司',
  isPersonal: '0',
  bankName: '工商银行',
  bankNo: '62',
  wFormRaisedDes: [{ amount: 5 }],
};

const open = (change: object) =>
  openForm(raisedPage, { forms: { ...complete, ...change }, isTitleShow: '创新：' });

it.each([
  [{}, ''],
  [{ payAim: '', bankName: '' }, '请选择付款对象!'],
  [{ bankNo: '' }, '请填写开户行账号!'],
  [{ isPersonal: true, bankName: '', bankNo: '' }, ''],
  [{ wFormRaisedDes: [] }, '请增加报销明细信息!'],
])('checks a payment with %o', async (change, complaint) => {
  const { page, said } = await open(change);
  expect(page.vaildForm()).toBe(!complaint);
  expect(said).toEqual(complaint ? [complaint] : []);
});

it.each([
  [{}, '0'],
  [{ isPersonal: '1' }, '1'],
  [{ isPersonal: true, is_personal: '' }, '1'],
  [{ isPersonal: '0', is_personal: '1' }, '1'],
])('sends %o on with is_personal %s', async (change, is_personal) => {
  const { page } = await open(change);
  expect(page['getFormParam']()).toMatchObject({ is_personal });
});

it.each([
  [{ projectType: '30' }, 'IT基础设施支持与维护服务区域扩展项目付款申请'],
  [{ projectType: 31 }, '创新：样机'],
  [{ projectType: 28 }, ''],
])('is named after %o', async (change, title) => {
  const { page } = await open(change);
  page.title = '样机';
  await page.ngOnInit();
  expect(page.title).toBe(title);
});
