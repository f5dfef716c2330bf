import { expect, test, type Page } from '@playwright/test';
import {
  choose,
  closeAlert,
  decide,
  deleteLine,
  footerButton,
  heldFlow,
  openFlow,
  requests,
  saveLine,
  startFlow,
  submitNew,
  twoPeople,
} from './flow-steps';
import { expectMembers, fire, posePhone, signIn } from './support';

const list = (page: Page, title: string) =>
  page.locator('flow-frame line-list').filter({ hasText: title });

const line = (page: Page, title: string, index = 0) =>
  list(page, title).locator('swipe-row').nth(index);

const editor = (page: Page) => page.locator('line-frame');

/** Fills in fields by their captions. */
async function fill(page: Page, texts: Record<string, string>) {
  for (const [caption, text] of Object.entries(texts))
    await editor(page).getByLabel(caption, { exact: true }).fill(text);
}

async function addSupplier(page: Page, name: string) {
  await list(page, '供应商信息').getByRole('button', { name: '新增' }).click();
  await fill(page, {
    供应商名称: name,
    联系人: '陈经理',
    联系方式: '13900001111',
    联系地址: '上海市张江路1号',
    备注: '两周到货',
  });
  await choose(page, '是否原厂', '否');
  await saveLine(page);
}

async function price(page: Page, index: number, supplier: string, univalence: string) {
  await line(page, '询价明细信息', index).click();
  await fill(page, { 询价单价: univalence, '账期(天)': '60', '保修期(月)': '36' });
  await choose(page, '询价确认厂商', supplier);
  await saveLine(page);
}

async function chooseProduct(page: Page, index: number) {
  await line(page, '请购明细信息', index).click();
  await page.getByLabel('采购产品名').click();
  const products = page.locator('page-pn-select');
  await products.getByRole('button', { name: '添加' }).click();
  await closeAlert(page, '请选择产品');
  await products.getByRole('radio').nth(index).click();
  await products.getByRole('button', { name: '添加' }).click();
  await expect(products).toHaveCount(0);
}

