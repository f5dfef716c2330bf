/*
 * Drives the dispatch hub through a browser, from a task to shipped parcels, and compares what the
 * pages show with what the server holds. Tests make their own documents by a control request, open
 * the hub with a fresh account and work on the few rows that a search or a choice leaves. Slow and
 * failing answers are arranged by posting faults for that account's name before the action that
 * meets them. Steps inside a test build on one another: the order made in one is submitted,
 * reviewed or shipped in the next, so they cannot change places.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';
import { answer, choose, closeAlert } from './flow-steps';
import {
  agree,
  completeAndShip,
  findInHub,
  held,
  hubRows,
  openHub,
  ownDocument,
  startOrder,
} from './logistics-steps';
import { button, expectFiltered } from './product-steps';
import { fire } from './support';

/** Takes the only offer of the stock for the first line of the document. */
async function takeFromStock(page: Page, lines: Locator, question: string) {
  // The question is passed in because it differs: the first part of a task creates the order,
  // later parts join the one there is.
  await button(lines, '库存对应设备').first().click();
  const offers = page.locator('page-doc-dispatch3');
  await button(offers, '添加').click();
  await agree(page, question);
  await expect(offers).toHaveCount(0);
}

/**
 * The first save is made with no opinion, so a review also checks that one is demanded and that
 * the form stays open to take it. Without `result` the choice stays as the form opens it, which
 * counts as approval: after `review(page, hub, '同意')` the first test finds a slip.
 */
async function review(page: Page, hub: Locator, opinion: string, result?: string) {
  await button(hub, '审核').click();
  const form = page.locator('page-out-plan-review');
  await button(form, '保存').click();
  await closeAlert(page, '请输入审核意见！');
  if (result) await choose(page, '审核结果', result);
  await form.getByLabel('审核意见').fill(opinion);
  await button(form, '保存').click();
  await closeAlert(page, '操作成功');
  await expect(form).toHaveCount(0);
}

test('a task becomes an order, is rejected, corrected and approved, and goes out in two parcels', async ({
  page,
}) => {
  // Three are wanted and two are in stock. The test takes 1 from one warehouse, 1 from another and
  // buys the last, 1 + 1 + 1 = 3, so that approval and arrival lead to a slip each.
  const document = await ownDocument(page, { lines: [{ qty: 3, stock: 2 }] });
  const { hub, account } = await openHub(page);
  const task = await findInHub(hub, document.n_document_id);
  const { header, lines } = await startOrder(page, task);
  await test.step('the first part creates the order', async () => {
    await takeFromStock(page, lines, '是否确认创建调度单并添加库存备件?');
    await expect(lines).toContainText('已调度数：1');
    // The phone's own way back hands the new order over, too.
    await fire(page, 'backKey');
    await expect(header).toContainText('DD');
  });

  await test.step('a part of another warehouse joins it, and what is missing is bought', async () => {
    await header.getByLabel('主责库房').click();
    const houses = page.locator('page-doc-warehouse');
    await houses.getByRole('radio', { name: '上海备件库' }).click();
    await button(houses, '确认').click();
    await button(header, '创建调度单明细').click();
    // What is still open is known only when the list has come again.
    await page.request.post('/control/faults', {
      data: {
        path: '/dive4/api/v1/delivery/showorderline',
        username: account.username,
        delay: 1000,
      },
    });
    await takeFromStock(page, lines, '是否确认添加所选择备件到当前调度单?');
    // With 3 wanted and 1 planned, 2 would still be a legal amount; after the second part only 3 -
    // 2 = 1 is open. The refusal of 2 below therefore fails if the page counts with the list from
    // before the delayed answer.
    await button(lines, '请购').click();
    const dialog = page.getByRole('alertdialog');
    for (const [typed, complaint] of [
      ['', '请填写请购数!'],
      ['2', '请购数超出出库数!'],
      ['0', '请购数不得为零!'],
    ]) {
      await page.getByPlaceholder('请购数').fill(typed);
      await button(dialog, '确认').click();
      await expect(dialog).toContainText(complaint);
    }
    await page.getByPlaceholder('请购数').fill('1');
    await agree(page, '设置请购数');
    await expect(lines).toContainText('已调度数：3');
    await expect(button(lines, '请购')).toHaveCount(0);
    await lines.getByLabel('返回').click();
    await header.getByLabel('返回').click();
  });

  await test.step('the order is rejected, corrected and approved', async () => {
    // The task is still the chosen one.
    await hub.getByRole('tab', { name: '调度管理' }).click();
    await expect(hubRows(hub)).toHaveCount(1);
    await button(hub, '提交').click();
    await agree(page, '确认提交当前调度单?');
    await review(page, hub, '收货地址不完整', '否决');
    await button(hub, '修改').click();
    await header.getByLabel('收货地址').fill('科苑路88号3号楼201室');
    await button(header, '保存').click();
    await closeAlert(page, '保存成功');
    await header.getByLabel('返回').click();
    await button(hub, '提交').click();
    await agree(page, '确认提交当前调度单?');
    await review(page, hub, '同意');
    // Approval has put the two stock parts into one slip. The bought part counts as planned, hence
    // 3 finished, but has no slip yet. An empty `{}` matches whatever line it meets, while the
    // length of the array must agree, so `[{}, {}]` is a count of two.
    expect(await held(page, document)).toMatchObject({
      lines: [{ qty_finished: 3, out_qty_finished: 0 }],
      orders: [{ received_address: '科苑路88号3号楼201室' }],
      slips: [{ lines: [{}, {}] }],
    });
  });

  await test.step('what was bought has arrived and goes into a slip', async () => {
    await button(hub, '调度明细').click();
    const planned = page.locator('page-out-plan-line');
    await button(planned, '到货备件出库').first().click();
    const arrived = page.locator('page-inventory4-rev');
    await button(arrived, '出库').click();
    await closeAlert(page, '请选择出库备件!');
    await arrived.getByRole('checkbox').click();
    await button(arrived, '出库').click();
    await agree(page, '确认出库?');
    await expect(arrived.getByText('没有待出库的到货备件')).toBeVisible();
    await arrived.getByLabel('返回').click();
    await planned.getByLabel('返回').click();
  });

  await test.step('each slip leaves with a carrier of its own', async () => {
    await hub.getByRole('tab', { name: '出库一览' }).click();
    await expect(hubRows(hub)).toHaveCount(2);
    // `as const` keeps the tuples, so that `slip` is a number that `nth` accepts. The row is
    // looked up by position at each use, so it has to keep its place after shipping; the tracking
    // numbers at the end are compared in the same order.
    for (const [slip, carrier, track] of [
      [0, '通联物流', 'TL-20220906_1'],
      [1, '迅达速运', '123456789012'],
    ] as const) {
      const row = hubRows(hub).nth(slip);
      await completeAndShip(page, row, { carrier, track });
      await expect(row).toContainText('完成发货');
      await expect(page.getByRole('alertdialog')).toHaveCount(0);
    }
  });

  const done = await held(page, document);
  expect(done).toMatchObject({ out_status: '2', lines: [{ out_qty_finished: 3 }] });
  expect(Number(done.orders[0].status)).toBe(3);
  expect(done.slips.map(({ parcels }) => parcels.map(({ trackingNo }) => trackingNo))).toEqual([
    ['TL-20220906_1'],
    ['123456789012'],
  ]);
});

