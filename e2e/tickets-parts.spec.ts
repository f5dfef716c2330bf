/*
 * Playwright tests that drive spare parts through the browser: applying, picking up, handing over,
 * returning, and telling apart the parts of one delivery. A test makes its own accounts and gives
 * them tickets, acts through the pages, then compares what they show with the stored ticket that
 * heldTicket reads. The steps inside a test build on one another's data, so they can't be
 * reordered or run alone. breakDown is set just before the action whose request it is to disturb.
 */
import { expect, test, type Page } from '@playwright/test';
import type { ZudePartInfo } from '../src/app/models/service/part';
import { answer, choose } from './flow-steps';
import { fire, freshAccount, posePhone, signIn } from './support';
import { breakDown, giveTicket, heldTicket, listTab, openHub, openInHost } from './ticket-steps';

/**
 * The exact name keeps 返件 from also matching 返件申请. When several visible buttons share a name, the
 * last one is taken.
 */
const tapButton = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().click();
/**
 * Can match more than one element while an earlier toast with the same text still stands.
 */
const toast = (page: Page, text: string) => page.locator('ion-toast').filter({ hasText: text });
/**
 * Counts visible rows alone, so rows kept in a hidden tab or page do not disturb the counts below.
 */
const rows = (page: Page) => page.locator('tick-row').filter({ visible: true });
/**
 * The rights value 10 brings the 自助开单 tab, which openApplication needs. Without "as const" it
 * would widen to number.
 */
const engineer = { ticketRights: 10 as const, supportLine: '1线' };

/** Opens the only ticket of a list with its parts. */
async function openParts(page: Page, list: string) {
  await listTab(page, list).click();
  await page.locator('ticket-row').filter({ visible: true }).getByRole('button').first().click();
  await page.getByRole('tab', { name: '部件' }).click();
}

/** Opens the application for parts of the user's only event. */
async function openApplication(page: Page, event: string) {
  await page.getByRole('tab', { name: '自助开单' }).click();
  await page.locator('self-service').getByRole('button').filter({ hasText: event }).click();
  // Waits until the page shows this event, so that the caller's search lands on the right page.
  await expect(page.locator('page-part-apply')).toContainText(event);
}

/**
 * Expects the application page to be open and ends with the tap on 确认. Whether the form is
 * accepted or refused is left for the caller to check.
 */
async function apply(page: Page, pn: string, counts: { broken: string; standby?: string }) {
  await page.getByRole('searchbox', { name: '产品名' }).fill(pn);
  await page.getByRole('searchbox', { name: '产品名' }).press('Enter');
  // Waits for the search to narrow the list. With several rows the radio locator below would be
  // ambiguous, and Playwright would refuse the click.
  await expect(rows(page)).toHaveCount(1);
  await rows(page).getByRole('radio').click();
  await tapButton(page, '申请');
  await page.getByPlaceholder('故障备件数量').fill(counts.broken);
  // A missing standby count empties the field, so nothing from an earlier application is left in
  // it.
  await page.getByPlaceholder('备用件数量').fill(counts.standby ?? '');
  await tapButton(page, '确认');
}

