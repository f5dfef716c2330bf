/*
 * Playwright tests that take tickets through their life in the browser: accepting, travelling,
 * finishing, reporting, appealing and asking for support, along with the summary, notifications
 * and the host app. A test makes its own accounts, signs in or enters through the host app, and
 * works on the visible page. Server state is checked or changed behind the page's back through
 * heldTicket and the /control addresses. breakDown delays, alters or fails chosen requests and has
 * to be set before the tap that sends them.
 */
import { expect, test, type Page } from '@playwright/test';
import { SETTINGS } from '../src/app/settings';
import { answer, choose, swipeAside } from './flow-steps';
import { fire, freshAccount, posePhone, signIn } from './support';
import { breakDown, giveTicket, heldTicket, listTab, openHub, openInHost } from './ticket-steps';

const ticketRows = (page: Page) => page.locator('ticket-row').filter({ visible: true });
/**
 * One name can stand on a ticket and on the page opened from it, as 上传 does in the host app test.
 * The last visible one is taken.
 */
const tapButton = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().click();
const toast = (page: Page, text: string) => page.locator('ion-toast').filter({ hasText: text });
/**
 * Several pages can be in the document at once; the last visible title is taken as that of the
 * page on top.
 */
const title = (page: Page) => page.locator('ion-title').filter({ visible: true }).last();

/** Opens the only ticket of a list. */
async function openTicket(page: Page, list: string) {
  await listTab(page, list).click();
  await ticketRows(page).getByRole('button').first().click();
  // The action buttons show that the ticket has loaded. Callers tap them straight away.
  await expect(page.locator('ticket-actions')).toBeVisible();
}

