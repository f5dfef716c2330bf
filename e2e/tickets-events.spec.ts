/*
 * Plays the self-service side of the ticket hub from the engineer's view: events on devices,
 * service requests for points, and a repair with a spare part up to its report. Each test
 * registers its own engineer, and those about events also a new device whose number finds it again
 * in every list. The way leads from the hub through a form and back to the lists, which must show
 * the new state without a reload. breakDown spoils just the next request to an address, so it is
 * called shortly before the step that sends it, and repeating the step then succeeds.
 */
import { expect, test, type Page } from '@playwright/test';
import { answer, choose, chooseDate, swipeAside } from './flow-steps';
import { expectMembers, freshAccount, signIn } from './support';
import { breakDown, listTab, openHub, openInHost } from './ticket-steps';

/**
 * Pages that were left can stay in the document beneath the newer one, and several have a button
 * of the same name. The last visible one belongs to the page on top.
 */
const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();
const toast = (page: Page, text: string) => page.locator('ion-toast').filter({ hasText: text });
/**
 * Looks inside the hub's page because the app's own tab bar has tabs as well.
 */
const hubTab = (page: Page, name: string) =>
  page.locator('page-zude-ticket').getByRole('tab', { name });

const selfServing = (page: Page) => freshAccount(page, { ticketRights: 10, supportLine: '1线' });

/** The number of a device for which nothing has been done yet. */
async function freshDevice(page: Page, data: object = {}): Promise<string> {
  const made = await page.request.post('/control/devices', { data });
  return (await made.json()).sn;
}

/**
 * Takes the search field of the page on top, as button does, and sends the text with Enter.
 */
async function search(page: Page, text: string) {
  const field = page.getByRole('searchbox').filter({ visible: true }).last();
  await field.fill(text);
  await field.press('Enter');
}

/** From the hub to the form of a new event. */
async function findDevice(page: Page, sn: string) {
  // 开单 is pressed twice: in the hub it leads to the list of devices, and there, with a device
  // chosen, to the form. The list is awaited in between, or the search could start while the hub
  // is still on top.
  await hubTab(page, '自助开单').click();
  await button(page, '开单').click();
  await expect(page.locator('page-project-device-list')).toBeVisible();
  await search(page, sn);
  await page.getByRole('radio', { name: sn }).click();
  await button(page, '开单').click();
}

test('an engineer opens an event on a device and handles it', async ({ page }) => {
  const engineer = await selfServing(page);
  const sn = await freshDevice(page);
  await signIn(page, engineer);
  await openHub(page);
  await findDevice(page, sn);

  await page.getByLabel('故障内容').fill('风扇转速异常');
  await button(page, '保存').click();
  // The contact is still empty, so the form refuses before anything is sent.
  await answer(page, '客户联系人不能为空!', '确定');
  await page.getByLabel('客户联系人').click();
  await search(page, sn);
  await button(page, '新增').click();
  // With the device's number in it the name is unique, and the radio button can be found by that
  // number later.
  await page.getByPlaceholder('客户联系人').fill(`联系人${sn}`);
  await page.getByPlaceholder('联系号码').fill('1380013800099');
  // The fault is set before the number with 13 digits is tried. That one must be refused in the
  // dialog without a request; otherwise it would use up the fault, and the valid number with 11
  // digits would not fail as expected below.
  await breakDown(page, engineer, 'event/saveCustUser');
  const dialog = page.getByRole('alertdialog');
  await dialog.getByRole('button', { name: '确认' }).click();
  await expect(dialog).toContainText('电话号码只能输入12位以内的数字');
  await page.getByPlaceholder('联系号码').fill('13800138009');
  await dialog.getByRole('button', { name: '确认' }).click();
  await expect(toast(page, '出现错误，请重试')).toBeVisible();
  // What was typed is still there.
  await button(page, '新增').click();
  // Nothing is filled in again: the dialog must still hold the name and number, and this time the
  // server takes them.
  await dialog.getByRole('button', { name: '确认' }).click();
  await page.getByRole('radio', { name: sn }).click();
  await button(page, '确认').click();
  // The number comes from the chosen contact and was not typed into this form.
  await expect(page.getByLabel('联系方式')).toHaveValue('13800138009');

  // The switch for handling the event oneself is there when no second line is needed; the next
  // test finds no switch after choosing 需要.
  await choose(page, '是否需要二线', '不需要');
  await page.getByRole('switch', { name: '是否本人处理' }).click();
  await breakDown(page, engineer, 'event/newEvent');
  await button(page, '保存').click();
  await expect(toast(page, '出现错误，请重试')).toBeVisible();
  await expect(page.getByLabel('故障内容')).toHaveValue('风扇转速异常');
  await button(page, '保存').click();
  await answer(page, '事件单创建成功', '确定');

  // A locator is looked up anew at each use, so it also finds the event after the list was drawn
  // again.
  const event = page.locator('self-service').getByRole('button', { name: '风扇转速异常' });
  await expect(event).toContainText('处理中');
  await hubTab(page, '我的工单').click();
  // The same event reads differently in the two lists: under way for whoever opened it, yet still
  // to be accepted as a ticket.
  await expect(page.locator('ticket-row')).toContainText('待接单');
  await hubTab(page, '自助开单').click();
  await listTab(page, '历史查询').click();
  await search(page, sn);
  await expect(page.locator('tree-display')).toContainText('风扇转速异常');

  // Nobody opens a second one meanwhile.
  await button(page, '开单').click();
  // The device can still be chosen; the refusal comes with 开单, and the form must not open behind
  // it.
  await page.getByRole('radio', { name: sn }).click();
  await button(page, '开单').click();
  await answer(page, '该设备有处理中的事件单，请联系800处理。', '确定');
  await expect(page.locator('page-new-event')).toHaveCount(0);
});

