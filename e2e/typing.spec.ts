import { expect, test, type Page } from '@playwright/test';
import { closeAlert, footerButton, startFlow } from './flow-steps';
import { freshAccount, signIn } from './support';
import { openHub } from './ticket-steps';

test.use({ isMobile: false, hasTouch: false });

/** Types as a Chinese keyboard does: letters are composed first, and Enter takes them as they are. */
async function compose(page: Page, letters: string) {
  const keyboard = await page.context().newCDPSession(page);
  const end = letters.length;
  const enter = { key: 'Enter', code: 'Enter' };
  const composed = { text: letters, selectionStart: end, selectionEnd: end };
  await keyboard.send('Input.imeSetComposition', composed);
  const down = { type: 'rawKeyDown', windowsVirtualKeyCode: 229, ...enter } as const;
  await keyboard.send('Input.dispatchKeyEvent', down);
  await keyboard.send('Input.insertText', { text: letters });
  const up = { type: 'keyUp', windowsVirtualKeyCode: 13, ...enter } as const;
  await keyboard.send('Input.dispatchKeyEvent', up);
}

test('the Enter that ends composed letters sends no search', async ({ page }) => {
  await signIn(page, await freshAccount(page));
  const inbox = page.locator('page-workflow-list');
  await expect(inbox.getByText('没有流程')).toBeVisible();
  const search = inbox.getByRole('searchbox');
  await search.focus();
  await compose(page, 'PO');
  await expect(search).toBeFocused();
  await page.keyboard.type('7');
  await expect(search).toHaveValue('PO7');
  const sent = page.waitForRequest(/title=PO7/);
  await search.press('Enter');
  await sent;

  await openHub(page);
  await page.getByRole('button', { name: '筛选' }).click();
  const filter = page.locator('my-tickets filter-menu').getByRole('textbox').first();
  await filter.focus();
  await compose(page, 'PO');
  await expect(filter).toBeFocused();
  await filter.press('Enter');
  await expect(filter).toBeHidden();
});

test('a number goes out as it was typed, or is refused in words', async ({ page }) => {
  await signIn(page, await freshAccount(page));
  await startFlow(page, '行政流程', '差旅申请');
  const cost = page.getByLabel('预计出差费用');
  await cost.focus();
  await page.keyboard.type('4500');
  await compose(page, '。');
  await page.keyboard.type('5');

  const { y } = (await cost.boundingBox())!;
  await cost.hover();
  await page.mouse.wheel(0, -50);
  await expect.poll(async () => (await cost.boundingBox())!.y).toBeGreaterThan(y);
  await cost.blur();
  await expect(cost).toHaveValue('4500.5');

  // What is written into the middle leaves the caret there.
  for (const key of ['Home', 'ArrowRight', ',', '2', '3']) await cost.press(key);
  await cost.blur();
  await expect(cost).toHaveValue('423500.5');

  await page.getByLabel('出差人数').fill('3-5');
  await footerButton(page, '保存').click();
  await closeAlert(page, '出差人数只能填写数字');
});
