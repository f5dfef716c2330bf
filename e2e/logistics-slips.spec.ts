/*
 * Follows delivery slips through the hub: a draft is corrected, moved to another document, deleted
 * or shipped. Every test makes its own document with a draft slip, opens the hub and narrows it to
 * that one slip. Where the outcome has to be proved beyond the screen, held reads back what the
 * server keeps. Failures are set up shortly before the action that should meet them, either on the
 * server for the test's account or by a route in the browser.
 */
import { expect, test, type Locator } from '@playwright/test';
import type { HeldDocument } from '../dev-server/logistics/control';
import { answer, chooseDate, closeAlert } from './flow-steps';
import {
  agree,
  completeAndShip,
  findInHub,
  held,
  hubRows,
  openHub,
  ownDocument,
  pickIn,
} from './logistics-steps';
import { button, expectFiltered } from './product-steps';
import { fire } from './support';

/** The slips of a document, whatever has become of them. */
async function openSlips(hub: Locator, { n_document_id }: HeldDocument) {
  // Tapping the document among the tasks selects it, which narrows the second tab to its slips.
  // Waiting for a single row lets the list settle, and the locator returned is good for taps only
  // while one row is left.
  await hub.getByRole('tab', { name: '出库任务' }).click();
  await (await findInHub(hub, n_document_id)).getByText('主责库房').click();
  await hub.getByRole('tab', { name: '出库一览' }).click();
  await expect(hubRows(hub)).toHaveCount(1);
  return hubRows(hub);
}

test('a draft is corrected, loses a part, and what is left of it goes out by courier', async ({
  page,
}) => {
  // Two pieces in stock give the draft two lines, so one can go back and one is left to send.
  const document = await ownDocument(page, { lines: [{ qty: 2, stock: 2 }], slip: 'draft' });
  const { hub } = await openHub(page);
  const row = await openSlips(hub, document);

  const form = page.locator('page-delivery-deal');
  await test.step('the header gets another customer, warehouse and time', async () => {
    await button(row, '修改').click();
    await form.getByLabel('备注').fill('先联系 A&B');
    await form.getByLabel('送货地址').fill('科苑路88号3号楼');
    // The view at the end shows this time to the minute, as 2022-09-06 14:30.
    await chooseDate(page, '业务时间', '2022-09-06T14:30:00');
    await form.getByLabel('客户').click();
    await pickIn(page, 'page-cust-list', '江南地铁');
    await form.getByLabel('出库库房').click();
    await pickIn(page, 'page-doc-warehouse', '上海备件库');
    await button(form, '保存').click();
    await closeAlert(page, '保存成功');
  });

  await test.step('one part goes back to its shelf', async () => {
    await button(form, '出库单明细').click();
    const lines = page.locator('page-delivery-deal2');
    await lines.getByText('产品：').click();
    await expect(lines.locator('.clicked')).toHaveCount(3);
    // Of two lines the first is returned; one button and a count of 1 have to remain.
    await button(lines, '退回').first().click();
    await agree(page, '确认删除调度明细?');
    await expect(button(lines, '退回')).toHaveCount(1);
    await expect(lines).toContainText('已调度数：1');
    // The back key leaves the page of lines, and the button below leaves the form. The row in the
    // hub then has to show the new values without being looked up again.
    await fire(page, 'backKey');
    await form.getByLabel('返回').click();
    await expect(row).toContainText('先联系 A&B');
    await expect(row).toContainText('出库库房：上海备件库');
  });

  await test.step('the rest is taken out and sent', async () => {
    await completeAndShip(page, row, { carrier: '迅达速运', track: 'SF1234567890123' });
    await expect(row).toContainText('完成发货');
    const { slips } = await held(page, document);
    // An empty object matches any line, but the array's length has to agree, so exactly one line
    // is left. The parcel must carry the corrected address.
    expect(slips).toMatchObject([
      {
        lines: [{}],
        parcels: [{ address: '科苑路88号3号楼', trackingNo: 'SF1234567890123', receiver: '李娜' }],
      },
    ]);
  });

  await test.step('the parcel can be looked up', async () => {
    await button(row, '出库明细').click();
    const view = page.locator('page-inout-line');
    await expect(view.getByText('SF1234567890123')).toBeVisible();
    await view.getByText('对应单号').click();
    await expect(view.getByText('产品名:')).toBeVisible();
    await view.getByLabel('返回').click();
    // The same page serves for viewing, this time without text fields or a save button.
    await button(row, '查看').click();
    await expect(form.getByText('2022-09-06 14:30')).toBeVisible();
    await expect(form.locator('textarea')).toHaveCount(0);
    // The address is copied into a map.
    await form.getByText('科苑路88号3号楼').click({ clickCount: 3 });
    // A triple click selects the whole paragraph. The selection is turned into a string inside the
    // page, because the object itself can't be handed over to the test.
    expect(await page.evaluate(() => `${getSelection()}`)).toContain('科苑路88号3号楼');
    await expect(button(form, '保存')).toHaveCount(0);
    await form.getByLabel('返回').click();
  });

  await button(hub, '显示所有单证').click();
  await expect(hub.getByText('只显示所选单证')).toBeHidden();
});