test('an event belongs to the area of the city that was chosen last', async ({ page }) => {
  const engineer = await selfServing(page);
  const sn = await freshDevice(page, { cover: '102962' });
  await signIn(page, engineer);
  await openHub(page);
  await findDevice(page, sn);
  await choose(page, '设备所在省份', '广东省');
  // The old city is not in the new province, so it has to go before another is chosen.
  await expect(page.getByLabel('设备所在地区')).not.toContainText('上海市');
  // The lookup of the area fails for 深圳市, which leaves the form with a city but without its area
  // until it is saved.
  await breakDown(page, engineer, 'event/findareaByCity');
  await choose(page, '设备所在地区', '深圳市');

  await page.getByLabel('故障内容').fill('新设备上架');
  await page.getByLabel('客户联系人').click();
  await page.getByRole('radio').first().click();
  await button(page, '确认').click();
  await choose(page, '故障类型', '上门安装');
  await choose(page, '是否需要二线', '需要');
  await expect(page.getByRole('switch')).toHaveCount(0);
  // What did not come is asked for again, and the user told to wait for it.
  await breakDown(page, engineer, 'event/findareaByCity', { delay: 1500 });
  await button(page, '保存').click();
  // The delay of 1.5 seconds keeps this notice up long enough to be seen. Saving has to wait for
  // the area and then go on by itself, without a second press.
  await expect(page.locator('ion-loading')).toHaveText('加载中...');
  await answer(page, '事件单创建成功', '确定');

  const query = new URLSearchParams({
    username: engineer.username,
    path: '/api/v1/event/newEvent',
  });
  // This account has saved one event, so the first recorded request is the one to look at.
  const [{ body }] = await (await page.request.get(`/control/requests?${query}`)).json();
  // The area has to be that of 深圳市, though its first lookup failed. isNeedLine2 is easily misread:
  // the choice 需要 is sent as '0'. isToMe is '0' as well, as there was no switch to turn on. The
  // two spread objects share no member, so their order does not matter.
  expectMembers(body, {
    ...{ area: '14', area_name: '华南区', service_addr: '广州市' },
    ...{ event_style: '102963', event_type: '102965', isNeedLine2: '0', isToMe: '0' },
  });
});

