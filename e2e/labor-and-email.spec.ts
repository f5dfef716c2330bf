/*
 * Takes three approval flows through the browser from their first node to their last: a
 * resignation, a dismissal and a mailbox request. Each test has an applicant and an approver, and
 * signs in anew whenever the other one has to act. The steps of a test build on one another,
 * because each opens the node to which the step before has moved the flow. At the end heldFlow
 * reads the finished flow by its id, so that what was entered on the screens is compared with what
 * was kept.
 */
import { expect, test, type Page } from '@playwright/test';
import {
  answer,
  approve,
  choose,
  chooseDate,
  closeAlert,
  footerButton,
  heldFlow,
  lastRequest,
  openFlow,
  pendingFlows,
  pick,
  row,
  startFlow,
  twoPeople,
} from './flow-steps';
import { expectMembers, signIn } from './support';

/**
 * A locator is looked up anew at each use, so this one also serves to check that the form has
 * gone.
 */
const form = (page: Page) => page.locator('flow-frame');

/**
 * The dismissal is opened by its place in the list, not by its node. The first entry therefore has
 * to be the flow whose id is checked at the end.
 */
const latest = (page: Page) => page.locator('page-workflow-list .flow').first();

/**
 * Returns right after confirming, without waiting for an outcome, since callers expect different
 * ones: a refusal that keeps the dialog open, a question or an alert. An empty opinion is filled
 * in as well, which clears whatever the field holds.
 */
async function giveOpinion(page: Page, action: string, opinion: string) {
  await footerButton(page, action).click();
  await page.getByPlaceholder('审批意见').fill(opinion);
  await page.getByRole('button', { name: '确认' }).click();
}

/**
 * Needs a row that still has its button. Where the name can only be read, as for the manager,
 * there is nothing to tap.
 */
async function pickEmployee(page: Page, caption: string, name: string) {
  await row(page, caption).getByRole('button').click();
  await pick(page, 'page-employ-select', name, name);
}