test('a slow or failing server makes one order only, and loses nothing', async ({ page }) => {
  const document = await ownDocument(page, { lines: [{ qty: 5 }] });
  const { hub, account } = await openHub(page);
  // A fault is tied to the account's name, so that tests with other accounts do not meet it. It is
  // spent by one request: the retry below succeeds though nothing lifts the 500.
  const fault = (path: string, more: object) =>
    page.request.post('/control/faults', {
      data: { path: `/dive4/api/v1/delivery/${path}`, username: account.username, ...more },
    });
  const { header, lines } = await startOrder(page, await findInHub(hub, document.n_document_id));
  // Creating the order and saving its line are two requests. The first is slow and the second
  // fails, so the first attempt leaves an order without its line, and the retry has to fill that
  // order instead of creating another.
  await fault('saveOutPlan', { delay: 1500 });
  await fault('saveOutPlanLine', { status: 500 });
  await button(lines, '请购').click();
  await answer(page, '是否确认创建调度单并添加库存备件?', '确认');
  await page.getByPlaceholder('请购数').fill('4');
  await answer(page, '设置请购数', '确认');
  // Neither way out is open while the order is being created.
  await fire(page, 'backKey');
  await closeAlert(page, '出现错误，请重试');
  await expect(lines).toBeVisible();

  // No question about creating an order comes now, and the 4 typed before the failure is offered
  // again.
  await button(lines, '请购').click();
  await expect(page.getByPlaceholder('请购数')).toHaveValue('4');
  await agree(page, '设置请购数');
  await fire(page, 'backKey');
  await expect(button(header, '保存')).toBeVisible();
  await expect(header.getByLabel('收货地址')).toHaveValue('科苑路88号 & 3号楼');
  const { orders } = await held(page, document);
  // An array in `toMatchObject` has to agree in length: one order with one line of 4, so neither
  // attempt left a double. The ampersand shows that the address arrives whole.
  expect(orders).toMatchObject([{ received_address: '科苑路88号 & 3号楼', lines: [{ qty: 4 }] }]);
});

