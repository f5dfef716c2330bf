/*
 * Drives a browser through the figures of a form and the lists that stand behind them. Two tests
 * open a payment that waits for its approver, follow its figures one after another and compare
 * each with the sum under its list. The third starts a project flow and fills two lists in an
 * editor, where lines affect one another and the totals follow. A list has to be left before the
 * next one is opened, since the locators expect a single `figure-list` or `list-editor` on the
 * page.
 */
import { expect, test, type Page } from '@playwright/test';
import {
  answer,
  choose,
  chooseDate,
  deleteLine,
  entry,
  pendingFlows,
  requests,
  startFlow,
  twoPeople,
} from './flow-steps';
import { signIn } from './support';

const list = (page: Page) => page.locator('figure-list');

/**
 * `hasText` matches part of a text, so 金额合计 also fits a paragraph that reads 回款金额合计. The footer
 * may hold just one fitting paragraph, or the strict locator fails.
 */
const total = (page: Page, label: string) => list(page).locator('sum-footer p', { hasText: label });

/** Opens the list behind a figure of the form, which comes to that figure. */
async function openFigure(page: Page, caption: string, sum: string) {
  // `innerText` below reads once without retrying, so a digit must have arrived first.
  await expect(entry(page, caption)).toContainText(/\d/);
  // Takes the first amount with two decimals, commas included: ￥3,000.50 gives 3,000.50. Without a
  // match `exec` returns null and the destructuring throws, which fails the test.
  const [figure] = /[\d,]+\.\d\d/.exec(await entry(page, caption).innerText())!;
  await entry(page, caption).click();
  await expect(list(page).locator('.list-row').first()).toBeVisible();
  await expect(total(page, sum)).toContainText(figure);
}

const leave = (page: Page, element: string) =>
  page.locator(element).getByRole('button', { name: '返回' }).click();

/** A custom flow that waits for somebody who decides on it. */
async function openPayment(page: Page, key: string) {
  const { applicant, approver } = await twoPeople(page);
  await pendingFlows(page, approver, { key, applicant: applicant.username });
  await signIn(page, approver);
  // The click names no flow and is strict: it fails unless exactly one is waiting.
  await page.locator('page-workflow-list .flow').click();
}

test('a payment shows what its project has cost and brought in', async ({ page }) => {
  await openPayment(page, 'process1000200');
  for (const [caption, sum] of [
    ['项目预算信息', '金额合计'],
    ['项目回款信息', '回款金额合计'],
    ['采购合同信息', '金额合计'],
    ['项目付款信息', '金额合计'],
  ]) {
    await openFigure(page, caption, sum);
    // The last list stays open because both steps below work on it.
    if (caption !== '项目付款信息') await leave(page, 'figure-list');
  }

  await test.step('a payment opens its flow, and nothing where it has none', async () => {
    const payment = list(page).locator('.list-row', { hasText: '类型：项目外采' }).first();
    // Read before the click, so that the same payment can be looked for after coming back.
    const id = /流程实例ID：(\d+)/.exec(await payment.innerText())![1];
    await payment.click();
    // The payment opened first may still stand in the document under the same element name;
    // `last()` takes the one that comes latest.
    const flow = page.locator('page-workflow-common').last();
    await expect(flow.locator('ion-title')).toHaveText('项目外采付款流程');
    await expect(flow.getByText('流程处理情况')).toBeVisible();
    await flow.getByRole('button', { name: '返回' }).click();
    await expect(list(page).getByText(id)).toBeVisible();
    await expect(list(page).locator('button', { hasText: '类型：项目付款' })).toHaveCount(0);
  });

  await test.step('the type of cost counts from the search on', async () => {
    // Choosing a type must leave the total as it is until the search button is pressed.
    // `innerText` puts a line break between label and amount that `toHaveText` doesn't see in the
    // text content, hence the `replace`.
    const all = await total(page, '金额合计').innerText();
    await choose(page, '费用类型', '销售成本');
    await expect(total(page, '金额合计')).toHaveText(all.replace('\n', ''));
    await list(page).getByRole('button', { name: '搜索' }).click();
    await expect(list(page).getByText('类型：项目外采')).toHaveCount(0);
  });
});

