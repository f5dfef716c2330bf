/*
 * Plays the installed app in a browser page: posePhone sets up the phone before signIn, fire
 * delivers events such as pushOpened or resume, and phoneCalls returns what the app has asked of
 * the phone. The first tests follow notifications, a version offer and the keyboard. The update
 * tests share a mutable world object that the route handlers read at request time, so one open
 * page can meet several releases and signers in turn.
 */
import { generateKeyPairSync } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { expect, test, type Page } from '@playwright/test';
import { signatureOf } from '../scripts/screen-content.mjs';
import type { PhonePose } from '../src/app/device/phone';
import { answer, pendingFlows, startFlow } from './flow-steps';
import { fire, freshAccount, phoneCalls, posePhone, signIn } from './support';

test('an iPhone’s notifications lead to their flow and ticket, and count on', async ({ page }) => {
  await posePhone(page, { installed: true, ios: true });
  const account = await freshAccount(page);
  // The flow must exist before the notification is opened, because its own fields are the message
  // that names it.
  const [flow] = await pendingFlows(page, account, { key: 'process1000000' });
  await signIn(page, account);
  // On iOS the message fields lie beside aps; the Android test below passes the same flow under
  // extras.
  await fire(page, 'pushOpened', { ...flow, aps: { badge: 1 } });
  await expect(page.locator('flow-frame ion-title')).toBeVisible();
  await fire(page, 'pushOpened', { msg_type: 'zude', zude_tkt_ticket_id: 10, aps: {} });
  await expect(page.getByRole('tab', { name: '工单', selected: true })).toBeVisible();

  // The icon already has the count that came with the notification.
  const badges = async () =>
    (await phoneCalls(page)).filter(({ name }) => /badge/i.test(name)).length;
  // Opening the notifications may already have caused badge calls, so only the difference counts:
  // a received message with badge 7 must add none.
  const before = await badges();
  await fire(page, 'pushReceived', { aps: { badge: 7 } });
  expect(await badges()).toBe(before);
});

test('the offer of a newer version stays until it is answered, whatever page comes', async ({
  page,
}) => {
  // The phone reports this as its installed version, and it is low enough to bring up the offer.
  const answers = { 'device.appVersion': '0.9.0' };
  await posePhone(page, { installed: true, android: true, answers });
  const account = await freshAccount(page);
  const [flow] = await pendingFlows(page, account, { key: 'process1000000' });
  await signIn(page, account);
  const offer = page.getByRole('alertdialog').filter({ hasText: '是否立即升级' });
  await expect(offer).toBeVisible();
  await fire(page, 'pushOpened', { extras: flow });
  await expect(page.locator('flow-frame ion-title')).toBeVisible();
  await expect(offer).toBeVisible();

  // With the access token expired and the refresh token revoked, the session cannot be renewed, so
  // the reload ends at the login page. The offer has to appear there too.
  const ended = { access: 'expire', refresh: 'revoke' };
  await page.request.post(`/control/accounts/${account.username}/tokens`, { data: ended });
  await page.reload();
  await expect(page.locator('page-login')).toBeVisible();
  await answer(page, '是否立即升级', '取消');
});

test('the keyboard leaves the field in use visible', async ({ page }) => {
  await posePhone(page, { installed: true, android: true });
  await signIn(page, await freshAccount(page));
  await startFlow(page, '人事流程', '员工奖励申请');
  const reason = page.getByLabel('奖励事由');
  await reason.click();
  // The smaller viewport stands for the room above the keyboard. It is set before the event, so
  // the app reacts to the final height, and ratio 1 demands the whole field.
  await page.setViewportSize({ width: 390, height: 400 });
  await fire(page, 'keyboard', true);
  await expect(reason).toBeInViewport({ ratio: 1 });
});