test('a service request earns points, and can be corrected when it was sent back', async ({
  page,
}) => {
  const engineer = await selfServing(page);
  await signIn(page, engineer);
  await openHub(page);
  await hubTab(page, '自助开单').click();
  await listTab(page, '服务请求').click();
  await button(page, '开单').click();
  await button(page, '保存').click();
  await expect(toast(page, '请选择项目号或者商机号')).toBeVisible();
  await page.getByLabel('项目号/商机号').click();
  await search(page, 'XS3001');
  // A click fails on more than one match, so the search must have left a single project.
  await page.getByRole('radio').click();
  await button(page, '确认').click();
  await expect(page.getByLabel('客户名称', { exact: true })).toHaveValue('东海银行股份有限公司');
  await choose(page, '派工单类型', '现场支持');
  await choose(page, '故障因素', '分析/服务报告');
  await page.getByLabel('请求内容').fill('分析上季度的日志');
  await chooseDate(page, '处理开始时间', '2026-05-04T09:00:00');
  // Equal times are the limit case: the end has to be later than the start, not just no earlier.
  // With 11:30 against 09:00 the form goes through.
  await chooseDate(page, '处理结束时间', '2026-05-04T09:00:00');
  await button(page, '保存').click();
  await expect(toast(page, '处理结束时间必须大于处理开始时间!')).toBeVisible();
  await chooseDate(page, '处理结束时间', '2026-05-04T11:30:00');
  await breakDown(page, engineer, 'event/newServiceRequest');
  await button(page, '保存').click();
  await expect(toast(page, '出现错误，请重试')).toBeVisible();
  await button(page, '保存').click();
  await answer(page, '服务请求保存成功', '确定');
  const request = page.locator('self-service').getByRole('button', { name: '分析上季度的日志' });
  await expect(request).toContainText('待主管审核');

  // The row shows the request's number in red; the control address below needs it to name the
  // record.
  const ticket = await request.locator('.red').innerText();
  const data = { review: '4', note: '请补充内容' };
  // Plays the supervisor, who has no page in this test. After it the request is listed under 退回
  // with the note.
  await page.request.patch(`/control/points/${ticket}`, { data });
  await hubTab(page, '我的积分').click();
  await listTab(page, '退回').click();
  await expect(page.locator('point-row')).toContainText('请补充内容');
  await expect(page.locator('my-points sum-footer')).toHaveText('待处理积分合计4');
  await hubTab(page, '自助开单').click();
  await button(page, '待处理').click();
  // Names are matched in part, so this locator still finds the request after 并出具报告 was added to
  // its text.
  await request.click();
  await page.getByLabel('请求内容').fill('分析上季度的日志并出具报告');
  await button(page, '返回').click();
  // 继续 stays in the form with the change, which the next step saves.
  await answer(page, '当前信息未保存', '继续');
  await button(page, '保存').click();
  await answer(page, '服务请求保存成功', '确定');
  // The corrected request waits for its review again and has left the list of those sent back.
  await expect(page.getByText('没有符合条件的服务请求')).toBeVisible();
  await hubTab(page, '我的积分').click();
  await listTab(page, '待审核').click();
  await expect(page.locator('point-row')).toContainText('分析上季度的日志并出具报告');

  // Whatever waits for its review only shows.
  await hubTab(page, '自助开单').click();
  await button(page, '待审核').click();
  await request.click();
  await expect(page.locator('page-new-work-point')).toContainText('分析/服务报告');
  // A list as the expected text also fixes the number: there is exactly one button and it has no
  // text, so none for saving is offered.
  await expect(page.locator('page-new-work-point').getByRole('button')).toHaveText(['']);
});

test('the host app’s user opens events and asks for their parts', async ({ page }) => {
  const engineer = await selfServing(page);
  const sn = await freshDevice(page);
  // Opens the hub directly, so there is no sign-in page and no tab of the app to press.
  await openInHost(page, engineer);
  await findDevice(page, sn);
  await page.getByLabel('客户联系人').click();
  await page.getByRole('radio').first().click();
  await button(page, '确认').click();
  await page.getByLabel('故障内容').fill('电源故障');
  await choose(page, '是否需要二线', '不需要');
  await page.getByRole('switch', { name: '是否需要备件' }).click();
  await button(page, '保存').click();
  // With the switch for parts on, saving leads straight to the application for them.
  await expect(page.locator('page-part-apply')).toBeVisible();
  await button(page, '返回').click();
  // The event exists already, so the way back has to skip its form; it could otherwise be saved
  // again.
  await expect(page.locator('page-new-event')).toHaveCount(0);
  await expect(page.locator('self-service')).toContainText('电源故障');
});

/** From a ticket to the hub and back: its log, its row and its parts must know of the last operation. */
async function expectTold(page: Page, operation: string, status: string, parts: string) {
  // Needs an open ticket and a hub list with one visible row, and ends on the ticket's 部件 tab,
  // where callers find the buttons for parts.
  const ticket = page.locator('page-zude-tkt-info');
  await ticket.getByRole('tab', { name: '日志' }).click();
  // The newest entry stands first; lines without an operation are passed over.
  const latest = ticket.locator('record-lines').filter({ hasText: '操作：' }).first();
  await expect(latest).toContainText(`操作：${operation}`);
  await button(page, '返回').click();
  const row = page.locator('ticket-row').filter({ visible: true });
  await expect(row).toContainText(status);
  await expect(row).toContainText(`备件状态:${parts}`);
  await row.getByRole('button').first().click();
  await ticket.getByRole('tab', { name: '部件' }).click();
}