test('a part is applied for, picked up, handed over and returned', async ({ page }) => {
  const first = await freshAccount(page, engineer);
  const second = await freshAccount(page, engineer);
  const { id, held } = await giveTicket(page, first, { nextOper: 10090 });
  const { zude_tkt_event_id } = held.eventInfo!;
  // Both tickets belong to the same event. This lets the colleague reach the same part through a
  // ticket of their own.
  await giveTicket(page, second, { nextOper: 10090, eventInfo: { zude_tkt_event_id } });
  // A function, not a value: the part changes from step to step and has to be read anew for each
  // check.
  const part = async () => (await heldTicket(page, id)).partInfo![0];
  const log = async () =>
    (await heldTicket(page, id)).tktoper!.tktoper!.map(({ oper, operDesc }) => [oper, operDesc]);
  const pn = 'XMEM-32+ECC';

  await test.step('the first engineer applies for it', async () => {
    await signIn(page, first);
    await openHub(page);
    await openApplication(page, String(zude_tkt_event_id));
    await apply(page, pn, { broken: '1' });
    await expect(toast(page, '备件申请成功')).toBeVisible();
    await listTab(page, '待审核').click();
    await expect(rows(page)).toContainText('故障维修');
    await choose(page, '是否本人处理', '本人处理');
    await page.getByLabel('收货地址').fill('上海备件库 陆先生');
    await tapButton(page, '备件审核');
    await answer(page, '备件审核后将无法删除备件，确定吗？', '确认');
    await expect(page.locator('page-part-apply')).toHaveCount(0);
  });

  await test.step('it is picked up and followed on its way', async () => {
    await page.getByRole('tab', { name: '我的工单' }).click();
    await expect(page.locator('ticket-row').filter({ visible: true })).toHaveCount(0);
    await openParts(page, '处理');
    await expect(page.getByText(`申请PN:${pn}`)).toBeVisible();
    // The delay keeps the old ticket on show after the first tap, which leaves time for the second
    // one.
    await breakDown(page, first, 'ticket/info', { delay: 2500 });
    await tapButton(page, '领件');
    // Until the ticket has come again, nobody picks it up twice.
    await tapButton(page, '领件');
    await expect(page.getByText('状态:已领件')).toBeVisible();
    const query = `username=${first.username}&path=/api/v1/part/recParts`;
    const received = await page.request.get(`/control/requests?${query}`);
    // The page would look the same after two pickups, so the recorded requests are counted: two
    // taps, one recParts call.
    expect(await received.json()).toHaveLength(1);
    // Whoever holds the part has nothing to take over.
    await expect(page.getByRole('button', { name: '备件交接' })).toHaveCount(0);
    expect(await part()).toMatchObject({ engineer: first.username, part_received: pn });
    await tapButton(page, '物流详情');
    await expect(page.locator('page-zude-shipinfo')).toContainText('已揽收');
    // The first tap leaves the shipping page, the second one the ticket.
    await tapButton(page, '返回');
    await tapButton(page, '返回');
    await expect(page.locator('ticket-row').filter({ visible: true })).toContainText('待返件');
  });

  await test.step('a colleague can’t return it before taking it over', async () => {
    // The colleague works inside the host app, where nobody knows whose part it is.
    await openInHost(page, second);
    await openParts(page, '处理');
    await tapButton(page, '返件申请');
    await choose(page, '预返件类型', '坏件返回');
    await tapButton(page, '返件');
    // A broken part can't go back without its PN. The unused return further down is sent with
    // neither PN nor SN typed in.
    await expect(toast(page, '没有填写预返件PN')).toBeVisible();
    await page.getByLabel('预返件PN').click();
    // The picker has its own search box and 确认 button, so everything inside it is looked up from
    // this element.
    const products = page.locator('page-zude-part-product');
    await products.getByRole('searchbox').fill(pn);
    await products.getByRole('searchbox').press('Enter');
    await products.getByRole('radio', { name: pn }).click();
    await products.getByRole('button', { name: '确认' }).click();
    await page.getByLabel('预返件SN').fill('OLD-1');
    await tapButton(page, '返件');
    await expect(toast(page, '该备件由其他工程师领取，请先做备件交接')).toBeVisible();
    // The refusal must not cost the engineer what was typed.
    await expect(page.getByLabel('预返件SN')).toHaveValue('OLD-1');
    await tapButton(page, '取消');
    await answer(page, '当前信息未保存,是否放弃修改?', '放弃');
  });

  await test.step('taken over, it goes back', async () => {
    await tapButton(page, '备件交接');
    await expect(toast(page, '备件交接成功')).toBeVisible();
    await tapButton(page, '返件申请');
    await choose(page, '预返件类型', '未使用返回');
    await tapButton(page, '返件');
    await expect(page.getByText('状态:返件申请中')).toBeVisible();
    await expect(page.getByText(`返件PN:${pn}`)).toBeVisible();
    // The returned SN is compared with the received one of the same part, so the test needs no
    // fixed serial number.
    expect(await part()).toMatchObject({
      engineer: second.username,
      returnType: '未使用返回',
      part_returned_sn: (await part()).part_received_sn,
    });
    await page.getByRole('tab', { name: '日志' }).click();
    await expect(page.getByText('操作：备件交接')).toBeVisible();
    // The open page is the colleague's ticket, whose log shows the handover. log() reads the first
    // engineer's ticket, which holds just the pickup and the application, newest first.
    expect(await log()).toEqual([
      ['领件', pn],
      ['备件申请', pn],
    ]);
  });
});

