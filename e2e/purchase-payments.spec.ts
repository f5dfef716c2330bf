/*
 * Fills in, submits and pays purchase payments, and compares the result with what the flow holds.
 * A payment goes from the applicant through `openTask` for the approver to `payOut` for finance,
 * on one page that changes its account by signing in. The first test follows a payment in full,
 * with picked rows, edited lines and advance funding; the second meets a branch's limit, and the
 * third pays a person. The id that `openTask` returns links the page to `heldFlow` at the end.
 */
import { expect, test, type Page } from '@playwright/test';
import { BEIJING_BRANCH } from '../dev-server/seed-accounts';
import {
  answer,
  choose,
  chooseDate,
  chooseRow,
  decide,
  deleteLine,
  expectPayment,
  fillIn,
  footerButton,
  heldFlow,
  lastRequest,
  openFlow,
  pendingFlows,
  startFlow,
  twoPeople,
} from './flow-steps';
import { expectMembers, signIn, type TestAccount } from './support';

const form = (page: Page) => page.locator('page-workflow-common');
const lines = (page: Page) => form(page).locator('swipe-row');
/**
 * `exact` is needed because one caption can begin another: 付款对象 would otherwise also find 付款对象为个人.
 */
const row = (page: Page, caption: string) =>
  form(page)
    .locator('flow-row, flow-link')
    .filter({ has: page.getByText(caption, { exact: true }) });
const newLine = (page: Page) => form(page).getByRole('button', { name: '新增' });
const saveLine = (page: Page) => page.locator('field-line').getByRole('button', { name: '保存' });

/**
 * Leaves the new line open, so that a caller can add further values or try an incomplete save
 * before using `saveLine`.
 */
async function addLine(page: Page, values: Record<string, string>) {
  await newLine(page).click();
  await fillIn(page, values);
}

async function leaveLine(page: Page) {
  await page.locator('field-line back-arrow').click();
}

/** Opens the only flow that waits for this account, and tells its id. */
async function openTask(page: Page, account: TestAccount) {
  await signIn(page, account);
  await page.locator('page-workflow-list .flow').click();
  // The text is awaited before the request is looked up, so that the form has loaded and
  // `form/view` belongs to this flow.
  await expect(form(page).getByText('流程处理情况')).toBeVisible();
  const { query } = await lastRequest(page, account, 'form/view');
  return query['w_flow_instance_id'];
}

/** Finance has the last word; the flow is then found among the closed ones. */
async function payOut(page: Page) {
  await openFlow(page, '财务部付款');
  await decide(page, '提交', '已付款');
  await openFlow(page, '已结束', '已关闭');
}

