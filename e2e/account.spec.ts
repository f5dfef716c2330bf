/*
 * Works through what people can change about their own account in a browser: picture, bound
 * device, password, notifications and WeChat. Each test makes its own account with freshAccount,
 * so none depends on what another has changed. What the screen shows is compared with what the
 * server holds, read through the control routes, and the same routes plant faults for one path and
 * user name. A pose of the phone is set before signing in.
 */
import { copyFileSync, utimesSync } from 'node:fs';
import { expect, test, type Page } from '@playwright/test';
import type { PhonePose } from '../src/app/device/phone';
import { freshAccount, posePhone, signIn, smsCode, type TestAccount } from './support';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
/**
 * Ionic keeps the pages beneath the current one in the DOM, so without the visible filter a text
 * could match rows on several pages and Playwright would refuse to choose.
 */
const row = (page: Page, text: string) =>
  page.locator('ion-item').filter({ hasText: text, visible: true });
const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const leave = (page: Page, opened: string) =>
  page.locator(opened).getByRole('button', { name: '返回' }).click();
const toast = (page: Page, text: string) => page.locator('ion-toast').filter({ hasText: text });
const myAvatar = (page: Page) => page.locator('page-profile ion-avatar img');

/**
 * Reads the account afresh by its user name. The object that came in stays as it was when the
 * account was made.
 */
async function serverHolds(page: Page, { username }: TestAccount): Promise<TestAccount> {
  return (await page.request.get(`/control/accounts/${username}`)).json();
}

async function openAvatar(page: Page, account: TestAccount) {
  await signIn(page, account);
  await tab(page, '我的').click();
  await row(page, account.username).click();
  await row(page, '头像').click();
}

/** The me tab shows what the server keeps, and that is the given picture. */
async function expectAvatar(page: Page, account: TestAccount) {
  // Read once and not polled, so the upload must have finished before this is called.
  const { filename } = (await serverHolds(page, account)).person;
  await expect(myAvatar(page)).toHaveAttribute('src', new RegExp(`/user/img/${filename}$`));
  // An image that has not loaded has a natural width of 0, so this also catches a right address
  // with no picture behind it.
  await expect
    .poll(() => myAvatar(page).evaluate((image: HTMLImageElement) => image.naturalWidth))
    .toBe(90);
}