test('an application is changed until it is confirmed, and loses nothing on the way', async ({
  page,
}) => {
  const account = await freshAccount(page, engineer);
  const { id, held } = await giveTicket(page, account);
  const event = String(held.eventInfo!.zude_tkt_event_id);
  const search = page.getByRole('searchbox', { name: '产品名' });
  await openInHost(page, account);

  await test.step('an event may allow none: a search does not change that', async () => {
    // The two answers contradict each other on purpose: the '1' from queryBomPartAll must not
    // bring back the 申请 button that the '0' from queryBomPart takes away.
    await breakDown(page, account, 'part/queryBomPart', { patch: { can_choose: '0' } });
    await breakDown(page, account, 'part/queryBomPartAll', { patch: { can_choose: '1' } });
    await openApplication(page, event);
    await search.press('Enter');
    // Waiting for the rows gives the next check its meaning, since an empty page would have no 申请
    // button either.
    await expect(rows(page)).toHaveCount(25);
    await expect(page.getByRole('button', { name: '申请', exact: true })).toHaveCount(0);
    await tapButton(page, '返回');
  });

  await test.step('all parts come at once and are shown bit by bit', async () => {
    await openApplication(page, event);
    await search.press('Enter');
    await expect(rows(page)).toHaveCount(25);
    await rows(page).last().scrollIntoViewIfNeeded();
    await expect(rows(page)).toHaveCount(50);
    await rows(page).last().scrollIntoViewIfNeeded();
    // nth counts from zero, so this asks for a 52nd row: the list goes on past 50, however many
    // rows follow.
    await expect(rows(page).nth(51)).toBeAttached();
    await search.fill('没有这种备件');
    await search.press('Enter');
    await expect(page.getByText('备件信息系统中不存在，请联系800进一步处理。')).toBeVisible();
  });

  const dialog = page.getByRole('alertdialog');
  await test.step('what the server or the form refuses stays typed', async () => {
    // 11 is over the limit of 10 and 1.5 is not whole. The dialog stays open after both, so the
    // field is simply filled again.
    await apply(page, 'HMB-650', { broken: '11' });
    await expect(dialog).toContainText('备件数量不能超过10个');
    await page.getByPlaceholder('故障备件数量').fill('1.5');
    await tapButton(page, '确认');
    await expect(dialog).toContainText('备件数量必须是不小于0的整数');
    await page.getByPlaceholder('故障备件数量').fill('1');
    await breakDown(page, account, 'part/partChoose');
    await tapButton(page, '确认');
    await expect(toast(page, '出现错误，请重试')).toBeVisible();
    // The form is opened again and confirmed without typing the count anew. The retry relies on
    // the failure having hit the first attempt alone.
    await tapButton(page, '申请');
    await tapButton(page, '确认');
    await expect(dialog).toBeHidden();
    await apply(page, 'HFAN-48', { broken: '2', standby: '1' });
    await expect(dialog).toBeHidden();
  });

  await test.step('a line is taken back', async () => {
    await listTab(page, '待审核').click();
    // Each piece has a row of its own: one HMB-650, two broken HFAN-48 and one standby make 4.
    // This also shows that the failed attempt added nothing.
    await expect(rows(page)).toHaveCount(4);
    await tapButton(page, '删除');
    await expect(toast(page, '请勾选需要删除的记录')).toBeVisible();
    await rows(page).filter({ hasText: '备用件' }).getByRole('checkbox').click();
    // The late answer keeps the old list on show while 删除 is tapped again.
    await breakDown(page, account, 'part/queryPartChoosed', { delay: 2000 });
    await tapButton(page, '删除');
    await answer(page, '操作成功', '确定');
    // Its tick has gone before the list has come again.
    await tapButton(page, '删除');
    // The toast from the first empty deletion may still stand, hence last().
    await expect(toast(page, '请勾选需要删除的记录').last()).toBeVisible();
    await expect(rows(page)).toHaveCount(3);
  });

  await test.step('the rest is confirmed, but for what an expert must see', async () => {
    await choose(page, '是否本人处理', '非本人处理');
    await page.getByLabel('收货地址').fill('客户机房');
    // Makes the first confirmation fail. The second must ask its question again and still have the
    // address and the choice.
    await breakDown(page, account, 'part/partApplyConfirm');
    await tapButton(page, '备件审核');
    await answer(page, '备件审核后将无法删除备件，确定吗？', '确认');
    await answer(page, '出现错误，请重试', '确定');
    await tapButton(page, '备件审核');
    await answer(page, '备件审核后将无法删除备件，确定吗？', '确认');
    await answer(page, '有1件备件无权限审核，其他备件操作成功', '确定');
    // Of the three lines left, one is held back for want of rights, so two reach the ticket.
    expect((await heldTicket(page, id)).partSize).toBe(2);
  });

  await test.step('what is applied for later gets a reason', async () => {
    await openApplication(page, event);
    await apply(page, 'HFAN-48', { broken: '1' });
    await expect(dialog).toBeHidden();
    await listTab(page, '待审核').click();
    await tapButton(page, '全选');
    await tapButton(page, '设置申请原因');
    await tapButton(page, '确定');
    await expect(dialog).toContainText('请选择一个申请原因');
    await dialog.getByRole('radio', { name: '诊断有误补发' }).click();
    await tapButton(page, '确定');
    await answer(page, '操作成功', '确定');
    // The line held back before and the one just applied for were both ticked by 全选, so two rows
    // carry the reason.
    await expect(rows(page).filter({ hasText: '诊断有误补发' })).toHaveCount(2);
  });
});

