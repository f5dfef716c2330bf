import { expect, type Locator, type Page } from '@playwright/test';
import type { MproductRow } from '../src/app/models/products/product';
import { freshAccount, signIn } from './support';

const MENUS = ['产品管理', '产品关系管理', 'MA分类价格管理', '库存查询'];

/** An employee with these menus, who opens the first of them from the home tab. */
export async function openMenu(page: Page, menu: string, menus = MENUS) {
  await signIn(page, await freshAccount(page, { menus }));
  await page.getByRole('tab', { name: '首页' }).click();
  await page.locator('page-home').getByRole('button', { name: menu }).click();
}

export interface OwnProduct extends MproductRow {
  items: { no: string; sn: string }[];
}

/** A product that no other test touches: {approved: true, stock: 1, like: 'HPSU-750'}. */
export async function ownProduct(page: Page, data: object = {}): Promise<OwnProduct> {
  return (await page.request.post('/control/products', { data })).json();
}

/** The uppermost page of the product master, whose list holds only this product then. */
export async function findProduct(page: Page, name: string): Promise<Locator> {
  const list = page.locator('page-bom-product').last();
  await list.getByRole('searchbox').fill(name);
  await list.getByRole('searchbox').press('Enter');
  await expect(list.locator('.product')).toHaveCount(1);
  await expect(list.locator('.product')).toContainText(name);
  return list.locator('.product');
}

export const button = (place: Page | Locator, name: string) =>
  place.getByRole('button', { name, exact: true });

/** The funnel tells whether the menu behind it leaves rows out. */
export const expectFiltered = (place: Locator, pressed: boolean) =>
  expect(place.getByRole('button', { name: '筛选', exact: true, pressed })).toBeVisible();

/** Gives the opinion that a review asks for. */
export async function review(page: Page, opinion: string) {
  const form = page.locator('page-verify-product');
  await form.getByLabel('审核意见：').fill(opinion);
  await button(form, '保存').click();
  await expect(form).toHaveCount(0);
}

/** Adds products to the relation that is open. */
export async function addProducts(page: Page, names: string[]) {
  const picker = page.locator('page-mproduct-select');
  for (const name of names) {
    await picker.getByRole('searchbox').fill(name.toLowerCase());
    await picker.getByRole('searchbox').press('Enter');
    await expect(picker.getByRole('radio')).toHaveCount(1);
    await picker.getByRole('radio', { name }).click();
    await button(picker, '添加').click();
    await expect(picker.getByText('没有可以添加的产品')).toBeVisible();
  }
  await button(picker, '关闭').click();
  await expect(picker).toHaveCount(0);
}
