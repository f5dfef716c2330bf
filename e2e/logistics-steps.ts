import { expect, type Locator, type Page } from '@playwright/test';
import type { HeldDocument, TestDocument } from '../dev-server/logistics/control';
import type { Employee } from '../dev-server/seed-accounts';
import { answer, closeAlert } from './flow-steps';
import { button } from './product-steps';
import { freshAccount, posePhone, signIn } from './support';

/** A document that no other test touches: {type: '10', lines: [{qty: 3, stock: 2}], slip: 'draft'}. */
export const ownDocument = async (page: Page, data: TestDocument = {}): Promise<HeldDocument> =>
  (await page.request.post('/control/documents', { data })).json();

/** What the server holds of it now, with its orders and slips. */
export const held = async (
  page: Page,
  { n_document_id }: Pick<HeldDocument, 'n_document_id'>,
): Promise<HeldDocument> => (await page.request.get(`/control/documents/${n_document_id}`)).json();

/** The hub, opened on a phone from the home tab by somebody who may ship unless told otherwise. */
export async function openHub(page: Page, own: Partial<Employee> = {}) {
  await posePhone(page, {});
  const account = await freshAccount(page, { menus: ['出库调度', '出库发货'], ...own });
  await signIn(page, account);
  await page.getByRole('tab', { name: '首页' }).click();
  await page.locator('page-home').getByRole('button', { name: '出库调度' }).click();
  const hub = page.locator('page-out-plan');
  await expect(hub.locator('.row').first()).toBeVisible();
  return { hub, account };
}

/** The rows of the list that shows. */
export const hubRows = (hub: Locator) => hub.locator('.row').filter({ visible: true });

/** The only row that a search leaves. */
export async function findInHub(hub: Locator, text: unknown): Promise<Locator> {
  const bar = hub.getByRole('searchbox').filter({ visible: true });
  await bar.fill(String(text));
  await bar.press('Enter');
  await expect(hubRows(hub)).toHaveCount(1);
  await expect(hubRows(hub)).toContainText(String(text));
  return hubRows(hub);
}

/** Says yes to a question, and closes the alert that tells how it went. */
export async function agree(page: Page, question: string, told = '操作成功') {
  await answer(page, question, '确认');
  await answer(page, told, '确定');
}

/** Fills in a new dispatch order, up to its lines. The warehouse is that of the document, if it has one. */
export async function startOrder(page: Page, row: Locator, warehouse = '') {
  await button(row, '调度操作').click();
  const header = page.locator('page-doc-dispatch');
  if (warehouse) {
    await header.getByLabel('主责库房').click();
    await pickIn(page, 'page-doc-warehouse', warehouse);
  }
  await header.getByLabel('收货地址').fill('科苑路88号 & 3号楼');
  await header.getByLabel('收货人').fill('高志远');
  // As phones copy it.
  await header.getByLabel('联系电话').fill('\u202d139 0000 1111\u202c');
  await button(header, '创建调度单明细').click();
  const lines = page.locator('page-doc-dispatch2');
  await expect(button(lines, '请购').first()).toBeVisible();
  return { header, lines };
}

/** Chooses the row with this text on a page that gives one. */
export async function pickIn(page: Page, selector: string, text: string) {
  const list = page.locator(selector);
  await list.getByRole('radio').filter({ hasText: text }).click();
  await button(list, '确认').click();
  await expect(list).toHaveCount(0);
}

/** Takes everything on a slip out of the warehouse and sends it, to a colleague. */
export async function completeAndShip(
  page: Page,
  slip: Locator,
  { carrier, track }: { carrier: string; track: string },
) {
  await button(slip, '完成出库').click();
  await answer(page, '确定提交当前出库单?', '确认');
  await answer(page, '是否进行发货操作?', '确认');
  const form = page.locator('page-shipment-deal');
  await form.getByLabel('物流公司').click();
  await pickIn(page, 'page-cust-list', carrier);
  await form.getByLabel('跟踪单号').fill(track);
  await form.getByLabel('接收人').click();
  const users = page.locator('page-user-list');
  await users.getByRole('searchbox').fill('李娜');
  await users.getByRole('searchbox').press('Enter');
  await pickIn(page, 'page-user-list', '李娜');
  await button(form, '全选').click();
  await button(form, '发货确认').click();
  await closeAlert(page, '保存成功');
  await expect(form).toHaveCount(0);
}
