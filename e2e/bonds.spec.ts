import { expect, test, type Page } from '@playwright/test';
import {
  answer,
  approve,
  choose,
  chooseDate,
  closeAlert,
  footerButton,
  heldFlow,
  lastRequest,
  openFlow,
  pick,
  startFlow,
  twoPeople,
} from './flow-steps';
import { expectMembers, signIn } from './support';

const form = (page: Page) => page.locator('flow-frame');
const editor = (page: Page) => page.locator('line-frame');
const lines = (page: Page) => form(page).locator('swipe-row');

/** A bond for a project, which also tells whom it is paid to. */
async function fillInBond(page: Page, kind: string, amount: string) {
  await page.getByLabel(/^(项目号|商机号)$/).click();
  await page.getByRole('tab', { name: '项目信息' }).click();
  await pick(page, 'page-query-project', 'Z1006', 'Z1006');
  await choose(page, '付款方式', '电汇');
  await choose(page, '付款机构', '紫云瓦科技（上海）有限公司');
  await choose(page, '保证金', kind);
  await page.getByLabel('申请金额').fill(amount);
  await chooseDate(page, '最迟付款日期', '2027-01-20T17:00:00');
  await chooseDate(page, '预计收回日期', '2027-03-20T17:00:00');
  await page.getByLabel('付款缘由描述').fill('投标');
  await footerButton(page, '保存').click();
  await closeAlert(page, '请填写开户行!');
  await page.getByLabel('付款对象', { exact: true }).click();
  await pick(page, 'page-query-pay-aim', '星河传媒', '星河');
}

test('a bid bond is paid and comes back, and a performance bond follows it', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  let bond: unknown;

  await test.step('sales applies for a bond, and says whom it is paid to', async () => {
    await startFlow(page, '财务流程', '投标保证金付款申请');
    await page.getByLabel('项目号', { exact: true }).click();
    await pick(page, 'page-query-project', '华远证券');
    await page.getByRole('button', { name: '销售机会详细信息' }).click();
    await expect(page.locator('page-select-oppo')).toContainText('续签');
    await page.locator('page-select-oppo').getByRole('button', { name: '返回' }).click();
    await fillInBond(page, '投标保证金', '900.3');
    await page.getByLabel('关联销售投标保证金').click();
    await closeAlert(page, '保证金类型为”履约保证金”时,才可选择');
    await footerButton(page, '保存').click();
    await closeAlert(page, '保存成功');
    await footerButton(page, '提交').click();
    await closeAlert(page, '提交成功');
  });

  await test.step('the manager approves, and finance pays what the bank has sent', async () => {
    await signIn(page, approver);
    await openFlow(page, '部门经理审批');
    await expect(page.getByLabel('申请金额')).toHaveCount(0);
    await approve(page);
    await openFlow(page, '财务付款');
    await choose(page, '是否需要支付', '需要');
    const payWith = async (entry: string) => {
      await page.getByRole('button', { name: '选择', exact: true }).click();
      await pick(page, 'page-query-main-diary', entry);
    };
    await footerButton(page, '批准').click();
    await closeAlert(page, '付款金额不能空');
    await payWith('900.3');
    // An amount that was taken out again is none.
    await page.getByLabel('付款金额:').fill('');
    await footerButton(page, '批准').click();
    await closeAlert(page, '付款金额不能空');
    await payWith('900.3');
    await approve(page);
  });

  await test.step('the money comes back in two parts', async () => {
    await openFlow(page, '回款确认');
    await choose(page, '投标结果', '中标');
    const receive = async (amount: string) => {
      await form(page).getByRole('button', { name: '新增' }).click();
      await editor(page).getByRole('button', { name: '选择', exact: true }).click();
      await pick(page, 'page-query-diary', amount);
      await editor(page).getByRole('button', { name: '保存' }).click();
      await expect(editor(page)).toHaveCount(0);
    };
    await receive('540.18');
    await footerButton(page, '批准').click();
    await closeAlert(page, '申请金额必须等于回款金额!');
    await receive('360.12');
    await lines(page).filter({ hasText: '540.18' }).click();
    await choose(page, '类型', '转中标服务费');
    await editor(page).getByRole('button', { name: '返回' }).click();
    await answer(page, '当前信息未保存,是否放弃修改?', '放弃');
    await expect(lines(page).filter({ hasText: '540.18' })).toContainText('银行转账');
    await approve(page);
  });

  await test.step('finance gives it a number, and it ends', async () => {
    await openFlow(page, '各地财务复审');
    await footerButton(page, '批准').click();
    await page.getByRole('button', { name: '确认' }).click();
    await closeAlert(page, '请点击按钮生成报销单号');
    await page.getByRole('button', { name: '生成报销单号' }).click();
    await expect(page.getByLabel('报销单号')).toHaveValue(/^BX26/);
    await approve(page);
    const { query } = await lastRequest(page, approver, 'bidbondpay/show');
    const { content, ended, pid } = await heldFlow(page, query['w_flow_instance_id']);
    bond = pid;
    expect(ended).toBe('已结束');
    expectMembers(content.form, {
      payAmount: '900.3',
      serviceFee: '1',
      recordNum: expect.stringMatching(/^BX26/),
      wFormBidBondPayDes: [{ amount: 540.18 }, { amount: 360.12 }],
    });
  });

  await test.step('the contract needs a bond, too, which follows the first', async () => {
    await signIn(page, applicant);
    await startFlow(page, '财务流程', '投标保证金付款申请');
    await fillInBond(page, '履约保证金', '5000');
    await page.getByLabel('关联销售投标保证金').click();
    await pick(page, 'page-query-bid-bond-pay', applicant.person.name);
    await footerButton(page, '提交').click();
    await closeAlert(page, '提交成功');
    const { body } = await lastRequest(page, applicant, 'bidbondpay/submit');
    expect((body as { forms: unknown }).forms).toMatchObject({ relateId: bond, bidBondType: '2' });
  });
});