test('another document brings its own customer and warehouses, and nothing typed is lost', async ({
  page,
}) => {
  const document = await ownDocument(page, { slip: 'draft' });
  // This document has no slip of its own; the draft of the first one is moved to it.
  const transfer = await ownDocument(page, { type: '11' });
  const { hub, account } = await openHub(page);
  // Makes a request below the delivery path fail for this account only. Nothing takes a fault
  // back, yet each retry below has to work, so the tests count on it being spent by one request.
  const fault = (path: string, more: object) =>
    page.request.post('/control/faults', {
      data: { path: `/dive4/api/v1/delivery/${path}`, username: account.username, ...more },
    });
  const row = await openSlips(hub, document);
  // The form loads as soon as it is opened, so the fault has to be in place before the tap.
  await fault('getxmlbyid', { status: 500 });
  await button(row, '修改').click();
  const form = page.locator('page-delivery-deal');
  // What did not load can't be saved.
  await expect(button(form, '重试')).toBeVisible();
  await expect(button(form, '保存')).toHaveCount(0);
  await button(form, '重试').click();
  await expect(form.getByLabel('客户')).toHaveText(document.receivername!);

  await form.getByLabel('单证号').click();
  const documents = page.locator('page-document-list');
  await expect(documents.getByRole('radio').first()).toBeVisible();
  await expectFiltered(documents, false);
  // Confirming with no record chosen has to bring a hint and leave the list open.
  await button(documents, '确认').click();
  await expect(page.getByText('请选择一条记录')).toBeVisible();
  await button(documents, '筛选').click();
  await button(documents, '重置').click();
  await documents.getByLabel('单据号', { exact: true }).last().fill(transfer.name!);
  await button(documents, '确定').click();
  // Waits until the filter has taken hold, so that the choice is made from the one document left.
  await expect(documents.getByRole('radio')).toHaveCount(1);
  // Choosing a document loads its customer and warehouses, and this is the request that fails.
  await fault('getinfobypairno', { status: 500 });
  await pickIn(page, 'page-document-list', String(transfer.n_document_id));
  // The former document's customer must not stay on show, and saving is refused for want of a
  // warehouse. Otherwise the slip could be kept with a mixture of both documents.
  await expect(form.getByLabel('客户')).toHaveCount(0);
  await button(form, '保存').click();
  await closeAlert(page, '库房未填写!');
  await button(form, '重试').click();
  await expect(form).toContainText(transfer.peer_warehouse_name!);

  await form.getByLabel('备注').fill('改为调拨');
  await fire(page, 'backKey');
  // There are unsaved changes, so the back key has to ask first. 继续 stays in the form with
  // everything typed.
  await answer(page, '当前信息未保存', '继续');
  await fault('save', { status: 500 });
  await button(form, '保存').click();
  await closeAlert(page, '出现错误，请重试');
  // A failed save must not cost the user the text; the second attempt sends it without any
  // retyping.
  await expect(form.getByLabel('备注')).toHaveValue('改为调拨');
  await button(form, '保存').click();
  await closeAlert(page, '保存成功');
  // Once saved, the same key closes the form without a question.
  await fire(page, 'backKey');
  await expect(form).toHaveCount(0);
  // Reading the slip from the transfer proves that it has moved there.
  const [slip] = (await held(page, transfer)).slips;
  expect(slip).toMatchObject({
    description: '改为调拨',
    peer_warehouse_name: transfer.peer_warehouse_name,
  });

  // It has left the list of its former document. Deleted, it gives that one its parts back.
  await expect(hubRows(hub)).toHaveCount(0);
  // The list for the selected document is empty by now, so the slip has to be found by its name.
  await button(await findInHub(hub, slip.name), '删除').click();
  await agree(page, '确认删除选择出库单并退回包含备件?');
  await expect(hubRows(hub)).toHaveCount(0);
  // The empty array matches only if no slip is left, and a finished quantity of 0 shows that the
  // parts are free again.
  expect(await held(page, document)).toMatchObject({ lines: [{ qty_finished: 0 }], slips: [] });
});

