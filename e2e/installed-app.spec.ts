import { generateKeyPairSync } from 'node:crypto';
import { devices, expect, test, type Page } from '@playwright/test';
import { BROWSER_DEVICE } from '../dev-server/seed-accounts';
import { signatureOf } from '../scripts/screen-content.mjs';
import { answer, pendingFlows } from './flow-steps';
import { installOn } from './installed-phone';
import { expectMembers, freshAccount } from './support';

const visible = { visible: true };
const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter(visible);
const field = (page: Page, name: string) => page.getByLabel(name, { exact: true }).filter(visible);
const tab = (page: Page, name: string) => page.getByRole('tab', { name });

const PHONES = {
  android: { like: 'Pixel 7', photo: '/data/cache/1.jpg' },
  ios: { like: 'iPhone 14', photo: 'file:///var/tmp/1.jpg' },
};

const INSPECT_ATTACH = '/dive4/api/v1/workflow/query/inspectAttach';

/** The phone runs an older release than the one that the company has published and signed. */
async function publishContent(page: Page) {
  const company = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  const publicKey = company.publicKey.export({ type: 'spki', format: 'der' }).toString('base64');
  const read = async (path: string) => (await page.request.get(path)).json();
  const release = await read('/release.json');
  const manifest = await read('/dive4/mobile/manifest.json');
  const signature = signatureOf(release, manifest.checksum, company.privateKey);
  await page.route('**/release.json', (route) =>
    route.fulfill({ json: { ...release, release: '2000.01.01-00.00.00' } }),
  );
  await page.route('**/main-*.js', async (route) => {
    const code = await (await route.fetch()).text();
    const body = code.replace(/(contentPublicKey:)[^,}]*/, `$1"${publicKey}"`);
    await route.fulfill({ body, contentType: 'text/javascript' });
  });
  return { release, manifest: { ...manifest, signature } };
}

