import { expect, test, type Page } from '@playwright/test';
import { choose, chooseDate } from './flow-steps';
import { fire, freshAccount, posePhone, signIn, type TestAccount } from './support';
import { breakDown, giveTicket, openHub, openInHost } from './ticket-steps';

/** Who works in an area of the test's own, and who sees its figures. */
async function freshArea(page: Page) {
  const { area } = await (await page.request.post('/control/areas')).json();
  const manager = await freshAccount(page, { ticketRights: 1, visibleAreas: [area.id] });
  const engineer = await freshAccount(page, { supportLine: '1线', business: 'MA', area: area.id });
  return { name: area.name as string, manager, engineer };
}

const visible = (page: Page, selector: string) => page.locator(selector).filter({ visible: true });
const title = (page: Page) => visible(page, 'ion-title').last();
const back = (page: Page) =>
  page.getByRole('button', { name: '返回', exact: true }).filter({ visible: true }).last().click();

const block = (page: Page, name: string) =>
  page.locator('summary-block').filter({ has: page.getByRole('heading', { name, exact: true }) });
const expand = (page: Page, name: string) =>
  block(page, name).getByRole('button', { name, exact: true }).click();

async function openSummary(page: Page, manager: TestAccount) {
  await signIn(page, manager);
  await openHub(page);
}

test('a manager goes from a figure to its tickets, and finds what has changed meanwhile', async ({
  page,
}) => {
  const { name, manager, engineer } = await freshArea(page);
  const given = { nextOper: 10070, tktInfo: { tkt_eta: '2020-01-01 09:00:00' } };
  const { id } = await giveTicket(page, engineer, given);
  await openSummary(page, manager);
  await expect(block(page, '开单汇总')).toContainText('当天(1)');
  await expect(block(page, '人员汇总')).toContainText('(总数:1/MA:1/MS:0/PS:0/OT:0)');

  await test.step('the tickets of all can be had without the figures', async () => {
    await expand(page, '人员汇总');
    await breakDown(page, manager, 'ticket/areaPersonByEnginner');
    await block(page, '人员汇总').getByRole('button', { name, exact: true }).last().click();
    await expect(title(page)).toHaveText(`区域(${name})`);
    const retry = page.getByRole('button', { name: '重试' });
    await expect(retry).toBeVisible();
    await page.getByRole('button', { name: '全部派工单' }).click();
    await expect(title(page)).toHaveText('派工单');
    await back(page);
    await retry.click();
  });

  await test.step('a figure leads to its tickets, which are only shown', async () => {
    await page.getByRole('button', { name: `${engineer.person.name}(0/0/1)` }).click();
    await expect(page.getByText('处理中(1)')).toBeVisible();
    await page.getByRole('button', { name: id }).click();
    await expect(page.getByText('派工单信息')).toBeVisible();
    await expect(page.locator('ticket-actions')).toHaveCount(0);
    await back(page);
  });

  await test.step('a list is asked again on return', async () => {
    await giveTicket(page, engineer, given);
    await page.getByRole('button', { name: id }).click();
    await expect(page.getByText('派工单信息')).toBeVisible();
    await back(page);
    await expect(page.getByText('处理中(2)')).toBeVisible();
    await back(page);
  });

  await test.step('the days ahead can be set', async () => {
    await page.getByRole('button', { name: '当天', exact: true }).click();
    await page.getByPlaceholder('天数').fill('7');
    await page.getByRole('button', { name: '确定', exact: true }).click();
    await page.getByRole('button', { name: `${engineer.person.name}(0/0/2)` }).click();
    await expect(page.getByText('7天内安排的工单')).toBeVisible();
    await back(page);
    await back(page);
  });

  await expect(block(page, '开单汇总')).toContainText('当天(2)');
  await expect(block(page, '人员汇总').locator('table')).toBeVisible();
});

test('a block keeps its figures when their successors do not come, but none of another year', async ({
  page,
}) => {
  const { name, manager } = await freshArea(page);
  const path = 'ticket/serviceRequestSearch';
  await breakDown(page, manager, path);
  await openSummary(page, manager);
  const requests = block(page, '服务请求汇总');
  await requests.getByRole('button', { name: '重试' }).click();
  await expect(requests).toContainText('(总量0/待审核数0/退回修改数0)');
  await expand(page, '服务请求汇总');

  await breakDown(page, manager, path, { status: 200, body: { result: 0, message: '系统繁忙' } });
  const refused = page.waitForResponse((answer) => answer.url().includes(path));
  await requests.getByRole('button', { name: '筛选' }).click();
  await page.getByRole('button', { name: '确定', exact: true }).click();
  await refused;
  await expect(requests).toContainText(`${name}(0/0/0)`);
  await expect(requests.getByText('系统繁忙')).toHaveCount(0);

  await breakDown(page, manager, path, { status: 200, body: { result: 0, message: '系统繁忙' } });
  await requests.getByRole('button', { name: '筛选' }).click();
  await chooseDate(page, '年份', '2025-01-01T00:00:00');
  await page.getByRole('button', { name: '确定', exact: true }).click();
  await expect(requests).toContainText('系统繁忙');
  await expect(requests).not.toContainText(name);

  // Nor are they shown as those of a filter that is only being chosen.
  const points = block(page, '服务积分汇总');
  await points.getByRole('button', { name: '筛选' }).click();
  await choose(page, '统计维度', '人员维度');
  await page.locator('business-summary .shade').click({ position: { x: 10, y: 400 } });
  await expect(points).toContainText('1.5线');
});