test('an employee resigns: every node fills in its own part', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  await startFlow(page, '人事流程', '员工离职流程');
  // Nothing has been saved yet, so there is nothing to delete and the form has to say so.
  await footerButton(page, '删除').click();
  await closeAlert(page, '您还没有保存，请先保存！');

  const { name, h_people_id } = applicant.person;
  await test.step('the applicant names a successor and the reasons', async () => {
    await pickEmployee(page, '姓名', name);
    // Nobody types this date; it has to come with the employee who was picked. The pattern is
    // anchored at both ends, so a missing date or any further text in the row fails.
    await expect(row(page, '入职时间')).toContainText(/^入职时间\s*\d{4}-\d\d-\d\d$/);
    await pickEmployee(page, '工作交接人:', '冯刚');
    // The last paid day is for the manager to set, so the applicant must not even see its row.
    await expect(row(page, '离职时间(最后一天发薪日)')).toHaveCount(0);
    await choose(page, '辞职原因', '家庭原因');
    // The first attempt lacks the date on purpose. Only after the refusal is it chosen, and the
    // second attempt has to succeed.
    await footerButton(page, '保存').click();
    await closeAlert(page, '请选择申请离职时间');
    await chooseDate(page, '申请离职时间', '2026-12-31');
    // The ampersand here and the line break below would suffer if the form were encoded
    // carelessly. Both texts are compared unchanged at the end.
    await page.getByLabel('建议离职交接人').fill('冯刚 & 何梅');
    await page.getByLabel('对本公司/部门改进意见:').fill('多一些\n技术交流');
    await footerButton(page, '保存').click();
    await closeAlert(page, '保存成功');
  });

  await footerButton(page, '提交').click();
  await closeAlert(page, '提交成功');
  // The request tells which flow this is: its instance id leads heldFlow to it in the end. The
  // task id is empty because a first submission answers no task.
  const sent = await lastRequest(page, applicant, 'leaveoffice/submit');
  const { instance } = sent.body as { instance: Record<string, unknown> };
  expect(instance).toMatchObject({ definite_name: '员工离职流程', taskid: '' });

  await signIn(page, approver);
  await test.step('the manager sets the last day', async () => {
    await openFlow(page, '部门经理审批');
    await expect(row(page, '姓名').getByRole('button')).toHaveCount(0);
    await expect(row(page, '辞职原因')).toContainText('家庭原因');
    // Approving is tried before the date is set, to see that the manager can't skip it.
    await footerButton(page, '批准').click();
    await closeAlert(page, '请选择离职时间(最后一天发薪日)');
    await chooseDate(page, '离职时间(最后一天发薪日)', '2027-01-15');
    await choose(page, '是否批准离职:', '是');
    await approve(page);
  });

  await test.step('personnel countersigns', async () => {
    await openFlow(page, '人力资源部审核');
    await chooseDate(page, '信息账号停止日', '2027-01-16');
    await choose(page, '行政:', '是');
    await choose(page, '人力:培训协议', '是');
    // Two of the three results are given by now, so the complaint has to name the one that is
    // left.
    await footerButton(page, '批准').click();
    await closeAlert(page, '请选择人力:竞业禁止协议会签结果');
    await choose(page, '人力:竞业禁止协议', '否');
    await approve(page);
  });

  await test.step('what was borrowed is handed over', async () => {
    await openFlow(page, '工作与库房交接');
    await choose(page, '库房信息', '北京分库');
    for (const party of ['交接人:', '销售运营（销售类）:', '库房备件归还（MA工程师）:']) {
      await choose(page, party, '是');
    }
    await approve(page);
  });

  await test.step('the mailbox is deleted', async () => {
    await openFlow(page, 'IT关闭账号');
    await choose(page, 'IT:', '是');
    // With the mailbox still there, approving raises a question. Cancelling it leaves the node
    // open, so the mailbox can be deleted first and the approval given afterwards.
    await giveOpinion(page, '批准', '');
    await answer(page, '没有成功删除邮箱服务器中该员工的邮箱信息，是否继续？', '取消');
    await page.getByRole('button', { name: '删除邮箱' }).click();
    await closeAlert(page, '邮箱已删除');
    await approve(page);
  });

  await test.step('finance has the last word', async () => {
    await openFlow(page, '财务结算');
    await expect(page.getByRole('button', { name: '删除邮箱' })).toHaveCount(0);
    await choose(page, '财务:', '是');
    await approve(page);
  });

  // Six entries are the submission and five approvals: manager, personnel, handover, IT and
  // finance.
  const { content, ended, entries } = await heldFlow(page, instance['w_flow_instance_id']);
  expect([ended, entries.length]).toEqual(['已结束', 6]);
  // The form gathers what different nodes filled in. Choices are kept as letters: 否 for the
  // competition agreement becomes N, 是 from finance becomes Y.
  expectMembers(content.form, {
    name,
    employee_no: `ZY${h_people_id}`,
    personid: 1011,
    apply_eparture_date: '2026-12-31',
    ehr_SUGGEST_PERSON_TEXT: '冯刚 & 何梅',
    opinion: '多一些\n技术交流',
    ehr_leavedate: '2027-01-15',
    ehr_close_account: '2027-01-16',
    m_warehouse_id: '7002',
    ehr_HQ_HR_AGREEMENT: 'N',
    ehr_HQ_FINANCE: 'Y',
  });
  // Who has left works here no longer.
  expect((await page.request.get(`/control/accounts/${applicant.username}`)).status()).toBe(404);
});

