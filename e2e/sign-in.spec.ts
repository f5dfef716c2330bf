import { expect, test, type Page } from '@playwright/test';
import { decide, openFlow, pendingFlows } from './flow-steps';
import {
  freshAccount,
  openApp,
  poseOldBrowser,
  posePhone,
  signIn,
  smsCode,
  type TestAccount,
} from './support';

/** A field of the slide in use: the others have fields of the same names. */
const field = (page: Page, label: string) =>
  page.locator('section:not([inert])').getByLabel(label, { exact: true });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const toast = (page: Page, text: string) => page.locator('ion-toast').filter({ hasText: text });

async function typeAndSignIn(page: Page, { username, password }: TestAccount) {
  await expect(button(page, '登录')).toBeVisible();
  await field(page, '用户').fill(username);
  await field(page, '密码').fill(password);
  await button(page, '登录').click();
}

async function expectSignedIn(page: Page, { username }: TestAccount, bound: 0 | 1) {
  await expect(page.getByText('流程列表')).toBeVisible();
  const stored = (key: string) =>
    page.evaluate((name) => localStorage.getItem(`zivarovu.${name}`), key);
  expect(await stored('username')).toBe(`"${username}"`);
  expect(await stored('bind_dev')).toBe(String(bound));
}

test('signs in by password and stays signed in', async ({ page }) => {
  const account = await freshAccount(page);
  await openApp(page);
  await typeAndSignIn(page, { ...account, password: 'wrong123' });
  await expect(toast(page, '用户名或密码不正确')).toBeVisible();

  // Keyboards add a blank to what they complete.
  await typeAndSignIn(page, { ...account, username: `${account.username} ` });
  await expectSignedIn(page, account, 1);
  await page.reload();
  await expect(page.getByText('流程列表')).toBeVisible();
});

test('on the oldest phones, only the card in use is there', async ({ page }) => {
  const account = await freshAccount(page);
  await poseOldBrowser(page);
  await openApp(page);
  const shown = (label: string) =>
    page.getByLabel(label, { exact: true }).filter({ visible: true });
  await expect(shown('用户')).toHaveCount(1);
  await shown('用户').fill(account.username);
  await shown('密码').fill(account.password);
  await button(page, '登录').click();
  await expectSignedIn(page, account, 1);
});

test('companies that did not come are asked for again', async ({ page }) => {
  const account = await freshAccount(page);
  await openApp(page);
  await page.route('**/getOrg?*', (route) => route.abort());
  await typeAndSignIn(page, account);
  await expect(toast(page, '网络连接失败')).toBeVisible();
  await page.unroute('**/getOrg?*');
  await button(page, '登录').click();
  await expectSignedIn(page, account, 1);
});

test('a token renewed after a change of user changes nothing', async ({ page }) => {
  const former = await freshAccount(page);
  const next = await freshAccount(page);
  await signIn(page, former);
  await page.getByRole('tab', { name: '我的' }).click();
  await expect(page.getByText(`账号:${former.username}`)).toBeVisible();

  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/refreshToken', async (route) => {
    await released;
    await route.continue();
  });
  const tokens = `/control/accounts/${former.username}/tokens`;
  await page.request.post(tokens, { data: { access: 'expire' } });
  const renewal = page.waitForResponse('**/refreshToken');
  await page.getByText('账号与安全').click();
  await page.locator('page-secure').getByRole('button', { name: '返回' }).click();
  await page.getByText('设置', { exact: true }).click();
  await button(page, '退出').click();
  await typeAndSignIn(page, next);
  await expectSignedIn(page, next, 1);

  release();
  await (await renewal).finished();
  await page.reload();
  await page.getByRole('tab', { name: '我的' }).click();
  await expect(page.getByRole('heading', { name: next.person.name })).toBeVisible();
});

test('nothing goes out in the name of who has signed in in another tab', async ({
  page,
  context,
}) => {
  const [user, colleague] = [await freshAccount(page), await freshAccount(page)];
  await pendingFlows(page, user, { id: 16, node: '财务部审核' });
  await signIn(page, user);
  await openFlow(page, '财务部审核');
  const other = await context.newPage();
  await signIn(other, colleague);
  await expect(other.getByText('流程列表')).toBeVisible();

  await page.bringToFront();
  await decide(page, '批准', '同意');
  await expect(toast(page, '登录已失效，请重新登录')).toBeVisible();
  await expect(button(page, '登录')).toBeVisible();
  await other.reload();
  await expect(other.getByText('流程列表')).toBeVisible();
  await typeAndSignIn(page, user);
  await openFlow(page, '财务部审核');
});