test('a payment for spare parts shows what was settled', async ({ page }) => {
  await openPayment(page, 'process1000360');
  for (const [caption, sum] of [
    ['结算明细', '结算价合计'],
    ['单证明细', '总价合计'],
  ]) {
    await openFigure(page, caption, sum);
    await leave(page, 'figure-list');
  }
});

test('sales plans when the customer pays, and who shares in the success', async ({ page }) => {
  const { applicant } = await twoPeople(page);
  await startFlow(page, '项目流程', '项目审批流程');
  const editor = page.locator('list-editor');
  const lines = editor.locator('swipe-row');
  const line = page.locator('line-frame');
  const save = async () => {
    await line.getByRole('button', { name: '保存' }).click();
    await expect(line).toHaveCount(0);
  };

  await test.step('one deposit holds for all instalments until it is taken back', async () => {
    await entry(page, '合同付款方式(销售填写)').click();
    // The first pair has no deposit, so `deposit` is undefined there and the inner block is
    // skipped.
    for (const [money, deposit] of [['1000.5'], ['2000', '500']]) {
      await editor.getByRole('button', { name: '新增' }).click();
      await chooseDate(page, '收款时间', '2027-03-01');
      await page.getByLabel('收款金额(单位:元)').fill(money);
      await page.getByLabel('条件').fill('验收后');
      if (deposit) {
        await choose(page, '是否需要保证金', '是');
        // Saving with a deposit wanted but no amount given must be refused; the line stays open
        // for the amount.
        await line.getByRole('button', { name: '保存' }).click();
        await answer(page, '请填写保证金金额!', '确定');
        await page.getByLabel('保证金金额').fill(deposit);
      }
      await save();
    }
    // The first line was saved without a deposit, yet both now say yes. The payments add up to
    // 1000.5 + 2000 = 3,000.50, while the deposit of 500 counts once.
    await expect(lines.filter({ hasText: '是否需要保证金：是' })).toHaveCount(2);
    await expect(editor.locator('sum-footer')).toHaveText(/￥3,000\.50.*￥500\.00/s);

    await lines.nth(1).click();
    await choose(page, '是否需要保证金', '否');
    await save();
    await expect(lines.nth(1)).toContainText('是否需要保证金：否');
    await leave(page, 'list-editor');
    await expect(entry(page, '合同付款方式(销售填写)')).toContainText('￥3,000.50');
    await entry(page, '合同付款方式(销售填写)').click();
    // Saving the first line unchanged must not bring the deposit back to the second.
    await lines.nth(0).click();
    await save();
    await expect(lines.nth(1)).toContainText('是否需要保证金：否');
    await deleteLine(lines.nth(0));
    // The `$` proves that no deposit sum follows the 2,000.00 of the line that is left.
    await expect(editor.locator('sum-footer')).toHaveText(/金额汇总\s*￥2,000\.00\s*$/);
    await leave(page, 'list-editor');
  });

  await test.step('the shares come to a hundred per cent', async () => {
    await entry(page, '服务业绩分摊').click();
    // With no lines the shares can't reach 100, so this save is refused. Later 40 + 60 lets it
    // through.
    await editor.getByRole('button', { name: '保存' }).click();
    await answer(page, '分摊人员合计比例之和应为100%', '确定');
    for (const [name, share] of [
      ['王小明', '40'],
      ['外部顾问', '60'],
    ]) {
      await editor.getByRole('button', { name: '新增' }).click();
      await page.getByLabel('分摊人员').fill(name);
      await page.getByRole('slider').fill(share);
      await save();
    }
    await expect(editor.locator('sum-footer')).toContainText('100%');
    await editor.getByRole('button', { name: '保存' }).click();
    await expect(editor).toHaveCount(0);
    const stored = () => requests(page, applicant, 'contract/saveSaleList');
    // The request is polled for, and `toMatchObject` compares array lengths too: one request with
    // exactly two lines.
    await expect
      .poll(stored)
      .toMatchObject([
        { body: [{ share_man: '王小明', person_id: '', share_per: 40 }, { share_per: 60 }] },
      ]);
  });
});
