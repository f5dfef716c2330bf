import { expect, test, type Page } from '@playwright/test';
import type { WorkflowInList } from '../src/app/models/workflow';
import { answer, decide, footerButton, pendingFlows, startFlow } from './flow-steps';
import { fire, freshAccount, phoneCalls, posePhone, signIn, type TestAccount } from './support';

const rows = (page: Page) => page.locator('page-workflow-list .flow');
const inbox = (page: Page) => page.getByText('流程列表', { exact: true });
const list = (page: Page, name: string) => page.getByRole('tab', { name });
const search = (page: Page) => page.locator('list-search input');

/** The count that the app last set on its icon. */
const badge = async (page: Page) =>
  (await phoneCalls(page)).filter(({ name }) => name === 'badge.set').at(-1)?.args[0];

test('pages, searches and counts what waits', async ({ page }) => {
  const account = await freshAccount(page);
  const applicant = await freshAccount(page);
  const flows = await pendingFlows(page, account, { count: 45, applicant: applicant.username });
  await posePhone(page, { installed: true, android: true });
  await signIn(page, account);

  await expect(rows(page)).toHaveCount(20);
  await expect.poll(() => badge(page)).toBe(45);
  // What is only being typed searches nothing yet.
  await search(page).fill('没有这样的流程');
  for (const count of [40, 45]) {
    await rows(page).last().scrollIntoViewIfNeeded();
    await expect(rows(page)).toHaveCount(count);
  }
  expect(await badge(page)).toBe(45);
  await rows(page).nth(40).click();
  await page.getByRole('button', { name: '返回' }).filter({ visible: true }).last().click();
  await expect(rows(page).nth(40)).toBeInViewport();
  await expect(rows(page)).toHaveCount(45);

  const { title } = flows[7];
  const same = flows.filter((flow) => flow.title.includes(title)).length;
  await search(page).fill(title);
  await search(page).press('Enter');
  await expect(rows(page)).toHaveCount(same);
  await expect.poll(() => badge(page)).toBe(same);

  await list(page, '已关闭').click();
  await expect(search(page)).toHaveValue('');
  await search(page).fill('没有这样的流程');
  await search(page).press('Enter');
  await expect(page.getByText('没有符合条件的流程')).toBeVisible();
  await page.getByRole('button', { name: '清空' }).click();
  await expect(search(page)).toBeFocused();
  await expect(page.getByText('没有符合条件的流程')).toBeHidden();
  await list(page, '待处理').click();
  await expect(search(page)).toHaveValue(title);
  await search(page).focus();
  await page.getByRole('button', { name: '取消' }).click();
  await expect(rows(page)).toHaveCount(20);
  await rows(page).last().scrollIntoViewIfNeeded();
  await expect(rows(page)).toHaveCount(40);
});

test('offers no flow again that was just dealt with', async ({ page }) => {
  const account = await freshAccount(page);
  await pendingFlows(page, account, { key: 'process1000100', count: 3 });
  await signIn(page, account);
  const flows = rows(page);
  await flows.first().click();
  await expect(footerButton(page, '提交')).toBeVisible();
  const { username } = account;
  const path = '/dive4/api/v1/workflow/pending/list';
  await page.request.post('/control/faults', { data: { path, username, times: 2, delay: 3000 } });
  await decide(page, '提交');
  // Nor after a look at the next one.
  await flows.nth(1).click();
  await page.locator('flow-frame back-arrow').click();
  await expect(page.locator('flow-frame')).toHaveCount(0);
  await expect(flows.first()).toBeDisabled();
  await expect(flows).toHaveCount(2);
  await expect(flows.first()).toBeEnabled();
});

test('goes on where the server refuses to count', async ({ page }) => {
  const account = await freshAccount(page);
  const { username: applicant } = await freshAccount(page);
  await pendingFlows(page, account, { count: 45, applicant });
  await posePhone(page, { installed: true, android: true });
  await page.route(/getCount=1/, (route) => route.fulfill({ json: { result: 0 } }));
  await signIn(page, account);
  for (const count of [20, 40, 45]) {
    await expect(rows(page)).toHaveCount(count);
    await rows(page).last().scrollIntoViewIfNeeded();
  }
  // The last page needs no counting.
  await expect.poll(() => badge(page)).toBe(45);
});

test('says why flows did not come, and asks again', async ({ page }) => {
  const account = await freshAccount(page);
  const { username: applicant } = await freshAccount(page);
  await pendingFlows(page, account, { count: 21, applicant });
  const fail = (path: string) =>
    page.request.post('/control/faults', {
      data: { path: `/dive4/api/v1/workflow/${path}`, username: account.username, status: 500 },
    });
  const again = page.getByRole('button', { name: '重试' });

  await fail('pending/list');
  await signIn(page, account);
  const counted = page.waitForResponse(/getCount=1/);
  await again.click();
  await counted;
  await fail('pending/list');
  await rows(page).last().scrollIntoViewIfNeeded();
  await again.click();
  await expect(rows(page)).toHaveCount(21);

  await fail('list');
  await page.getByLabel('新建流程').click();
  await again.click();
  await expect(page.getByRole('button', { name: '人事流程' })).toBeVisible();
});

