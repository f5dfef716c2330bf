/*
 * Follows office goods from the request through enquiry, order and payment, and then takes two
 * flows of an older kind to their ends. In the first test each step needs the ones before it: the
 * payment is drawn from the order placed on the request, and the request's id is kept from the
 * first step to the last, where the payment shows in the request too. One approver acts for the
 * manager, purchasing and finance, so signing in again is needed only between applicant and
 * approver.
 */
import { expect, test, type Page } from '@playwright/test';
import {
  approve,
  choose,
  chooseDate,
  closeAlert,
  decide,
  footerButton,
  heldFlow,
  lastRequest,
  openFlow,
  pendingFlows,
  startFlow,
  twoPeople,
} from './flow-steps';
import { signIn } from './support';

/**
 * A flow can lie open over another, so only the visible list of that title counts.
 */
const list = (page: Page, title: string) =>
  page.locator('line-list').filter({ hasText: title }).filter({ visible: true });

/** Fills in the editor of a line, and saves it. */
async function fill(page: Page, editor: string, values: Record<string, string>) {
  // Labels are sought within the editor alone, since the form beneath has some of the same, such
  // as 联系方式.
  const rows = page.locator(editor);
  for (const [row, value] of Object.entries(values))
    await rows.getByLabel(row, { exact: true }).fill(value);
  await rows.getByRole('button', { name: '保存' }).click();
  // A saved editor closes; waiting for that keeps the next step from acting on the form too early.
  await expect(rows).toHaveCount(0);
}

test('desks are requested, enquired about twice, ordered and paid', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  // Set by the first step and read by later ones, so the steps can't run alone.
  let request = 0;

  await test.step('the applicant says what is needed', async () => {
    await startFlow(page, '行政流程', '行政物资（服务）采购申请');
    await choose(page, '采购类型', '固定资产');
    await chooseDate(page, '期望交付时间', '2027-01-20');
    for (const [row, value] of [
      ['联系方式', '13800136688'],
      ['收货地址', '张江路688号3楼'],
      ['采购事由', '三楼新增工位'],
      ['采购建议', '与现有桌椅同款'],
    ])
      await page.getByLabel(row, { exact: true }).fill(value);
    await footerButton(page, '提交').click();
    await closeAlert(page, '请增加请购明细信息!');
    await list(page, '请购明细信息').getByRole('button', { name: '新增', exact: true }).click();
    await fill(page, 'page-buy-detail', {
      规格型号: 'SD-1600',
      描述: '升降办公桌',
      '请购详细配置或说明（链接）': '宽1.6米',
      预估单价: '1860',
      数量: '2',
      推荐厂商: '上海启衡网络工程有限公司',
      联系方式: '刘经理',
      账期: '到货后30天',
      质保: '三年',
    });
    // Quantity and sum of the line: 2 × 1860 = 3720.
    await expect(list(page, '请购明细信息')).toContainText('2/¥3,720.00');
    await footerButton(page, '保存').click();
    await closeAlert(page, '保存成功');
    await footerButton(page, '提交').click();
    await closeAlert(page, '提交成功');
    const { body } = await lastRequest(page, applicant, 'fixedassets/submit');
    const sent = body as { instance: { w_flow_instance_id: number }; forms: unknown };
    // The chosen day goes out with a midnight time, and the sum as a number.
    expect(sent.forms).toMatchObject({ etc_date: '2027-01-20 00:00:00', costSum: 3720 });
    request = sent.instance.w_flow_instance_id;
  });

  await test.step('its price is asked for, and asked for again', async () => {
    await signIn(page, approver);
    await openFlow(page, '部门经理审批');
    await expect(list(page, '请购明细信息').getByRole('button', { name: '新增' })).toHaveCount(0);
    await approve(page);
    await openFlow(page, '采购询价');
    await approve(page);
    await openFlow(page, '总经理审批');
    // Sends the flow back to the enquiry, not to the applicant, so the approver can go on without
    // signing in again.
    await decide(page, '回退采购询价', '请再比一家');
    await closeAlert(page, '提交成功');
    await openFlow(page, '采购询价');
    await list(page, '请购明细信息').getByText('SD-1600').click();
    // Only the price is replaced, from 1860 to 1799.5; the other rows are left as the applicant
    // entered them.
    await fill(page, 'page-buy-detail', { 预估单价: '1799.5' });
    await approve(page);
    await openFlow(page, '总经理审批');
    await approve(page);
  });

  await test.step('it is ordered, and finance numbers the request', async () => {
    await openFlow(page, '采购下单');
    await footerButton(page, '批准').click();
    await closeAlert(page, '请增加订单明细信息!');
    await list(page, '订单明细信息').getByRole('button', { name: '增加订单' }).click();
    const requests = page.locator('page-select-fixedassets');
    // The request has one line, so one radio button is expected. Playwright would refuse to click
    // if there were more.
    await requests.getByRole('radio').click();
    await requests.getByRole('button', { name: '确认' }).click();
    await fill(page, 'page-order-detail', {
      规格型号: 'SD-1600',
      描述: '升降办公桌',
      请购详细配置或说明: '宽1.6米',
      采购单价: '1799.5',
      数量: '2',
      供应商: '上海启衡网络工程有限公司',
      账期: '到货后30天',
      质保: '三年',
      备注: '含安装',
    });
    // The order and its request stand out together.
    await expect(page.locator('swipe-row.marked')).toHaveCount(2);
    await approve(page);
    await openFlow(page, '各地财务复审');
    await page.getByRole('button', { name: '生成报销单号' }).click();
    await expect(page.getByText(/^BX25/)).toBeVisible();
    await approve(page);
    expect((await heldFlow(page, request)).ended).toBe('已结束');
  });

  await test.step('the applicant asks for its payment', async () => {
    await signIn(page, applicant);
    await startFlow(page, '行政流程', '行政物资（服务）采购付款');
    await expect(page.getByLabel('付款对象', { exact: true })).toHaveValue(
      '上海启衡网络工程有限公司',
    );
    // Opens the request over the payment, which stays beneath. The last flow-frame is therefore
    // the one to leave.
    await page.getByText('采购申请：升降办公桌').click();
    await expect(page.getByText('关联行政物资（服务）采购申请查看')).toBeVisible();
    // The order's price counts here: 2 × 1799.5 = 3599.
    await expect(list(page, '订单明细信息')).toContainText('2/¥3,599.00');
    await page.locator('flow-frame').last().getByRole('button', { name: '返回' }).click();
    await choose(page, '付款类型', '银行转账');
    await choose(page, '发票抬头', '分公司');
    await choose(page, '发票提供情况', '随单据提供');
    await page.getByLabel('付款缘由说明').fill('货已验收');
    await footerButton(page, '提交').click();
    await closeAlert(page, '提交成功');
  });

  await test.step('the desks get their numbers, and are paid', async () => {
    await signIn(page, approver);
    await openFlow(page, '部门经理审批');
    await approve(page);
    await openFlow(page, '行政填写资产编号');
    await footerButton(page, '批准').click();
    await closeAlert(page, '请填写资产编号！');
    await list(page, '报销明细信息').getByText('SD-1600').click();
    await fill(page, 'page-fixed-assets-pay-detail', { 资产编号: 'ZC-0815' });
    // Read while the payment is open, as the request's own id would not find it.
    const { query } = await lastRequest(page, approver, 'fixedassetspay/show');
    await approve(page);
    await openFlow(page, '各地财务复审');
    await footerButton(page, '批准').click();
    await closeAlert(page, '请生成报销单号！');
    await page.getByRole('button', { name: '生成报销单号' }).click();
    await expect(page.getByText(/^BX25/)).toBeVisible();
    await approve(page);
    const payment = await heldFlow(page, query['w_flow_instance_id']);
    expect(payment.ended).toBe('已结束');
    expect(payment.content.form).toMatchObject({
      costSum: 3599,
      invoice_title: '1',
      wFormFixedassetsPayDes: [{ fixeNumber: 'ZC-0815', subTotal: 3599 }],
    });
    // Paying also changes the request: its order is now held as paid to 100.
    const paid = (await heldFlow(page, request)).content.form;
    expect(paid['wFormFixedassetsOrderList']).toMatchObject([{ paymentPercentage: '100' }]);
  });
});

