import { expect, test, type Page } from '@playwright/test';
import { freshAccount, signIn, type TestAccount } from './support';
import { breakDown, giveTicket, openHub } from './ticket-steps';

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

  await expand(page, '人员汇总');
  await block(page, '人员汇总').getByRole('button', { name, exact: true }).last().click();
  await expect(title(page)).toHaveText(`区域(${name})`);
  await page.getByRole('button', { name: `${engineer.person.name}(0/0/1)` }).click();
  await expect(page.getByText('处理中(1)')).toBeVisible();
  await page.getByRole('button', { name: id }).click();
  await expect(page.getByText('派工单信息')).toBeVisible();
  await expect(page.locator('ticket-actions')).toHaveCount(0);
  await back(page);

  // The list that shows is asked again.
  await giveTicket(page, engineer, given);
  await page.getByRole('button', { name: id }).click();
  await back(page);
  await expect(page.getByText('处理中(2)')).toBeVisible();
  await back(page);

  await page.getByRole('button', { name: '当天', exact: true }).click();
  await page.getByPlaceholder('天数').fill('7');
  await page.getByRole('button', { name: '确定', exact: true }).click();
  await page.getByRole('button', { name: `${engineer.person.name}(0/0/2)` }).click();
  await expect(page.getByText('7天内安排的工单')).toBeVisible();
  await back(page);
  await back(page);

  await expect(block(page, '开单汇总')).toContainText('当天(2)');
  await expect(block(page, '人员汇总').locator('table')).toBeVisible();
});

test('a block keeps its figures when their successors do not come', async ({ page }) => {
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
});