test('suppliers are asked for their prices, and what is best is bought', async ({
  browser,
  page,
}) => {
  await posePhone(page, {});
  const { approver } = await twoPeople(page);
  const office = await browser.newPage();
  await posePhone(office, {});
  await signIn(office, approver);

  await test.step('sales says what is wanted, and from whom', async () => {
    await startFlow(page, '采购流程', '业务类物资服务询价流程');
    await addSupplier(page, '启衡');
    await addSupplier(page, '多余');
    await footerButton(page, '提交').click();
    await closeAlert(page, '请选择推荐厂商!');
    for (const index of [0, 1, 2]) {
      await line(page, '询价明细信息', index).click();
      await choose(page, '推荐厂商', '启衡');
      if (!index) await fill(page, { 数量: '4' });
      await saveLine(page);
    }
    await expect(line(page, '供应商信息')).toContainText('数量：8');
    await deleteLine(line(page, '供应商信息', 0));
    await closeAlert(page, '供应商已被选择，无法删除!');
    await deleteLine(line(page, '供应商信息', 1));
    await expect(line(page, '供应商信息', 1)).toHaveCount(0);
    await submitNew(page);
  });

  await test.step('purchasing asks two more, and says what each thing costs', async () => {
    await openFlow(office, '采购询价');
    await addSupplier(office, '朗禾');
    await addSupplier(office, '正铭');
    await price(office, 0, '启衡', '86500');
    await price(office, 1, '朗禾', '64800.5');
    await price(office, 2, '正铭', '398000');
    await expect(list(office, '询价明细信息')).toContainText('¥938,401.50');
    // The other side's supplier can only be read, and a line that is left keeps what it was.
    await line(office, '供应商信息').click();
    await expect(editor(office).getByRole('button', { name: '保存' })).toHaveCount(0);
    await editor(office).getByRole('button', { name: '返回' }).click();
    await line(office, '询价明细信息').click();
    await fill(office, { 询价单价: '1' });
    await fire(office, 'backKey');
    await office.getByRole('button', { name: '放弃' }).click();
    await expect(line(office, '询价明细信息')).toContainText('￥346,000.00');
    await decide(office, '批准');
  });

  await test.step('the prices go back to purchasing once', async () => {
    await openFlow(office, '部门经理审批');
    await footerButton(office, '退回采购').click();
    await office.getByRole('button', { name: '确认', exact: true }).click();
    await expect(office.getByText('请输入回退意见!')).toBeVisible();
    await office.getByPlaceholder('审批意见').fill('存储太贵');
    await office.getByRole('button', { name: '确认', exact: true }).click();
    await expect(office.locator('flow-frame')).toHaveCount(0);
    await openFlow(office, '采购询价');
    await price(office, 2, '启衡', '380000');
    await decide(office, '批准');
    await openFlow(office, '部门经理审批');
    await decide(office, '批准');
  });

  const enquiry = (await requests(office, approver, 'businessenquiry/submit')).at(-1)!;
  const asked = (enquiry.body as { forms: Record<string, unknown> }).forms['wFormBusinessbuyId'];

  await test.step('a request follows from the enquiry', async () => {
    await startFlow(page, '采购流程', '业务类物资服务采购申请流程');
    await expect(page.locator('flow-row').filter({ hasText: '询价单号' })).toContainText(
      String(asked),
    );
    await expect(list(page, '请购明细信息')).toContainText('¥920,401.50');
    await submitNew(page);
  });

  await test.step('each thing gets a product of the master data', async () => {
    await openFlow(office, '产品部确认');
    for (const index of [2, 1, 0]) {
      await chooseProduct(office, index);
      // Whoever types another name has no product yet.
      if (!index) await fill(office, { 采购产品名: '交换机' });
      await saveLine(office);
    }
    await footerButton(office, '批准').click();
    await closeAlert(office, '请选择明细中的采购产品名!');
    await chooseProduct(office, 0);
    await saveLine(office);
    await decide(office, '批准');
  });

  await test.step('purchasing writes the order and names a warehouse', async () => {
    await openFlow(office, '采购部采购');
    await choose(office, '是否生成请购单', '是');
    await footerButton(office, '保存').click();
    await closeAlert(office, '请选择本地库房!');
    await choose(office, '请购单库房', '上海中心库');
    await footerButton(office, '保存').click();
    await closeAlert(office, '请增加采购明细!');
    await list(office, '采购明细信息').getByRole('button', { name: '新增' }).click();
    await fill(office, {
      规格型号: 'CS-6848',
      描述: '核心交换机',
      请购详细配置: '48口',
      采购单价: '86500.5',
      数量: '4',
      推荐厂商: '上海启衡网络工程有限公司',
      联系方式: '13900001111',
      '账期(天)': '60',
      '保修期(月)': '36',
    });
    await saveLine(office);
    await expect(list(office, '采购明细信息')).toContainText('¥346,002.00');
    await decide(office, '批准');
    await openFlow(office, '总经理审批');
    await decide(office, '批准');
  });

  const { body } = (await requests(office, approver, 'businessbuy/submit')).at(-1)!;
  const { instance, forms } = body as Record<string, Record<string, unknown>>;
  expectMembers(await heldFlow(office, instance['w_flow_instance_id']), {
    ended: '已结束',
    content: { form: { generateRequisitions: 'Y', mWarehouseId: '301', enquiryId: asked } },
  });

  await test.step('the prices stand side by side', async () => {
    await fire(page, 'openPage', {
      name: 'EnquiryComparePage',
      inputs: {
        URL: '/api/v1/workflow/contractpur/queryEnquiryCompareList',
        param: `ids=CGD${forms['wFormBusinessbuyId']}-1`,
      },
    });
    const grid = page.locator('page-enquiry-compare tr');
    await expect(grid.first()).toHaveText('产品数量启衡朗禾正铭');
    await expect(grid.nth(2)).toHaveText('双路机架服务器3推荐¥64,800.50—');
  });
});