test('a payment for an outsourced purchase, in part from advance funding', async ({ page }) => {
  const { approver } = await twoPeople(page);
  await startFlow(page, '财务流程', '项目外采付款流程');

  await test.step('one picked row fills its whole group, and the latest pick holds', async () => {
    await chooseRow(page, '客户名称', '项目号', 'Z1003');
    await expect(row(page, '项目号')).toContainText('Z1003');
    await chooseRow(page, '所属部门', '部门', '项目交付一组');
    await chooseRow(page, '审批人', '姓名', approver.person.name);
    // Two picks in the same group, made from different fields: the first brings contract CG100301,
    // the second CG100302. The second must replace the contract number as well.
    await chooseRow(page, '开户行', '采购合同编号', 'CG100301');
    await chooseRow(page, '付款对象', '采购合同编号', 'CG100302');
    await expect(row(page, '采购合同编号')).toContainText('CG100302');
  });

  await test.step('lines are added, edited, given up, restored and removed', async () => {
    await fillIn(page, { 付款金额: '300.30' });
    await footerButton(page, '提交').click();
    await expect(page.getByText('付款事项不能为空')).toBeVisible();
    // A line that was opened and left untouched goes without a question and adds nothing to the
    // list.
    await newLine(page).click();
    await leaveLine(page);
    await expect(lines(page)).toHaveCount(0);

    await addLine(page, { 序号: '1', 产品名称: '交换机', 数量: '3', 单价: '100.1' });
    await saveLine(page).click();
    // Product type and number of invoices are still missing, so two rows are marked and the line
    // stays open.
    await expect(page.locator('field-line flow-row.error')).toHaveCount(2);
    await fillIn(page, { 产品类型: '网络设备', 发票数量: '1' });
    // A double tap leaves the line, and not the form with it.
    await saveLine(page).dblclick();
    await addLine(page, { 序号: '2', 产品名称: '网线', 数量: '5', 单价: '0.2' });
    await fillIn(page, { 产品类型: '耗材', 发票数量: '1' });
    await saveLine(page).click();
    // 3 × 100.1 = 300.30 and 5 × 0.2 = 1.00 make 301.30.
    await expect(form(page).locator('.total')).toContainText('¥301.30');

    await lines(page).first().click();
    // Seven pieces would come to 700.70. To go on keeps the line open, so leaving asks again;
    // giving up must restore the old 300.30.
    await fillIn(page, { 数量: '7' });
    await leaveLine(page);
    await answer(page, '当前信息未保存,是否放弃修改?', '继续');
    await leaveLine(page);
    await answer(page, '当前信息未保存,是否放弃修改?', '放弃');
    await expect(lines(page).first()).toContainText('¥300.30');
    const cable = lines(page).filter({ hasText: '网线' });
    await deleteLine(cable);
    await expect(cable).toHaveCount(0);
    await expect(form(page).locator('.total')).toContainText('¥300.30');
  });

  await test.step('advance funding is chosen, and asked about when it does not suffice', async () => {
    await footerButton(page, '提交').click();
    await answer(page, '请选择是否垫资！', '确定');
    await choose(page, '是否垫资', '是');
    // Far more than the funding left. Cancelling the question stops the submission, while
    // confirming it leads on to the opinion, which is cancelled too, so that the flow is still not
    // sent.
    await fillIn(page, { 付款金额: '99999999.99' });
    await footerButton(page, '提交').click();
    await answer(page, '剩余垫资金额为-', '取消');
    await footerButton(page, '提交').click();
    await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).click();
    await answer(page, '请输入审批意见', '取消');
    await expect(row(page, '剩余垫资金额')).toContainText(/-9\d,\d{3},\d{3}\.\d9/);
  });

  await fillIn(page, { 付款金额: '300.30' });
  // Set up before the submission and awaited after it, since a response that came earlier would be
  // missed. Its `message` is itself JSON inside JSON and has to be parsed a second time.
  const asked = page.waitForResponse(/load_accumulate/);
  await decide(page, '提交', '请审批');
  const { amount } = JSON.parse((await (await asked).json()).message);
  // The remainder is worked out from the server's amount: with 1000 it would be 699.70.
  const paid = {
    DIALOG_TEXT1: 'Z1003',
    DIALOG_TEXT2: approver.person.name,
    DIALOG_TEXT3: String(approver.person.h_people_id),
    DIALOG_TEXT7: 'CG100302',
    DIALOG_TEXT9: '项目交付一组',
    NUMBERBOX3: '300.30',
    SELECT6: '2',
    TEXT15: (amount - 300.3).toFixed(2),
  };

  const id = await openTask(page, approver);
  await expect(lines(page)).toContainText('¥300.30');
  // Whoever approves can read the lines but not add to them.
  await expect(newLine(page)).toBeHidden();
  await decide(page, '提交', '同意');
  await payOut(page);
  await expectPayment(page, id, '300.30');
  const { content, ended, entries } = await heldFlow(page, id);
  expect(ended).toBe('已结束');
  expectMembers(content.form, paid);
  expectMembers(content.lines, [{ PAY_NUM: '3', UNIT_PRICE: '100.1' }]);
  // The total may be a product of floating-point numbers, so it is compared with a tolerance and
  // not for equality.
  expect(Number(content.lines[0]['TOTAL'])).toBeCloseTo(300.3, 6);
  expect(entries.map(({ opinion }) => opinion)).toEqual(['请审批', '同意', '已付款']);
});

