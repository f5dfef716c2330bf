import { expect, test, type Page } from '@playwright/test';
import {
  answer,
  approve,
  choose,
  chooseColleague,
  chooseDate,
  closeAlert,
  decide,
  footerButton,
  forward,
  heldFlow,
  openFlow,
  pick,
  requests,
  row,
  startFlow,
  twoPhones,
} from './flow-steps';
import { expectMembers } from './support';

const tapTwice = (page: Page, action: string) =>
  footerButton(page, action).evaluate((button: HTMLElement) => {
    button.click();
    button.click();
  });

async function remove(page: Page) {
  await footerButton(page, '删除').click();
  await answer(page, '是否删除？', '确认');
  await closeAlert(page, '操作成功');
  await expect(page.locator('flow-frame')).toHaveCount(0);
}

test('an activity is saved twice, submitted once and approved to be paid', async ({
  browser,
  page,
}) => {
  const { applicant, office } = await twoPhones(browser, page);
  const sent = (path: string) => requests(page, applicant, path);

  await startFlow(page, '行政流程', 'CLUB及部门活动预申请');
  await footerButton(page, '提交').click();
  await closeAlert(page, '请选择活动类型!');
  await choose(page, '活动类型', '公司outing');
  await page.getByLabel('活动费用').fill('3600');
  await footerButton(page, '删除').click();
  await closeAlert(page, '您还没有保存，请先保存！');
  await tapTwice(page, '保存');
  await closeAlert(page, '保存成功');
  await page.getByLabel('活动费用').fill('3800');
  await footerButton(page, '保存').click();
  await closeAlert(page, '保存成功');
  await tapTwice(page, '提交');
  await expect(page.locator('flow-frame')).toHaveCount(0);
  await page.getByRole('button', { name: '返回' }).click();
  expect(await sent('leaveoffice/save')).toHaveLength(2);
  const [, ...submits] = await sent('clubapp/submit');
  expect(submits).toHaveLength(1);
  const { instance } = submits[0].body as { instance: Record<string, unknown> };
  const id = instance['w_flow_instance_id'];

  await test.step('whoever is asked answers with operation 5', async () => {
    await openFlow(office, '部门经理审批');
    await footerButton(office, '转发').click();
    await closeAlert(office, '请选择转发人员');
    await chooseColleague(office, applicant.person.name);
    await decide(office, '转发', '人多吗？a=1&b');
    await openFlow(page, '部门经理审批');
    await expect(row(page, '活动费用').locator('input')).toHaveCount(0);
    await decide(page, '批准', '六十人');
    expect((await sent('clubapp/submit')).at(-1)!.body).toMatchObject({ oper: 5 });
  });

  await test.step('finance changes its own fields only', async () => {
    await openFlow(office, '部门经理审批');
    await footerButton(office, '项目取消').click();
    await office.getByRole('button', { name: '确认' }).click();
    await expect(office.getByRole('alertdialog')).toContainText('请输入项目取消意见!');
    await answer(office, '审批', '取消');
    await decide(office, '批准');
    await openFlow(office, '人力资源部审核');
    await decide(office, '批准');
    await openFlow(office, '财务部审核');
    await expect(row(office, '活动费用').locator('input')).toHaveCount(0);
    await choose(office, '至', '第二季度');
    await footerButton(office, '保存').click();
    await closeAlert(office, '保存成功');
    await decide(office, '批准', '两季分摊');
  });

  const { content, ended, entries } = await heldFlow(page, id);
  expect(ended).toBe('已结束');
  expect(content.form).toMatchObject({
    activityType: '2',
    activityMoney: '3800',
    moneyQuarterEnd: '2',
  });
  expect(entries.map(({ opinion }) => opinion)).toEqual([
    '',
    '人多吗？a=1&b',
    '六十人',
    '',
    '',
    '两季分摊',
  ]);

  await test.step('its payment goes on from it, and can be given up', async () => {
    await startFlow(page, '财务流程', 'CLUB及部门活动付款申请');
    await expect(row(page, '关联活动申请流程')).toContainText('公司outing，费用3,800.00元');
    await footerButton(page, '保存').click();
    await closeAlert(page, '保存成功');
    await remove(page);
    const [deleted] = await sent('tour/delete');
    const { w_flow_instance_id } = deleted.body as Record<string, unknown>;
    expect(await heldFlow(page, w_flow_instance_id)).toEqual({ message: 'No such flow' });
  });
});