test.describe('a token that expires', () => {
  const expire = (page: Page, { username }: TestAccount, tokens: object) =>
    page.request.post(`/control/accounts/${username}/tokens`, { data: tokens });

  test('is renewed once for all who need it, and nobody notices', async ({ page }) => {
    const account = await freshAccount(page);
    await pendingFlows(page, account, { count: 3 });
    await signIn(page, account);
    await expect(rows(page)).toHaveCount(3);

    await expire(page, account, { access: 'expire' });
    const path = '/dive4/api/v1/system/refreshToken';
    const slow = { path, username: account.username, delay: 300 };
    await page.request.post('/control/faults', { data: slow });
    await pendingFlows(page, account, { count: 1 });
    // The home tab asks for its tiles while the inbox has not got its answer yet.
    await list(page, '已处理').click();
    await page.getByRole('tab', { name: '首页' }).click();
    await page.getByRole('tab', { name: '流程管理' }).click();
    await list(page, '待处理').click();
    await expect(rows(page)).toHaveCount(4);
    const held = await page.request.get(`/control/accounts/${account.username}`);
    expect((await held.json()).renewals).toBe(1);
  });

  test('and cannot be renewed ends the sign-in with a reason', async ({ page }) => {
    const account = await freshAccount(page);
    await signIn(page, account);
    await expect(page.getByText('没有流程')).toBeVisible();
    await expire(page, account, { access: 'expire', refresh: 'revoke' });
    await list(page, '已关闭').click();
    // It goes by itself.
    await expect(page.locator('ion-toast')).toBeVisible();
    await expect(page.getByRole('button', { name: '登录', exact: true })).toBeVisible();
  });
});