test('a device that is not the user’s needs the code that was sent to this user', async ({
  page,
}) => {
  const account = await freshAccount(page, { devices: [] });
  const colleague = await freshAccount(page);
  await page.clock.install();
  await openApp(page);

  // A colleague's code is on its way while the sign-in goes on.
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/identifyingCode', async (route) => {
    await released;
    await route.continue();
  });
  await button(page, '忘记密码?').click();
  await field(page, '用户').fill(colleague.username);
  await button(page, '发送到手机').click();
  await button(page, '返回登录页').click();
  await typeAndSignIn(page, account);
  await expect(button(page, '确定')).toBeVisible();
  const sent = page.waitForResponse('**/identifyingCode');
  release();
  await (await sent).finished();
  await field(page, '校验码').fill(await smsCode(page, colleague));
  await button(page, '确定').click();
  await expect(toast(page, '短信验证码不正确！')).toBeVisible();

  await page.clock.fastForward('01:00');
  await button(page, '发送到手机').click();
  await expect(page.getByRole('button', { name: 's)后重发' })).toBeDisabled();
  await expect.poll(() => smsCode(page, account)).not.toBe('');
  await field(page, '校验码').fill(await smsCode(page, account));
  await button(page, '确定').click();
  await expectSignedIn(page, account, 0);
});

test('a forgotten password is replaced after a code', async ({ page }) => {
  const account = await freshAccount(page);
  const colleague = await freshAccount(page);
  await openApp(page);
  await button(page, '忘记密码?').click();
  await field(page, '用户').fill(account.username);
  await button(page, '发送到手机').click();
  await expect.poll(() => smsCode(page, account)).not.toBe('');
  await field(page, '校验码').fill(await smsCode(page, account));

  await field(page, '用户').fill(colleague.username);
  await button(page, '下一步').click();
  await expect(toast(page, '短信验证码不正确')).toBeVisible();

  await field(page, '用户').fill(account.username);
  await button(page, '下一步').click();
  await field(page, '密码').fill('neues99');
  await field(page, '确认密码').fill('neues98');
  await button(page, '确定').click();
  await expect(toast(page, '2次输入的密码不一致！')).toBeVisible();
  await field(page, '确认密码').fill('neues99');
  await button(page, '确定').click();

  await typeAndSignIn(page, { ...account, password: 'neues99' });
  await expectSignedIn(page, account, 1);
});

test('a new employee registers and signs in on the device that is then theirs', async ({
  page,
}) => {
  const account = await freshAccount(page, { password: '', devices: [] });
  const password = 'zivar2022';
  await openApp(page);
  await button(page, '新用户注册').click();

  await field(page, '密码').fill('zivar');
  await field(page, '确认密码').fill(password);
  await field(page, '用户').focus();
  await expect(page.getByText('*密码长度必须大于6位，必须含字母、数字！')).toBeVisible();
  await expect(page.getByText('*2次输入的密码不一致！')).toBeVisible();
  await field(page, '密码').fill(password);
  await field(page, '用户').fill(account.username);
  await expect(page.getByRole('alert')).toHaveCount(0);

  await button(page, '发送到手机').click();
  await expect.poll(() => smsCode(page, account)).not.toBe('');
  await field(page, '校验码').fill('0');
  await button(page, '注册').click();
  await expect(toast(page, '短信验证码不正确！')).toBeVisible();
  await field(page, '校验码').fill(await smsCode(page, account));
  await button(page, '注册').click();
  await expect(toast(page, '注册成功')).toBeVisible();

  await typeAndSignIn(page, { ...account, password });
  await expectSignedIn(page, account, 1);
});

test('signs in with WeChat', async ({ page }) => {
  const account = await freshAccount(page);
  const { unionid } = account;
  const answer = await page.request.post('/control/wechat-codes', { data: { unionid } });
  const { code } = await answer.json();
  const answers = { 'wechat.installed': true, 'wechat.authorise': code };
  await posePhone(page, { ios: true, answers });
  await openApp(page);
  await button(page, '微信登录').click();
  await expectSignedIn(page, account, 1);
});
