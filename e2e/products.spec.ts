/*
 * Follows products through the product master: creation, review, deletion and reuse, relations,
 * and review in bulk. Each test makes its own products first, then opens the menu and finds them
 * by name, so it does not depend on what else the list holds. Row locators are evaluated at each
 * use, which lets one variable follow a product from state to state.
 */
import { expect, test } from '@playwright/test';
import { answer, choose } from './flow-steps';
import { addProducts, button, findProduct, openMenu, ownProduct, review } from './product-steps';

test('a product is made after another one, rejected, corrected and approved', async ({ page }) => {
  const model = await ownProduct(page, { approved: true });
  const name = `${model.name}-NEW`;
  await openMenu(page, '产品管理');
  await button(await findProduct(page, model.name), '新建').click();
  const form = page.locator('page-mproduct-add');
  // The new form starts with the values of the product it was opened from, here its main category,
  // but without a product code. That is why the first save asks for one.
  await expect(button(form, '大类, 电源')).toBeVisible();
  await button(form, '保存').click();
  await answer(page, '请输入产品代号!', '确定');
  await form.getByLabel('产品代号').fill(model.name);
  await button(form, '保存').click();
  await answer(page, '已存在该种产品', '确定');

  await form.getByLabel('产品代号').fill(name);
  // What was typed is not lost by a slip.
  await form.getByLabel('返回').click();
  await answer(page, '是否放弃修改', '继续');
  // Two quick taps make one product.
  await button(form, '保存').evaluate((save: HTMLElement) => {
    save.click();
    save.click();
  });
  await expect(form).toHaveCount(0);

  const row = await findProduct(page, name);
  await expect(row).toContainText('未审核');
  await button(row, '审核').click();
  await choose(page, '审核结果：', '否决');
  await button(page.locator('page-verify-product'), '保存').click();
  // A rejection without an opinion is refused and the form stays open with the result still
  // chosen, so review only has to fill in the text.
  await answer(page, '审核否决时，必须输入审核意见！', '确定');
  await page.getByLabel('审核意见：').fill('缺少尺寸');
  await page.locator('page-verify-product').getByLabel('返回').click();
  await answer(page, '是否放弃修改', '继续');
  await review(page, '缺少尺寸 & 重量');
  await expect(row).toContainText('审核否决');

  await button(row, '修改').click();
  await form.getByLabel('描述').fill('50×40×230毫米 1.1千克');
  await button(form, '保存').click();
  await expect(row).toContainText('1.1千克');
  await button(row, '审核').click();
  // An approval needs no opinion, and no result is chosen here, so the form's initial one leads to
  // approval.
  await review(page, '');
  await expect(row).toContainText('审核通过');
  await expect(button(row, '修改')).toHaveCount(0);
});

test('a deleted product is taken up again', async ({ page }) => {
  const model = await ownProduct(page, { approved: true });
  // The description serves as a mark: seeing it later in the form shows that the discarded
  // product's data replaced the values copied from model.
  const old = await ownProduct(page, { description: '旧的描述' });
  await openMenu(page, '产品管理');
  await button(await findProduct(page, old.name), '删除').click();
  await answer(page, '是否删除？', '确认');
  await answer(page, '操作成功', '确定');
  await expect(page.getByText('没有符合条件的产品')).toBeVisible();

  await button(await findProduct(page, model.name), '新建').click();
  const form = page.locator('page-mproduct-add');
  await form.getByLabel('产品代号').fill(old.name);
  await button(form, '保存').click();
  await answer(page, '存在先前废弃产品，是否使用？', '确认');
  await expect(form.getByLabel('描述')).toHaveValue('旧的描述');
  await button(form, '保存').click();
  await expect(form).toHaveCount(0);
  await expect(await findProduct(page, old.name)).toContainText('未审核');
  // Asking by the old id proves that the same record was revived, not a new one made under its
  // name.
  const held = await page.request.get(`/control/products/${old.m_product_id}`);
  expect(await held.json()).toMatchObject({
    name: old.name,
    discarded: false,
    producttype: '产品',
  });
});

