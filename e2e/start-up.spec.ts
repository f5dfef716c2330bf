/*
 * Drives the app through its ways of starting: with and without the consent, in an outdated
 * browser, with code that comes late or not at all, from a host app's address, and up to the back
 * key that ends it. Whatever shapes the browser (a posed phone, a fake clock, a changed window) is
 * set before the app is opened, because init scripts run only in documents loaded after them. A
 * plain goto starts without a stored consent, while signIn and openApp store it first. Checks that
 * something is absent follow a wait for something visible, since they would also pass on a page
 * that is still blank.
 */
import { readdirSync } from 'node:fs';
import { basename } from 'node:path';
import { expect, test, type Page } from '@playwright/test';
import type { PhonePose } from '../src/app/device/phone';
import { answer, pendingFlows, startFlow } from './flow-steps';
import { installOn } from './installed-phone';
import { fire, freshAccount, openApp, posePhone, signIn } from './support';

/**
 * The name has to match as a whole: 同意 is also part of 不同意, and a click on two matches fails.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const heading = (page: Page, name: string) => page.getByRole('heading', { name });

/**
 * The name of each link in the consent, with the heading of the text it opens. The settings show
 * the same names without the marks 《》.
 */
const texts = { '《隐私政策》': 'ZivarOVU隐私政策', '《用户协议》': '欢迎使用ZivarOVU' };

/** How often the app has ended itself. */
const quits = (page: Page) =>
  page.evaluate(() => {
    // This runs in the browser, on the current document's window. A reload brings a new window, so
    // the count covers the time since the last load.
    const { calls } = (window as { phonePose?: PhonePose }).phonePose!;
    return calls!.filter(({ name }) => name === 'platform.quit').length;
  });

test.describe('the first start', () => {
  // The consent must still be open here, so this goes straight to the start page; openApp would
  // store firstRun as agreed.
  test.beforeEach(async ({ page }) => {
    await posePhone(page, {});
    await page.goto('/');
  });

  test('asks for the consent once, whatever was read before', async ({ page }) => {
    // A phone's secure store can outlive the app that was removed.
    await page.evaluate(() => localStorage.setItem('zivarovu.dive4_token', '"old"'));
    // The app had already started when the token was stored, so it takes a new start to meet it. A
    // token alone must not pass for the consent.
    await page.reload();
    for (const [link, name] of Object.entries(texts)) {
      await button(page, link).click();
      await expect(heading(page, name)).toBeVisible();
      await button(page, '返回').click();
      await expect(heading(page, '温馨提示')).toBeVisible();
    }
    await button(page, '同意').click();
    await expect(button(page, '登录')).toBeVisible();
    await page.reload();
    await expect(button(page, '登录')).toBeVisible();
    // The sign-in button was awaited first; on a page not yet drawn, a count of zero would prove
    // nothing.
    await expect(heading(page, '温馨提示')).toHaveCount(0);
  });

  test('ends the app without the consent and asks again', async ({ page }) => {
    await button(page, '不同意').click();
    await expect.poll(() => quits(page)).toBe(1);
    // The posed phone just records the call and the page stays open, so the reload plays the next
    // start.
    await page.reload();
    await expect(heading(page, '温馨提示')).toBeVisible();
  });

  test('takes no key for an answer', async ({ page }) => {
    // Both keys are tried on the first text, on the consent itself and on the second text. Each
    // following click needs what the keys should have left open: had they closed a text, its 返回
    // would be gone.
    for (const next of ['《隐私政策》', '返回', '《用户协议》']) {
      await button(page, next).click();
      await fire(page, 'backKey');
      await page.keyboard.press('Escape');
    }
    await button(page, '返回').click();
    await expect(heading(page, '温馨提示')).toBeVisible();
    expect(await quits(page)).toBe(0);
  });
});

test('a browser that is too old to run the app says so, on an installed phone, too', async ({
  page,
}) => {
  const phone = await installOn(page, 'android', {});
  // Init scripts run before the page's own, so the app finds the function missing from its first
  // line on.
  await page.addInitScript(() => Reflect.deleteProperty(window, 'structuredClone'));
  await page.goto('/');
  await expect(page.getByText('浏览器内核版本过低')).toBeInViewport();
  // A splash screen lies over the web page, where the viewport check cannot see it. It has to be
  // told to go, or the message stays covered.
  await expect.poll(() => phone.asked('SplashScreen.hide')).toHaveLength(1);
});