test('a request and a payment of earlier years go to their ends', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  // Both forms carry isActiviti N, which makes them the older kind, with rows and a title of their
  // own.
  const former = { applicant: applicant.username, form: { isActiviti: 'N' } };
  const [request] = await pendingFlows(page, approver, { ...former, id: 25, node: '采购部确认' });
  const [payment] = await pendingFlows(page, approver, { ...former, id: 27, node: '部门经理审批' });
  await signIn(page, approver);

  await test.step('purchasing says what headquarters buys', async () => {
    await openFlow(page, '采购部确认');
    await footerButton(page, '批准').click();
    await closeAlert(page, '地方行政归属必填');
    await choose(page, '地方行政归属', '上海总部');
    // Letters count as no amount, so the refusal is the one for a missing value.
    await page.getByLabel('总部采购金额').fill('abc');
    await footerButton(page, '批准').click();
    await closeAlert(page, '总部采购金额必填');
    await page.getByLabel('总部采购金额').fill('16557');
    await page.getByLabel('详细配置').fill('按请购配置');
    await approve(page);
  });

  await test.step('the manager approves the payment', async () => {
    await openFlow(page, '部门经理审批');
    await expect(page.getByText('固定资产请购付款申请基本信息')).toBeVisible();
    await approve(page);
  });

  await test.step('finance numbers both', async () => {
    // Both flows wait at a node of the same name, so the first in the list is taken each time. The
    // submit address tells which it was: the payment, then the request.
    for (const address of ['fixedassetspay', 'fixedassets']) {
      await page.getByText('当前节点：各地财务复审').first().click();
      await footerButton(page, '批准').click();
      // Here the number is asked for only after the confirmation.
      await page.getByRole('button', { name: '确认', exact: true }).click();
      await closeAlert(page, '请点击按钮生成报销单号');
      await page.getByRole('button', { name: '生成报销单号' }).click();
      await approve(page);
      await lastRequest(page, approver, `${address}/submit`);
    }
    for (const { id } of [request, payment])
      expect((await heldFlow(page, id)).ended).toBe('已结束');
  });
});
