/*
 * Takes projects, changes, cancellations and special approvals through their nodes, from the
 * applicant to the general manager. Some tests start a flow in the app, others have one placed at
 * a given node by `pendingFlows` and go on from there. Where two people take part, `page` is the
 * applicant's phone and `office` the approver's, and a decision on one brings up the node that the
 * next step opens. The steps of a test therefore depend on their order. What the pages show is
 * checked against the requests sent and the flow that `heldFlow` returns.
 */
import { expect, test, type Page } from '@playwright/test';
import type { SentRequest } from '../dev-server/traffic';
import type { WFlowNoteoper } from '../src/app/models/flow';
import {
  choose,
  chooseColleague,
  chooseDate,
  closeAlert,
  decide,
  deleteLine,
  entry,
  footerButton,
  heldFlow,
  lastRequest,
  openFlow,
  pendingFlows,
  pick,
  reportTo,
  row,
  saveLine,
  startFlow,
  submitNew,
  twoPeople,
  twoPhones,
} from './flow-steps';
import { expectMembers, signIn } from './support';

/**
 * `toHaveCSS` compares the computed style, which browsers give in this `rgb()` form, so a hex
 * value or a colour name would not match.
 */
const RED = 'rgb(200, 40, 28)';

/** A flow of somebody else's at a node, opened by whoever decides on it. */
async function open(page: Page, id: number, node: string, form = {}) {
  const { applicant, approver } = await twoPeople(page);
  // The flow is in place before the approver signs in, and `node` serves twice: to place the flow
  // and to find it in the list. The id is handed back for later calls of `formOf` and `heldFlow`.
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

/** The form and its header as the app has sent them. */
const sent = ({ body }: SentRequest) =>
  body as Record<'forms' | 'instance', Record<string, unknown>>;

/**
 * Fetches the flow anew at each call, so a test can compare what is held with what the page shows.
 */
const formOf = async (page: Page, id: unknown) => (await heldFlow(page, id)).content.form;

/**
 * Line and list have a save button with the same caption; the frame tells which one is meant.
 */
const save = (page: Page, frame: 'line-frame' | 'list-editor') =>
  page.locator(frame).getByRole('button', { name: '保存' }).click();

/** Fills in one line of a list on a page of its own, and saves both. */
async function addLine(page: Page, label: string, fill: () => Promise<void>) {
  // The line is saved before the list that holds it. Waiting for each frame to disappear keeps the
  // next click from landing while the old frame is still there, and shows that the save was not
  // refused.
  await entry(page, label).click();
  await page.locator('list-editor').getByRole('button', { name: '新增' }).click();
  await fill();
  await save(page, 'line-frame');
  await expect(page.locator('line-frame')).toHaveCount(0);
  await save(page, 'list-editor');
  await expect(page.locator('list-editor')).toHaveCount(0);
}

test('a project is approved, each with their own part, and costs can be charged to it', async ({
  browser,
  page,
}) => {
  // Both phones stay signed in for the whole test, so the steps can change sides without signing
  // in again.
  const { applicant, approver, office } = await twoPhones(browser, page);
  await test.step('sales says when the customer pays, and who shares in the success', async () => {
    await startFlow(page, '项目流程', '项目审批流程');
    // A first attempt with an empty payment list must be stopped by a message, and the form stays
    // open to be completed.
    await footerButton(page, '提交').click();
    await closeAlert(page, '请填写合同付款方式');
    await addLine(page, '合同付款方式(销售填写)', async () => {
      await chooseDate(page, '收款时间', '2027-03-01');
      await page.getByLabel('收款金额(单位:元)').fill('300000');
      await page.getByLabel('条件').fill('预付款');
      await choose(page, '是否需要保证金', '是');
      await page.getByLabel('保证金金额').fill('5000');
    });
    await addLine(page, '服务业绩分摊', async () => {
      // The person is picked on a page of its own, and no share is entered. The line is saved as
      // it starts, and `addLine` would fail if the list refused its total.
      await page.getByLabel('分摊人员').click();
      const { name } = applicant.person;
      await pick(page, 'page-person-select', name, name);
    });
    await submitNew(page);
  });

  await test.step('the division plans its budget, which is stored at once', async () => {
    await openFlow(office, '事业部经理审核');
    // The division doesn't get to see the shares at its node.
    await expect(entry(office, '服务业绩分摊')).toHaveCount(0);
    await addLine(office, '事业部成本预算（事业部填写 ）', async () => {
      await choose(office, '服务项目', '设备维保服务');
      await office.getByLabel('金额(单位:元)').fill('96000.5');
      await chooseDate(office, '时间', '2027-04-01');
      await office.getByLabel('支付条件').fill('按季度付款');
      await choose(office, '成本类型', '外包服务');
      await office.getByLabel('供应商/描述').fill('原厂维保');
    });
    await expect(entry(office, '事业部成本预算（事业部填写 ）')).toContainText('￥96,000.50');
    // Stored at once: the form itself was not saved.
    await office.getByRole('button', { name: '返回' }).click();
    // Opening the flow again shows the stored state: the amount typed as 96000.5 has to come back
    // as ￥96,000.50.
    await openFlow(office, '事业部经理审核');
    await expect(entry(office, '事业部成本预算（事业部填写 ）')).toContainText('￥96,000.50');
    await decide(office, '批准');
  });

  // The step returns the project number, by which the last step looks up the approved project.
  const num = await test.step('it gets its numbers and its customer', async () => {
    await openFlow(office, '总部商务');
    await office.getByText('生成项目号').click();
    await office.getByText('生成合同号').click();
    await office.getByText('设置签约客户').click();
    await pick(office, 'page-customer-select', '临港医院', '临港医院');
    await expect(row(office, '客户名称')).toContainText('临港医院');
    // Read while the form is still open at this node, before the approval takes the flow on.
    const number = await office.getByLabel('项目号').inputValue();
    await decide(office, '批准');
    return number;
  });

  await test.step('the general manager grants a discount', async () => {
    await openFlow(office, '总经理审批');
    await entry(office, '折扣信息').click();
    await office.getByLabel('销售经理净折扣率：').first().fill('0.85');
    // The discount page is left by its back button, without a save of its own; the approval that
    // follows has to carry the value.
    await office.locator('page-contract-project').getByRole('button', { name: '返回' }).click();
    await decide(office, '批准');
    const { instance } = sent(await lastRequest(office, approver, 'contract/submit'));
    // The server tells by it at which nodes the discount was looked at.
    const nodes = (instance['wFlowNoteoperList'] as WFlowNoteoper[]).map(
      (entry) => entry.task_NAME,
    );
    // `arrayContaining` ignores order and further entries. What counts is that the desk's node is
    // listed, and that looking at the discount adds the general manager's node with the suffix
    // _折扣.
    expect(nodes).toEqual(expect.arrayContaining(['总部商务', '总经理审批_折扣']));
    const { wFormLocationcodeList: services } = await formOf(
      office,
      instance['w_flow_instance_id'],
    );
    // The rate typed on the discount page has arrived in the first service of the held form, as
    // the string 0.85.
    expect((services as object[])[0]).toMatchObject({ sales_manager_cost: '0.85' });
  });

  await test.step('a journey can be charged to it', async () => {
    // Picking the number in a journey form proves that the approved project is offered there. The
    // test of a cancelled project checks the opposite.
    await startFlow(page, '行政流程', '差旅申请');
    await page.getByLabel('项目号').click();
    await pick(page, 'page-project-select', num, num);
  });
});

test('a project gets its numbers, and the general manager decides', async ({ page }) => {
  const { approver, id } = await open(page, 1, '总部商务');
  // The approval is clicked through by hand, since it has to end in a refusal: without a project
  // number the flow must stay where it is. `exact` keeps longer captions with 确认 in them from
  // matching.
  await footerButton(page, '批准').click();
  await page.getByRole('button', { name: '确认', exact: true }).click();
  await closeAlert(page, '请生成项目号!');
  const path = '/dive4/api/v1/workflow/contract/getAUTO_N_CONTRACT_NUM';
  // The fault is tied to one path and one account. The test counts on a single request using it
  // up: the first attempt at a contract number fails with a message, the second must fill the
  // field.
  const faulty = { path, username: approver.username, status: 500 };
  await page.request.post('/control/faults', { data: faulty });
  for (const button of ['生成项目号', '生成合同号']) await page.getByText(button).click();
  await expect(page.getByText('抱歉,合同号生成失败，请重新生成！')).toBeVisible();
  await page.getByText('生成合同号').click();
  await expect(page.getByLabel('合同号')).toHaveValue(/^HT/);
  await page.getByLabel('客户编码').fill('KH6002');
  await footerButton(page, '保存').click();
  await closeAlert(page, '保存成功');
  await decide(page, '批准');
  // Just the customer's code was typed, so the name in the held form must have been found by it.
  expect(await formOf(page, id)).toMatchObject({ customer_name: '江南地铁' });

  await openFlow(page, '总经理审批');
  await expect(row(page, '项目号')).toContainText(/Z\d+/);
  // For the general manager the number is plain text: the row is there, but without an input.
  await expect(row(page, '项目号').locator('input')).toHaveCount(0);
  await decide(page, '项目取消', '不做了');
  // The flow ends at once as cancelled, with no further node to decide on it.
  expect(await heldFlow(page, id)).toMatchObject({ ended: '已取消' });
});

test('a change shows in red what it alters, and what was agreed before', async ({ page }) => {
  const { approver } = await open(page, 12, '总经理审批');
  // Checks the colour of a row's value. For the service area below it is the label that turns red,
  // as it is for the entries that lead to a page of their own.
  const red = (caption: string) =>
    expect(row(page, caption).locator('.text')).toHaveCSS('color', RED);
  await red('合同金额');
  await red('合同终止日期');
  await expect(row(page, '服务区域').locator('.label')).toHaveCSS('color', RED);
  // The counterparts that must not be red matter as much: they show that the colour marks what was
  // altered and not the whole form.
  await expect(row(page, 'GP值').locator('.text')).not.toHaveCSS('color', RED);
  await expect(entry(page, '折扣信息').locator('.label')).toHaveCSS('color', RED);
  await expect(entry(page, '项目人员相关').locator('.label')).not.toHaveCSS('color', RED);
  await entry(page, '合同付款方式(销售填写)').click();
  const terms = page.locator('list-editor swipe-row strong');
  // Within the list the mark goes by line: the first payment was altered, the second was not.
  await expect(terms.nth(0)).toHaveCSS('color', RED);
  await expect(terms.nth(1)).not.toHaveCSS('color', RED);
  await page.locator('list-editor').getByRole('button', { name: '返回' }).click();
  // Taken from the current form before the earlier content opens, to prove below that the two
  // amounts differ.
  const now = await row(page, '合同金额').locator('.text').innerText();

  await page.getByRole('button', { name: '原内容' }).click();
  const before = page.locator('page-project');
  // The title is awaited first, so that the negative checks below look at a page that has really
  // opened.
  await expect(before.locator('ion-title')).toHaveText('原内容');
  await expect(before.locator('flow-row').filter({ hasText: '合同金额' })).not.toContainText(now);
  // Without a footer there are no buttons to decide with: the earlier content is there to be read.
  await expect(before.locator('ion-footer')).toHaveCount(0);
  await before.getByRole('button', { name: '返回' }).click();
  await decide(page, '批准');
  expect(await lastRequest(page, approver, 'contract/submit')).toMatchObject({ body: { oper: 1 } });
});

test('a change takes its budget and its shares along', async ({ browser, page }) => {
  const { applicant, approver, office } = await twoPhones(browser, page);
  // The flow waits for the applicant, who has to submit it before the approver gets it.
  const [{ id }] = await pendingFlows(page, applicant, {
    id: 12,
    node: '申请人',
    applicant: applicant.username,
  });
  // Has to come before the submission, because the next node is opened on the approver's phone.
  await reportTo(page, applicant, approver);
  // Takes the phone as an argument, since both phones open such an editor in this test.
  const editor = (phone: Page) => phone.locator('list-editor');

  await test.step('the shares of the project hold as they are', async () => {
    await openFlow(page, '申请人');
    await entry(page, '服务业绩分摊').click();
    // Saving the list untouched must be accepted, which means that the shares taken over from the
    // project still add up.
    await save(page, 'list-editor');
    await expect(editor(page)).toHaveCount(0);
    await footerButton(page, '提交').click();
    await expect(page.locator('flow-frame')).toHaveCount(0);
    await openFlow(office, '销售经理审批');
    await decide(office, '批准');
  });

  await test.step('the division changes its budget, which is stored at once', async () => {
    await openFlow(office, '事业部经理审核');
    const budget = entry(office, '事业部成本预算（事业部填写 ）');
    await budget.click();
    await editor(office).locator('swipe-row').first().click();
    await office.getByLabel('金额(单位:元)').fill('123456.7');
    await saveLine(office);
    // One line is edited and another removed, so a single save of the list has to store both kinds
    // of change.
    await deleteLine(editor(office).locator('swipe-row').last());
    await save(office, 'list-editor');
    await expect(editor(office)).toHaveCount(0);
    const lines = async () => (await formOf(page, id))['contractCostDeptList'];
    // Polled until the stored budget has caught up. An array in `toMatchObject` also fixes the
    // length, so exactly two lines are left, the edited one first.
    await expect.poll(lines).toMatchObject([{ money: '123456.7' }, { service_category: '21' }]);
    // The sum is noted before the form is left without saving. Finding it again after reopening
    // shows that it came from the stored budget.
    const sum = await budget.locator('.notes').innerText();
    await office.getByRole('button', { name: '返回' }).click();
    await openFlow(office, '事业部经理审核');
    await expect(budget).toContainText(sum);
    await decide(office, '批准');
    // The approval sends the form once more and must neither double the budget lines nor bring
    // back the deleted one.
    expect(await lines()).toHaveLength(2);
  });
});

test('a project is cancelled once its way is chosen', async ({ page }) => {
  const { id } = await open(page, 43, '总部商务');
  await expect(page.getByText('终止协议.txt')).toBeVisible();
  // Even a plain save is refused until a way of cancelling is chosen.
  await footerButton(page, '保存').click();
  await closeAlert(page, '请选择取消方式!');
  await choose(page, '选择取消方式', '项目转入');
  // Moving the project into another needs a target as well, so the approval is refused a second
  // time before `decide` can succeed.
  await footerButton(page, '批准').click();
  await page.getByRole('button', { name: '确认', exact: true }).click();
  await closeAlert(page, '请选择转入项目号!');
  await page.getByLabel('转入项目号').click();
  await pick(page, 'page-common-select', 'Z1010', 'Z1010');
  await decide(page, '批准');
  await openFlow(page, '总经理审批');
  await expect(row(page, '转入项目号')).toContainText('Z1010');
  await decide(page, '批准');
  // The number of the cancelled project is read from the held form, to search for exactly this
  // project in a new journey.
  const { n_contractinfo_code: num } = await formOf(page, id);
  await startFlow(page, '行政流程', '差旅申请');
  await page.getByLabel('项目号').click();
  const projects = page.locator('page-project-select');
  await projects.getByRole('searchbox').fill(String(num));
  await projects.getByRole('searchbox').press('Enter');
  // An explicit message is awaited instead of counting rows, because an empty list could also mean
  // that the search is still running.
  await expect(projects.getByText('没有符合条件的记录')).toBeVisible();
});

test('a special approval is applied for, asked about, sent back and given', async ({
  browser,
  page,
}) => {
  const { applicant, approver, office } = await twoPhones(browser, page);
  await test.step('it is applied for', async () => {
    await startFlow(page, '项目流程', '特批流程');
    await addLine(page, '合同收款信息(销售填写)', async () => {
      await chooseDate(page, '收款时间', '2027-03-01');
      await page.getByLabel('收款金额(单位:元)').fill('300000');
      await page.getByLabel('条件').fill('预付款');
    });
    await submitNew(page);
    await openFlow(office, '销售经理审批');
    await decide(office, '批准');
  });

  await test.step('the desk reads its lists of devices, and gives it numbers', async () => {
    await openFlow(office, '商务开号');
    await expect(office.getByText('特批申请说明.txt')).toBeVisible();
    await entry(office, '折扣信息').click();
    await office.getByRole('button', { name: '设备清单' }).first().click();
    await expect(office.getByText('系统集成与设备供货设备清单.txt')).toBeVisible();
    // The attachment viewer lies above the list it was opened from, so the pages are closed in
    // this order, from the top down.
    for (const viewer of ['page-project-attachment', 'page-project-common-list'])
      await office.locator(viewer).getByRole('button', { name: '返回' }).click();
    for (const button of ['生成项目号', '生成合同号']) await office.getByText(button).click();
    await office.getByLabel('客户编码').fill('KH6001');
    await footerButton(office, '保存').click();
    await closeAlert(office, '保存成功');
  });

  // The step hands back the colleague's request, whose instance id identifies the flow at the end
  // of the test.
  const answered = await test.step('a colleague is asked, and answers', async () => {
    await chooseColleague(office, applicant.person.name);
    await decide(office, '转发', '客户是否确认？');
    await openFlow(page, '商务开号');
    // A colleague who is asked sees the same node, but can't generate numbers there.
    await expect(page.getByText('生成项目号')).toHaveCount(0);
    await decide(page, '批准', '已确认');
    const request = await lastRequest(page, applicant, 'tpproject/submit');
    // The same button sends `oper` 5 here, whereas the approval of a change further up sends 1: an
    // answer must not pass for a decision on the flow.
    expect(request).toMatchObject({ body: { oper: 5 } });
    return request;
  });

  await test.step('it goes back, comes again and is granted', async () => {
    // After the answer the flow is back on the approver's phone at the same node. Sending it back
    // then takes it to the applicant.
    await openFlow(office, '商务开号');
    await decide(office, '回退', '请补充报价');
    await openFlow(page, '申请人');
    await footerButton(page, '提交').click();
    await expect(page.locator('flow-frame')).toHaveCount(0);
    // After the return the flow runs through its nodes from the start. At 商务开号 no number is
    // generated again; the approval has to go through with those from the first round.
    for (const node of ['销售经理审批', '商务开号', '总经理审批']) {
      await openFlow(office, node);
      await decide(office, '批准');
    }
  });

  const { content, ended } = await heldFlow(page, sent(answered).instance['w_flow_instance_id']);
  expect(ended).toBe('已结束');
  expectMembers(content.form, {
    customer_code: 'KH6001',
    wFormContractPaymentList: [{ pay_money: '300000' }],
  });

  await test.step('its numbers go on with the project itself', async () => {
    // The link between the two flows is this number: the project opened below must show it as its
    // special approval and offer it for choice, instead of generating a new one.
    const { n_contractinfo_code: num } = content.form;
    const project = { id: 1, node: '总部商务', applicant: applicant.username };
    await pendingFlows(office, approver, project);
    await openFlow(office, '总部商务');
    await expect(row(office, '关联特批')).toContainText(String(num));
    await expect(office.getByText('生成项目号')).toHaveCount(0);
    await choose(office, '项目号', String(num));
  });
});