test('parts of one delivery are told apart, and go back together', async ({ page }) => {
  await posePhone(page, {});
  const account = await freshAccount(page, engineer);
  const { username } = account;
  // The user name in erpNo gives this account a delivery number of its own.
  const sent = { erpNo: `SQ-${username}`, part_apply: 'HFAN-48', lgstcs_part_status: 100382 };
  // The first two parts are alike but for the id they get when stored. Their order matters: the
  // checks below read the parts by index.
  const partInfo = [sent, sent, { lgstcs_part_status: 100341, engineer: username }];
  const { id, held } = await giveTicket(page, account, { partInfo: partInfo as ZudePartInfo[] });
  const parts = async () => (await heldTicket(page, id)).partInfo!;
  const [ready, other, part] = held.partInfo!;
  await signIn(page, account);
  await openHub(page);

  await fire(page, 'openPage', { name: 'ZudePartReceivePage', inputs: { part } });
  await page.getByLabel('领件SN').click();
  const lines = page.locator('page-zude-part-delivery');
  // Confirming without a choice must be refused and leave the picker open.
  await tapButton(page, '确认');
  await expect(toast(page, '请选择一条记录')).toBeVisible();
  await lines.getByRole('radio', { name: `BJSN${other.zude_lgstcs_part_id}` }).click();
  await lines.getByRole('button', { name: '确认' }).click();
  await expect(page.getByLabel('领件SN')).toHaveText(`BJSN${other.zude_lgstcs_part_id}`);
  await tapButton(page, '领件');
  await expect(page.locator('page-zude-part-receive')).toHaveCount(0);
  // The part picked up is the third one, but its SN comes from the delivery line chosen in the
  // picker.
  expect((await parts())[2]).toMatchObject({
    engineer: username,
    part_received_sn: `BJSN${other.zude_lgstcs_part_id}`,
  });

  await fire(page, 'openPage', { name: 'ZudePartRtnTreePage', inputs: { part: ready } });
  // With nothing ticked yet, this tap must leave the page open, or 全选 would not be there to tap.
  await tapButton(page, '返件');
  await tapButton(page, '全选');
  await tapButton(page, '返件');
  await expect(page.locator('page-zude-part-rtn-tree')).toHaveCount(0);
  expect((await parts())[0].partStatus).toBe('返件申请中');

  await fire(page, 'openPage', { name: 'MyPartListPage' });
  await expect(listTab(page, '已领(1)')).toBeVisible();
  await expect(listTab(page, '预返件(0)')).toBeVisible();
  await listTab(page, '返件申请(1)').click();
  // Playwright refuses this click if several rows match, so it also holds the list to a single
  // row.
  await page.locator('page-my-part-list .list-row').click();
  await expect(page.locator('page-zude-part-detail')).toContainText(ready.lgstcs_part_no!);
});