test('a dismissal in the older layout is sent back, corrected and carried out', async ({
  page,
}) => {
  const { applicant, approver } = await twoPeople(page);
  const flows = await pendingFlows(page, approver, {
    key: 'demission',
    count: 4,
    applicant: applicant.username,
  });
  // The id is taken now, because the list on the screen is used by position only.
  const { id } = flows.at(-1)!;
  await signIn(page, approver);
  await test.step('it is sent back with a reason', async () => {
    await latest(page).click();
    await expect(row(page, '离职原因')).toBeVisible();
    await expect(row(page, '申请离职日期')).toHaveCount(0);
    // The refusal leaves the dialog open. The next lines therefore fill in that same dialog, as
    // giveOpinion would first look for the footer button again.
    await giveOpinion(page, '回退', '');
    await expect(page.getByRole('alertdialog').getByText('打回必须填写审批意见')).toBeVisible();
    await page.getByPlaceholder('审批意见').fill('请写明原因');
    await page.getByRole('button', { name: '确认' }).click();
    // Sending back is checked, too.
    await closeAlert(page, '请填写批准离职日期');
    await chooseDate(page, '批准离职日期', '2027-02-01');
    // The missing date ended the attempt before, so the opinion is given once more from the start.
    await giveOpinion(page, '回退', '请写明原因');
    await closeAlert(page, '提交成功');
  });

  await signIn(page, applicant);
  await test.step('the applicant corrects it', async () => {
    await openFlow(page, '申请人');
    // Without exact, the label would also match longer ones that contain it, such as 离职原因选项:.
    await page.getByLabel('离职原因', { exact: true }).fill('');
    await footerButton(page, '提交').click();
    await closeAlert(page, '请填写离职原因!');
    await page.getByLabel('离职原因', { exact: true }).fill('岗位撤销');
    await footerButton(page, '提交').click();
    await closeAlert(page, '提交成功');
    await expect(form(page)).toHaveCount(0);
  });

  await signIn(page, approver);
  await test.step('personnel adds how it came about', async () => {
    // The approved date is not entered again. It was set before the flow was sent back and has to
    // outlast the correction, as the last check expects 2027-02-01.
    await latest(page).click();
    await approve(page);
    await openFlow(page, '人力资源部审核');
    await chooseDate(page, '实际离职日期', '2027-02-02');
    await choose(page, '离职原因选项:', '被动离职(公司辞退)');
    // Only 有 calls for an amount. Changing to 无 has to lift that demand, or the approval below
    // would be refused as well.
    await choose(page, '有无培训违约金:', '有');
    await footerButton(page, '批准').click();
    await closeAlert(page, '请填写有约金金额');
    await choose(page, '有无培训违约金:', '无');
    await approve(page);
  });

  await test.step('a mailbox that is kept for the archive stays', async () => {
    await openFlow(page, '工作与库房交接');
    await choose(page, '库房信息', '无库房物品');
    await approve(page);
    await openFlow(page, 'IT关闭账号');
    await page.getByLabel('邮箱信息').fill('guidang@zivarovu.example');
    await page.getByRole('button', { name: '删除邮箱' }).click();
    await closeAlert(page, '邮箱已归档锁定，无法删除');
    // The mailbox can't be deleted this time, so the same question is answered with 确认, and the
    // flow goes on without the deletion.
    await giveOpinion(page, '批准', '邮箱保留');
    await answer(page, '没有成功删除', '确认');
    await closeAlert(page, '提交成功');
  });

  await openFlow(page, '财务结算');
  await approve(page);

  const { content, ended } = await heldFlow(page, id);
  expect(ended).toBe('已结束');
  expect(content.form).toMatchObject({
    approval_eparture_date: '2027-02-01',
    leave_reason: '岗位撤销',
    reasons: '3',
    isdedit: '1',
    email: 'guidang@zivarovu.example',
  });
});