for (const platform of ['android', 'ios'] as const) {
  const { like, photo } = PHONES[platform];
  const android = platform === 'android';

  test.describe(`installed on ${platform}`, () => {
    test.use({ userAgent: devices[like].userAgent });

    test('the app gets on with every plugin', async ({ page, context }) => {
      const troubles: string[] = [];
      page.on('pageerror', (failure) => troubles.push(String(failure)));
      page.on('console', (message) => {
        if (['error', 'warning'].includes(message.type())) troubles.push(message.text());
      });
      const { release, manifest } = await publishContent(page);
      const account = await freshAccount(page, { unionid: '' });
      const { username } = account;
      const [flow] = await pendingFlows(page, account, { key: 'process1000000' });
      const attachments = [{ n_inspect_attachment_id: 7, filename: '现场.mp4' }];
      await page.request.post('/control/faults', {
        data: { path: INSPECT_ATTACH, username, body: attachments, times: 2 },
      });
      const { code } = await (await page.request.post('/control/wechat-codes')).json();

      // Another app is faster with its answer than WeChat, once.
      const foreignStates = ['_0'];
      const phone = await installOn(page, platform, {
        'App.getInfo': () => ({ version: '0.9.0' }),
        'Camera.getPhoto': () => ({ path: photo }),
        'CapacitorHttp.get': ({ url }) => ({
          status: 200,
          data: url.includes('release.json') ? release : manifest,
        }),
        'CapacitorWechat.auth': ({ state }) => ({ code, state: foreignStates.pop() ?? state }),
        'CapacitorWechat.initialize': () => undefined,
        'CapacitorWechat.isInstalled': () => ({ installed: true }),
        'Device.getId': () => ({ identifier: BROWSER_DEVICE }),
        'Filesystem.getUri': ({ directory, path }) => ({ uri: `file:///${directory}/${path}` }),
        'JPush.checkPermissions': () => ({ permission: 'prompt' }),
        'LiveUpdate.getBlockedBundles': () => ({ bundleIds: [] }),
        'LiveUpdate.getDownloadedBundles': () => ({
          bundleIds: phone.asked('LiveUpdate.downloadBundle').map(({ bundleId }) => bundleId),
        }),
        'LiveUpdate.getVersionCode': () => ({ versionCode: '10011' }),
        'PackageSigner.isOurs': () => ({ ours: true }),
      });
      const latest = (name: string) => expect.poll(() => phone.asked(name).at(-1));
      /** Only Android phones have a back key. */
      const goBack = () =>
        android ? phone.tell('App', 'backButton') : button(page, '返回').last().click();

      await test.step('first start, with a newer version to install', async () => {
        await page.goto('/');
        await expect(button(page, '同意')).toBeVisible();
        // Stores refuse an app that looks around on the phone before.
        const waiting = ['Badge', 'CapacitorWechat', 'JPush'];
        expect(phone.unused()).toEqual(expect.arrayContaining(waiting));
        await button(page, '同意').click();
        if (android) {
          await answer(page, '是否立即升级', '确定');
          await latest('FileOpener.open').toMatchObject({ filePath: 'file:///CACHE/erp-app.apk' });
        } else {
          await context.route('https://erp.zivarovu.example/**', (route) => route.fulfill());
          const store = context.waitForEvent('page');
          await answer(page, '是否立即升级', '确定');
          await (await store).close();
        }
      });

      await test.step('sign-in', async () => {
        await field(page, '用户').fill(username);
        await field(page, '密码').fill(account.password);
        await button(page, '登录').click();
        await latest('JPush.setAlias').toMatchObject({ alias: username });
        await latest('Badge.set').toEqual({ count: 1 });
      });

      await test.step('a notification, tapped while the app was closed and while it runs', async () => {
        phone.stored.set('openedNotification', JSON.stringify(flow));
        await page.reload();
        await answer(page, '是否立即升级', '取消');
        await expect(page.locator('flow-frame ion-title')).toBeVisible();
        await goBack();
        await expect(page.locator('flow-frame')).toHaveCount(0);
        await phone.tell('JPush', 'notificationOpened', { rawData: { extra: flow } });
        await expect(page.locator('flow-frame ion-title')).toBeVisible();
      });

      await test.step('an attachment', async () => {
        await page.getByText('现场.mp4').click();
        const filePath = `file:///CACHE/opened/${flow.id}/现场.mp4`;
        await latest('FileOpener.open').toMatchObject({ filePath });
        const headers = { Authorization: expect.stringMatching(/^Bearer \w+$/) };
        expect(phone.asked('FileTransfer.downloadFile').at(-1)).toMatchObject({ headers });
        await goBack();
      });

      await test.step('camera and album', async () => {
        await tab(page, '我的').click();
        await page.getByText(`账号:${username}`).click();
        await page.getByText('头像', { exact: true }).click();
        for (const source of ['拍照', '从手机相册选择']) {
          const sent = page.waitForResponse('**/uploadHeadSculpture');
          await button(page, '更换头像').click();
          await button(page, source).click();
          expectMembers(await (await sent).json(), { result: 1 });
        }
        const photos = ['CAMERA', 'PHOTOS'].map((source) => ({ source, quality: 50 }));
        expect(phone.asked('Camera.getPhoto')).toMatchObject(photos);
        await goBack();
        await goBack();
      });

      await test.step('WeChat', async () => {
        await page.getByText('账号与安全').click();
        await button(page, '绑定微信').click();
        await expect(page.getByText('答复与请求不符')).toBeVisible();
        await button(page, '绑定微信').click();
        await answer(page, '微信绑定成功', '确定');
        await goBack();
      });

      await test.step('the ERP in a window across the phone', async () => {
        await tab(page, '首页').click();
        await button(page, 'ERP').click();
        await latest('InAppBrowser.openInWebView').toBeTruthy();
        await latest('ScreenOrientation.lock').toEqual({ orientation: 'landscape' });
        if (android) await phone.tell('InAppBrowser', 'browserClosed');
        else {
          const locks = () => phone.asked('ScreenOrientation.lock');
          const before = locks().length;
          await phone.tell('App', 'resume');
          await expect.poll(() => locks().slice(before)).toEqual([{ orientation: 'landscape' }]);
          await phone.tell('JPush', 'notificationOpened', { rawData: { extra: flow } });
          await expect(page.locator('flow-frame ion-title')).toBeVisible();
          await latest('InAppBrowser.close').toBeTruthy();
          await goBack();
        }
        await latest('ScreenOrientation.lock').toEqual({ orientation: 'portrait' });
      });

      await test.step('left with the keyboard open, back to new screen content', async () => {
        await phone.tell('Keyboard', 'keyboardDidShow');
        await expect(tab(page, '首页')).toBeHidden();
        await phone.tell('App', 'resume');
        await expect(tab(page, '首页')).toBeVisible();
        await latest('LiveUpdate.reload').toBeTruthy();
        const bundleId = release.release;
        const { checksum } = manifest;
        expect(phone.asked('LiveUpdate.downloadBundle')).toMatchObject([{ bundleId, checksum }]);
        expect(phone.asked('LiveUpdate.setNextBundle')).toEqual([{ bundleId }]);
      });

      await test.step('sign-out, which leaves no attachment on the phone', async () => {
        await tab(page, '我的').click();
        await page.getByText('设置', { exact: true }).click();
        await button(page, '退出').click();
        const opened = { directory: 'CACHE', path: 'opened', recursive: true };
        await latest('Filesystem.rmdir').toEqual(opened);
        await expect(button(page, '登录')).toBeVisible();
      });

      if (android) {
        await phone.tell('App', 'backButton');
        await phone.tell('App', 'backButton');
        await latest('App.exitApp').toBeTruthy();
      }
      // The console's one hears of the new content last.
      const without = ['CapacitorCookies', 'SystemBars', 'WebView'];
      await expect.poll(() => phone.unused().sort()).toEqual(without);
      expect(troubles).toEqual([]);
    });
  });
}
