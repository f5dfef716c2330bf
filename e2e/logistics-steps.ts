import { expect, type Locator, type Page } from '@playwright/test';
import type { HeldDocument, TestDocument } from '../dev-server/logistics/control';
import type { Employee } from '../dev-server/seed-accounts';
import { answer } from './flow-steps';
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

/** Fills in a new dispatch order, up to its lines. */
export async function startOrder(page: Page, row: Locator) {
  await button(row, '调度操作').click();
  const header = page.locator('page-doc-dispatch');
  await header.getByLabel('收货地址').fill('科苑路88号 & 3号楼');
  await header.getByLabel('收货人').fill('高志远');
  await header.getByLabel('联系电话').fill('13900001111');
  await button(header, '创建调度单明细').click();
  const lines = page.locator('page-doc-dispatch2');
  await expect(button(lines, '请购').first()).toBeVisible();
  return { header, lines };
}
