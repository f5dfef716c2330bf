import { expect, type Browser, type Locator, type Page } from '@playwright/test';
import type { ControlFlows } from '../dev-server/control';
import type { FlowInstance } from '../dev-server/flows/flow';
import type { SentRequest } from '../dev-server/traffic';
import type { WorkflowInList } from '../src/app/models/workflow';
import { freshAccount, signIn, type TestAccount } from './support';

/** From the inbox to the empty form of a new flow. */
export async function startFlow(page: Page, group: string, name: string) {
  await page.getByLabel('新建流程').click();
  await chooseFlow(page, group, name);
}

/** The same from the menu. */
export async function chooseFlow(page: Page, group: string, name: string) {
  const folder = page.getByRole('button', { name: group });
  if ((await folder.getAttribute('aria-expanded')) === 'false') await folder.click();
  await page.getByRole('button', { name, exact: true }).click();
  await expect(page.locator('flow-frame ion-title')).toHaveText(name);
}

/** The name of a form row; a tap on it is one on the row's control. */
const caption = (page: Page, row: string) =>
  page.locator('flow-row').getByText(row, { exact: true }).filter({ visible: true });

/** A row of a form, or of the editor over it. */
export const row = (page: Page, caption: string) =>
  page.locator('flow-row').filter({ has: page.getByText(caption, { exact: true }) });

/** What opens more of a form's record. */
export const entry = (page: Page, caption: string) =>
  page.locator('flow-link').filter({ has: page.getByText(caption, { exact: true }) });

/** Types into fields, which are named by their captions. */
export async function fillIn(page: Page, values: Record<string, string>) {
  for (const [caption, value] of Object.entries(values)) {
    await page.getByLabel(caption, { exact: true }).fill(value);
  }
}

/** Chooses an option of a form row. */
export async function choose(page: Page, row: string, option: string) {
  await caption(page, row).click();
  const dialog = page.getByRole('alertdialog');
  await dialog.getByRole('radio', { name: option, exact: true }).click();
  await dialog.getByRole('button', { name: '确定' }).click();
  await expect(dialog).toBeHidden();
}

/** Opens the only flow of an inbox tab once it has come to the node. */
export async function openFlow(page: Page, node: string, tab = '待处理') {
  const inbox = page.locator('page-workflow-list');
  await inbox.getByRole('tab', { name: tab }).click();
  await inbox.getByRole('searchbox').press('Enter');
  await inbox
    .locator('.flow')
    .filter({ hasText: `当前节点：${node}` })
    .click();
  await expect(page.locator('flow-frame workflow-history li').first()).toBeVisible();
}

/** Taps a button of the flow and gives the opinion that it asks for. */
export async function decide(page: Page, action: string, opinion = '') {
  await footerButton(page, action).click();
  await page.getByPlaceholder('审批意见').fill(opinion);
  await page.getByRole('button', { name: '确认', exact: true }).click();
  await expect(page.locator('flow-frame')).toHaveCount(0);
}

/** Submits a new flow whose form says nothing about it, and leaves the menu behind it. */
export async function submitNew(page: Page) {
  await footerButton(page, '提交').click();
  await expect(page.locator('flow-frame')).toHaveCount(0);
  await page.getByRole('button', { name: '返回' }).click();
}

/** Approves a flow whose form tells that it went. */
export async function approve(page: Page, opinion = '同意') {
  await decide(page, '批准', opinion);
  await closeAlert(page, '提交成功');
}

/** Asks a colleague for an opinion. */
export async function forward(page: Page, name: string, question: string) {
  await chooseColleague(page, name);
  await decide(page, '转发', question);
  await answer(page, '操作成功', '确定');
}

/** Chooses the person to forward to. */
export async function chooseColleague(page: Page, name: string) {
  await page.getByLabel('人员名称').click();
  const people = page.locator('page-dispatch-select');
  await people.getByRole('searchbox').fill(name);
  await people.getByRole('searchbox').press('Enter');
  await people.getByRole('radio', { name }).click();
  await people.getByRole('button', { name: '确认' }).click();
  await expect(page.getByLabel('人员名称')).toHaveText(name);
}

/** Chooses a row of a list that covers the page; a search narrows it first. */
export async function pick(page: Page, list: string, text: string, search = '') {
  const picker = page.locator(list);
  if (search) {
    await picker.getByRole('searchbox').fill(search);
    await picker.getByRole('searchbox').press('Enter');
  }
  await picker.getByRole('radio').filter({ hasText: text }).first().click();
  await picker.getByRole('button', { name: '确认' }).click();
  await expect(picker).toHaveCount(0);
}

/** Saves the line whose editor is open. */
export async function saveLine(page: Page) {
  const editor = page.locator('line-frame');
  await editor.getByRole('button', { name: '保存' }).click();
  await expect(editor).toHaveCount(0);
}