test('a branch cannot draw more advance funding than it has', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page, { organisations: [BEIJING_BRANCH] });
  const { username } = applicant;
  // Whoever can't make the choice that is missing must be able to ask for it.
  const form = { SELECT6: '' };
  await pendingFlows(page, approver, { key: 'process1000200', applicant: username, form });
  await openTask(page, approver);
  await decide(page, '回退', '请从垫资中支付');

  const id = await openTask(page, applicant);
  await choose(page, '是否垫资', '是');
  // Here too high an amount is refused outright, unlike in the test above, where the applicant
  // could confirm it. The flow stays open and goes through with 0.01.
  await fillIn(page, { 付款金额: '800000.01' });
  await footerButton(page, '提交').click();
  await expect(page.getByText('垫资费用已超标,流程不可提交')).toBeVisible();
  await fillIn(page, { 付款金额: '0.01' });
  await decide(page, '提交');
  const { content, entries } = await heldFlow(page, id);
  expect(content.form).toMatchObject({
    NUMBERBOX3: '0.01',
    TEXT15: expect.stringMatching(/^\d+\.\d\d$/),
  });
  expect(entries).toHaveLength(4);
});

test('a payment for spare parts to a person', async ({ page }) => {
  const { approver } = await twoPeople(page);
  await startFlow(page, '财务流程', '备件采购付款流程');
  await footerButton(page, '提交').click();
  // The expected captions must turn up among the marked rows in this order.
  await expect(form(page).locator('flow-row.error')).toContainText([
    '结算单号',
    '付款总金额',
    '付款对象',
  ]);
  await chooseRow(page, '付款总金额', '结算单号', 'JS2400');
  await expect(row(page, '结算单号')).toContainText('JS2400');
  await chooseRow(page, '开户行', '付款对象', '上海启衡');
  await expect(row(page, '银行账号')).toContainText('62');
  // The bank is picked first, together with its payee. With the switch on, the payee becomes a
  // field to type in, and the typed name has to replace the picked one.
  await row(page, '付款对象为个人').locator('ion-toggle').click();
  await fillIn(page, { 付款对象: '王小明' });

  const amounts = [
    ['100.10', '80.5'],
    ['50.20', '40'],
  ];
  for (const [index, [money, untaxed]] of amounts.entries()) {
    await addLine(page, { 付款序号: `${index + 1}`, 付款内容: '备件', 付款金额: money });
    await fillIn(page, { 未税金额: untaxed });
    await chooseDate(page, '付款日期');
    await choose(page, '税率', '13%');
    await saveLine(page).click();
  }
  // Two sums side by side: 100.10 + 50.20 = 150.30 and, untaxed, 80.5 + 40 = 120.50.
  await expect(form(page).locator('.total')).toContainText('¥150.30/¥120.50');
  await decide(page, '提交');

  const id = await openTask(page, approver);
  await expect(row(page, '付款对象')).toContainText('王小明');
  await expect(form(page).locator('.total')).toContainText('¥150.30/¥120.50');
  await expect(row(page, '结算明细')).toContainText('¥');
  await decide(page, '提交', '同意');
  await payOut(page);
  await expect(row(page, '付款对象')).toContainText('王小明');
  const { content, ended } = await heldFlow(page, id);
  expect(ended).toBe('已结束');
  expect(content.form).toMatchObject({ CHECKBOX1: true, DIALOG_TEXT4: '王小明', DIALOG_TEXT6: '' });
  // In this form `PAY_NUM` holds the money of a line, whereas in the first test it was the
  // quantity. The values are expected as typed, 100.10 and 80.5, without being rewritten.
  expect(content.lines).toMatchObject(
    amounts.map(([PAY_NUM, UNTAXED_PRICE]) => ({ PAY_NUM, UNTAXED_PRICE })),
  );
});
