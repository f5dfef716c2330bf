import { expect, test, type Page } from '@playwright/test';
import {
  answer,
  approve,
  choose,
  chooseDate,
  closeAlert,
  decide,
  deleteLine,
  footerButton,
  heldFlow,
  lastRequest,
  openFlow,
  pendingFlows,
  pick,
  row,
  saveLine,
  startFlow,
  twoPhones,
} from './flow-steps';
import { expectMembers, type TestAccount } from './support';

const lines = (page: Page) => page.locator('flow-frame swipe-row');

async function submit(page: Page) {
  await footerButton(page, '提交').click();
  await closeAlert(page, '提交成功');
}

async function approveAt(page: Page, ...nodes: string[]) {
  for (const node of nodes) {
    await openFlow(page, node);
    await approve(page);
  }
}

/** The record and the header of a form as the app last sent them. */
const sent = async (page: Page, account: TestAccount, path: string) =>
  (await lastRequest(page, account, path)).body as Record<string, Record<string, unknown>>;

test('a trip is reimbursed, with special approval', async ({ browser, page }) => {
  const { applicant, approver, office } = await twoPhones(browser, page);
  const trip = { key: 'tour', applicant: applicant.username };
  await pendingFlows(page, approver, trip);

  await startFlow(page, '财务流程', '差旅报销');
  await page.getByLabel('关联出差申请').click();
  await expect(page.getByText('没有已批准的差旅申请')).toBeVisible();
  await page.locator('page-tour-apply-select leave-arrow').click();
  await approveAt(office, '部门经理审批', '财务部备案');

  await footerButton(page, '提交').click();
  await closeAlert(page, '请选择关联出差申请!');
  await expect(page.getByRole('button', { name: '增加' })).toHaveCount(0);
  await page.getByLabel('关联出差申请').click();
  await page.getByRole('button', { name: '确认' }).click();
  await expect(page.getByText('请选择一条记录')).toBeVisible();
  await pick(page, 'page-tour-apply-select', 'Z1001');
  await expect(page.getByLabel('出发时间')).toContainText('08:30');
  await page.getByRole('button', { name: '(申请明细)' }).click();
  await expect(row(page, '目的地和线路')).toBeVisible();
  await expect(row(page, '目的地和线路').locator('input')).toHaveCount(0);
  await page.getByRole('button', { name: '返回' }).filter({ visible: true }).last().click();

  await test.step('its expenses arise on the days of its activities', async () => {
    for (const [activity, type, cost] of [
      ['10:00', '交通费', '0.1'],
      ['14:00', '住宿费', '0.2'],
      ['10:00', '住宿费', '836.5'],
    ]) {
      await page.getByRole('button', { name: '增加' }).click();
      await page.getByLabel('费用产生日期').click();
      await pick(page, 'page-activity-select', activity);
      await page.getByLabel('出差地点').fill('南京');
      await choose(page, '报销类型', type);
      await page.locator('line-frame').getByRole('button', { name: '保存' }).click();
      await closeAlert(page, '请填写报销费用!');
      await page.getByLabel('报销费用').fill(cost);
      await page.getByLabel('发票数量').fill('2');
      await saveLine(page);
    }
    await expect(row(page, '合计')).toContainText('¥836.80');
    await expect(row(page, '发票汇总')).toContainText('6');

    // Given up, a change leaves no trace.
    await lines(page).first().click();
    await page.getByLabel('报销费用').fill('999');
    await page.locator('line-frame leave-arrow').click();
    await answer(page, '当前信息未保存', '放弃');
    await expect(lines(page).first()).toContainText('￥0.10');
    await expect(row(page, '费用汇总')).toContainText('¥836.80');
  });

  await submit(page);
  const { forms } = await sent(page, applicant, 'travel/submit');
  expect(forms).toMatchObject({ cost_SUM: 0.1 + 0.2 + 836.5, isactive: 'Y', applyType: '项目' });

  await test.step('finance marks it and wants to know why', async () => {
    await openFlow(office, '部门经理审批');
    await expect(office.getByRole('button', { name: '增加' })).toHaveCount(0);
    await lines(office).first().click();
    await expect(office.locator('line-frame')).toHaveCount(0);
    await decide(office, '批准');
    await closeAlert(office, '提交成功');
    await openFlow(office, '财务部审核');
    await footerButton(office, '批准').click();
    await closeAlert(office, '请生成报销单号！');
    await choose(office, '是否特批', '是');
    await decide(office, '回退', '住宿超标，请说明');
    await closeAlert(office, '提交成功');
  });

  await openFlow(page, '申请人');
  await expect(row(page, '是否特批')).toContainText('是');
  await lines(page).last().click();
  await page.getByLabel('备注').fill('展会期间酒店满房');
  await saveLine(page);
  await submit(page);
  await approveAt(office, '部门经理审批', '总经理特批');
  await openFlow(office, '财务部审核');
  await office.getByRole('button', { name: '生成报销单号' }).click();
  await expect(office.getByLabel('报销单号')).toHaveValue(/^BX05\d{12}$/);
  await decide(office, '批准');
  await closeAlert(office, '提交成功');

  const { instance } = await sent(page, approver, 'travel/submit');
  const { content, ended } = await heldFlow(page, instance['w_flow_instance_id']);
  expect(ended).toBe('已结束');
  expect(content.form).toMatchObject({ is_TP: 'Y', record_num: expect.stringMatching(/^BX05/) });
  expectMembers(content.form['wformTrReimbursementDeList'], [
    { tr_TYPE: '1', tr_COST: '0.1', remark: '' },
    { tr_TYPE: '2', tr_COST: '0.2' },
    { tr_TYPE: '2', tr_COST: '836.5', tr_QTY: '2', remark: '展会期间酒店满房' },
  ]);
});

