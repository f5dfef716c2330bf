/*
 * Signs in by other ways than user name and password on the usual page: through WeChat, inside a
 * host app and from the mini-program. The server is put into the wanted state by control requests,
 * the page is then used as its user would, and the outcome is read from a toast, the list of flows
 * or the account as the server holds it. The sides of WeChat and of the host app are played here,
 * by prepared answers of the phone and by an object planted in the page.
 */
import { expect, test, type Page } from '@playwright/test';
import { BROWSER_DEVICE } from '../dev-server/seed-accounts';
import { pendingFlows } from './flow-steps';
import { fire, freshAccount, openApp, posePhone, smsCode, type TestAccount } from './support';

/**
 * Exact, or 登录 would also match 微信登录.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const toast = (page: Page, text: string) => page.locator('ion-toast').filter({ hasText: text });
/** A field of the page in use: the sign-in page may lie below it. */
const field = (page: Page, label: string) =>
  page.locator('page-login2, page-regist').getByLabel(label, { exact: true });
const flows = (page: Page) => page.locator('page-workflow-list .flow');

const control = ({ username }: TestAccount, path = '') => `/control/accounts/${username}${path}`;

/** From the sign-in page, on a phone whose WeChat belongs to this employee. */
async function signInWithWeChat(page: Page, { unionid }: TestAccount) {
  // The code is fetched first because it is the answer that the posed phone gives when the app
  // asks WeChat to authorise.
  const answer = await page.request.post('/control/wechat-codes', { data: { unionid } });
  const { code } = await answer.json();
  const answers = { 'wechat.installed': true, 'wechat.authorise': code };
  await posePhone(page, { android: true, answers });
  await openApp(page);
  await button(page, '微信登录').click();
}

async function typeSmsCode(page: Page, account: TestAccount) {
  await button(page, '发送到手机').click();
  // The message may take a moment; until it is there the code reads as an empty string.
  await expect.poll(() => smsCode(page, account)).not.toBe('');
  await field(page, '校验码').fill(await smsCode(page, account));
}

async function expectSignedIn(page: Page, bound: 0 | 1) {
  await expect(page.getByText('流程列表')).toBeVisible();
  // The store holds text, so the flag is compared as '0' or '1'. It is 0 after WeChat and a code
  // alone, and 1 after registering.
  const stored = await page.evaluate(() => localStorage.getItem('zivarovu.bind_dev'));
  expect(stored).toBe(String(bound));
}

test('WeChat alone does not open a device that is not the user’s', async ({ page }) => {
  const account = await freshAccount(page, { devices: [] });
  await signInWithWeChat(page, account);
  await typeSmsCode(page, account);
  const { unionid } = account;
  // The right code is kept to be typed again after the wrong one. It has to survive both refusals:
  // the last 确定 sends it once more without a new message.
  const code = await field(page, '校验码').inputValue();
  await field(page, '校验码').fill('0');
  await button(page, '确定').click();
  await expect(toast(page, '短信验证码不正确！')).toBeVisible();

  // The account is parted from WeChat while its user types.
  await field(page, '校验码').fill(code);
  await page.request.patch(control(account), { data: { unionid: '' } });
  await button(page, '确定').click();
  await expect(toast(page, '该微信号还没有注册')).toBeVisible();

  await page.request.patch(control(account), { data: { unionid } });
  await button(page, '确定').click();
  await expectSignedIn(page, 0);
});

test('an employee whom only WeChat knows registers on the way in', async ({ page }) => {
  const account = await freshAccount(page, { password: '', devices: [] });
  await signInWithWeChat(page, account);
  await expect(field(page, '用户')).toHaveValue(account.username);
  await field(page, '密码').fill('zivar2022');
  await field(page, '确认密码').fill('zivar2022');
  await typeSmsCode(page, account);
  await button(page, '确定').click();
  await expectSignedIn(page, 1);
  const held = await (await page.request.get(control(account))).json();
  expect(held).toMatchObject({ registered: true, devices: [BROWSER_DEVICE] });
});