/** An approved payment stands among those of its project. */
export async function expectPayment(page: Page, flow: unknown, money: string) {
  await entry(page, '项目付款信息').click();
  const payment = page.locator('figure-list .list-row', { hasText: `流程实例ID：${flow}` });
  // The amount shows as it is sent: 300.3 or 300.30.
  await expect(payment).toContainText(new RegExp(`付款金额：${Number(money)}0?(?![\\d.])`));
}

/** Swipes a row to the left, where its buttons are. */
export async function swipeAside(line: Locator) {
  // Waits until the page stands still.
  await line.click({ trial: true });
  const { x, y, width, height } = (await line.boundingBox())!;
  const across = [0.9, 0.8, 0.7, 0.6].map((part) => x + width * part);
  await swipe(line.page(), across, y + height / 2);
}

/** Swipes in from the left edge, as one leaves a page on an iPhone. */
export const swipeBack = (page: Page) => swipe(page, [5, 100, 200, 300], 400);

async function swipe(page: Page, across: number[], y: number) {
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: number[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: places.map((x) => ({ x, y })) });
  await touch('touchStart', across[0]);
  for (const x of across.slice(1)) await touch('touchMove', x);
  await touch('touchEnd');
}

/** Swipes a line of a form aside and deletes it. */
export async function deleteLine(line: Locator) {
  await swipeAside(line);
  await line.getByText('删除').click();
}

export const footerButton = (page: Page, action: string | RegExp) =>
  page.locator('flow-frame ion-footer').getByRole('button', { name: action });

/** The next answer in a dialog with two ways out. */
export async function answer(page: Page, text: string, button: string) {
  const dialog = page.getByRole('alertdialog').filter({ hasText: text });
  await dialog.getByRole('button', { name: button }).click();
  await expect(dialog).toBeHidden();
}

/** Closes an alert that says this. */
export const closeAlert = (page: Page, text: string) => answer(page, text, '确定');

/** What the app has sent to an address of the ERP, oldest first. */
export async function requests(
  page: Page,
  { username }: TestAccount,
  path: string,
): Promise<SentRequest[]> {
  const query = new URLSearchParams({ username, path: `/dive4/api/v1/workflow/${path}` });
  return (await page.request.get(`/control/requests?${query}`)).json();
}

export async function lastRequest(page: Page, account: TestAccount, path: string) {
  return (await requests(page, account, path)).at(-1)!;
}

/** What the server holds of a flow. */
export async function heldFlow(page: Page, id: unknown): Promise<FlowInstance> {
  return (await page.request.get(`/control/flows/${id}`)).json();
}

/** Flows that wait for an account, such as {id: 16, node: '财务部审核', form: {remark: ''}}. */
export async function pendingFlows(
  page: Page,
  { username }: TestAccount,
  data: ControlFlows,
): Promise<WorkflowInList[]> {
  const made = await page.request.post(`/control/accounts/${username}/flows`, { data });
  return made.json();
}

/** From now on, the approver decides alone on the applicant's flows. */
export const reportTo = (page: Page, applicant: TestAccount, approver: TestAccount) =>
  pendingFlows(page, approver, { count: 0, applicant: applicant.username });

/** An applicant who uses the app, and who decides on the flows. */
export async function twoPeople(page: Page, applying?: Parameters<typeof freshAccount>[1]) {
  const [applicant, approver] = [await freshAccount(page, applying), await freshAccount(page)];
  await reportTo(page, applicant, approver);
  await signIn(page, applicant);
  return { applicant, approver };
}

/** The same with a phone each: the approver's stands in the office. */
export async function twoPhones(browser: Browser, page: Page) {
  const people = await twoPeople(page);
  const office = await browser.newPage();
  await signIn(office, people.approver);
  return { ...people, office };
}

/** Sets the wheels to a day or a time, which only a finger turns well; without one, they stay. */
export async function chooseDate(page: Page, row: string, date?: string) {
  await page.getByLabel(row, { exact: true }).click();
  const panel = page.locator('date-panel').filter({ hasText: row });
  if (date) {
    await panel.locator('ion-datetime').first().waitFor();
    await panel.locator('ion-datetime').evaluateAll(
      (wheels, value) => {
        for (const wheel of wheels) {
          wheel.dispatchEvent(new CustomEvent('ionChange', { detail: { value } }));
        }
      },
      date.includes('T') ? date : `${date}T00:00:00`,
    );
  }
  await panel.getByText('确定').click();
  await expect(panel).toHaveCount(0);
}

/** Chooses from a dialog field's list what a filter leaves of it. */
export async function chooseRow(page: Page, row: string, filter: string, text: string) {
  await page.getByLabel(row, { exact: true }).click();
  const list = page.locator('page-dialog-selector');
  await list.getByRole('button', { name: '筛选' }).click();
  await list.getByLabel(filter, { exact: true }).fill(text);
  await list.getByRole('button', { name: '确定' }).click();
  await expect(list.getByRole('button', { name: '筛选', pressed: true })).toBeVisible();
  await list.getByRole('radio').filter({ hasText: text }).first().click();
  await list.getByRole('button', { name: '确认' }).click();
  await expect(list).toHaveCount(0);
}
