import { expect, test, type Page } from '@playwright/test';
import { dayText, now } from '../dev-server/time';
import {
  deleteLine,
  answer,
  choose,
  decide,
  expectPayment,
  footerButton,
  heldFlow,
  lastRequest,
  openFlow,
  startFlow,
  twoPeople,
} from './flow-steps';
import { signIn } from './support';

const lines = (page: Page) => page.locator('page-workflow-common swipe-row');
const back = (editor: string) => `${editor} back-arrow`;

test('a reimbursement is written line by line and approved to the end', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  const editor = page.locator('page-subform-outlay');
  const add = page.getByRole('button', { name: '新增' });
  const save = editor.getByRole('button', { name: '保存' });
  await startFlow(page, '财务流程', '日常费用报销');

  await test.step('an untouched new line is none', async () => {
    await add.click();
    await page.locator(back('page-subform-outlay')).click();
    await expect(editor).toHaveCount(0);
    await expect(lines(page)).toHaveCount(0);
  });

  await test.step('a line needs all its values', async () => {
    await add.click();
    await save.click();
    await expect(editor.locator('flow-row.error')).toHaveCount(5);
    await page.getByLabel('项目号', { exact: true }).click();
    await page.getByRole('radio', { name: 'Z1001' }).click();
    await page.getByRole('tab', { name: '销售机会' }).click();
    await page.getByRole('radio', { name: 'XS3001' }).click();
    await page.getByRole('button', { name: '确认' }).click();
    await choose(page, '报销类型', '交通费用');
    await page.getByLabel('报销金额').fill('100.10');
    await page.getByLabel('发票数量').fill('2');
    await page.getByLabel('备注').fill('出租车');
    await expect(page.getByLabel('报销金额')).toHaveValue('￥100.10');
    await expect(editor.locator('flow-row.error')).toHaveCount(0);
    await save.click();
    await expect(editor).toHaveCount(0);
    await expect(lines(page)).toContainText('交通费用');
    await expect(lines(page)).toContainText('XS3001');
    await expect(lines(page)).toContainText('￥100.10');
    await expect(lines(page)).toContainText('报销额度:500');
  });

  await test.step('changes that are given up leave the line as it was', async () => {
    await lines(page).click();
    await page.getByLabel('报销金额').click();
    await page.getByLabel('报销金额').fill('7');
    await page.locator(back('page-subform-outlay')).click();
    await answer(page, '当前信息未保存,是否放弃修改?', '继续');
    await page.locator(back('page-subform-outlay')).click();
    await answer(page, '当前信息未保存,是否放弃修改?', '放弃');
    await expect(editor).toHaveCount(0);
    await expect(lines(page)).toContainText('￥100.10');
  });

  await test.step('amounts add up to the cent', async () => {
    await add.click();
    await page.getByLabel('项目号', { exact: true }).click();
    await page.getByRole('radio', { name: 'Z1002' }).click();
    await page.getByRole('button', { name: '确认' }).click();
    await choose(page, '报销类型', '业务招待费用');
    await page.getByLabel('报销金额').fill('1200.20');
    await page.getByLabel('发票数量').fill('1');
    await page.getByLabel('备注').fill('项目组工作餐');
    await save.click();
    await expect(editor).toHaveCount(0);
    await expect(page.getByText('¥1,300.30')).toBeVisible();
  });

  await footerButton(page, '提交').click();
  await answer(page, '请生成报销单号！', '确定');
  await page.getByRole('button', { name: '生成报销单号' }).click();
  await expect(page.getByLabel('报销单号')).not.toHaveValue('');
  await decide(page, '提交', '请审批');

  const { body } = await lastRequest(page, applicant, 'outlay/submit');
  expect(body).toMatchObject({ forms: { qyt_count: 3, istp: 'N' }, reviewresult: '请审批' });
  expect((body as { forms: { money_count: number } }).forms.money_count).toBeCloseTo(1300.3, 6);

  await signIn(page, approver);
  await page.locator('page-workflow-list .flow').click();
  await expect(page.getByText('¥1,300.30')).toBeVisible();
  await expect(add).toBeHidden();
  await lines(page).first().click();
  await expect(editor).toContainText('￥100.10');
  await expect(save).toBeHidden();
  await page.locator(back('page-subform-outlay')).click();
  const { query } = await lastRequest(page, approver, 'outlay/show');
  await decide(page, '提交', '同意');
  await openFlow(page, '财务部审核');
  await decide(page, '提交', '已核对');
  await openFlow(page, '已结束', '已关闭');
  await expect(page.getByText('¥1,300.30')).toBeVisible();
  const flow = await heldFlow(page, query['w_flow_instance_id']);
  expect(flow.ended).toBe('已结束');
  expect(flow.entries.map(({ opinion }) => opinion)).toEqual(['请审批', '同意', '已核对']);
  expect(flow.content.form['wFormOutlayDetailList']).toMatchObject([
    { type: '1', project_num: 'XS3001', outlay_money: '100.10', outlay_qty: 2 },
    { type: '0', project_num: 'Z1002', outlay_money: '1200.20', outlay_qty: 1 },
  ]);
});

