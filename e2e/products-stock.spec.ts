/*
 * Tests the price type list and the stock search, each with a product made for the test through
 * ownProduct. openMenu signs in a new employee and opens the page, and the steps then work on
 * locators that are evaluated afresh at each use. The second test depends on the order of its
 * filter steps, since the menu keeps its values between openings.
 */
import { expect, test } from '@playwright/test';
import { answer, choose } from './flow-steps';
import { button, expectFiltered, openMenu, ownProduct } from './product-steps';

test('a product gets a price type, then another kind', async ({ page }) => {
  const { name } = await ownProduct(page, { approved: true });
  await openMenu(page, 'MA分类价格管理');
  const prices = page.locator('page-ma-product');
  const find = async () => {
    await prices.getByRole('searchbox').fill(name);
    await prices.getByRole('searchbox').press('Enter');
    await expect(prices.getByRole('checkbox')).toHaveCount(1);
  };
  // The unfiltered list shows 100 rows. Waiting for them first means that the single row in find
  // is the result of the search.
  await expect(prices.getByRole('checkbox')).toHaveCount(100);
  await find();
  await button(prices, '设置产品报价类别').click();
  await answer(page, '请选择需要设置的产品!', '确定');
  await button(prices, '全选').click();
  await button(prices, '设置产品报价类别').click();
  const dialog = page.getByRole('alertdialog');
  // Without a choice the dialog stays.
  await button(dialog, '确定').click();
  await expect(dialog).toContainText('请选择产品报价类别');
  await dialog.getByRole('radio', { name: 'B类 通用备件' }).click();
  await button(dialog, '确定').click();
  await expect(page.getByText('操作成功')).toBeVisible();
  // The product now has a price type, so it has left this list although the search text still
  // matches it.
  await expect(prices.getByText('没有符合条件的产品')).toBeVisible();

  await prices.locator('ion-segment-button').filter({ hasText: '已设置' }).click();
  // The other segment is searched anew before its row is read.
  await find();
  await expect(prices.getByRole('checkbox')).toContainText('(硬件) (B类 通用备件)');
  await prices.getByRole('checkbox').click();
  await button(prices, '修改报价类别').click();
  const editor = page.locator('page-price-type-modify');
  // Saving without choosing a type or a kind is refused. Afterwards only the kind is chosen, and
  // the B type must survive.
  await button(editor, '保存').click();
  await answer(page, '请选择产品报价类别或者分类', '确定');
  await choose(page, '分类', '耗材');
  await button(editor, '保存').click();
  await expect(prices.getByRole('checkbox')).toContainText('(耗材) (B类 通用备件)');
});

test('an item is found by product, warehouse and place, and opens with its machine', async ({
  page,
}) => {
  // With stock 1 the product comes with an item, whose number and serial number identify the row
  // later.
  const [item] = (await ownProduct(page, { stock: 1, approved: true })).items;
  await openMenu(page, '库存查询');
  const stock = page.locator('page-storage');
  const rows = stock.locator('.product');
  await expect(rows).toHaveCount(0);
  await button(stock, '筛选').click();
  await stock.getByLabel('资产编号').fill(item.no);
  await choose(page, '库房', '上海中心库');
  await choose(page, '库位', 'A-01-1');
  // The place stays, whatever the warehouse is, and finds nothing there.
  await choose(page, '库房', '广州备件库');
  await expect(button(stock, '库位, A-01-1')).toBeVisible();
  // Choices in the open menu do not count as filters until they are confirmed.
  await expectFiltered(stock, false);
  // The wait starts before the click, or the request could pass unnoticed.
  const asked = page.waitForRequest('**/inventoryList?*');
  await button(stock, '确定').click();
  // The filters travel in the menu's order.
  const { searchParams } = new URL((await asked).url());
  expect([...searchParams.keys()].slice(0, 4).join()).toBe('pname,isshowBOM,showUserBad,settled');
  await expect(stock.getByText('没有符合条件的库存')).toBeVisible();
  await expectFiltered(stock, true);
  await button(stock, '筛选').click();
  // Only the warehouse is chosen again. The item number and place A-01-1 are still in the menu,
  // and together they leave one row.
  await choose(page, '库房', '上海中心库');
  await button(stock, '确定').click();
  await expect(rows).toHaveCount(1);
  await expect(rows).toContainText(`序列号:${item.sn} 上海中心库 A-01-1`);

  await button(stock, '筛选').click();
  await button(stock, '重置').click();
  // Resetting empties the menu, but the list is still filtered until the confirmation, and so the
  // funnel stays pressed.
  await expectFiltered(stock, true);
  await button(stock, '确定').click();
  await stock.getByRole('searchbox').fill('HCPU-6248-FC');
  await stock.getByRole('searchbox').press('Enter');
  await expect(rows.first()).toContainText('HCPU-6248-FC');
  await expectFiltered(stock, false);
  await rows.first().getByRole('button').click();
  const detail = page.locator('page-storage-detail');
  await expect(detail.getByText('已装机')).toBeVisible();
  await detail.getByRole('tab', { name: '整机结构' }).click();
  await detail.getByLabel('展开').first().click();
  await expect(detail.locator('tree-display')).toContainText(['产品代号：HCPU-6248-FC']);
  // Coming back asks nothing.
  await detail.getByLabel('返回').click();
  await expect(rows.first()).toContainText('HCPU-6248-FC');
});