test('what was planned is taken back, and the same part is planned anew', async ({ page }) => {
  // The document comes with an order already approved and a draft slip, so the test can begin by
  // undoing. The menus given to `openHub` replace the whole default list, which leaves this
  // account without 出库发货.
  const document = await ownDocument(page, { lines: [{ qty: 1, stock: 1 }], slip: 'draft' });
  const { hub } = await openHub(page, { menus: ['出库调度'] });
  // A tap on plain text of the row, away from its buttons, chooses the task; the order tab then
  // shows what belongs to it.
  await (await findInHub(hub, document.n_document_id)).getByText('主责库房').click();
  await test.step('without its approval the order has no slip', async () => {
    await hub.getByRole('tab', { name: '调度管理' }).click();
    await button(hub, '取消审核').click();
    await agree(page, '确认取消审核?');
    expect((await held(page, document)).slips).toEqual([]);
  });

  await test.step('its part is deleted, and taken from the stock again', async () => {
    await button(hub, '修改').click();
    const header = page.locator('page-doc-dispatch');
    await button(header, '调度单明细').click();
    const lines = page.locator('page-doc-dispatch2');
    await lines.getByText('产品名：').click();
    await expect(lines.locator('.clicked')).toHaveCount(2);
    await button(lines, '删除').click();
    await agree(page, '确认删除调度明细?');
    // The order outlives the deletion of its part, so the part is added to it and no order is
    // created.
    await takeFromStock(page, lines, '是否确认添加所选择备件到当前调度单?');
    await lines.getByLabel('返回').click();
    await header.getByLabel('返回').click();
    await button(hub, '提交').click();
    await agree(page, '确认提交当前调度单?');
    await review(page, hub, '同意');
  });

  await test.step('who may not ship is not asked to', async () => {
    // Whoever may not ship is not asked to.
    await hub.getByRole('tab', { name: '出库一览' }).click();
    await button(hub, '完成出库').click();
    await agree(page, '确定提交当前出库单?');
    // For an account with 出库发货 the question 是否进行发货操作? follows at this point, as in
    // `completeAndShip`.
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
    await button(hub, '取消出库').click();
    await agree(page, '确认取消?');
    // The row stays as it was until the list is asked for again.
    await expect(button(hub, '取消出库')).toBeVisible();
  });

  await hub.getByRole('tab', { name: '出库任务' }).click();
  const { header: again, lines: anew } = await startOrder(page, hubRows(hub));
  // The cancelled slip has opened the task again. The question is once more about creating, and a
  // second order follows instead of a change to the first.
  await takeFromStock(page, anew, '是否确认创建调度单并添加库存备件?');
  await anew.getByLabel('返回').click();
  await expect(again).toContainText('DD');
  expect((await held(page, document)).orders).toHaveLength(2);
});

test('each kind of document offers its own actions, which show in its row at once', async ({
  page,
}) => {
  const repair = await ownDocument(page, { type: '10' });
  const { hub } = await openHub(page);
  const USUAL = ['设置备注', '同步数量', '单证明细'];
  for (const [type, actions] of [
    ['11', USUAL],
    ['20', ['设置主责仓库', ...USUAL]],
    ['8', ['调度操作', '设置主责仓库', ...USUAL]],
  ] as const) {
    const row = await findInHub(hub, (await ownDocument(page, { type })).n_document_id);
    // `toHaveText` with an array wants the same buttons in the same order and no others, so an
    // action added to a kind of document has to be added to the table above.
    await expect(row.locator('row-buttons button')).toHaveText([...actions]);
  }

  const row = await findInHub(hub, repair.n_document_id);
  await button(row, '设置备注').click();
  const remark = page.getByPlaceholder('备注');
  await remark.fill('长'.repeat(256));
  await button(page.getByRole('alertdialog'), '确认').click();
  await expect(page.getByRole('alertdialog')).toContainText('备注长度不得大于255!');
  await remark.fill('先联系 A&B');
  await agree(page, '设置备注');
  await expect(row).toContainText('先联系 A&B');

  await button(row, '设置主责仓库').click();
  const houses = page.locator('page-doc-warehouse');
  await button(houses, '确认').click();
  await expect(page.getByText('请选择一条记录')).toBeVisible();
  await houses.getByRole('radio', { name: '广州备件库' }).click();
  // Another search has no chosen row.
  await houses.getByRole('searchbox').fill('上海');
  await houses.getByRole('searchbox').press('Enter');
  await expect(houses.getByRole('radio')).toHaveCount(2);
  // The warehouse chosen before the search must not stay chosen out of sight, or 确认 would set one
  // that the list no longer shows.
  await expect(houses.getByRole('radio', { checked: true })).toHaveCount(0);
  await houses.getByRole('radio', { name: '上海备件库' }).click();
  await button(houses, '确认').click();
  await answer(page, '确认设置发货库房?', '确认');
  await expect(row).toContainText('主责库房：上海备件库');

  await button(row, '公司调整').click();
  const companies = page.locator('page-doc-company');
  await companies.getByRole('radio', { name: '北京分公司' }).click();
  await button(companies, '确认').click();
  await answer(page, '确认变更公司?', '确认');
  await expect(row).toContainText('北京分公司');
  // It is served from that company's warehouses now.
  await expect(row).not.toContainText('上海备件库');
  // The change of company has left the row without its warehouse, so one is named for the order
  // before its lines are created.
  const { lines } = await startOrder(page, row, '北京备件库');
  await button(lines, '请购').first().click();
  await answer(page, '是否确认创建调度单并添加库存备件?', '确认');
  await page.getByPlaceholder('请购数').fill('1');
  await agree(page, '设置请购数');
});