/** A claim of this account that no screen has seen. */
async function post(page: Page, action: 'save' | 'submit', forms: object) {
  const token = await page.evaluate(() => JSON.parse(localStorage['zivarovu.dive4_token']));
  const headers = { Authorization: `Bearer ${token}` };
  const api = '/dive4/api/v1/workflow/outlay';
  const query = { w_flow_definite_id: 2, status: 'new' };
  const blank = await page.request.get(`${api}/show`, { headers, params: query });
  const data = { ...(await blank.json()), forms, oper: action === 'submit' ? 1 : undefined };
  const reply = await page.request.post(`${api}/${action}`, { headers, data });
  expect(await reply.json()).toMatchObject({ result: 1 });
}

test('a claim that breaks a rule is told which, until it keeps them all', async ({ page }) => {
  await twoPeople(page);
  const today = dayText(now());
  const monthsAgo = (months: number) => {
    const date = new Date(`${today.slice(0, 7)}-15`);
    date.setMonth(date.getMonth() - months);
    return date.toISOString().slice(0, 10);
  };
  const line = (outlay_type: string, outlay_money: string, outlay_date = today) => ({
    outlay_date,
    outlay_type,
    outlay_money,
    outlay_qty: 1,
  });
  await post(page, 'submit', {
    outlay_num: 'BX1',
    money_count: 348,
    wFormOutlayDetailList: [line('1', '250'), line('2', '98')],
  });
  const month = today.slice(0, 7);
  const broken: [object, string][] = [
    [line('1', '1', monthsAgo(36)), `${monthsAgo(36).slice(0, 7)}报销额度未维护`],
    [
      line('1', '1', monthsAgo(18)),
      `${monthsAgo(18).slice(0, 7)}交通费报销方式是并入薪酬，不能再提交流程报销`,
    ],
    [line('1', '500.01'), `${month}交通费用报销额度超额`],
    [line('2', '150.01'), `${month}通讯费用报销额度超额`],
    [line('2', '20'), `${month}通讯费存在多条记录。请合并到一条记录中提交。`],
    [line('2', '30'), `${month}的费用已在`],
    [line('1', '250.01'), `${month}交通费累计500.01元，超过每月额度500元`],
  ];
  const wFormOutlayDetailList = [...broken.map(([one]) => one), line('4', '60')];
  await post(page, 'save', { money_count: 0, wFormOutlayDetailList });

  await page.reload();
  await page.locator('page-workflow-list .flow').click();
  await footerButton(page, '提交').click();
  await answer(page, '请生成报销单号！', '确定');
  await page.getByRole('button', { name: '生成报销单号' }).click();
  await expect(page.getByLabel('报销单号')).not.toHaveValue('');
  for (const [, complaint] of broken) {
    const left = await lines(page).count();
    await footerButton(page, '提交').click();
    await answer(page, complaint, '确定');
    await deleteLine(lines(page).first());
    await expect(lines(page)).toHaveCount(left - 1);
  }
  await decide(page, '提交');
  await expect(page.locator('page-workflow-list .flow')).toHaveCount(0);
});