test('a product gets components, an equivalent and a substitute, and is found from them', async ({
  page,
}) => {
  const machine = await ownProduct(page, { approved: true, like: 'HSR650-B' });
  const part = await ownProduct(page, { approved: true, like: 'HHDD-4T-FC' });
  const equal = await ownProduct(page, { approved: true, like: 'HSR650-B' });
  const other = await ownProduct(page, { approved: true, like: 'HSR650-B' });
  await openMenu(page, '产品管理');
  await (await findProduct(page, machine.name)).getByText(machine.name).click();
  const detail = page.locator('page-mproduct-info');
  // Selects a tab and returns its content by position, so the names must stand in the order of the
  // relation-tab elements: 产品适用于 is index 2, the third. A name outside the list gives -1, which
  // nth takes as the last element.
  const tab = async (name: string) => {
    await detail.getByRole('tab', { name }).click();
    await expect(detail.getByRole('tab', { name })).toHaveAttribute('aria-selected', 'true');
    const index = ['产品组件', '等价产品', '产品适用于', '替换产品'].indexOf(name);
    return detail.locator('relation-tab').nth(index);
  };

  const components = await tab('产品组件');
  await button(components, '新建组').click();
  await expect(components.locator('section')).toContainText('Group1');
  await button(components.locator('section'), '新建').click();
  await addProducts(page, [part.name]);
  const line = components.locator('.product').filter({ hasText: part.name });
  await button(line, '修改').click();
  const editor = page.locator('page-mproduct-bom-modify');
  // The maximum must be a multiple of the increment: 12 divided by 5 leaves 2 and is refused,
  // while 4 fits three times.
  await editor.getByLabel('最大数量：').fill('12');
  await editor.getByLabel('增量：').fill('5');
  await button(editor, '保存').click();
  await expect(page.getByText('最大数必须为增量的倍数')).toBeVisible();
  await editor.getByLabel('增量：').fill('4');
  await button(editor, '保存').click();
  await expect(line).toContainText('最大数量:12 增量:4');
  await button(line, '审核').click();
  await review(page, '');
  await expect(line).toContainText('审核通过');

  // The substitute is added before the equivalents are opened, because the next step needs it to
  // be taken already.
  await button(await tab('替换产品'), '新建').click();
  await addProducts(page, [other.name]);
  const equivalents = await tab('等价产品');
  await button(equivalents, '新建').click();
  // A substitute is no equivalent.
  const picker = page.locator('page-mproduct-select');
  await picker.getByRole('searchbox').fill(other.name);
  await picker.getByRole('searchbox').press('Enter');
  await expect(picker.getByText('没有可以添加的产品')).toBeVisible();
  // The picker is still open from the failed search, and addProducts carries on in it and closes
  // it.
  await addProducts(page, [equal.name]);
  await expect(equivalents).toContainText(equal.name);
  await detail.getByLabel('返回').click();

  // The part knows where it is used, and by way of what.
  await (await findProduct(page, part.name)).getByText(part.name).click();
  const uses = await tab('产品适用于');
  await expect(uses.locator('.product')).toContainText([machine.name]);
  await expect(uses).toContainText('所属GROUP：Group1');
  // An exact name is needed, as the other tabs contain 产品 too. The tab helper does not know this
  // one.
  await detail.getByRole('tab', { name: '产品', exact: true }).click();
  await button(detail, '查看上层').click();
  // The products one level up open in another list page above the first, so the last one is meant.
  const above = page.locator('page-bom-product').last();
  await expect(above.locator('.product')).toHaveCount(1);
  await expect(above.locator('.product')).toContainText(machine.name);

  // Others are made of it: that is asked first.
  await button(above.locator('.product'), '取消审核').click();
  await answer(page, '产品关系中有定义,是否继续？', '确认');
  // No result is chosen here either, yet the row ends as rejected: withdrawing an approval opens
  // the review with that outcome.
  await review(page, '停产');
  await expect(above.locator('.product')).toContainText('审核否决');
});

test('several products are reviewed at once', async ({ page }) => {
  // The time makes the prefix unique, so the search finds just these three.
  const prefix = `S${Date.now()}`;
  const [one] = [
    await ownProduct(page, { pn: `${prefix}-1` }),
    await ownProduct(page, { pn: `${prefix}-2` }),
    await ownProduct(page, { pn: `${prefix}-3`, approved: true }),
  ];
  await openMenu(page, '产品管理');
  const list = page.locator('page-bom-product');
  const rows = list.locator('.product');
  await list.getByRole('searchbox').fill(prefix);
  await list.getByRole('searchbox').press('Enter');
  await expect(rows).toHaveCount(3);
  await button(rows.first(), '多选').click();
  await button(list, '全选').click();
  const footer = list.locator('ion-footer');
  await button(footer, '审核').click();
  // One approved product among the chosen blocks the review of them all. It has to be unticked
  // before the other two can go through.
  await answer(page, '产品审核已通过,不可以再审核!', '确定');
  await rows
    .filter({ hasText: `${prefix}-3` })
    .getByRole('checkbox')
    .click();
  await button(footer, '审核').click();
  // The promise runs its function at once, so come already holds the real resolve when the route
  // is set up.
  let come = () => undefined as void;
  const listed = new Promise<void>((resolve) => (come = resolve));
  // Reloads of the list are held back until come is called. What the rows show before that is the
  // page's own doing, not a fresh answer from the server.
  await page.route('**/mproduct/list?*', (route) => listed.then(() => route.continue()));
  await review(page, '');
  // At once: the next decision would take them along.
  await expect(rows.getByRole('checkbox', { checked: true })).toHaveCount(0);
  await expect(rows.filter({ hasText: one.name })).toContainText('审核通过');
  come();
  // After the release all three are approved, the third one from the start.
  await expect(rows.filter({ hasText: '审核通过' })).toHaveCount(3);
});

test('relations can only be read without the right to change them', async ({ page }) => {
  const product = await ownProduct(page, { approved: true, like: 'HSR650-B' });
  // The account gets only the product menu. Leaving out 产品关系管理 takes away the right to change
  // relations.
  await openMenu(page, '产品管理', ['产品管理']);
  await (await findProduct(page, product.name)).getByText(product.name).click();
  await page.getByRole('tab', { name: '产品组件' }).click();
  const components = page.locator('relation-tab').first();
  // The empty message shows that the tab has loaded; only then does a count of zero buttons mean
  // anything.
  await expect(components.getByText('没有产品组件')).toBeVisible();
  await expect(components.getByRole('button')).toHaveCount(0);
});
