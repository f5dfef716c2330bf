import { expect, test, type Page } from '@playwright/test';
import { now } from '../dev-server/time';
import {
  choose,
  chooseDate,
  closeAlert,
  decide,
  entry,
  footerButton,
  heldFlow,
  openFlow,
  pendingFlows,
  requests,
  row,
  startFlow,
  submitNew,
  twoPeople,
  twoPhones,
} from './flow-steps';
import { signIn } from './support';

const back = (page: Page, element: string) =>
  page.locator(element).last().getByRole('button', { name: '返回' }).click();

/** Taps a footer button, gives the opinion, and is told what the form still lacks. */
async function refused(page: Page, action: string, complaint: string) {
  await footerButton(page, action).click();
  await page.getByPlaceholder('审批意见').fill('意见');
  await page.getByRole('button', { name: '确认', exact: true }).click();
  await closeAlert(page, complaint);
}

test('a contract is made of a request, gets its number, and stands in the books', async ({
  browser,
  page,
}) => {
  const { office } = await twoPhones(browser, page);
  await startFlow(page, '采购流程', '采购合同审批流程');
  const name = await row(page, '合同名称').locator('.text').innerText();
  const figure = entry(page, '采购合同信息');
  await expect(figure).toContainText(/¥[\d,.]+\(/);
  const before = await figure.innerText();
  await choose(page, '发票类型', '增值税专用发票13%');

  await test.step('its orders lead to what was ordered, and to what others asked for it', async () => {
    await entry(page, '采购明细').click();
    await page.getByText('电商订单号').click();
    await expect(page.locator('page-contract-common')).toContainText('万兆核心交换机');
    await back(page, 'page-contract-common');
    await page.getByText('比价信息').click();
    const offers = page.locator('page-enquiry-compare td');
    await expect(offers.filter({ hasText: /¥[\d,]+\.\d\d/ }).first()).toBeVisible();
    await back(page, 'page-enquiry-compare');
    await back(page, 'page-project-common-list');
  });
  await submitNew(page);

  const number = await test.step('approved, it gets its number', async () => {
    await openFlow(office, '总经理审批');
    await expect(row(office, '发票类型').locator('button')).toHaveCount(0);
    await expect(row(office, '合同号')).toHaveCount(0);
    await decide(office, '批准');
    await openFlow(office, '总部商务');
    await refused(office, '批准', '请生成合同号!');
    await office.getByText('生成合同号').click();
    await expect(office.getByLabel('合同号')).toHaveValue(/^CG/);
    const drawn = await office.getByLabel('合同号').inputValue();
    await decide(office, '批准');
    return drawn;
  });

  await test.step('it comes back signed', async () => {
    await openFlow(page, '合同拿回');
    await expect(row(page, '合同号')).toContainText(number);
    await refused(page, '批准', '请输入合同拿回日期!');
    await chooseDate(page, '合同拿回日期', '2027-02-01');
    await decide(page, '批准');
  });

  await test.step('from then on the project and the request know it', async () => {
    await startFlow(page, '采购流程', '采购合同审批流程');
    await expect(figure).toContainText(/¥[\d,.]+\(/);
    expect(await figure.innerText()).not.toBe(before);
    await figure.click();
    const books = page.locator('figure-list');
    await books.locator('.list-row', { hasText: number }).click();
    const opened = page.locator('page-projectpur').last();
    await expect(opened.locator('flow-row', { hasText: '合同名称' })).toContainText(name);
    await expect(opened.locator('ion-footer')).toHaveCount(0);
    await opened.locator('flow-row', { hasText: '关联请购申请' }).getByRole('button').click();
    const request = page.locator('page-businessbuy');
    await request.locator('flow-link', { hasText: '关联采购合同信息' }).click();
    await expect(page.locator('page-project-common-list')).toContainText(number);
  });
});

test('a contract for spare parts shows what the year has spent on them', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  const form = { is_bjcg: 'Y', budget_year: String(now().getFullYear()) };
  const flow = { id: 44, node: '总经理审批', form, applicant: applicant.username };
  await pendingFlows(page, approver, flow);
  await signIn(page, approver);
  await openFlow(page, '总经理审批');
  await expect(entry(page, '项目预算信息')).toHaveCount(0);
  for (const caption of ['备件采购合同信息', '备件采购付款信息']) {
    await expect(entry(page, caption)).toContainText(/¥[\d,]+\.\d\d/);
    const [sum] = /[\d,]+\.\d\d/.exec(await entry(page, caption).innerText())!;
    await entry(page, caption).click();
    await expect(page.locator('page-contract-common sum-footer')).toContainText(sum);
    await back(page, 'page-contract-common');
  }
});

test('a contract is reviewed with its terms, sent back to either side, and comes back signed', async ({
  browser,
  page,
}) => {
  const { applicant, office } = await twoPhones(browser, page);
  await startFlow(page, '项目流程', '合同审批流程');

  await test.step('terms are stored at once, and kept when that fails', async () => {
    const terms = entry(page, '合同收款方式(销售填写)');
    await expect(terms).toContainText('￥900,000.00');
    await terms.click();
    await page.locator('list-editor').getByRole('button', { name: '新增' }).click();
    await chooseDate(page, '收款时间', '2027-03-01');
    await page.getByLabel('收款金额(单位:元)').fill('1000.5');
    await page.getByLabel('条件').fill('质保期满');
    await choose(page, '是否需要保证金', '否');
    await page.locator('line-frame').getByRole('button', { name: '保存' }).click();
    await expect(page.locator('line-frame')).toHaveCount(0);
    const path = '/dive4/api/v1/workflow/contract/savePaymentList';
    const data = { path, username: applicant.username, status: 500 };
    await page.request.post('/control/faults', { data });
    const save = page.locator('list-editor').getByRole('button', { name: '保存' });
    // It goes by itself, soon for a busy machine.
    await Promise.all([page.getByText('保存收款明细失败').waitFor(), save.click()]);
    await expect(terms).toContainText('￥901,000.50');
    await terms.click();
    await save.click();
    await expect(page.locator('list-editor')).toHaveCount(0);
    await expect
      .poll(async () => (await requests(page, applicant, 'contract/savePaymentList')).length)
      .toBe(2);
    await expect(page.locator('ion-loading')).toHaveCount(0);
  });
  await footerButton(page, '提交').click();
  await closeAlert(page, '请选择是否为招投标项目!');
  await choose(page, '是否为招投标项目', '是');
  await submitNew(page);

  await test.step('either side can have it back', async () => {
    for (const node of ['技术评审', '商务评审']) {
      await openFlow(office, node);
      await decide(office, '批准');
    }
    for (const [action, node] of [
      ['技术回退', '技术评审'],
      ['商务回退', '商务评审'],
    ]) {
      await openFlow(office, '总经理审批');
      await footerButton(office, action).click();
      await office.getByRole('button', { name: '确认', exact: true }).click();
      await expect(office.getByText('请输入回退意见!')).toBeVisible();
      await office.getByPlaceholder('审批意见').fill('请再核对');
      await office.getByRole('button', { name: '确认', exact: true }).click();
      await expect(office.locator('flow-frame')).toHaveCount(0);
      await openFlow(office, node);
      await decide(office, '批准');
      if (node === '技术评审') {
        await openFlow(office, '商务评审');
        await decide(office, '批准');
      }
    }
  });

  await test.step('approved, it gets its number', async () => {
    await openFlow(office, '总经理审批');
    await decide(office, '批准');
    await openFlow(office, '总部商务');
    await office.getByText('生成合同号').click();
    await expect(office.getByLabel('合同号')).toHaveValue(/\d/);
    await decide(office, '批准');
  });

  await test.step('it comes back signed', async () => {
    await openFlow(page, '合同拿回');
    await refused(page, '批准', '请输入合同最终签订日期!');
    await chooseDate(page, '合同最终签订日期', '2027-02-01');
    await refused(page, '批准', '请选择合同拿回状态！');
    await choose(page, '合同拿回状态', '已签');
    await footerButton(page, '批准').click();
    await page.getByPlaceholder('审批意见').fill('');
    await page.getByRole('button', { name: '确认', exact: true }).click();
    await expect(page.getByText("请输入'合同拿回'审批意见!")).toBeVisible();
    await page.getByPlaceholder('审批意见').fill('已归档');
    await page.getByRole('button', { name: '确认', exact: true }).click();
    await expect(page.locator('flow-frame')).toHaveCount(0);
  });

  const { body } = (await requests(page, applicant, 'contractreviewbg/submit')).at(-1)!;
  const { instance } = body as { instance: { w_flow_instance_id: number } };
  const { ended, content } = await heldFlow(page, instance.w_flow_instance_id);
  expect(ended).toBe('已结束');
  expect(content.form).toMatchObject({ agree: '2', bidding: 'Y' });
  expect(content.form['wFormContractPaymentList']).toHaveLength(4);
});

test('a change review opens the project’s change, and the application before it all', async ({
  page,
}) => {
  const { applicant, approver } = await twoPeople(page);
  const flow = { id: 58, node: '技术评审', applicant: applicant.username };
  await pendingFlows(page, approver, flow);
  await signIn(page, approver);
  await openFlow(page, '技术评审');
  await row(page, '项目进单流水号1').getByRole('button').click();
  const change = page.locator('page-projectchange');
  await expect(change.locator('ion-title')).toHaveText(/^查看Z\d+流程信息$/);
  await expect(change.locator('flow-row', { hasText: '变更原因' })).toBeVisible();
  await back(page, 'page-projectchange');
  await row(page, '关联合同预申请').getByRole('button').click();
  const application = page.locator('page-conappbefore');
  await expect(application.locator('ion-title')).toHaveText(/合同预申请$/);
  await expect(application.getByText('客户意向书.txt')).toBeVisible();
  await back(page, 'page-conappbefore');
  await expect(row(page, '销售区域').locator('button')).toHaveCount(0);
  await decide(page, '批准');
});