test('an app that stays open over New Year asks for the new one, and names the year of what it shows', async ({
  page,
}) => {
  const { name, manager } = await freshArea(page);
  await openSummary(page, manager);
  const year = (title: string) => block(page, title).getByRole('button', { name: /年度$/ });
  const years = ['DOA数据率汇总', 'KPI数据汇总', '服务单汇总'];
  for (const each of years) await expect(year(each)).toHaveText('2026年度');
  await page.evaluate(() => {
    const { now } = Date;
    Date.now = () => now() + 60 * 86_400_000;
  });
  await expand(page, '人员汇总');
  for (const each of years) await expect(year(each)).toHaveText('2026年度');

  await block(page, '人员汇总').getByRole('button', { name, exact: true }).last().click();
  const asked = page.waitForRequest(/enginnerTktList/);
  await page.getByRole('button', { name: '全部派工单' }).click();
  expect((await asked).url()).toContain('yearMM=2027-01');
  await back(page);
  await back(page);
  for (const each of years) await expect(year(each)).toHaveText('2027年度');
});

/** What stands in a block's head or first row, and the page behind it. */
const WAYS: [block: string, figure: string | RegExp, title: RegExp][] = [
  ['事业部交付信息汇总', /在保客户数/, /^事业部交付信息区域汇总\(\d{4}\)$/],
  ['DOA数据率汇总', /备件出库数/, /^\d{4}全部区域$/],
  ['GP数据汇总', /项目数/, /^区域GP$/],
  ['PendingCall', /总量/, /^pendingCall$/],
  ['备件在途', /总数量/, /^备件在途$/],
];
const ROWS: [block: string, title: RegExp][] = [
  ['KPI数据汇总', /^KPI\(新区\d+\)\(故障平均处理时长\)$/],
  ['服务单汇总', /^服务单\(\d{4}年度\)\(事件单\)\(新区\d+\)$/],
  ['巡检工单汇总', /^巡检单\(新区\d+\)$/],
  ['服务请求汇总', /^服务请求\(\d{4}\)\(新区\d+\)$/],
  ['特批项目汇总', /^特批项目\(新区\d+\)$/],
  ['待验收项目汇总', /^验收单\(新区\d+\)\(\d{4}-\d\d\)$/],
];

test('every block opens the page behind its figures, in the host app too', async ({ page }) => {
  const { manager } = await freshArea(page);
  await openInHost(page, manager);
  for (const [name, figure, heading] of WAYS) {
    await block(page, name).getByRole('button', { name: figure }).first().click();
    await expect(title(page)).toHaveText(heading);
    await back(page);
  }
  for (const [name, heading] of ROWS) {
    await expand(page, name);
    await block(page, name).locator('figure-grid button').first().click();
    await expect(title(page)).toHaveText(heading);
    await back(page);
  }
  await expect(block(page, 'GP数据汇总')).toContainText('项目数1');
});

test('feedback is written once, outlives a failure and shows in the hub', async ({ page }) => {
  const { manager } = await freshArea(page);
  await openSummary(page, manager);
  const projects = block(page, '特批项目汇总');
  await expect(projects).toContainText('(已反馈0/待反馈1)');
  await expand(page, '特批项目汇总');
  await projects.locator('figure-grid button').click();
  await visible(page, 'paged-rows .list-row').click();
  const panel = page.locator('feedback-panel section');
  const send = panel.getByText('反馈', { exact: true });
  await send.click();
  await expect(page.locator('ion-toast')).toContainText('请输入反馈信息');

  await panel.getByRole('textbox').fill('下周到货');
  await breakDown(page, manager, 'ticket/saveTpFeedback');
  await send.click();
  await expect(page.locator('ion-toast').last()).toContainText('出现错误，请重试');
  await send.dblclick();
  await expect(panel.locator('article')).toHaveCount(1);
  await expect(panel.locator('article')).toContainText('下周到货');
  await panel.getByText('关闭', { exact: true }).click();
  const row = visible(page, 'paged-rows .list-row');
  await expect(row).toContainText('最新反馈');

  await row.click();
  await panel.getByRole('textbox').fill('已到货');
  await panel.getByText('关闭', { exact: true }).click();
  await back(page);
  await page.getByRole('button', { name: '放弃' }).click();
  await expect(projects).toContainText('(已反馈1/待反馈0)');
});

/** A page, what it asks, the list or text in its answer that may come otherwise, and what then stands there. */
const LISTS: [page: string, inputs: object, path: string, list: string, shown: string][] = [
  ['ZudeCheckTktPage', { area_id: 'all' }, 'checkTktByEnginner', 'horgName', '没有工程师'],
  ['ZudeCheckTktPage', { area_id: 'all' }, 'checkTktByEnginner', 'list', '1线'],
  ['ZudeKpiPage', { tab: '1', year: '2026' }, 'KpiSearch', 'kpiReport', '没有数据'],
  ['ZudeReportPartonwayPage', {}, 'partOnWayByEnginner', 'partOnWay', '30天以上(0/0)'],
  ['ZudeTpprojectListPage', {}, 'tpProjectList', 'rows.*.tp_feedback', '最新反馈：'],
  ['ZudeCheckTktListPage', { area_id: 'all' }, 'checkTktList', 'rows.*.iskav', ') () ('],
];

test('pages stand whatever the server sends for an empty list or text', async ({ page }) => {
  const manager = await freshAccount(page, { ticketRights: 1 });
  await posePhone(page, {});
  await signIn(page, manager);
  await expect(page.getByText('流程列表')).toBeVisible();
  for (const [name, inputs, path, list, shown] of LISTS) {
    for (const nothing of [null, {}, '']) {
      await breakDown(page, manager, `ticket/${path}`, { patch: { [list]: nothing } });
      await fire(page, 'openPage', { name, inputs });
      await expect(visible(page, 'ion-content').last()).toContainText(shown);
      await back(page);
    }
  }
});