test('the settings show what was agreed to', async ({ page }) => {
  await signIn(page, await freshAccount(page));
  await page.getByRole('tab', { name: '我的' }).click();
  await page.getByText('设置').click();
  for (const [link, name] of Object.entries(texts)) {
    // Cuts off the marks around the name: 《隐私政策》 becomes 隐私政策.
    await button(page, link.slice(1, -1)).click();
    await expect(heading(page, name)).toBeVisible();
    await button(page, '返回').last().click();
    // Waits until the text has gone, so that the next round's click meets the settings again.
    await expect(heading(page, name)).toHaveCount(0);
  }
});

test('a page that was left before its code came stays away', async ({ page }) => {
  await signIn(page, await freshAccount(page));
  await page.getByRole('tab', { name: '我的' }).click();
  await page.getByText('设置', { exact: true }).click();
  await expect(button(page, '退出')).toBeVisible();

  // A gate for scripts: requests wait for the promise until release is called. The promise runs
  // its callback at once, so release is the real resolver before the route is set. The settings
  // are already open by then, and their code is not held up.
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/*.js', async (route) => {
    await released;
    await route.continue();
  });
  // Awaited only after release(), since no response can come while the gate is shut.
  const code = page.waitForResponse('**/*.js');
  await page.getByText('关于', { exact: true }).click();
  await button(page, '返回').last().click();
  await expect(button(page, '退出')).toHaveCount(0);
  release();
  await (await code).finished();
  // The late code has arrived by now. Opening another page gives the one that was left a chance to
  // push itself in before its absence is checked.
  await page.getByText('账号与安全', { exact: true }).click();
  await expect(button(page, '返回')).toBeVisible();
  await expect(page.getByText('关于我们')).toHaveCount(0);
});

test('a first page that did not come is asked for again', async ({ page }) => {
  const code = '**/chunk-*.js';
  const lost: string[] = [];
  await page.route(code, async (route) => {
    // An import asks for a "script", a call of fetch for a "fetch", so the list tells in which
    // ways the app tried.
    lost.push(route.request().resourceType());
    await route.abort();
  });
  await openApp(page);
  await expect(page.getByText('页面加载失败')).toBeVisible();
  // Older browsers remember what an import did not bring.
  expect(lost).toContain('fetch');
  await page.unroute(code);
  await button(page, '重试').click();
  await expect(button(page, '登录')).toBeVisible();
});

test('a new start is offered when a release has taken away a flow’s own code', async ({ page }) => {
  await signIn(page, await freshAccount(page));
  await startFlow(page, '人事流程', '请假申请');
  await button(page, '返回').last().click();
  // Set after one flow was opened and left, so the code that flows share is loaded and just what
  // 加班申请 needs of its own is missing. The start page now names another main script, as after a
  // release.
  await page.route('**/chunk-*.js', (route) => route.fulfill({ status: 404 }));
  await page.route(
    ({ pathname }) => pathname === '/',
    (route) => route.fulfill({ body: '<script src="main-NEWER.js">' }),
  );
  await button(page, '加班申请').click();
  await answer(page, '应用已更新，需要重新打开', '取消');
  await button(page, '重试').click();
  await expect(button(page, '重新打开')).toBeVisible();
  // Without this the reopened app would get the one-line start page from above and no chunks.
  await page.unrouteAll();
  await button(page, '重新打开').click();
  await expect(page.getByText('流程列表')).toBeVisible();
});

test.describe('a phone that need not save data', () => {
  // Replaces any extra headers that the configuration gives to the other tests.
  test.use({ extraHTTPHeaders: {} });

  test('opens pages that the server no longer has', async ({ page, context }) => {
    const files = readdirSync('dist/local/browser').filter((name) => /^chunk-.*\.js$/.test(name));
    const missing = new Set(files);
    // Listens before the app is opened, so that chunks loaded during the start count too. A
    // response for /chunk-A.js takes chunk-A.js off the set; a second one changes nothing.
    page.on('response', (response) => missing.delete(basename(response.url())));
    await signIn(page, await freshAccount(page));
    await expect.poll(() => missing.size, { timeout: 60_000 }).toBe(0);
    await context.setOffline(true);
    await page.getByRole('tab', { name: '我的' }).click();
    await page.getByText('设置', { exact: true }).click();
    await page.getByText('关于', { exact: true }).click();
    await expect(page.getByText('关于我们')).toBeVisible();
  });
});

