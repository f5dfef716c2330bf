import { expect, test, type Locator, type Page } from '@playwright/test';
import type { PhonePose } from '../src/app/device/phone';
import { freshAccount, posePhone, signIn, type TestAccount } from './support';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const tiles = (page: Page) => page.locator('page-home ion-content button');
const tile = (page: Page, name: string) => tiles(page).filter({ hasText: name });
const prompt = (page: Page) => page.getByPlaceholder('请输入登录密码');
const code = (page: Page) => page.locator('page-my-token .token');

async function openHome(page: Page, account: TestAccount) {
  await signIn(page, account);
  await tab(page, '首页').click();
}

const tapTwice = (button: Locator) =>
  button.evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });

/** Taps a button of the alert on the screen and waits until the alert has gone. */
async function answer(page: Page, text: string, button: string) {
  const alert = page.locator('ion-alert').filter({ hasText: text });
  await alert.getByRole('button', { name: button }).click();
  await expect(alert).toHaveCount(0);
}

function changeAccount(page: Page, { username }: TestAccount, changes: Partial<TestAccount>) {
  const address = `/control/accounts/${encodeURIComponent(username)}`;
  return page.request.patch(address, { data: changes });
}

test('the right password opens the code that the server expects', async ({ page }) => {
  await posePhone(page, { installed: true, android: true });
  const account = await freshAccount(page);
  const expected = async () => {
    const address = `/control/accounts/${account.username}/dynamic-password`;
    return (await (await page.request.get(address)).json()).code;
  };
  await openHome(page, account);
  await tapTwice(tile(page, '动态密码'));
  await expect(prompt(page)).toBeFocused();
  await prompt(page).fill('falsch1');
  await answer(page, '登录密码', '确认');
  await answer(page, '密码不正确，请重新输入', '确定');

  await tile(page, '动态密码').click();
  await prompt(page).fill(account.password);
  const before = await expected();
  await prompt(page).press('Enter');
  await expect(code(page)).toHaveText(/^\d{6}$/);
  // The minute may end in between.
  expect([before, await expected()]).toContain(await code(page).textContent());

  // A notification leads to another tab.
  await page.evaluate(() => {
    (window as unknown as { phonePose: PhonePose }).phonePose.fire!('pushOpened', { extras: {} });
  });
  await expect(page.getByText('流程列表')).toBeVisible();
  await tab(page, '首页').click();
  await expect(tile(page, '动态密码')).toBeVisible();
  await expect(code(page)).toHaveCount(0);
});

test('without an answer the last known binding counts', async ({ page }) => {
  const account = await freshAccount(page);
  const path = '/dive4/api/v1/system/query/imeiBind';
  const breakDown = () =>
    page.request.post('/control/faults', {
      data: { path, username: account.username, status: 500 },
    });
  const refusal = '非绑定设备，不能获取动态密码';
  await openHome(page, account);
  await breakDown();
  await tile(page, '动态密码').click();
  await expect(prompt(page)).toBeVisible();
  await answer(page, '登录密码', '取消');

  await changeAccount(page, account, { devices: [] });
  await tile(page, '动态密码').click();
  await answer(page, refusal, '确定');
  await page.reload();
  await tab(page, '首页').click();
  await breakDown();
  await tile(page, '动态密码').click();
  await answer(page, refusal, '确定');
});

test('the tiles follow the granted menus', async ({ page }) => {
  const account = await freshAccount(page, { menus: ['库存查询'] });
  await openHome(page, account);
  await expect(tiles(page)).toHaveText(['动态密码', 'ERP', '库存查询']);
  await changeAccount(page, account, { menus: ['产品管理', 'MA分类价格管理', '出库调度'] });
  await tab(page, '我的').click();
  await tab(page, '首页').click();
  const granted = ['产品管理', 'MA分类价格管理', '出库调度'];
  await expect(tiles(page)).toHaveText(['动态密码', 'ERP', ...granted]);
});

test('the legacy ERP web knows who comes in', async ({ page, context }) => {
  await posePhone(page, { installed: true });
  const account = await freshAccount(page, { username: `r&d+${Date.now()}`, name: '何洁' });
  await openHome(page, account);
  const opened = context.waitForEvent('page');
  await tapTwice(tile(page, 'ERP'));
  await expect((await opened).getByText('已登录：何洁')).toBeVisible();

  const calls = await page.evaluate(() => {
    const { phonePose } = window as unknown as { phonePose: PhonePose };
    return phonePose.calls!.map(({ name, args }) => `${name} ${args[0]}`);
  });
  const fromTap = calls.slice(calls.indexOf('orientation.lock landscape'));
  expect(fromTap).toEqual([
    'orientation.lock landscape',
    expect.stringMatching(/^browser\.open /),
    'orientation.lock portrait',
  ]);
});