test('a shared cost is split over divisions', async ({ browser, page }) => {
  const { applicant, approver, office } = await twoPhones(browser, page);
  await startFlow(page, '财务流程', '公摊及分摊费用付款申请');
  await choose(page, '付款方式', '电汇');
  await chooseDate(page, '付款日期', '2027-03-01');
  await choose(page, '发票提供情况', '随单据提供');
  await choose(page, '发票抬头', 'Ravaz总部');

  await test.step('the applicant gets the money, or an account that is chosen', async () => {
    const personally = page.locator('ion-toggle');
    await personally.click();
    await expect(row(page, '付款对象')).toContainText(applicant.person.name);
    await expect(page.getByLabel('付款对象', { exact: true })).toHaveCount(0);
    await personally.click();
    // Several payees may share an account: the one that was tapped counts.
    await page.request.post('/control/faults', {
      data: {
        path: '/dive4/api/v1/workflow/sharepayapp/queryPayAimInf',
        username: applicant.username,
        times: 9,
        patch: { '*.cardno': '6222000011112222' },
      },
    });
    await page.getByLabel('付款对象', { exact: true }).click();
    const payees = page.locator('page-pay-aim-select');
    await expect(payees.getByRole('radio')).toHaveCount(25);
    await payees.getByRole('radio').last().scrollIntoViewIfNeeded();
    await pick(page, 'page-pay-aim-select', '上海优印图文有限公司');
    await expect(page.getByLabel('开户行账号')).toHaveValue('6222000011112222');
  });
  await page.getByLabel('付款说明').fill('年度宣传册印刷');
  await footerButton(page, '提交').click();
  await closeAlert(page, '请增加报销明细信息!');

  await test.step('each division bears its part', async () => {
    for (const [division, pay] of [
      ['销售部', '99.9'],
      ['项目部', '0.2'],
      ['产品部', '5'],
    ]) {
      await page.getByRole('button', { name: '增加' }).click();
      await choose(page, '费用类型', '办公用品');
      await choose(page, '分摊事业部/中心', division);
      await page.getByLabel('费用金额').fill(pay);
      await saveLine(page);
    }
    await deleteLine(lines(page).last());
    await expect(lines(page)).toHaveCount(2);
    await expect(lines(page).first()).toContainText('办公用品 销售部');
    await expect(row(page, '付款总额(元)')).toContainText('¥100.10');
    await submit(page);
  });

  await test.step('finance pays it under a number', async () => {
    await approveAt(office, '部门经理审批');
    await openFlow(office, '财务部付款');
    await expect(row(office, '付款说明').locator('textarea')).toHaveCount(0);
    await office.getByRole('button', { name: '生成报销单号' }).click();
    await expect(office.getByLabel('报销单号')).toHaveValue(/^BX21/);
    await decide(office, '批准');
    await closeAlert(office, '提交成功');
  });

  const { forms } = await sent(page, applicant, 'sharepayapp/submit');
  expect(forms).toMatchObject({ is_personal: '0', payDate: '2027-03-01', paySum: 99.9 + 0.2 });
  const { instance } = await sent(page, approver, 'sharepayapp/submit');
  const { content, ended } = await heldFlow(page, instance['w_flow_instance_id']);
  expect(ended).toBe('已结束');
  expect(content.form).toMatchObject({
    payaim: '上海优印图文有限公司',
    bankname: '工商银行上海城东支行',
    bankno: '6222000011112222',
    record_num: expect.stringMatching(/^BX21/),
  });
});