test.describe('inside a host app the user is signed in and has agreed', () => {
  type SignOn = { sessionId: string; unid: string };
  const hosts: Record<string, { address: (signOn: SignOn) => string; shows: string }> = {
    'approval mini-app': {
      address: ({ sessionId }) => `/apps/rodeze/?clientid=c1&sessionid=${sessionId}`,
      shows: '没有流程',
    },
    'ticket mini-app': {
      address: ({ sessionId }) => `/apps/direrid/?sessionid=${sessionId}`,
      shows: '工单',
    },
    'WeChat mini-program': { address: ({ unid }) => `/?unid=${unid}`, shows: '没有流程' },
  };
  // Makes one test for each host while the file is loaded. The address is all that the app gets:
  // neither signIn nor openApp prepares its storage.
  for (const [host, { address, shows }] of Object.entries(hosts)) {
    test(host, async ({ page }) => {
      const { username, unid } = await freshAccount(page);
      const started = await page.request.post(`/control/accounts/${username}/sessions`);
      const { sessionId } = await started.json();
      await page.goto(address({ sessionId, unid }));
      await expect(page.getByText(shows).first()).toBeVisible();
      await expect(heading(page, '温馨提示')).toHaveCount(0);
      // Whoever gets this address from a colleague is not signed in as them, but their own page goes on.
      expect(page.url()).not.toMatch(/sessionid|unid/);
      // The address has lost its key by now and local storage is emptied, so the reload shows that
      // the sign-in does not hang on either.
      await page.evaluate(() => localStorage.clear());
      await page.reload();
      await expect(page.getByText(shows).first()).toBeVisible();
    });
  }

  test('a flow that the host opens asks for what is typed, then comes', async ({ page }) => {
    await posePhone(page, {});
    const account = await freshAccount(page);
    const [flow] = await pendingFlows(page, account, { key: 'process1000000' });
    const started = await page.request.post(`/control/accounts/${account.username}/sessions`);
    const { sessionId } = await started.json();
    await page.goto(`/apps/rodeze/?clientid=7&sessionid=${sessionId}`);
    await startFlow(page, '财务流程', '公摊及分摊费用付款申请');
    await button(page, '增加').click();
    const amount = page.getByLabel('费用金额');
    await amount.fill('99.9');
    const args = JSON.stringify(flow);
    // This page was opened with clientid 7, so a call for 8 must leave the form as it is. The same
    // call for 7 then asks twice: 继续 keeps the amount, 放弃 gives it up and lets the flow come.
    await fire(page, 'hostFocus', { clientId: 8, args });
    for (const choice of ['继续', '放弃']) {
      await expect(amount).toHaveValue(/99\.9/);
      await fire(page, 'hostFocus', { clientId: 7, args });
      await answer(page, '当前信息未保存,是否放弃修改?', choice);
    }
    await expect(page.locator('flow-frame ion-title')).toHaveText(flow.name);
  });

  test('a stranger from the mini-program sees no page', async ({ page }) => {
    await page.goto('/?unid=nobody');
    await expect(page.locator('ion-alert')).toBeVisible();
    await expect(page.locator('ion-title')).toHaveCount(0);
  });
});

test('the back key ends the app when it is pressed twice in two seconds', async ({ page }) => {
  const hint = page.locator('ion-toast').filter({ hasText: '再按一次退出应用' });
  await posePhone(page, {});
  // Installed before the app loads, so that its timers and dates follow this clock. The second
  // press comes 2.1 seconds after the first, too late for the limit of two, and counts as a first
  // one again; the third follows at once and ends the app.
  await page.clock.install();
  await signIn(page, await freshAccount(page));
  await expect(page.getByText('流程列表')).toBeVisible();

  await fire(page, 'backKey');
  await expect(hint).toBeVisible();
  await page.clock.fastForward(2100);
  await fire(page, 'backKey');
  expect(await quits(page)).toBe(0);
  await fire(page, 'backKey');
  expect(await quits(page)).toBe(1);
});