test('a new avatar shows in the me tab and stays', async ({ page }, info) => {
  const account = await freshAccount(page);
  await openAvatar(page, account);
  // The wait for the chooser starts before the click and is awaited after it, or the event could
  // pass unheard.
  const choose = async (file: string) => {
    const chooser = page.waitForEvent('filechooser');
    await button(page, '更换头像').click();
    await (await chooser).setFiles(file);
  };
  await choose('package.json');
  await expect(toast(page, '头像更新失败')).toBeVisible();
  // The token has expired. When the picture is sent once more, its file counts as changed.
  const picture = info.outputPath('mzone.png');
  // A copy, because its modification time is changed below and the asset must keep its own.
  copyFileSync('src/assets/system-icon/mzone.png', picture);
  const path = '/dive4/api/v1/system/uploadHeadSculpture';
  const { username } = account;
  await page.request.post('/control/faults', { data: { path, username, status: 401 } });
  // The refresh falls between the refused upload and its repetition, which is when the file has to
  // change. The second upload can't count on reading the file again.
  await page.route('**/refreshToken', (route) => {
    utimesSync(picture, 1, 1);
    return route.continue();
  });
  await choose(picture);
  await expect(page.getByRole('img', { name: '头像' })).toHaveAttribute('src', /\/user\/img\//);

  await leave(page, 'page-upload-img');
  await leave(page, 'page-my-detail');
  await expectAvatar(page, account);
  // After a reload nothing is left in the page's memory, so the picture has to come from the
  // server.
  await page.reload();
  await tab(page, '我的').click();
  await expectAvatar(page, account);
});

test('the phone takes the avatar from its photo library', async ({ page }) => {
  const answers = { 'camera.pick': '/assets/system-icon/mzone.png?1664' };
  await posePhone(page, { installed: true, android: true, answers });
  const account = await freshAccount(page);
  await openAvatar(page, account);
  // Only taking a photo is refused. The answer for picking one stays, so the second try can
  // succeed on the same page.
  await page.evaluate(() => {
    const { phonePose } = window as { phonePose?: PhonePose };
    phonePose!.answers!['camera.take'] = new Error('User denied access to camera');
  });
  await button(page, '更换头像').click();
  await button(page, '拍照').click();
  await expect(page.getByText('请在手机的设置中允许本应用使用相机和照片')).toBeVisible();
  await button(page, '更换头像').click();
  await button(page, '从手机相册选择').click();
  await expect(page.getByRole('img', { name: '头像' })).toHaveAttribute('src', /\/user\/img\//);
  await leave(page, 'page-upload-img');
  await leave(page, 'page-my-detail');
  await expectAvatar(page, account);
});

test('a device bound by SMS code may show the dynamic password', async ({ page }) => {
  const account = await freshAccount(page);
  await signIn(page, account);
  // Emptied after signing in, so that the session goes on from a device that is no longer bound.
  await page.request.patch(`/control/accounts/${account.username}`, { data: { devices: [] } });
  await tab(page, '首页').click();
  await button(page, '动态密码').click();
  await expect(page.getByText('非绑定设备，不能获取动态密码')).toBeVisible();
  await button(page, '确定').click();

  await tab(page, '我的').click();
  await row(page, '账号与安全').click();
  await row(page, '绑定该设备').click();
  await button(page, '发送到手机').click();
  await expect.poll(() => smsCode(page, account)).not.toBe('');
  await button(page, '确定').click();
  await expect(toast(page, '短信验证码不正确！')).toBeVisible();
  await page.getByLabel('校验码').fill(await smsCode(page, account));
  await button(page, '确定').click();
  await expect(page.getByText('设备绑定成功')).toBeVisible();
  await page.locator('ion-alert').getByRole('button', { name: '确定' }).click();
  await expect(row(page, '已绑定设备')).toBeVisible();

  await leave(page, 'page-secure');
  await tab(page, '首页').click();
  await button(page, '动态密码').click();
  await page.getByPlaceholder('请输入登录密码').fill(account.password);
  await button(page, '确认').click();
  await expect(page.locator('page-my-token')).toBeVisible();
});

test('a changed password is the one that signs in', async ({ page }) => {
  const account = await freshAccount(page);
  await signIn(page, account);
  await tab(page, '我的').click();
  await row(page, '账号与安全').click();
  await row(page, '修改密码').click();

  const change = async (old: string, fresh: string, again: string, answer: string) => {
    await page.getByLabel('旧密码').fill(old);
    await page.getByLabel('新密码', { exact: true }).fill(fresh);
    await page.getByLabel('新密码确认').fill(again);
    await button(page, '确定').click();
    await expect(toast(page, answer)).toBeVisible();
  };
  const fresh = 'neues99';
  // The three refusals come first, since the last change puts account.password out of date. The
  // password neues fails twice over: it has five characters and no digit.
  await change('falsch1', fresh, fresh, '旧密码不正确！');
  await change(account.password, fresh, 'neues98', '2次输入的密码不一致！');
  await change(account.password, 'neues', 'neues', '密码长度必须大于6位，必须含字母、数字！');
  await change(account.password, fresh, fresh, '密码修改成功');

  await leave(page, 'page-secure');
  await row(page, '设置').click();
  await button(page, '退出').click();
  // The account object still holds the old password, so the form is filled in by hand.
  await page.getByLabel('用户', { exact: true }).filter({ visible: true }).fill(account.username);
  await page.getByLabel('密码', { exact: true }).filter({ visible: true }).fill(fresh);
  await button(page, '登录').click();
  await expect(page.getByText('流程列表')).toBeVisible();
});

test('the notification switch shows what the server has accepted', async ({ page }) => {
  const account = await freshAccount(page);
  await signIn(page, account);
  const open = async () => {
    await tab(page, '我的').click();
    await row(page, '设置').click();
    await row(page, '新消息通知').click();
  };
  const path = '/dive4/api/v1/system/receive/message';
  const fault = (data: object) =>
    page.request.post('/control/faults', { data: { path, username: account.username, ...data } });
  const toggle = page.getByRole('switch');

  await open();
  await expect(toggle).toBeChecked();
  await toggle.click();
  await expect.poll(async () => (await serverHolds(page, account)).receive).toBe(0);
  await page.reload();
  await open();
  await expect(toggle).not.toBeChecked();

  // Here the refusal stands in the body of the answer, and it must turn the switch back as well.
  await fault({ body: { result: 0 } });
  await toggle.click();
  await expect(toast(page, '设置失败')).toBeVisible();
  await expect(toggle).not.toBeChecked();

  // The second change goes out before the first is answered, and only the first is accepted.
  await fault({ delay: 1500 });
  await fault({ status: 500 });
  await toggle.click();
  await toggle.click();
  // From off, the clicks ask for on and then off, so the switch shows off while the first request
  // waits its 1.5 seconds. The second fails with 500 and the first is accepted, so it ends on, and
  // the server holds 1.
  await expect(toggle).not.toBeChecked();
  await expect(toggle).toBeChecked();
  await page.reload();
  await open();
  await expect(toggle).toBeChecked();
  expect((await serverHolds(page, account)).receive).toBe(1);
});

test('WeChat is bound to the account', async ({ page }) => {
  const account = await freshAccount(page, { unionid: '' });
  // Fetched before the pose, which hands it to the app as WeChat's answer.
  const { code } = await (await page.request.post('/control/wechat-codes')).json();
  const answers = { 'wechat.installed': true, 'wechat.authorise': code };
  await posePhone(page, { installed: true, ios: true, answers });
  await signIn(page, account);
  await tab(page, '我的').click();
  await row(page, '账号与安全').click();
  await button(page, '绑定微信').click();
  await expect(page.getByText('微信绑定成功')).toBeVisible();
  await expect(page.getByText('已绑定微信')).toBeVisible();
});