/** On the page that the host apps' users see once their single sign-on has ended. */
async function signInHosted(page: Page, { username }: TestAccount, password: string) {
  await page.getByPlaceholder('手机号码/用户名').fill(username);
  await page.getByPlaceholder('密码').fill(password);
  await button(page, '登录').click();
}

async function endSignOn(page: Page, account: TestAccount) {
  // Ends the sessions and lets the access token expire as well, so that the next request finds
  // neither.
  await page.request.delete(control(account, '/sessions'));
  await page.request.post(control(account, '/tokens'), { data: { access: 'expire' } });
}

test('a host app’s user signs in again after the single sign-on has ended', async ({ page }) => {
  const account = await freshAccount(page);
  await page.request.post(control(account, '/flows'), { data: { count: 2 } });
  await page.goto('/apps/rodeze/');
  await signInHosted(page, account, account.password);
  await expect(flows(page)).toHaveCount(2);

  await endSignOn(page, account);
  await page.reload();
  await signInHosted(page, account, 'wrong123');
  await expect(toast(page, '用户名/密码错误')).toBeVisible();
  await signInHosted(page, account, account.password);
  await expect(flows(page)).toHaveCount(2);
});

test('a host that comes late hands over a flow while its user signs in', async ({ page }) => {
  const account = await freshAccount(page);
  const [flow] = await pendingFlows(page, account, { key: 'process1000000' });
  await posePhone(page, {});
  await page.goto('/apps/rodeze/?clientid=7');
  await signInHosted(page, account, account.password);
  await expect(flows(page)).toHaveCount(1);
  // Plants the host's object in a page that is already open, which is what makes the host late.
  // `on` keeps the app's handler as `window.handOver` and `fire` notes event names;
  // `Object.assign` returns the window, which is truthy, so the `&&` yields `events`. The handle
  // points at that array in the page, so a later `jsonValue` reads what has been added since.
  const heard = await page.evaluateHandle(() => {
    const events: string[] = [];
    const on = (_event: string, handler: unknown) => Object.assign(window, { handOver: handler });
    const divoriv = { on, fire: (event: string) => events.push(event) };
    return Object.assign(window, { divoriv }) && events;
  });
  await fire(page, 'resume');
  await expect.poll(() => heard.jsonValue()).toEqual(['subapp.ready', 'subapp.badge']);

  await endSignOn(page, account);
  const handOver = (args: string) =>
    page.evaluate(
      (focus) => (window as never as { handOver: (given: object) => void }).handOver(focus),
      { clientId: '7', args },
    );
  await handOver(JSON.stringify(flow));
  const name = page.getByPlaceholder('手机号码/用户名');
  await name.fill(account.username);
  // A hand-over repeated while the form is in use must leave the typed name alone.
  await handOver(JSON.stringify(flow));
  await page.getByPlaceholder('密码').fill(account.password);
  await expect(name).toHaveValue(account.username);
  await button(page, '登录').click();
  // The flow handed over before the sign-in opens right after it, without a tap in the list.
  await expect(page.locator('flow-frame ion-title')).toHaveText(flow.name);
});

test('the mini-program opens the inbox of whom the server lets in', async ({ page, context }) => {
  const account = await freshAccount(page, { blocked: true });
  await page.request.post(control(account, '/flows'), { data: { count: 2 } });
  await page.goto(`/?unid=${account.unid}`);
  await expect(page.locator('ion-alert')).toContainText('账号已停用，请联系管理员');

  await page.request.patch(control(account), { data: { blocked: false } });
  await page.reload();
  await expect(flows(page)).toHaveCount(2);

  // Somebody else opens theirs in the same browser, which keeps one sign-in.
  const colleague = await freshAccount(page);
  // Pages of one context share cookies and local storage, so this sign-in replaces that of the
  // first page. The list there still shows, but a tap on it must not open a flow under the
  // colleague's name.
  const other = await context.newPage();
  await other.goto(`/?unid=${colleague.unid}`);
  await expect(other.getByText('流程列表')).toBeVisible();
  await page.bringToFront();
  await flows(page).first().click();
  await expect(toast(page, '登录已失效，请重新登录')).toBeVisible();
});
