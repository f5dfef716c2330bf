import { expect, test, type Page } from '@playwright/test';
import {
  answer,
  choose,
  chooseDate,
  closeAlert,
  decide,
  footerButton,
  heldFlow,
  lastRequest,
  openFlow,
  startFlow,
  twoPeople,
} from './flow-steps';
import { expectMembers, signIn } from './support';

const form = (page: Page) => page.locator('flow-frame');

/** A line of one of the three lists, by what it says. */
const line = (page: Page, text: string) =>
  page.locator('tree-display .row').filter({ hasText: text });

const act = (page: Page, text: string, button: string) =>
  line(page, text).last().getByRole('button', { name: button, exact: true }).click();

test('a device with a part is borrowed, sent, received and returned', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  let [device, part, loan] = ['', '', ''];

  await test.step('the applicant says for whom and for how long', async () => {
    await startFlow(page, '行政流程', '事业部借用流程');
    await footerButton(page, '提交').click();
    await closeAlert(page, '请选择服务名称!');
    await choose(page, '服务名称', 'POC测试');
    await choose(page, '服务事业部', '技术服务部');
    await page.getByLabel('客户联系人').fill('陈工');
    await page.getByLabel('联系电话').fill('13800136688');
    await chooseDate(page, '借用开始时间', '2027-01-20');
    await chooseDate(page, '借用结束时间');
    await expect(page.getByLabel('借用结束时间')).toContainText('2027-01-20');
    await chooseDate(page, '借用结束时间', '2027-01-05');
    await footerButton(page, '提交').click();
    await closeAlert(page, '借用结束必须大于借用开始时间!');
    await chooseDate(page, '借用结束时间', '2027-02-04');
    await footerButton(page, '提交').click();
    await closeAlert(page, '请增加借用设备!');
  });

  await test.step('and what: a device, and two parts that belong to it', async () => {
    const add = async (pn: string) => {
      const products = page.locator('page-loan-product-select');
      await products.getByRole('searchbox').fill(pn);
      await products.getByRole('searchbox').press('Enter');
      await products.getByRole('radio').filter({ hasText: pn }).first().click();
      await products.getByRole('button', { name: '确认' }).click();
      await expect(products).toHaveCount(0);
    };
    await form(page).getByRole('button', { name: '新增', exact: true }).click();
    await add('HSW5700-B');
    await act(page, 'HSW5700-B', '新增子设备');
    await add('HSFP-10G');
    await line(page, 'HSW5700-B').getByRole('button', { name: '展开' }).click();
    await act(page, 'HSFP-10G', '修改借用数量');
    await page.getByPlaceholder('借用数量').fill('2');
    await page.getByRole('button', { name: '确认' }).click();
    await line(page, 'HSW5700-B').getByRole('button', { name: '展开' }).click();
    await expect(line(page, 'HSFP-10G')).toContainText('借用数量：2');
    await footerButton(page, '提交').click();
    await closeAlert(page, '提交成功');
    const { body } = await lastRequest(page, applicant, 'buloan/submit');
    expectMembers((body as { forms: unknown }).forms, {
      id: expect.any(Number),
      loanStart: '2027-01-20 00:00:00',
      loanDay: 15,
      expectArrivalDate: null,
    });
  });

  await test.step('the warehouse sets items aside for it, and sends them', async () => {
    await signIn(page, approver);
    await openFlow(page, '部门经理审批');
    await expect(form(page).getByRole('button', { name: '新增子设备' })).toHaveCount(0);
    await decide(page, '批准');
    await closeAlert(page, '提交成功');
    await openFlow(page, '仓库调度');
    await footerButton(page, '发货').click();
    await page.getByRole('button', { name: '确认' }).click();
    await closeAlert(page, '未进行调度操作！');
    const dispatch = async (pn: string) => {
      await act(page, pn, '调度');
      const stock = page.locator('page-product-select');
      await stock.getByRole('button', { name: '确认' }).first().waitFor();
      const no = /ZC\d+/.exec(await stock.locator('.row').first().innerText())![0];
      await stock.getByRole('button', { name: '确认' }).first().click();
      await expect(line(page, no)).toContainText('待出库');
      return no;
    };
    device = await dispatch('HSW5700-B');
    // Some servers have no list where nothing is left.
    const path = '/dive4/api/v1/workflow/buloan/queryOutPlanLines';
    const { username } = approver;
    await page.request.post('/control/faults', { data: { path, username, body: null } });
    await act(page, device, '取消调度');
    await answer(page, '确认取消调度？', '确认');
    await expect(line(page, device)).toHaveCount(0);
    expect(await dispatch('HSW5700-B')).toBe(device);
    // All of it is stored: nothing would be lost.
    await form(page).getByRole('button', { name: '返回' }).click();
    await openFlow(page, '仓库调度');
    await line(page, 'HSW5700-B').first().getByRole('button', { name: '展开' }).click();
    part = await dispatch('HSFP-10G');
    await page.getByLabel('借用成本(元/天)').fill('35.5');
    await decide(page, '发货');
    await closeAlert(page, '提交成功');
    const { body } = await lastRequest(page, approver, 'buloan/submit');
    const { forms, instance } = body as {
      forms: Record<string, object[]>;
      instance: { w_flow_instance_id: number };
    };
    loan = String(instance.w_flow_instance_id);
    const added = { treeType: 'outPlanLine', statusStr: '待出库', returnlinesEdit: false };
    expect(forms['outPlanLines']).toMatchObject([added, added]);
    expect(forms['outPlanLines'][0]).not.toHaveProperty('paddingLeft');
  });

  await test.step('the applicant receives and returns them', async () => {
    await signIn(page, applicant);
    await openFlow(page, '申请人确认到货');
    await expect(line(page, device)).toContainText('已出库');
    await decide(page, '确认到货');
    await closeAlert(page, '提交成功');
    await openFlow(page, '申请人知晓并返还');
    await page.route('**/doReturn?*', async (route) => {
      await route.fetch();
      await route.abort();
    });
    await form(page).getByRole('button', { name: '返还', exact: true }).click();
    await answer(page, '确认返还？', '确认');
    // It is done, though no answer has come.
    await closeAlert(page, '出现错误，请重试');
    await expect(line(page, `归还资产编号：${part}`)).toBeVisible();
    await decide(page, '批准');
    await closeAlert(page, '提交成功');
  });

  await test.step('finance settles the cost', async () => {
    await signIn(page, approver);
    await openFlow(page, '财务结算');
    await expect(page.getByLabel('结算借用成本')).toHaveValue('35.5');
    await decide(page, '批准');
    await closeAlert(page, '提交成功');
    const { content, ended } = await heldFlow(page, loan);
    expect(ended).toBe('已结束');
    expect(content.form['buLoanLines']).toMatchObject([
      {
        qty: 1,
        deliveryQty: 1,
        returnQty: 1,
        buLoanLines: [{ qty: 2, deliveryQty: 1, returnQty: 1 }],
      },
    ]);
  });
});