test('a division pays for its projects', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  const form = page.locator('page-workflow-common');
  const editor = page.locator('page-department-pay-detail');
  const marked = form.locator('flow-row.error');
  // A form that is open, as a server may write it, too.
  const { username } = applicant;
  await page.request.post('/control/faults', {
    data: { path: '/dive4/api/v1/workflow/deptpay/show', username, patch: { readonly: '0' } },
  });
  await startFlow(page, '财务流程', '事业部及中心费用付款流程');

  const addLine = async (project: string, type: string, pay: string) => {
    await page.getByRole('button', { name: '新增' }).click();
    await editor.getByLabel('项目号', { exact: true }).click();
    await page.getByRole('radio', { name: project }).click();
    await page.getByRole('button', { name: '确认' }).click();
    await choose(page, '费用类型', type);
    await editor.getByLabel('付款金额').fill(pay);
    await editor.getByLabel('发票数量').fill('1');
    await editor.getByRole('button', { name: '保存' }).click();
    await expect(editor).toHaveCount(0);
  };

  await test.step('the lines of a payment share their project', async () => {
    await addLine('Z1001', '项目费用', '100.50');
    await addLine('Z0000', '办公费用', '0.1');
    await addLine('Z1002', '会议培训', '200.25');
    await expect(lines(page)).toContainText(['Z1002', 'Z0000', 'Z1002']);
    await expect(form.getByText('¥300.85')).toBeVisible();
  });

  await test.step('a new line that is given up is none', async () => {
    await page.getByRole('button', { name: '新增' }).click();
    await editor.getByLabel('付款金额').fill('5');
    await page.locator(back('page-department-pay-detail')).click();
    await answer(page, '当前信息未保存,是否放弃修改?', '放弃');
    await expect(lines(page)).toHaveCount(3);
  });

  await test.step('a company needs its bank, a person does not', async () => {
    await footerButton(page, '提交').click();
    await expect(marked).toContainText([
      '费用类型',
      '付款方式',
      '付款对象',
      '开户行',
      '开户行账号',
    ]);
    await form.getByLabel('付款对象', { exact: true }).click();
    await page.getByRole('radio').first().click();
    await page.getByRole('button', { name: '确认' }).click();
    await expect(page.getByLabel('开户行账号')).not.toHaveValue('');
    await expect(marked).toContainText(['费用类型', '付款方式']);
    await form.getByRole('switch', { name: '付款对象为个人' }).first().click();
    await expect(page.getByLabel('付款对象', { exact: true })).toHaveValue(applicant.person.name);
    await choose(page, '费用类型', '项目成本');
    await choose(page, '付款方式', '电汇');
    await expect(marked).toHaveCount(0);
  });
  await decide(page, '提交', '请审批');

  await signIn(page, approver);
  await page.locator('page-workflow-list .flow').click();
  await expect(form.getByText('¥300.85')).toBeVisible();
  const { query } = await lastRequest(page, approver, 'deptpay/show');
  await decide(page, '提交', '同意');
  await openFlow(page, '财务部付款');
  await decide(page, '提交', '已付款');
  await openFlow(page, '已结束', '已关闭');
  const id = query['w_flow_instance_id'];
  await expectPayment(page, id, '300.75');
  const flow = await heldFlow(page, id);
  expect(flow.ended).toBe('已结束');
  expect(flow.entries.map(({ opinion }) => opinion)).toEqual(['请审批', '同意', '已付款']);
  const { pay, ...held } = flow.content.form;
  expect(pay).toBeCloseTo(300.85, 6);
  expect(held).toMatchObject({
    is_personal: 'Y',
    payaim: applicant.person.name,
    cb_partner_id: '',
    bankno: '',
    payinvoice: 3,
    wFormDeptPayDeList: [{ pay: '100.50' }, { pay: '0.1' }, { pay: '200.25' }],
  });
});
