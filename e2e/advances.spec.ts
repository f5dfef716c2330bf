/*
 * Takes four payment flows from an early node to their end: an advance, the costs of an activity,
 * a payment of raised funds and a salary run. twoPeople gives an applicant and an approver, and
 * each test changes between them by signing in again on the same page, so the steps have to follow
 * the order of the nodes. What a form sent is read with lastRequest. What became of it is read
 * with heldFlow, by the id in the query of the approver's last show request.
 */
import { expect, test, type Page } from '@playwright/test';
import {
  answer,
  choose,
  chooseDate,
  closeAlert,
  decide,
  deleteLine,
  fillIn,
  footerButton,
  heldFlow,
  lastRequest,
  openFlow,
  pendingFlows,
  row,
  saveLine,
  startFlow,
  twoPeople,
} from './flow-steps';
import { expectMembers, signIn } from './support';

const form = (page: Page) => page.locator('flow-frame');
const lines = (page: Page) => form(page).locator('swipe-row');
const total = (page: Page) => form(page).locator('.total');
const editor = (page: Page) => page.locator('line-frame');

/**
 * Forms name the button differently. The anchors in the pattern keep out longer names that merely
 * contain one of the two words.
 */
const newLine = (page: Page) =>
  form(page)
    .getByRole('button', { name: /^(新增|增加)$/ })
    .click();

/**
 * Saves nothing. Once something has been typed in, a question follows that the caller has to
 * answer.
 */
const leaveLine = (page: Page) => editor(page).getByRole('button', { name: '返回' }).click();

/** Approves, which a form without a word about it ends by leaving. */
async function approveUntilTold(page: Page, text: string) {
  await footerButton(page, '批准').click();
  await page.getByRole('button', { name: '确认' }).click();
  await closeAlert(page, text);
}

test('an advance is paid out, paid back to the cent and closed', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  await test.step('somebody says how much, what for and until when', async () => {
    await startFlow(page, '财务流程', '暂支申请流程');
    await footerButton(page, '提交').click();
    await closeAlert(page, '暂支金额不能为空!');
    await fillIn(page, { 暂支金额: '100.10' });
    await choose(page, '暂支类型', '采购暂支');
    await choose(page, '归还时间', '一个月以内');
    await fillIn(page, { 暂支事由: '零星耗材' });
    await expect(form(page).getByText('回款信息')).toHaveCount(0);
    await footerButton(page, '提交').click();
    // This form leaves without a message, so its absence is the sign that the request has gone
    // out.
    await expect(form(page)).toHaveCount(0);
    const { body } = await lastRequest(page, applicant, 'advanceFee/submit');
    // The amount travels as the text that was typed in, with its last zero, and the period as the
    // code of its choice.
    expect((body as { forms: unknown }).forms).toMatchObject({ amount: '100.10', returnTime: '0' });
  });

  await test.step('finance pays it out under a number', async () => {
    await signIn(page, approver);
    await openFlow(page, '部门经理审批');
    await decide(page, '批准');
    await openFlow(page, '财务部付款');
    await approveUntilTold(page, '报销单号不能为空!');
    await page.getByRole('button', { name: '生成报销单号' }).click();
    await expect(page.getByLabel('付款编号')).toHaveValue(/^BX34/);
    await decide(page, '批准');
  });

  await openFlow(page, '财务部回款登记');
  await test.step('a repayment that was given up leaves no trace', async () => {
    await newLine(page);
    await expect(page.getByLabel('回款金额')).toHaveValue('');
    await editor(page).getByRole('button', { name: '保存' }).click();
    await closeAlert(page, '带*为必填项，请添写后保存!');
    // A line that is still blank is left without a question, even after a refused save. The next
    // one has an amount in it, so leaving asks first. Neither may reach the list.
    await leaveLine(page);
    await expect(editor(page)).toHaveCount(0);
    await newLine(page);
    await fillIn(page, { 回款金额: '5' });
    await leaveLine(page);
    await answer(page, '当前信息未保存,是否放弃修改?', '放弃');
    await expect(editor(page)).toHaveCount(0);
    await expect(lines(page)).toHaveCount(0);
  });
  await test.step('it is closed once all of it is back', async () => {
    const repay = async (金额: string, 凭证: string) => {
      await newLine(page);
      await chooseDate(page, '回款日期', '2027-03-02');
      await fillIn(page, { 回款金额: 金额, 报销凭证号: 凭证 });
      await saveLine(page);
    };
    // 99.90 alone falls short of 100.10. With 0.30 and 0.20 it comes to 100.40, and without PZ2 to
    // 100.10. In binary floating point 99.90 + 0.20 gives 100.10000000000001, so a plain
    // comparison of the sum would refuse to close the advance.
    await repay('99.90', 'PZ1');
    await approveUntilTold(page, '暂支金额与回款合计金额不等，请修改');
    await repay('0.30', 'PZ2');
    await repay('0.20', 'PZ3');
    await deleteLine(lines(page).filter({ hasText: 'PZ2' }));
    await expect(total(page)).toContainText('¥100.10');
    await decide(page, '批准');
  });

  const { query } = await lastRequest(page, approver, 'advanceFee/show');
  const { content, ended } = await heldFlow(page, query['w_flow_instance_id']);
  expect(ended).toBe('已结束');
  // An array must match in length too, so this also proves that PZ2 is gone.
  expect(content.form['wFormAdvanceFeeDeList']).toMatchObject([
    { isactive: 'Y', payDate: '2027-03-02', amount: '99.90', recordNum: 'PZ1' },
    { amount: '0.20' },
  ]);

  await test.step('its repayments can still be read', async () => {
    await signIn(page, applicant);
    await openFlow(page, '已结束', '已关闭');
    await expect(row(page, '付款编号')).toContainText('BX34');
    await lines(page).filter({ hasText: 'PZ3' }).click();
    await expect(row(page, '回款金额')).toContainText('0.20');
    // A closed flow opens its lines for reading only, so the editor may hold no field and no
    // button that spans it.
    await expect(editor(page).locator('input, ion-button[expand]')).toHaveCount(0);
    await leaveLine(page);
    await expect(total(page)).toContainText('¥100.10');
  });
});

