import { expect, test, type Page } from '@playwright/test';
import {
  answer,
  choose,
  decide,
  footerButton,
  chooseColleague,
  heldFlow,
  lastRequest,
  openFlow,
  pendingFlows,
  requests,
  startFlow,
  twoPeople,
} from './flow-steps';
import { signIn } from './support';

const say = (page: Page, text: string) => answer(page, text, '确定');

const row = (page: Page, caption: string) =>
  page.locator('flow-row').filter({ has: page.getByText(caption, { exact: true }) });

const entry = (page: Page, caption: string) =>
  page.locator('flow-link').filter({ has: page.getByText(caption, { exact: true }) });

const RED = 'rgb(200, 40, 28)';

/** A flow of somebody else's at a node, opened by whoever decides on it. */
async function open(page: Page, id: number, node: string, form = {}) {
  const { applicant, approver } = await twoPeople(page);
  const [flow] = await pendingFlows(page, approver, {
    id,
    node,
    form,
    applicant: applicant.username,
  });
  await signIn(page, approver);
  await openFlow(page, node);
  return { applicant, approver, id: flow.id };
}

const formOf = async (page: Page, id: unknown) => (await heldFlow(page, id)).content.form;

test('a project gets its numbers, and the general manager decides', async ({ page }) => {
  const { id } = await open(page, 1, '总部商务');
  await footerButton(page, '批准').click();
  await page.getByRole('button', { name: '确认', exact: true }).click();
  await say(page, '请生成项目号!');
  const faulty = { path: '/dive4/api/v1/workflow/contract/getAUTO_N_CONTRACT_NUM', status: 500 };
  await page.request.post('/control/faults', { data: faulty });
  for (const button of ['生成项目号', '生成合同号']) await page.getByText(button).click();
  await expect(page.getByText('抱歉,合同号生成失败，请重新生成！')).toBeVisible();
  await page.getByText('生成合同号').click();
  await expect(page.getByLabel('合同号')).toHaveValue(/^HT/);
  await page.getByLabel('客户编码').fill('KH6002');
  await footerButton(page, '保存').click();
  await say(page, '保存成功');
  await decide(page, '批准');
  expect(await formOf(page, id)).toMatchObject({ customer_name: '江南地铁' });

  await openFlow(page, '总经理审批');
  await expect(row(page, '项目号')).toContainText(/Z\d+/);
  await expect(row(page, '项目号').locator('input')).toHaveCount(0);
  await decide(page, '项目取消', '不做了');
  expect(await heldFlow(page, id)).toMatchObject({ ended: '已取消' });
});

test('a change shows in red what it alters, and what was agreed before', async ({ page }) => {
  const { approver } = await open(page, 12, '总经理审批');
  const red = (caption: string) =>
    expect(row(page, caption).locator('.text')).toHaveCSS('color', RED);
  await red('合同金额');
  await red('合同终止日期');
  await expect(row(page, '服务区域').locator('.label')).toHaveCSS('color', RED);
  await expect(row(page, 'GP值').locator('.text')).not.toHaveCSS('color', RED);
  await expect(entry(page, '折扣信息').locator('.label')).toHaveCSS('color', RED);
  await expect(entry(page, '项目人员相关').locator('.label')).not.toHaveCSS('color', RED);
  const now = await row(page, '合同金额').locator('.text').innerText();

  await page.getByRole('button', { name: '原内容' }).click();
  const before = page.locator('page-project');
  await expect(before.locator('ion-title')).toHaveText('原内容');
  await expect(before.locator('flow-row').filter({ hasText: '合同金额' })).not.toContainText(now);
  await expect(before.locator('ion-footer')).toHaveCount(0);
  await before.getByRole('button', { name: '返回' }).click();
  await decide(page, '批准');
  expect(await lastRequest(page, approver, 'contract/submit')).toMatchObject({ body: { oper: 1 } });
});

test('a project is cancelled once its way is chosen', async ({ page }) => {
  const { id } = await open(page, 43, '总部商务');
  await expect(page.getByText('终止协议.txt')).toBeVisible();
  await footerButton(page, '保存').click();
  await say(page, '请选择取消方式!');
  await choose(page, '选择取消方式', '项目转入');
  await footerButton(page, '批准').click();
  await page.getByRole('button', { name: '确认', exact: true }).click();
  await say(page, '请选择转入项目号!');
  await choose(page, '选择取消方式', '项目取消');
  await decide(page, '批准');
  await openFlow(page, '总经理审批');
  await expect(row(page, '选择取消方式')).toContainText('项目取消');
  await decide(page, '批准');
  const { n_contractinfo_code: num } = await formOf(page, id);
  await startFlow(page, '行政流程', '差旅申请');
  await page.getByLabel('项目号').click();
  const projects = page.locator('page-project-select');
  await projects.getByRole('searchbox').fill(String(num));
  await projects.getByRole('searchbox').press('Enter');
  await expect(projects.getByText('没有符合条件的记录')).toBeVisible();
});

test('a special approval is asked about, sent back and submitted again', async ({
  browser,
  page,
}) => {
  const { applicant, id } = await open(page, 3, '商务开号');
  await expect(page.getByText('特批申请说明.txt')).toBeVisible();
  const sales = await browser.newPage();
  await signIn(sales, applicant);
  for (const button of ['生成项目号', '生成合同号']) await page.getByText(button).click();
  await page.getByLabel('客户编码').fill('KH6001');
  await footerButton(page, '保存').click();
  await say(page, '保存成功');
  await chooseColleague(page, applicant.person.name);
  await decide(page, '转发', '客户是否确认？');
  await openFlow(sales, '商务开号');
  await expect(sales.getByText('生成项目号')).toHaveCount(0);
  await decide(sales, '批准', '已确认');
  expect(await requests(page, applicant, 'tpproject/submit')).toMatchObject([
    { body: { oper: 5 } },
  ]);
  await openFlow(page, '商务开号');
  await decide(page, '回退', '请补充报价');
  await openFlow(sales, '申请人');
  await footerButton(sales, '提交').click();
  await expect(sales.locator('flow-frame')).toHaveCount(0);
  expect((await heldFlow(page, id)).entries.at(-1)).toMatchObject({ node: '销售经理审批' });
});