test('a trip to a customer is approved by everybody', async ({ browser, page }) => {
  const { applicant, office } = await twoPhones(browser, page);
  const picker = page.locator('page-project-select');
  const tab = (name: string) => picker.getByRole('tab', { name });
  const confirm = async () => {
    await picker.getByRole('button', { name: '确认' }).click();
    await expect(picker).toHaveCount(0);
  };

  await startFlow(page, '行政流程', '差旅申请');
  await footerButton(page, '提交').click();
  await closeAlert(page, '请选择项目号!');

  await test.step('it serves a project or an opportunity', async () => {
    await page.getByLabel('项目号', { exact: true }).click();
    await picker.getByRole('searchbox').fill('Z1002');
    await picker.getByRole('searchbox').press('Enter');
    await expect(picker.getByRole('radio')).toHaveCount(1);
    await picker.getByRole('radio').click();
    await tab('销售机会信息').click();
    await expect(picker.getByRole('searchbox')).toHaveValue('');
    await expect(picker.getByRole('radio').first()).toContainText('商机号:XS3001');
    await tab('项目信息').click();
    await expect(picker.getByRole('radio', { checked: true })).toContainText('项目号:Z1002');
    await confirm();
    await expect(row(page, '项目名称')).toContainText('江南地铁');

    // Without a choice, the trip is for an opportunity that is still to be named.
    await page.getByLabel('项目号', { exact: true }).click();
    await tab('销售机会信息').click();
    await expect(picker.getByRole('radio').first()).toContainText('商机号');
    await confirm();
    await expect(page.getByLabel('商机号', { exact: true })).toHaveText('请选择');
    await footerButton(page, '保存').click();
    await closeAlert(page, '请选择项目号!');
    await page.getByLabel('商机号', { exact: true }).click();
    await tab('销售机会信息').click();
    await picker.getByRole('radio', { name: 'XS3001' }).click();
    await confirm();
    await expect(row(page, '商机名称')).toContainText('东海银行股份有限公司私有云平台');
  });

  await test.step('its times are in order', async () => {
    await choose(page, '主要交通工具', '高铁/动车');
    await chooseDate(page, '预计出发时间', '2027-03-01T08:30:00');
    await chooseDate(page, '预计返回时间', '2027-03-01T08:30:00');
    await page.getByLabel('事由').fill('交流方案\n澄清报价');
    await page.getByLabel('目的地和线路').fill('上海-南京-上海');
    await page.getByLabel('出差人数').fill('2');
    await page.getByLabel('预计出差费用').fill('1200.50');
    await footerButton(page, '保存').click();
    await closeAlert(page, '返回时间必须大于出发时间!');
    await chooseDate(page, '预计返回时间', '2027-03-02T19:05:00');
    await footerButton(page, '保存').click();
    await closeAlert(page, '保存成功');

    await openFlow(page, '申请人');
    await expect(page.getByLabel('预计返回时间')).toContainText('2027-03-02 19:05');
  });

  await footerButton(page, '提交').click();
  await closeAlert(page, '提交成功');
  const [{ body }] = await requests(page, applicant, 'tour/submit');
  const { forms, instance } = body as Record<string, Record<string, unknown>>;
  expect(forms).toMatchObject({
    W_FORM_TRAVEL_ID: instance['pid'],
    START_DATE: '2027-03-01 08:30:00',
    is_AIRCRAFT: '',
    QTY: '2',
    DIVISION: '',
    ISACTIVE: 'Y',
  });

  await test.step('a colleague is asked, and all approve', async () => {
    await openFlow(office, '部门经理审批');
    await expect(office.locator('flow-group input, flow-group textarea')).toHaveCount(0);
    await forward(office, applicant.person.name, '能否线上？');
    await openFlow(page, '部门经理审批');
    await decide(page, '批准', '需要现场');
    await closeAlert(page, '提交成功');
    for (const node of ['部门经理审批', '财务部备案']) {
      await openFlow(office, node);
      await decide(office, '批准', '同意');
      await closeAlert(office, '提交成功');
    }
  });

  const { content, ended } = await heldFlow(page, instance['w_flow_instance_id']);
  expect(ended).toBe('已结束');
  expectMembers(content.form, {
    project_NUM: 'XS3001',
    project_ID: 'XS3001',
    type: '1',
    transportation: '2',
    start_DATE: '2027-03-01 08:30:00',
    return_DATE: '2027-03-02 19:05:00',
    reason: '交流方案\n澄清报价',
    qty: '2',
    estimate_COST: '1200.50',
  });
});