test('what an activity has cost is claimed and paid', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  // The newest of these was approved last.
  const [activity] = await pendingFlows(page, approver, {
    id: 16,
    applicant: applicant.username,
    node: '财务部审核',
  });
  await signIn(page, approver);
  // Approved first, so that the applicant's claim below finds it as the application it belongs to.
  await openFlow(page, '财务部审核');
  await decide(page, '批准');

  await test.step('its costs are claimed from the approved application', async () => {
    await signIn(page, applicant);
    await startFlow(page, '财务流程', 'CLUB及部门活动付款申请');
    await expect(row(page, '关联活动申请流程')).toContainText(activity.title);
    await choose(page, '活动类型', '部门活动');
    await choose(page, '费用所属季度', '第一季度');
    // This row is the end of the span of quarters, which the server later holds as moneyQuarterEnd
    // 2.
    await choose(page, '至', '第二季度');
    await fillIn(page, { 参与人员: '全组十二人' });
    const claim = async (date: string, item: string, cost: string) => {
      await newLine(page);
      await chooseDate(page, '费用产生日期', date);
      await fillIn(page, { 活动项目: item, 费用金额: cost, 发票数量: '1' });
      await saveLine(page);
    };
    // Two amounts above a million show that the total keeps its cents and groups its thousands:
    // 1000000.01 twice is 2,000,000.02.
    await claim('2027-03-01', '场地', '1000000.01');
    await claim('2027-03-02', '聚餐', '1000000.01');
    await expect(total(page)).toContainText('¥2,000,000.02');
    await footerButton(page, '保存').click();
    await closeAlert(page, '保存成功');
    await footerButton(page, '提交').click();
    await expect(form(page)).toHaveCount(0);
  });

  await test.step('finance gives the payment its number', async () => {
    await signIn(page, approver);
    await openFlow(page, '部门经理审批');
    // For the approver the same form is for reading: no line can be added, and one that is opened
    // has no fields.
    await expect(form(page).getByRole('button', { name: '新增' })).toHaveCount(0);
    await lines(page).first().click();
    await expect(row(page, '费用产生日期')).toContainText('2027-03-01');
    await expect(editor(page).locator('input')).toHaveCount(0);
    await leaveLine(page);
    await decide(page, '批准');
    await openFlow(page, '财务部审核');
    await page.getByRole('button', { name: '生成报销单号' }).click();
    await expect(page.getByLabel('报销单号')).toHaveValue(/^BX19/);
    await decide(page, '批准');
  });

  const { query } = await lastRequest(page, approver, 'clubPayApp/show');
  const { content, ended } = await heldFlow(page, query['w_flow_instance_id']);
  expect(ended).toBe('已结束');
  // The lines keep the order of their entry: the first is known by its item, the second by its
  // cost. Choices are held as codes, so 部门活动 is 1.
  expect(content.form).toMatchObject({
    activityType: '1',
    title2: activity.title,
    moneyQuarterEnd: '2',
    recordNum: expect.stringMatching(/^BX19/),
    wFormClubPayAppDeList: [{ activeProject: '场地' }, { trCost: '1000000.01', trQty: '1' }],
  });
});