test('a shipment is offered though nobody has heard that the slip is out', async ({ page }) => {
  const document = await ownDocument(page, { slip: 'draft' });
  const { hub } = await openHub(page);
  const row = await openSlips(hub, document);
  // The request does reach the server and is carried out; only its reply is lost. The app sees a
  // failure although the slip is out, so it has to offer the shipment all the same.
  await page.route('**/completeInOutInfo?*', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await button(row, '完成出库').click();
  await answer(page, '确定提交当前出库单?', '确认');
  await closeAlert(page, '出现错误，请重试');
  await answer(page, '是否进行发货操作?', '确认');
  await expect(page.locator('page-shipment-deal').getByRole('checkbox')).toHaveCount(2);
});

test('an exchange leaves as a whole, insured part by part, with an address to send back to', async ({
  page,
}) => {
  const document = await ownDocument(page, { type: '23', slip: 'draft', orderNo: 'DS20220906' });
  // Only the first one. A route that ends by itself, with `times`, may take along what else is on its way.
  let lost = false;
  // Has to stand before the hub is opened to catch the first request. The flag is set before
  // aborting, so a second request that arrives meanwhile already goes through.
  await page.route('**/getAccessbyCode?*', (route) => {
    if (lost) return route.continue();
    lost = true;
    return route.abort();
  });
  const { hub, account } = await openHub(page);
  const row = await openSlips(hub, document);
  // The delay of 1500 ms leaves time to go away from the hub before the reply brings the question.
  await page.request.post('/control/faults', {
    data: {
      path: '/dive4/api/v1/delivery/completeInOutInfo',
      username: account.username,
      delay: 1500,
    },
  });
  await button(row, '完成出库').click();
  await answer(page, '确定提交当前出库单?', '确认');
  // The question comes wherever its user is, and stays until it is answered.
  await hub.getByLabel('返回').click();
  await expect(hub).toHaveCount(0);
  await expect(page.getByText('是否进行发货操作?')).toBeVisible();
  // Neither a tap beside the dialog nor the back key may dismiss it, or the shipment would never
  // be offered again here.
  await page.mouse.click(5, 5);
  await fire(page, 'backKey');
  await answer(page, '是否进行发货操作?', '确认');
  const form = page.locator('page-shipment-deal');
  await expect(form.getByRole('checkbox')).toHaveCount(2);
  // Each attempt names the first thing that is missing, so the calls below follow the order of the
  // checks: carrier, return address, parts, insurance, completeness. The message of success is
  // closed in the same way.
  const send = async (complaint: string) => {
    await button(form, '发货确认').click();
    await closeAlert(page, complaint);
  };
  await send('物流公司未填写!');
  // The number is typed before a carrier is chosen, to see whether it outlasts the changes below.
  await form.getByLabel('跟踪单号').fill('TL1');
  // The company's own car has no tracking number, so the field goes. With 通联物流 it returns and
  // still holds TL1. The loop ends on the car again, which is why the parcel is kept with '---' as
  // its number.
  for (const [carrier, track] of [['公司专车配送'], ['通联物流', 'TL1'], ['公司专车配送']]) {
    await form.getByLabel('物流公司').click();
    await pickIn(page, 'page-cust-list', carrier);
    if (track) await expect(form.getByLabel('跟踪单号')).toHaveValue(track);
    else await expect(form.getByLabel('跟踪单号')).toHaveCount(0);
  }
  await send('退货地址未填写!');
  await form.getByLabel('退货地址').click();
  await page.getByRole('radio', { name: '广州备件库' }).click();
  await button(page.getByRole('alertdialog'), '确定').click();
  await send('请勾选发货设备!');
  await form.getByRole('checkbox').first().click();
  await send('报价信息未填写!');
  // This settles the insurance for the one part that is ticked, which brings up the next rule: an
  // exchange can't be sent in pieces.
  await button(form, '整单保价').click();
  await send('此类型发货只能全部发货，请选择未发货商品重试！');
  await button(form, '全选').click();
  // The last part is taken out of the insurance again, so of the two only the first stays insured.
  await button(form, '保价').last().click();
  await page.locator('ion-action-sheet').getByRole('button', { name: '不保价' }).click();

  // Set up only now that the form is complete, so that the next attempt is the one that meets it.
  await page.request.post('/control/faults', {
    data: {
      path: '/dive4/api/v1/delivery/createshipment',
      username: account.username,
      status: 500,
    },
  });
  await send('出现错误，请重试');
  await fire(page, 'backKey');
  await answer(page, '当前信息未保存', '继续');
  // Nothing is entered again after the failure; the same entries have to go through.
  await send('保存成功');
  const [{ parcels, lines }] = (await held(page, document)).slips;
  // One parcel holds the numbers of all lines, while only the first line's number is insured.
  expect(parcels).toMatchObject([
    { trackingNo: '---', nos: lines.map(({ no }) => no), insured: [lines[0].no] },
  ]);
  expect(parcels[0].returnTo).toContain('广州备件库');
});