test('an engineer takes a ticket from the hub to the uploaded report', async ({ page }) => {
  const engineer = await freshAccount(page);
  const { id } = await giveTicket(page, engineer);
  await signIn(page, engineer);
  await openHub(page);
  await expect(listTab(page, '故障待接')).toContainText('(1)');

  // The 接单 action lies behind the row and has to be swiped into view before it can be tapped.
  await swipeAside(ticketRows(page));
  await ticketRows(page).getByText('接单', { exact: true }).click();
  await expect(title(page)).toHaveText('接单操作');
  await tapButton(page, '提交');
  // The ticket must move, not be copied: one list goes up to 1 and the other down to 0.
  await expect(listTab(page, '处理')).toContainText('(1)');
  await expect(listTab(page, '故障待接')).toContainText('(0)');

  await openTicket(page, '处理');
  for (const step of ['出发', '到场', '离场']) {
    await tapButton(page, step);
    // Waits for the form of this very step, so that 提交 does not hit the form before it.
    await expect(title(page)).toHaveText(`${step}操作`);
    if (step === '离场') {
      // Set for the last step alone. The late ticket leaves 离场 on show after it has been
      // submitted, which makes the extra tap below possible.
      await breakDown(page, engineer, 'ticket/info', { delay: 1500, times: 2 });
    }
    await tapButton(page, '提交');
  }
  // Until the ticket has come again, nobody takes the same step twice.
  await page.locator('ticket-actions').getByText('离场', { exact: true }).click();

  // Whoever has left finishes at once. A repair in warranty is told step by step.
  await expect(title(page)).toHaveText('结束处理操作');
  // A second form here would mean that the extra tap on 离场 had opened one too.
  await expect(page.locator('page-zude-oper')).toHaveCount(1);
  await tapButton(page, '提交');
  await expect(toast(page, '请选择1线对1.5线反馈')).toBeVisible();
  await choose(page, '1线对1.5线反馈', '支持及时有效');
  for (const [index, step] of ['检查告警并定位故障', '更换故障电源', '观察一小时正常'].entries()) {
    // The rows are labelled from 1, so index 0 fills row "1". Without an exact match, "1" would
    // also find the label 1线对1.5线反馈.
    await page.getByLabel(String(index + 1), { exact: true }).fill(step);
  }
  await page.getByLabel('备注').fill('处理结果：业务恢复正常');
  // The first submission fails. The form is then sent again without refilling, so it must have
  // kept the choice, the steps and the note.
  await breakDown(page, engineer, 'ticket/oper');
  await tapButton(page, '提交');
  await answer(page, '事件单是否全部完成/故障处理完毕?', '确认');
  await expect(toast(page, '出现错误，请重试')).toBeVisible();
  // Now the reload of the ticket fails instead, and the report page has to open all the same.
  await breakDown(page, engineer, 'ticket/info');
  // The second tap is no answer to the question that the first one brings.
  await page.getByRole('button', { name: '提交' }).dblclick();
  await answer(page, '事件单是否全部完成/故障处理完毕?', '确认');

  // The report does not wait for the ticket to come again.
  await expect(title(page)).toHaveText('服务报告单上传');
  await page.getByLabel('服务报告单号').fill('FW2026001');
  // The wait starts before the tap and is awaited after it. Started later, it could miss the
  // event.
  const chooser = page.waitForEvent('filechooser');
  await tapButton(page, '上传');
  const report = { name: 'report.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('photo') };
  await (await chooser).setFiles(report);
  await expect(toast(page, '上传服务报告单成功')).toBeVisible();

  await page.getByRole('tab', { name: '日志' }).click();
  await expect(page.getByText('E01-按时到场')).toBeVisible();
  const { nextOper, tktInfo, tktoper } = await heldTicket(page, id);
  expect(nextOper).toBe('');
  // The three rows are stored as one text, joined by $step.
  expect(tktInfo!.tkt_step).toBe('检查告警并定位故障$step更换故障电源$step观察一小时正常');
  // Newest first, with each operation once: neither the second tap on 离场 nor the failed submission
  // nor the double click left an entry of its own.
  expect(tktoper!.tktoper!.map(({ oper }) => oper)).toEqual([
    '结束处理',
    '离场',
    '到场',
    '出发',
    '接单',
  ]);
  await tapButton(page, '返回');
  await listTab(page, '完成').click();
  await expect(page.getByText('没有符合条件的工单')).toBeVisible();
  // The ticket has its report by now, so it appears only after this button is tapped.
  await page.getByRole('button', { name: '服务单未上传' }).click();
  await expect(ticketRows(page)).toContainText('已上传服务单');
});

test('what was swiped open stays with its ticket', async ({ page }) => {
  const engineer = await freshAccount(page);
  for (let count = 0; count < 2; count++) await giveTicket(page, engineer);
  await signIn(page, engineer);
  await openHub(page);
  await expect(ticketRows(page)).toHaveCount(2);
  // The ids are read from the page in the order shown, so the test need not know how the list is
  // sorted.
  const [first, second] = await ticketRows(page).locator('.red').allInnerTexts();
  // Moves the first ticket on without the page knowing. It will be missing from this list once the
  // list loads again.
  await page.request.patch(`/control/tickets/${first}`, { data: { nextOper: 10070 } });

  await page.getByRole('tab', { name: '首页' }).click();
  // The delay keeps the old list, with both tickets, on show long enough to swipe the first row
  // open.
  await breakDown(page, engineer, 'ticket/list', { delay: 2000 });
  await openHub(page);
  await swipeAside(ticketRows(page).first());
  const accept = ticketRows(page).first().getByText('接单', { exact: true });
  await expect(accept).toBeInViewport({ ratio: 1 });
  // An array of one text matches a list of exactly one row, so this waits until the first ticket
  // has gone.
  await expect(ticketRows(page)).toContainText([second]);
  // The locator now finds the other ticket, which has become the first row. It must not take over
  // the open state of the row that went.
  await expect(accept).not.toBeInViewport();
});

test('parts and appeals come before the way back', async ({ page }) => {
  const engineer = await freshAccount(page);
  // The cast lets a part with just two fields pass where a full one is expected.
  const part = { lgstcs_part_status: 100339, engineer: engineer.username } as never;
  const { id } = await giveTicket(page, engineer, { nextOper: 10108, partInfo: [part] });
  await signIn(page, engineer);
  await openHub(page);
  await openTicket(page, '处理');

  await tapButton(page, '结束处理');
  // 确认 leads to the parts tab with the return button in view, while 取消 goes on to the finishing
  // form.
  await answer(page, '你有备件尚未返件,是否返件?', '确认');
  await expect(page.getByRole('tab', { name: '部件', selected: true })).toBeVisible();
  await expect(page.getByRole('button', { name: '返件申请' })).toBeInViewport();
  await tapButton(page, '结束处理');
  await answer(page, '你有备件尚未返件,是否返件?', '取消');
  await expect(title(page)).toHaveText('结束处理操作');
  await tapButton(page, '返回');

  await tapButton(page, '派工单申诉');
  await page.getByRole('textbox', { name: '上门次数' }).fill('0');
  await tapButton(page, '提交');
  await expect(toast(page, '所填写的上门次数必须是大于0的整数')).toBeVisible();
  // The visit count is not filled in again: with this reason chosen, the submission gets as far as
  // the question about the unchanged difficulty.
  await choose(page, '原因代码', 'S04-难度级别有误');
  await page.getByLabel('备注').fill('需要拆机');
  await tapButton(page, '提交');
  await answer(page, '申述的难度级别未更正，是否继续', '确认');
  await expect(toast(page, '提交成功')).toBeVisible();
  await expect(title(page)).toContainText(id);
  // The appeal just sent is still open, and that stops the finishing before any form is shown.
  await tapButton(page, '结束处理');
  await answer(page, '该派工单存在未审核的申诉，不能进行结束处理', '确定');
});

test('what an engineer has written down is not lost on the way back', async ({ page }) => {
  const engineer = await freshAccount(page);
  const { id } = await giveTicket(page, engineer, { nextOper: 10108 });
  await signIn(page, engineer);
  await openHub(page);
  await openTicket(page, '处理');

  // Nobody is asked about an empty row, nor stopped by a status without reasons.
  await breakDown(page, engineer, 'ticket/oper/status', { patch: { 'status.*.rc': null } });
  await tapButton(page, '结束处理');
  await page.getByRole('button', { name: '增加一步' }).click();
  // The report test fills rows 1 to 3 without adding any, so a row 4 shows that the tap added one.
  await expect(page.getByLabel('4', { exact: true })).toBeVisible();
  await tapButton(page, '返回');
  await expect(title(page)).toContainText(id);

  await tapButton(page, '结束处理');
  const step = page.getByLabel('1', { exact: true });
  await step.fill('检查告警并定位故障');
  await tapButton(page, '返回');
  // 继续 stays on the form with the text intact; 放弃 leaves it for the ticket.
  await answer(page, '当前信息未保存', '继续');
  await expect(step).toHaveValue('检查告警并定位故障');
  await tapButton(page, '返回');
  await answer(page, '当前信息未保存', '放弃');
  await expect(title(page)).toContainText(id);

  // A choice counts as well as a text, unless it is the page's own.
  await tapButton(page, '派工单申诉');
  // Waits until the form stands before leaving it, so that whatever the page has chosen itself had
  // its chance to count as a change.
  await expect(page.getByRole('textbox', { name: '上门次数' })).toBeVisible();
  await tapButton(page, '返回');
  await tapButton(page, '派工单申诉');
  await choose(page, '原因代码', 'S04-难度级别有误');
  await tapButton(page, '返回');
  await answer(page, '当前信息未保存', '放弃');
  await expect(title(page)).toContainText(id);
});

test('help comes from the lines that the engineer may ask', async ({ page }) => {
  // The time in the name sets this expert apart from those of earlier runs, so the search finds
  // one radio to click.
  const name = `支持${Date.now()}`;
  const expert = await freshAccount(page, { name, supportLine: '1.5线' });
  const engineer = await freshAccount(page, { supportLine: '1.5线' });
  const { held } = await giveTicket(page, engineer, { nextOper: 10090 });
  await signIn(page, engineer);
  await openHub(page);
  await openTicket(page, '处理');
  await tapButton(page, '技术支持');
  await choose(page, '技术支持类型', '外部支持');
  // The external contact comes from the app's settings, so the test follows when they change.
  await expect(page.getByText(SETTINGS.externalSupport.name)).toBeVisible();
  await choose(page, '技术支持类型', '1.5线支持');
  await tapButton(page, '提交');
  await expect(toast(page, '请选择工程师')).toBeVisible();
  await page.getByLabel('工程师', { exact: true }).click();
  const search = page.locator('page-zude-user-select').getByRole('searchbox');
  await search.fill(name);
  await search.press('Enter');
  await page.getByRole('radio', { name }).click();
  await tapButton(page, '确认');
  await tapButton(page, '提交');
  await expect(toast(page, '技术支持创建派工单成功')).toBeVisible();

  await signIn(page, expert);
  await openHub(page);
  // The expert was given no ticket by the test. The one seen here came from the support request,
  // and it carries the same event id.
  await expect(ticketRows(page)).toContainText(String(held.eventInfo!.zude_tkt_event_id));
});

test('nobody of the first line chooses whom the 1.5 line sends', async ({ page }) => {
  const engineer = await freshAccount(page, { supportLine: '1线' });
  await giveTicket(page, engineer, { nextOper: 10090 });
  await signIn(page, engineer);
  await openHub(page);
  await openTicket(page, '处理');
  await tapButton(page, '技术支持');
  // The button has to be seen first. Otherwise its absence after the change of type would prove
  // nothing.
  await expect(page.getByRole('button', { name: '工程师' })).toBeVisible();
  await choose(page, '技术支持类型', '1.5线支持');
  await expect(toast(page, '请联系CCL1升级处理')).toBeVisible();
  await expect(page.getByRole('button', { name: '工程师' })).toHaveCount(0);
});

/**
 * The 1 adds 业务汇总 and the 10 adds 自助开单, so 11 has both and 0 just the two common tabs. The order
 * within a list counts as well.
 */
const RIGHTS: [0 | 1 | 10 | 11, string[]][] = [
  [0, ['我的工单', '我的积分']],
  [1, ['业务汇总', '我的工单', '我的积分']],
  [10, ['我的工单', '我的积分', '自助开单']],
  [11, ['业务汇总', '我的工单', '我的积分', '自助开单']],
];
for (const [ticketRights, tabs] of RIGHTS) {
  test(`the rights ${ticketRights} open their own tabs`, async ({ page }) => {
    const account = await freshAccount(page, { ticketRights });
    await signIn(page, account);
    // Makes the first request for the rights fail, so even an account with 11 starts with the two
    // common tabs.
    await breakDown(page, account, 'ticket/visitarea');
    await openHub(page);
    const titles = page.locator('page-zude-ticket').getByRole('tab');
    // The page has other tabs too. The pattern keeps those whose titles begin like the ones in
    // RIGHTS.
    const own = titles.filter({ hasText: /^(业务|我的|自助)/ });
    await expect(own).toHaveText(['我的工单', '我的积分']);
    // Asked again when the hub is entered again.
    await page.getByRole('tab', { name: '首页' }).click();
    await openHub(page);
    // Given an array, toHaveText checks the number and order of the tabs too, so one tab too many
    // fails the test.
    await expect(own).toHaveText(tabs);
  });
}

test('the summary stands whatever the server sends for a list without rows', async ({ page }) => {
  const manager = await freshAccount(page, { ticketRights: 1 });
  // Two shapes that are no list, an empty object and null, stand where rows are expected. The star
  // reaches into the entries of pendingCall.
  const bands = { 'pendingCall.*.list3_7': {}, 'pendingCall.*.list14': null };
  for (const [path, patch] of Object.entries({
    pendingCallReportSearch: bands,
    areaPersonNumSearch: { list: {} },
    userpointSearch: { list: {} },
    checkTktReportSearch: { list: null },
    reportSearch: { areaList: {} },
    reportPartOnWaySearch: { 'partOnWay.list': {} },
  })) {
    await breakDown(page, manager, `ticket/${path}`, { patch });
  }
  // This one fails outright, unlike those above, which answer with altered data. It brings up the
  // 重试 button used at the end.
  await breakDown(page, manager, 'ticket/serviceReportSearch');
  await signIn(page, manager);
  await openHub(page);
  const block = (name: string) => page.locator('summary-block').filter({ hasText: name });
  await expect(block('巡检工单汇总')).toContainText('完成率');
  await expect(block('PendingCall')).toContainText('一线');
  // Without rows the sums must come out as 0, not as blanks or NaN.
  await expect(block('备件在途')).toContainText('(总数量0/总价值¥0)');
  for (const name of ['PendingCall', '人员汇总', '服务积分汇总']) {
    await block(name).getByRole('button', { name, exact: true }).click();
  }
  await expect(block('PendingCall')).toContainText('7~14天');
  await expect(block('人员汇总')).toContainText('人员总数');

  // Last year follows this one, also when that was late.
  const reports = block('服务单汇总');
  // The year is chosen right after the retry, with no wait for the retried answer in between.
  await reports.getByRole('button', { name: '重试' }).click();
  await reports.getByRole('button', { name: '年度' }).click();
  await expect(reports).toContainText('完成率');
});

test('a notification opens its ticket, also over another one', async ({ page }) => {
  await posePhone(page, { installed: true, android: true });
  const engineer = await freshAccount(page);
  // The awaits inside the array run one after the other, so the second ticket is made after the
  // first.
  const [first, second] = [await giveTicket(page, engineer), await giveTicket(page, engineer)];
  await signIn(page, engineer);
  // Waits for the start page to settle before the first notification is fired.
  await expect(page.getByText('没有流程')).toBeVisible();
  // The first ticket comes a second time, which shows that one already opened can be opened again
  // after another.
  for (const { id } of [first, second, first]) {
    await fire(page, 'pushOpened', { extras: { msg_type: 'zude', zude_tkt_ticket_id: id } });
    await expect(title(page)).toContainText(id);
    // A new ticket takes the place of the one on show. Three notifications must not pile up three
    // pages.
    await expect(page.locator('page-zude-tkt-info')).toHaveCount(1);
  }
  // One that comes while something is saved waits for that.
  await tapButton(page, '更新');
  await page.getByLabel('备注').fill('更换电源');
  // Stretches the saving so that the notification fired below arrives in the middle of it.
  await breakDown(page, engineer, 'ticket/oper', { delay: 1000 });
  await tapButton(page, '提交');
  await fire(page, 'pushOpened', {
    extras: { msg_type: 'zude', zude_tkt_ticket_id: second.id },
  });
  await expect(title(page)).toContainText(second.id);
  // A single step back must reach the list. A ticket page left underneath would show up here
  // instead.
  await tapButton(page, '返回');
  await expect(ticketRows(page)).toHaveCount(2);
});

test('a ticket is asked for again when it did not come, and when another device was faster', async ({
  page,
}) => {
  const engineer = await freshAccount(page);
  const { id } = await giveTicket(page, engineer, { nextOper: 10070 });
  await signIn(page, engineer);
  await openHub(page);
  await listTab(page, '处理').click();
  // The status says success and the body carries just a message, so the page must notice that the
  // ticket itself is missing.
  await breakDown(page, engineer, 'ticket/info', {
    status: 200,
    body: { message: '服务正在维护' },
  });
  await ticketRows(page).getByRole('button').first().click();
  await expect(page.getByText('服务正在维护')).toBeVisible();
  await tapButton(page, '重试');
  await expect(title(page)).toContainText(`PG${id}`);

  // Stands in for the other device: the stored ticket moves on while the page still offers 出发.
  await page.request.patch(`/control/tickets/${id}`, { data: { nextOper: 10080 } });
  await tapButton(page, '出发');
  // The outdated tap must end in the ticket's present state, where 到场 is the next step.
  await expect(page.locator('ticket-actions')).toContainText('到场');
});

test('the host app’s user works in the same way until the session ends', async ({ page }) => {
  const engineer = await freshAccount(page);
  const { username } = engineer;
  const part = { lgstcs_part_status: 100339, engineer: username } as never;
  const { id } = await giveTicket(page, engineer, { nextOper: 10108, partInfo: [part] });
  await openInHost(page, engineer);
  await openTicket(page, '处理');

  // Nobody knows here whose part it is.
  await page.getByRole('tab', { name: '部件' }).click();
  // The button is offered although the user already has the part. The answer tells the page so,
  // and the return button takes its place.
  await page.getByRole('button', { name: '备件交接' }).click();
  await expect(toast(page, '该备件已由您领取，请直接返件')).toBeVisible();
  await expect(page.getByRole('button', { name: '返件申请' })).toBeVisible();

  // The first 上传 opens the report page; the one after the number is filled in opens the file
  // chooser.
  await tapButton(page, '上传');
  await page.getByLabel('服务报告单号').fill('FW1');
  const chooser = page.waitForEvent('filechooser');
  await tapButton(page, '上传');
  const report = { name: 'report.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('photo') };
  await (await chooser).setFiles(report);
  await expect(toast(page, '上传服务报告单成功')).toBeVisible();
  await expect(title(page)).toContainText(id);

  // Ends the sessions and lets the access token expire, so the next tap meets a login that no
  // longer holds.
  await page.request.delete(`/control/accounts/${username}/sessions`);
  await page.request.post(`/control/accounts/${username}/tokens`, { data: { access: 'expire' } });
  await tapButton(page, '结束处理');
  await expect(toast(page, 'session已过期，请重新登录')).toBeVisible();
  // The engineer stays on the ticket, with the message in a toast, and is not thrown out of the
  // page.
  await expect(title(page)).toContainText(id);
});