test.describe('new screen content', () => {
  // The phone is given only the company's public key. The stranger's signatures are well formed
  // but do not match it.
  const company = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  const stranger = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  const publicKey = company.publicKey.export({ type: 'spki', format: 'der' }).toString('base64');

  /** The release that the phone runs, and who signed the one that the server publishes. */
  interface World {
    running: string;
    signer?: typeof company;
    /**
     * start does not read this: it poses level 1, and the refusal test writes other levels into
     * the page.
     */
    nativeInterface?: number;
  }
  const old = '2000.01.01-00.00.00';

  /** Opens the inbox on a phone that follows every change of its world. */
  async function start(page: Page, world: World) {
    // Requests made through page.request bypass page.route, so these are the server's own values
    // even once the routes stand.
    const read = async (file: string) => (await page.request.get(file)).json();
    const release = await read('/release.json');
    const manifest = await read('/dive4/mobile/manifest.json');
    // world.running is looked up for each request, so changing the object later changes what the
    // page believes it runs.
    await page.route(/\/release\.json$/, (route) =>
      route.fulfill({ json: { ...release, release: world.running } }),
    );
    // The signature covers the published release and checksum, not world.running. Without a signer
    // it is undefined, which JSON leaves out, so the manifest arrives unsigned.
    await page.route('**/mobile/manifest.json?*', (route) => {
      const key = world.signer?.privateKey;
      const signature = key && signatureOf(release, manifest.checksum, key);
      return route.fulfill({ json: { ...manifest, signature } });
    });
    const answers = { 'update.publicKey': publicKey, 'update.nativeInterface': 1 };
    await posePhone(page, { installed: true, android: true, answers });
    await signIn(page, await freshAccount(page));
    // The empty inbox shows that signing in is finished before a test goes on.
    await expect(page.getByText('没有流程')).toBeVisible();
    return { ...release, ...manifest };
  }

  test('of a company’s release is not what the development server serves', async ({ request }) => {
    // Whoever published that would cut the installed apps off from every later release.
    const { release } = await (await request.get('/release.json')).json();
    const published = 'dist/zivarovu/browser/release.json';
    // Without a build on disk there is nothing to compare, and the test passes.
    if (existsSync(published)) expect(readFileSync(published, 'utf8')).not.toContain(release);
  });

  const installs = async (page: Page) =>
    (await phoneCalls(page)).filter(({ name }) => /^update\.(load|install)$/.test(name));

  test('is refused when it is older, not the company’s or for a newer app', async ({ page }) => {
    const world: World = { running: old };
    await start(page, world);
    await page.getByRole('tab', { name: '我的' }).click();
    await page.getByText('设置', { exact: true }).click();
    // Each row breaks one condition. Running 2999 is newer than the published release, so even a
    // good signature brings no update; an absent and a foreign signature both give code 2; a good
    // signature on native level 0 gives code 3.
    const refusals: [World, string][] = [
      [{ running: '2999.01.01-00.00.00', signer: company }, '已是最新版本'],
      [{ running: old }, 'Failed to update with error code:2'],
      [{ running: old, signer: stranger }, 'Failed to update with error code:2'],
      [{ running: old, signer: company, nativeInterface: 0 }, 'error code:3'],
    ];
    for (const [{ running, signer, nativeInterface = 1 }, shown] of refusals) {
      // An undefined signer is copied as well, which clears the company left by the first row
      // before the second one runs.
      Object.assign(world, { running, signer });
      // The native level is held in the page, not in world, so it has to be changed there. Rows
      // that name none go back to 1.
      await page.evaluate((level) => {
        const { phonePose } = window as { phonePose?: PhonePose };
        phonePose!.answers!['update.nativeInterface'] = level;
      }, nativeInterface);
      await page.getByText('版本更新').click();
      await answer(page, shown, '确定');
    }
    expect(await installs(page)).toEqual([]);
  });

  // Each resume loads the release again, and installing waits until nothing is in use. The calls
  // grow from one load, with text in the search, to two on the forgotten password form, and to
  // three loads and one install after the back key.
  test('of the company is installed, but never over what somebody does', async ({ page }) => {
    const published = await start(page, { running: old, signer: company });
    const load = {
      name: 'update.load',
      args: [published.release, published.content_url + published.bundle, published.checksum],
    };
    const search = page.locator('list-search input');
    await search.fill('差旅');
    await fire(page, 'resume');
    await expect.poll(() => installs(page)).toEqual([load]);
    await search.fill('');
    await page.getByRole('tab', { name: '我的' }).click();
    await page.getByText('设置', { exact: true }).click();
    await page.getByRole('button', { name: '退出' }).click();
    // Where a short message is waited for, nothing has been typed yet.
    await page.getByRole('button', { name: '忘记密码' }).click();
    await fire(page, 'resume');
    await expect.poll(() => installs(page)).toEqual([load, load]);
    await fire(page, 'backKey');
    await fire(page, 'resume');
    const install = { name: 'update.install', args: [published.release] };
    await expect.poll(() => installs(page)).toEqual([load, load, load, install]);
  });
});