test('a row waits for its own request only', async ({ page }) => {
  // A shared order number taken from the clock makes a search return these two documents and no
  // others.
  const orderNo = `DS${Date.now()}`;
  const slow = await ownDocument(page, { orderNo });
  const other = await ownDocument(page, { orderNo });
  const { hub, account } = await openHub(page);
  await hub.getByRole('searchbox').filter({ visible: true }).fill(orderNo);
  await hub.getByRole('searchbox').filter({ visible: true }).press('Enter');
  await expect(hubRows(hub)).toHaveCount(2);
  const row = ({ n_document_id }: typeof slow) =>
    hubRows(hub).filter({ hasText: String(n_document_id) });
  // Four seconds have to outlast the whole dialogue about the other row. The slow row's own alert
  // then comes last, after the one that `agree` closes.
  await page.request.post('/control/faults', {
    data: {
      path: '/dive4/api/v1/delivery/syncLinesCount',
      username: account.username,
      delay: 4000,
    },
  });
  await button(row(slow), '同步数量').click();
  await button(row(slow), '同步数量').click();
  await expect(page.getByText('上一操作还未完成，请稍候')).toBeVisible();
  await button(row(other), '设置备注').click();
  await page.getByPlaceholder('备注').fill('先联系客户');
  await agree(page, '设置备注');
  await expect(row(other)).toContainText('先联系客户');
  await closeAlert(page, '操作成功');
});

test('a chosen task narrows the other lists until they are searched', async ({ page }) => {
  const document = await ownDocument(page, { slip: 'draft' });
  const { hub, account } = await openHub(page);
  await (await findInHub(hub, document.n_document_id)).getByText('主责库房').click();
  await hub.getByRole('tab', { name: '调度管理' }).click();
  await expect(hubRows(hub)).toHaveCount(1);
  await expect(hubRows(hub)).toContainText('调度状态：未完成');
  await expectFiltered(hub, false);
  // A tap on the title that shows asks for its list again.
  const again = page.waitForRequest('**/getOutPlans?*');
  // The wait is set up before the tap and awaited after it; the other way round a quick request
  // could be missed.
  await hub.getByRole('tab', { name: '调度管理' }).click();
  await again;

  // Of an approved order, a part is called off: its slip loses it, too.
  await hubRows(hub).getByText('申请人').click();
  const planned = page.locator('page-out-plan-line');
  await button(planned, '取消').first().click();
  await agree(page, '确认取消当前调度明细?');
  await expect(planned.getByText('状态：取消')).toHaveCount(1);
  await planned.getByLabel('返回').click();
  expect((await held(page, document)).slips).toMatchObject([{ lines: [{}] }]);

  // Enter alone counts as a search, with nothing typed here. It drops the chosen task, and other
  // orders show again: the first is not submitted, whereas the task's own was approved.
  await hub.getByRole('searchbox').filter({ visible: true }).press('Enter');
  await expect(hubRows(hub).first()).toContainText('调度状态：未提交');
  await expectFiltered(hub, true);
  await hub.getByRole('tab', { name: '出库任务' }).click();
  await expect(hub.locator('.chosen')).toHaveCount(0);

  // The filters drop the choice at once, whatever becomes of the search.
  await hubRows(hub).first().getByText('主责库房').click();
  await expect(hub.locator('.chosen')).toHaveCount(1);
  await page.request.post('/control/faults', {
    data: { path: '/dive4/api/v1/delivery/getDocList', username: account.username, status: 500 },
  });
  await button(hub, '筛选').click();
  await button(hub, '确定').click();
  await expect(hub.locator('.chosen')).toHaveCount(0);
  await expect(button(hub, '重试')).toBeVisible();

  // Without its filters, the list also has what is already out.
  const { n_document_id } = await ownDocument(page, { slip: 'completed' });
  await button(hub, '筛选').click();
  await button(hub, '重置').click();
  await button(hub, '确定').click();
  await findInHub(hub, n_document_id);
  await expectFiltered(hub, false);
});