test.describe('an opened notification', () => {
  test.beforeEach(({ page }) => posePhone(page, { installed: true, android: true }));

  /** The screen that shows a flow has its title or its name on top. */
  const shown = (page: Page, flow: WorkflowInList) =>
    page
      .locator('flow-frame ion-title')
      .filter({ hasText: new RegExp(`${flow.title}|${flow.name}`) });

  test('leads to its flow from anywhere', async ({ page }) => {
    const account = await freshAccount(page);
    const [first, second] = await pendingFlows(page, account, { count: 2, key: 'process1000000' });
    await signIn(page, account);
    await expect(rows(page)).toHaveCount(2);

    // From the inbox itself, then from a flow above it, then from another tab.
    await fire(page, 'pushOpened', { extras: first });
    await expect(shown(page, first)).toBeVisible();
    await fire(page, 'pushOpened', { extras: second });
    await expect(shown(page, second)).toBeVisible();
    await page.getByRole('button', { name: '返回' }).filter({ visible: true }).last().click();
    await expect(inbox(page)).toBeVisible();
    await page.getByRole('tab', { name: '我的' }).click();
    await fire(page, 'pushOpened', { extras: first });
    await expect(shown(page, first)).toBeVisible();
  });

  test('takes nothing unsaved away, and no dialog along', async ({ page }) => {
    const account = await freshAccount(page);
    const [first, second] = await pendingFlows(page, account, { count: 2, key: 'process1000000' });
    await signIn(page, account);
    await startFlow(page, '人事流程', '加班申请');
    await page.getByRole('button', { name: '新增' }).click();
    const reason = page.getByLabel('加班事由');
    await reason.fill('系统切换');
    await fire(page, 'pushOpened', { extras: first });
    await answer(page, '当前信息未保存,是否放弃修改?', '继续');
    await expect(reason).toHaveValue('系统切换');
    await fire(page, 'pushOpened', { extras: first });
    await answer(page, '当前信息未保存,是否放弃修改?', '放弃');
    await expect(shown(page, first)).toBeVisible();

    // An opinion on one flow must not decide on the next.
    await footerButton(page, '提交').click();
    await expect(page.getByPlaceholder('审批意见')).toBeVisible();
    await fire(page, 'pushOpened', { extras: second });
    await expect(page.getByPlaceholder('审批意见')).toHaveCount(0);
    await expect(shown(page, second)).toBeVisible();
  });

  for (const [where, approved] of Object.entries({
    'one page back': { id: 16 },
    'to the inbox': { key: 'process1000000' },
  })) {
    test(`opens when an approval has ended that leads ${where}`, async ({ page }) => {
      const account = await freshAccount(page);
      const [flow] = await pendingFlows(page, account, approved);
      const [next] = await pendingFlows(page, account, { key: 'process1000220' });
      await signIn(page, account);
      await page.getByText(flow.title).click();
      let release = () => {};
      const released = new Promise<void>((resolve) => (release = resolve));
      await page.route(/submit/i, async (route) => {
        await released;
        await route.continue();
      });
      await footerButton(page, /^(批准|提交)$/).click();
      await answer(page, '审批', '确认');
      await expect(page.locator('ion-loading')).toBeVisible();
      await fire(page, 'pushOpened', { extras: next });
      release();
      await expect(shown(page, next)).toBeVisible();
      await expect(page.locator('workflow-history li').first()).toBeVisible();
      await expect(shown(page, next)).toBeVisible();
    });
  }

  test('asks for a line that is being typed over its form', async ({ page }) => {
    const account = await freshAccount(page);
    const [flow] = await pendingFlows(page, account, { key: 'process1000000' });
    await signIn(page, account);
    await startFlow(page, '财务流程', '公摊及分摊费用付款申请');
    await page.getByRole('button', { name: '增加' }).click();
    const amount = page.getByLabel('费用金额');
    await amount.fill('99.9');
    for (const choice of ['继续', '放弃']) {
      await expect(amount).toHaveValue(/99\.9/);
      await fire(page, 'pushOpened', { extras: flow });
      await answer(page, '当前信息未保存,是否放弃修改?', choice);
    }
    await expect(shown(page, flow)).toBeVisible();
  });

  test('of a flow waits for the inbox where the tickets show first', async ({ page }) => {
    const account = await freshAccount(page);
    const [flow] = await pendingFlows(page, account, { key: 'process1000000' });
    await signIn(page, account);
    await page.getByRole('tab', { name: '工单' }).click();
    const tickets = page.getByRole('tab', { name: '我的工单' });
    await expect(tickets).toBeVisible();
    const form = { id: '', title: 'CLUB', taskid: '0', status: 'new' };
    await fire(page, 'openPage', { name: 'clubAppPage', inputs: form });
    await page.getByLabel('活动内容').click();
    await page.getByLabel('活动内容').fill('春游');
    await fire(page, 'pushOpened', { extras: flow });
    await answer(page, '当前信息未保存,是否放弃修改?', '继续');
    await fire(page, 'backKey');
    await answer(page, '当前信息未保存,是否放弃修改?', '放弃');
    await expect(tickets).toBeVisible();
    await page.getByRole('tab', { name: '流程管理' }).click();
    await expect(shown(page, flow)).toBeVisible();
  });

  test('waits for the sign-in, also when the server has ended the one before', async ({ page }) => {
    const account = await freshAccount(page);
    const [flow, next] = await pendingFlows(page, account, { key: 'process1000000', count: 2 });
    await signIn(page, account);
    await expect(rows(page)).toHaveCount(2);
    const enter = page.getByRole('button', { name: '登录', exact: true });
    const field = (label: string) =>
      page.locator('section:not([inert])').getByLabel(label, { exact: true });
    const signInAgain = async () => {
      await field('用户').fill(account.username);
      await field('密码').fill(account.password);
      await enter.click();
    };
    await page.getByRole('tab', { name: '我的' }).click();
    await page.getByText('设置', { exact: true }).click();
    await page.getByRole('button', { name: '退出' }).click();
    await expect(enter).toBeVisible();
    await fire(page, 'pushOpened', { extras: flow });
    await signInAgain();
    await expect(shown(page, flow)).toBeVisible();

    await page.request.post(`/control/accounts/${account.username}/tokens`, {
      data: { access: 'expire', refresh: 'revoke' },
    });
    await fire(page, 'pushOpened', { extras: next });
    await expect(enter).toBeVisible();
    await signInAgain();
    await expect(shown(page, next)).toBeVisible();
  });
});

test('the alias and the count on the icon follow the sign-in', async ({ page }) => {
  await posePhone(page, { installed: true, android: true });
  const account = await freshAccount(page);
  await pendingFlows(page, account, { count: 2 });
  await signIn(page, account);
  await expect.poll(() => badge(page)).toBe(2);
  const aliases = async () =>
    (await phoneCalls(page))
      .filter(({ name }) => /alias/i.test(name))
      .map(({ name, args }) => [name, ...args]);
  const set = ['push.setAlias', { sequence: 0, alias: account.username }];
  await expect.poll(aliases).toEqual([set]);

  await fire(page, 'pushReceived', { extras: { badge: '5' } });
  await expect.poll(() => badge(page)).toBe(5);
  await page.getByRole('tab', { name: '我的' }).click();
  await page.getByText('设置', { exact: true }).click();
  await page.getByRole('button', { name: '退出' }).click();
  await expect.poll(() => badge(page)).toBe(0);
  await expect.poll(aliases).toEqual([set, ['push.deleteAlias', { sequence: 1 }]]);
});