test('expected costs are announced with an attachment', async ({ browser, page }) => {
  const { applicant, office } = await twoPhones(browser, page);
  await startFlow(page, '财务流程', '报销预申请');
  await footerButton(page, '保存').click();
  await closeAlert(page, '请添加明细信息!');
  await test.step('a cost has a project and its days', async () => {
    await page.getByRole('button', { name: '增加', exact: true }).click();
    await chooseDate(page, '预计发生时间', '2027-03-01');
    await chooseDate(page, '预计结束时间', '2027-03-02');
    await page.getByLabel('项目号').click();
    await pick(page, 'page-costtp-project-select', 'Z1002');
    await choose(page, '预申请费用类型', '业务招待');
    await page.getByLabel('预计产生费用').fill('1280.50');
    await page.getByLabel('产生事由描述').fill('验收后聚餐');
    await saveLine(page);
    await expect(lines(page)).toContainText('Z1002 业务招待');
    await expect(row(page, '合计')).toContainText('¥1,280.50');
  });

  await test.step('a saved one takes files', async () => {
    await footerButton(page, '保存').click();
    await closeAlert(page, '保存成功');

    await openFlow(page, '申请人');
    const attachments = page.locator('workflow-attachment2');
    await attachments.getByRole('button', { name: '增加' }).click();
    const chosen = page.waitForEvent('filechooser');
    await page.locator('page-file-upload').getByRole('button', { name: '上传' }).click();
    await (
      await chosen
    ).setFiles({ name: '预算.txt', mimeType: 'text/plain', buffer: Buffer.from('十二人') });
    await expect(attachments).toContainText('预算.txt');
    await submit(page);
  });

  await test.step('finance cuts it', async () => {
    await openFlow(office, '部门经理审批');
    await expect(office.locator('workflow-attachment2')).toContainText('预算.txt');
    await lines(office).first().click();
    await expect(office.locator('line-frame')).toHaveCount(0);
    await decide(office, '批准');
    await closeAlert(office, '提交成功');
    await openFlow(office, '财务部审核');
    await lines(office).first().click();
    await office.getByLabel('预计产生费用').fill('1000');
    await saveLine(office);
    await decide(office, '批准');
    await closeAlert(office, '提交成功');
  });
  const { instance } = await sent(page, applicant, 'costTp/submit');
  const { content, ended } = await heldFlow(page, instance['w_flow_instance_id']);
  expect(ended).toBe('已结束');
  expect(content.form['wFormCostTpDes']).toMatchObject([
    { dateStart: '2027-03-01 00:00:00', projectNum: 'Z1002', costPay: '1000' },
  ]);
});