test('a device breaks, gets a part and works again', async ({ page }) => {
  const engineer = await selfServing(page);
  const sn = await freshDevice(page);
  // The steps below share these two locators and build on each other: each starts where the one
  // before left the app, so none can run alone or in another order.
  const row = page.locator('ticket-row').filter({ visible: true });
  const event = page.locator('self-service').getByRole('button', { name: '电源模块告警' });

  await test.step('an event is opened on it', async () => {
    await signIn(page, engineer);
    await openHub(page);
    await findDevice(page, sn);
    await page.getByLabel('客户联系人').click();
    await page.getByRole('radio').first().click();
    await button(page, '确认').click();
    await page.getByLabel('故障内容').fill('电源模块告警');
    await choose(page, '是否需要二线', '不需要');
    await page.getByRole('switch', { name: '是否本人处理' }).click();
    await button(page, '保存').click();
    await answer(page, '事件单创建成功', '确定');
  });

  await test.step('the engineer sets out', async () => {
    await hubTab(page, '我的工单').click();
    // The button for accepting lies behind the row and shows once it is swiped aside.
    await swipeAside(row);
    await row.getByText('接单', { exact: true }).click();
    await button(page, '提交').click();
    // The number belongs to the check: the list must already count the ticket just accepted.
    await listTab(page, '处理(1)').click();
    await row.getByRole('button').first().click();
    await button(page, '出发').click();
    await button(page, '提交').click();
    // The next action takes its place once the departure is stored; leaving the ticket earlier
    // could show the old state.
    await expect(button(page, '到场')).toBeVisible();
    await expectTold(page, '出发', '在途', '无备件');
    await button(page, '返回').click();
  });

  await test.step('a part is applied for', async () => {
    await hubTab(page, '自助开单').click();
    await event.click();
    await page.locator('tick-row').first().getByRole('radio').click();
    await button(page, '申请').click();
    await page.getByPlaceholder('故障备件数量').fill('1');
    await button(page, '确认').click();
    await expect(toast(page, '备件申请成功')).toBeVisible();
    await listTab(page, '待审核').click();
    await choose(page, '是否本人处理', '本人处理');
    await page.getByLabel('收货地址').fill('客户机房');
    // From here on the part can no longer be deleted, which is why the app asks first.
    await button(page, '备件审核').click();
    await answer(page, '备件审核后将无法删除备件，确定吗？', '确认');
  });

  await test.step('it is picked up on the way', async () => {
    await hubTab(page, '我的工单').click();
    await row.getByRole('button').first().click();
    // The status of the journey and that of the part move separately: the part now waits to be
    // picked up while the engineer is still on the way.
    await expectTold(page, '备件申请', '在途', '待领件');
    await button(page, '领件').click();
    await expect(page.getByText('状态:已领件')).toBeVisible();
    // Picking up turns the part into one to be returned, even before it is known whether it will
    // be used.
    await expectTold(page, '领件', '在途', '待返件');
    await button(page, '到场').click();
    await button(page, '提交').click();
  });

  await test.step('nobody leaves with a part that was not needed', async () => {
    await button(page, '离场').click();
    // Agreeing leads to the return instead of the departure, so 离场 has to be pressed again in the
    // next step.
    await answer(page, '你有备件尚未返件,是否返件?', '确认');
    await button(page, '返件申请').click();
    await choose(page, '预返件类型', '未使用返回');
    await button(page, '返件').click();
    await expect(page.getByText('状态:返件申请中')).toBeVisible();
    // An unused part is settled as soon as its return is applied for, while the engineer is still
    // on site.
    await expectTold(page, '返件申请', '已到场', '已完成');
  });

  await test.step('whoever leaves finishes at once', async () => {
    // With no part outstanding the question from before does not come, and the form can be
    // submitted at once.
    await button(page, '离场').click();
    await button(page, '提交').click();
    await choose(page, '1线对1.5线反馈', '支持及时有效');
    for (const step of ['1', '2', '3']) {
      // Without exact, '1' would also match the label 1线对1.5线反馈.
      await page.getByLabel(step, { exact: true }).fill('重新插拔电源模块');
    }
    await page.getByLabel('备注').fill('处理结果：业务恢复正常');
    await button(page, '提交').click();
    await answer(page, '事件单是否全部完成/故障处理完毕?', '确认');
  });

  await test.step('the report ends it', async () => {
    await page.getByLabel('服务报告单号').fill('FW2026001');
    // The report number is typed but not sent, so leaving has to ask; 继续 keeps the page for the
    // upload.
    await page.locator('page-zude-image-upload').getByRole('button', { name: '返回' }).click();
    await answer(page, '当前信息未保存', '继续');
    // Starts waiting before the click, as the event would be missed if the chooser opened first.
    // The file is made in memory and needs none on the disk.
    const chooser = page.waitForEvent('filechooser');
    await button(page, '上传').click();
    const report = { name: 'report.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('photo') };
    await (await chooser).setFiles(report);
    await expect(toast(page, '上传服务报告单成功')).toBeVisible();
    await button(page, '返回').click();
    await listTab(page, '完成').click();
    await button(page, '服务单未上传').click();
    await expect(row).toContainText('已上传服务单');
    await hubTab(page, '自助开单').click();
    // The list where the event was opened must know of its end, too.
    await expect(event).toContainText('已完成');
  });
});