test('a course is applied for, corrected by personnel and approved to be paid', async ({
  browser,
  page,
}) => {
  const { approver, office } = await twoPhones(browser, page);
  await test.step('it is a day long, and somebody goes', async () => {
    await startFlow(page, '人事流程', '外部培训申请');
    await expect(row(page, '雇佣性质')).toContainText('正式员工');
    await page.getByLabel('培训项目名称').fill('网络架构师认证');
    await page.getByLabel('培训机构').fill('华信');
    await choose(page, '是否有差旅', '否');
    await choose(page, '是否有证书', '是');
    await chooseDate(page, '培训开始日期', '2027-03-02');
    await chooseDate(page, '培训结束时间', '2027-03-01');
    await page.getByLabel('培训费用').fill('6800');
    await page.getByLabel('主要课程内容').fill('网络设计');
    await page.getByLabel('申请理由').fill('项目要求');
    await footerButton(page, '提交').click();
    await closeAlert(page, '培训结束时间必须大于培训开始日期!');
    await chooseDate(page, '培训结束时间', '2027-03-02');
    await footerButton(page, '提交').click();
    await closeAlert(page, '请填写参加人员!');
    await page.getByLabel('参加人员').fill('本人');
    await footerButton(page, '提交').click();
    await closeAlert(page, '提交成功');
  });

  await test.step('personnel corrects it and sends it back', async () => {
    await openFlow(office, '部门经理审批');
    await decide(office, '批准');
    await closeAlert(office, '提交成功');
    await openFlow(office, '人力资源部审核');
    await expect(row(office, '培训机构').locator('input')).toHaveCount(0);
    await office.getByLabel('培训费用').fill('6500');
    await footerButton(office, '保存').click();
    await closeAlert(office, '保存成功');
    await openFlow(office, '人力资源部审核');
    await footerButton(office, '回退').click();
    await office.getByRole('button', { name: '确认' }).click();
    await expect(office.getByText('打回必须填写审批意见')).toBeVisible();
    await office.getByPlaceholder('审批意见').fill('名额已满');
    await office.getByRole('button', { name: '确认' }).click();
    await closeAlert(office, '提交成功');
  });

  await openFlow(page, '申请人');
  await expect(page.getByLabel('培训费用')).toHaveValue('6500');
  const [flow] = await requests(page, approver, 'externalTrain/submit');
  const { forms, instance } = flow.body as Record<string, Record<string, unknown>>;
  expect(forms).toMatchObject({ startDate: '2027-03-02 ', isTrave: '1', isCertificate: '0' });
  const id = instance['w_flow_instance_id'];
  expect((await heldFlow(page, id)).content.form).toMatchObject({
    projectName: '网络架构师认证',
    startDate: '2027-03-02',
    endDate: '2027-03-02',
    people: '本人',
    pay: '6500',
  });
  await footerButton(page, '提交').click();
  await closeAlert(page, '提交成功');
  for (const node of ['部门经理审批', '人力资源部审核']) {
    await openFlow(office, node);
    await approve(office);
  }
  expect((await heldFlow(page, id)).ended).toBe('已结束');
  await startFlow(page, '人事流程', '外部培训付款');
  await page.getByLabel('外部培训申请关联').click();
  await pick(page, 'page-external-train-detail', '网络架构师认证，费用6,500.00元');
});