test('a payment of raised funds is sent back and submitted again', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  // Puts a flow of this kind in front of the approver without filling in its form. No node is
  // named, and it waits at the manager's.
  await pendingFlows(page, approver, { id: 31, applicant: applicant.username });
  await test.step('the manager sends it back', async () => {
    await signIn(page, approver);
    await openFlow(page, '部门经理审批');
    await expect(form(page).locator('ion-title')).toHaveText('IT管理外包服务项目付款流程');
    await expect(lines(page)).toContainText('驻场外包服务 人员服务费');
    await expect(form(page).getByText('报销单号')).toHaveCount(0);
    await decide(page, '回退', '请核对账号');
    // This form reports each success in an alert, which has to be closed before the next step.
    await closeAlert(page, '提交成功');
  });

  await test.step('the applicant submits it as it is', async () => {
    await signIn(page, applicant);
    await openFlow(page, '申请人');
    await footerButton(page, '提交').click();
    await closeAlert(page, '提交成功');
    const { body } = await lastRequest(page, applicant, 'wformraise/submit');
    const { forms } = body as { forms: Record<string, unknown> };
    // The form's id goes out under a second name as well. It is compared within the same message,
    // as the test doesn't know its value.
    expect(forms).toMatchObject({
      wformSharePayappId: forms['wformRaisedId'],
      is_personal: '0',
      isactive: 'Y',
    });
  });

  await test.step('finance gives it its number', async () => {
    await signIn(page, approver);
    await openFlow(page, '部门经理审批');
    await decide(page, '批准');
    await closeAlert(page, '提交成功');
    await openFlow(page, '财务部审核');
    // The missing number is told at once, while the advance form asks for confirmation first.
    await footerButton(page, '批准').click();
    await closeAlert(page, '请生成报销单号！');
    await page.getByRole('button', { name: '生成报销单号' }).click();
    await expect(page.getByLabel('报销单号')).toHaveValue(/^BX31/);
    await decide(page, '批准');
    await closeAlert(page, '提交成功');
  });

  const { query } = await lastRequest(page, approver, 'wformraise/show');
  const { content, ended } = await heldFlow(page, query['w_flow_instance_id']);
  expect(ended).toBe('已结束');
  expect(content.form).toMatchObject({
    costSum: 86400,
    recordNum: expect.stringMatching(/^BX31/),
  });
});

test('a salary run is split over divisions', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  await startFlow(page, '财务流程', '工资奖金付款申请');
  await choose(page, '付款方式', '电汇');
  await choose(page, '付款类型', '工资');
  await fillIn(page, { 支付对象: '全体员工', 付款说明: '三月工资', 其他说明: '含补发' });
  await footerButton(page, '提交').click();
  await closeAlert(page, '请增加报销明细信息!');

  await test.step('each division has a line, and a line given up leaves no trace', async () => {
    await newLine(page);
    await leaveLine(page);
    await expect(editor(page)).toHaveCount(0);
    await expect(lines(page)).toHaveCount(0);
    const share = async (division: string, people: string, pay: string) => {
      await newLine(page);
      await choose(page, '付款对象', division);
      await fillIn(page, { 人数: people, 费用金额: pay });
      await saveLine(page);
    };
    await share('销售部', '2', '20000.10');
    await share('项目部', '3', '30000.20');
    // The change from 2 to 9 is given up, so the line must show its old value again: the editor
    // may not write into the list before it is saved.
    await lines(page).filter({ hasText: '销售部' }).click();
    await fillIn(page, { 人数: '9' });
    await leaveLine(page);
    await answer(page, '当前信息未保存,是否放弃修改?', '放弃');
    await expect(editor(page)).toHaveCount(0);
    await expect(lines(page).first()).toContainText('2人');
    await expect(total(page)).toContainText('¥50,000.30');
  });

  await footerButton(page, '提交').click();
  await closeAlert(page, '提交成功');
  const { body } = await lastRequest(page, applicant, 'bonuspay/submit');
  const { forms, instance } = body as Record<string, Record<string, unknown>>;
  // The pay is a sum sent as a number, so it is compared within 0.0000005 and not exactly.
  expect(forms['pay']).toBeCloseTo(50000.3, 6);
  expect(instance).toMatchObject({ base_explain: '含补发' });

  await test.step('finance names the company that pays', async () => {
    await signIn(page, approver);
    await openFlow(page, '部门经理审批');
    await expect(form(page).getByText('付款公司')).toHaveCount(0);
    await decide(page, '批准');
    await closeAlert(page, '提交成功');
    await openFlow(page, '财务部审核');
    await expect(row(page, '其他说明')).toContainText('含补发');
    // A line that can't be changed has nothing more to show.
    await lines(page).first().click();
    await expect(editor(page)).toHaveCount(0);
    // The two refusals come one at a time, the company before the number, so each is met by
    // filling in just what it names.
    await footerButton(page, '批准').click();
    await closeAlert(page, '请填写付款公司!');
    await choose(page, '付款公司', '紫云瓦科技（上海）有限公司');
    await footerButton(page, '批准').click();
    await closeAlert(page, '请生成报销单号！');
    await page.getByRole('button', { name: '生成报销单号' }).click();
    await expect(row(page, '报销单号')).toContainText('BX20');
    await decide(page, '批准');
    await closeAlert(page, '提交成功');
  });

  const { query } = await lastRequest(page, approver, 'bonuspay/show');
  const { content, ended } = await heldFlow(page, query['w_flow_instance_id']);
  expect(ended).toBe('已结束');
  // Two people and not nine: the change given up above has not reached the server either.
  expectMembers(content.form, {
    companyId: '1000000',
    wFormSalaryBonuspayDes: [{ numberPeople: '2', pay: '20000.10' }, { pay: '30000.20' }],
  });
});