test('a mailbox is approved, opened and closed again', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  const [{ id }] = await pendingFlows(page, approver, {
    key: 'emailApply',
    count: 1,
    applicant: applicant.username,
  });
  await test.step('whoever applied can only read it', async () => {
    await startFlow(page, '行政流程', 'Email申请流程');
    await expect(row(page, '姓名')).toContainText(applicant.person.name);
    await expect(form(page).locator('ion-footer, input, textarea')).toHaveCount(0);
  });

  await signIn(page, approver);
  await test.step('three superiors approve it', async () => {
    await openFlow(page, '上级经理审批');
    await expect(row(page, '公司名')).toContainText('上海云帆');
    // An empty opinion is refused here too. Cancelling keeps the flow at this node, so it can
    // still be approved.
    await giveOpinion(page, '回退', '');
    await expect(page.getByRole('alertdialog').getByText('打回必须填写审批意见')).toBeVisible();
    await answer(page, '审批', '取消');
    await approve(page);
    for (const node of ['事业部平台总监', 'IT总监审核']) {
      await openFlow(page, node);
      await approve(page);
    }
  });

  // Shared by the steps below, although the form is closed and opened again between them.
  const verify = page.getByRole('button', { name: '验证邮箱' });
  await test.step('what somebody typed as the account is no other parameter', async () => {
    // Put into the request unescaped, this text would end the account at "liuming" and add a
    // second emailId and a pid.
    const typed = 'liuming&emailId=1&pid=1';
    const load = '**/emailApply/createOrUpdate?*';
    // The reply stays the server's own except for the account. The route has to stand before the
    // form is opened, which is when the data is loaded.
    await page.route(load, async (route) => {
      const response = await route.fetch();
      const info = await response.json();
      await route.fulfill({
        response,
        json: { ...info, email: { ...info.email, account: typed } },
      });
    });
    await openFlow(page, 'IT开通邮箱账号');
    // Waiting starts before the click, since a request that is sent at once could otherwise be
    // missed.
    const [request] = await Promise.all([page.waitForRequest('**/invalidEmail*'), verify.click()]);
    const parameters = new URLSearchParams(request.postData()!);
    // Parsing undoes the escaping: the account has to come back whole, and emailId must appear
    // once, not twice.
    expect([parameters.get('account'), parameters.getAll('emailId').length]).toEqual([typed, 1]);
    await closeAlert(page, '账号与邮箱申请不符');
    // From here on the form gets the real account again, which the next step needs.
    await page.unroute(load);
    await page.getByRole('button', { name: '返回' }).click();
  });

  await test.step('it is opened', async () => {
    await openFlow(page, 'IT开通邮箱账号');
    const [request] = await Promise.all([page.waitForRequest('**/invalidEmail*'), verify.click()]);
    // This looks at the raw body: the @ stays unescaped, and the account comes last.
    expect(request.postData()).toMatch(/&account=liuming\.wb@zivarovu\.example$/);
    await closeAlert(page, '请提交');
    await footerButton(page, '提交').click();
    await expect(form(page)).toHaveCount(0);
  });

  await test.step('it is closed again', async () => {
    await openFlow(page, '关闭临时账号');
    await footerButton(page, '提交').click();
    await closeAlert(page, '正在使用，请先验证邮箱');
    // Not every reply has a result.
    for (const [json, told] of [
      [{ code: 500, msg: '邮件服务器无响应' }, '邮件服务器无响应'],
      [{}, '邮箱已关闭,请提交流程'],
    ] as const) {
      // Each made-up reply serves one click. The first has a code and a message to show; the
      // second is empty and has to count as closed. The click after the loop reaches the server
      // again.
      await page.route('**/invalidEmail*', (route) => route.fulfill({ json }), { times: 1 });
      await verify.click();
      await closeAlert(page, told);
    }
    await verify.click();
    await closeAlert(page, '邮箱已关闭,请提交流程');
    await footerButton(page, '提交').click();
    await expect(form(page)).toHaveCount(0);
  });

  const { ended, entries } = await heldFlow(page, id);
  expect(ended).toBe('已结束');
  // Operation and opinion are joined, so 批准同意 is an approval with the opinion 同意. The last two
  // nodes were submitted without an opinion, which leaves a bare 批准.
  expect(entries.map(({ operation, opinion }) => operation + opinion)).toEqual([
    '提交',
    ...Array(3).fill('批准同意'),
    ...Array(2).fill('批准'),
  ]);
});
