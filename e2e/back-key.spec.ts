import { expect, test, type Page } from '@playwright/test';
import {
  answer,
  choose,
  chooseDate,
  footerButton,
  openFlow,
  startFlow,
  swipeBack,
} from './flow-steps';
import { fire, freshAccount, openApp, posePhone, signIn } from './support';

const question = (page: Page) => page.getByRole('alertdialog');

test('the back key takes away one thing at a time, and nothing typed', async ({ page }) => {
  await posePhone(page, {});
  await signIn(page, await freshAccount(page));
  await startFlow(page, '人事流程', '员工奖励申请');
  const reason = page.getByLabel('奖励事由');
  await reason.fill('提前验收');

  await page.locator('flow-row').getByText('奖励类型').click();
  await expect(question(page)).toBeVisible();
  await fire(page, 'backKey');
  await expect(question(page)).toHaveCount(0);

  const people = page.locator('page-dialog-selector');
  const filters = people.locator('filter-menu');
  await page.getByLabel('奖励对象', { exact: true }).click();
  await people.getByRole('button', { name: '筛选' }).click();
  await expect(filters).toHaveClass(/open/);
  await fire(page, 'backKey');
  await expect(filters).not.toHaveClass(/open/);
  await expect(people).toBeVisible();
  await fire(page, 'backKey');
  await expect(people).toHaveCount(0);

  await expect(reason).toHaveValue('提前验收');
  await fire(page, 'backKey');
  await question(page).getByRole('button', { name: '放弃' }).click();
  await expect(reason).toHaveCount(0);
  await expect(page.getByText('再按一次退出应用')).toHaveCount(0);
});

test('the way back of a browser or a host does the same, and only the first page is left for good', async ({
  page,
}) => {
  const account = await freshAccount(page);
  const started = await page.request.post(`/control/accounts/${account.username}/sessions`);
  const { sessionId } = await started.json();
  await signIn(page, account);
  for (const address of ['/', `/apps/rodeze/?sessionid=${sessionId}`, `/?unid=${account.unid}`]) {
    await page.goto('about:blank');
    await page.goto(address);
    await startFlow(page, '人事流程', '员工奖励申请');
    const reason = page.getByLabel('奖励事由');
    await reason.fill('提前验收');
    await page.locator('flow-row').getByText('奖励类型').click();
    await expect(question(page)).toBeVisible();
    await page.goBack();
    await expect(question(page)).toHaveCount(0);
    await page.goBack();
    await answer(page, '当前信息未保存', '放弃');
    await expect(reason).toHaveCount(0);
    await page.goBack();
    await expect(page.locator('page-workflow-menu')).toHaveCount(0);
    await page.goBack();
    await expect(page.getByText('再按一次退出应用')).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL('about:blank');
  }
});

test('what is looked up over a form is left page by page, and asks for what was typed there', async ({
  page,
}) => {
  await posePhone(page, {});
  const account = await freshAccount(page);
  await signIn(page, account);
  await startFlow(page, '人事流程', '请假申请');
  for (const field of ['开始日期', '结束日期']) await chooseDate(page, field, '2026-12-28');
  for (const field of ['开始时段', '结束时段']) await choose(page, field, '上午');
  await choose(page, '请假类型', '事病假 - 病假');
  const reason = page.getByLabel('请假事由');
  await reason.fill('感冒');
  const path = '/dive4/api/v1/workflow/custom/save';
  await page.request.post('/control/faults', {
    data: { path, username: account.username, text: '' },
  });
  await footerButton(page, '保存').click();
  await expect(page.getByText('服务器返回异常，请稍后重试')).toBeVisible();
  await footerButton(page, '保存').click();
  await answer(page, '可能已经成功', '查看');

  const over = page.locator('stack-over');
  await over.getByLabel('新建流程').click();
  await over.getByRole('button', { name: '员工奖励申请' }).click();
  await over.getByLabel('奖励事由').fill('提前验收');
  await fire(page, 'backKey');
  await answer(page, '当前信息未保存', '放弃');
  await expect(over.getByLabel('奖励事由')).toHaveCount(0);
  await fire(page, 'backKey');
  await expect(over.locator('page-workflow-menu')).toHaveCount(0);
  await expect(over).toBeVisible();
  await fire(page, 'backKey');
  await expect(over).toHaveCount(0);
  await expect(reason).toHaveValue('感冒');
});

test('a page whose arrow has a way of its own is left that way', async ({ page }) => {
  await posePhone(page, {});
  await signIn(page, await freshAccount(page));
  await expect(page.getByText('流程列表')).toBeVisible();
  await fire(page, 'openPage', { name: 'PrivacyPage', inputs: { showDetail: '0' } });
  await page.getByRole('button', { name: '《隐私政策》' }).click();
  await expect(page.getByRole('heading', { name: 'ZivarOVU隐私政策' })).toBeVisible();
  await fire(page, 'backKey');
  await expect(page.getByRole('heading', { name: '温馨提示' })).toBeVisible();
  await fire(page, 'backKey');
  await expect(page.getByRole('heading', { name: '温馨提示' })).toHaveCount(0);
});

test('leads from the registration to the sign-in, not out of the app', async ({ page }) => {
  await posePhone(page, {});
  await openApp(page);
  await page.getByRole('button', { name: '新用户注册' }).click();
  await expect(page.getByRole('button', { name: '注册', exact: true })).toBeVisible();
  await fire(page, 'backKey');
  await expect(page.getByRole('button', { name: '登录', exact: true })).toBeVisible();
  await expect(page.getByText('再按一次退出应用')).toHaveCount(0);
});

test('a forced upgrade stays, whatever key is pressed', async ({ page }) => {
  await posePhone(page, {
    installed: true,
    android: true,
    answers: { 'device.appVersion': '0.9.0' },
  });
  await page.route('**/user/version', async (route) => {
    const rows = (await (await route.fetch()).json()) as { name: string }[];
    const forced = rows.map((row) => (row.name === 'must_update' ? { ...row, value: '1' } : row));
    await route.fulfill({ json: forced });
  });
  await signIn(page, await freshAccount(page));
  await expect(question(page)).toContainText('请立即升级');
  await fire(page, 'backKey');
  await fire(page, 'backKey');
  await expect(question(page)).toContainText('请立即升级');
});

test('an opinion is still there after a tap beside it, a refusal and a failure', async ({
  page,
}) => {
  await posePhone(page, {});
  const account = await freshAccount(page);
  const data = { key: 'process1000000', count: 1 };
  await page.request.post(`/control/accounts/${account.username}/flows`, { data });
  await signIn(page, account);
  await openFlow(page, '部门经理审批');
  const opinion = page.getByPlaceholder('审批意见');
  const submit = (fault: object) =>
    page.request.post('/control/faults', {
      data: {
        path: '/dive4/api/v1/workflow/custom/submit',
        username: account.username,
        ...fault,
      },
    });

  await footerButton(page, '回退').click();
  await question(page).getByRole('button', { name: '确认' }).click();
  await expect(question(page)).toContainText('打回必须填写审批意见');
  await opinion.fill('请附病假证明');
  await page.touchscreen.tap(195, 60);
  await expect(opinion).toHaveValue('请附病假证明');
  await fire(page, 'backKey');
  await expect(opinion).toHaveCount(0);

  for (const fault of [{ body: { result: 0, message: '系统正在月结' } }, { status: 500 }]) {
    await submit(fault);
    await footerButton(page, '回退').click();
    await expect(opinion).toHaveValue('请附病假证明');
    await question(page).getByRole('button', { name: '确认' }).click();
    await expect(question(page)).toHaveCount(0);
    await expect(page.locator('ion-toast').last()).toBeVisible();
  }

  // While a request runs, the key has nothing to do.
  await submit({ delay: 1500 });
  await footerButton(page, '回退').click();
  await question(page).getByRole('button', { name: '确认' }).click();
  await expect(page.locator('ion-loading')).toBeVisible();
  await fire(page, 'backKey');
  await expect(page.locator('flow-frame')).toBeVisible();
  await expect(page.locator('flow-frame')).toHaveCount(0);
});

test('a swipe from the edge leaves a form as long as nothing would be lost', async ({ page }) => {
  await posePhone(page, { installed: true, ios: true });
  await signIn(page, await freshAccount(page));
  await page.route(/workflow\/tour\//, async (route) => {
    // A finger is on the screen before the record has come.
    await page.locator('flow-frame ion-content').tap();
    await route.continue();
  });
  await startFlow(page, '行政流程', '差旅申请');
  const form = page.locator('flow-frame');
  const reason = page.getByLabel('事由', { exact: true });
  await reason.tap();
  await page.keyboard.type('交流方案');
  await swipeBack(page);
  await expect(reason).toHaveValue('交流方案');
  await reason.fill('');
  await swipeBack(page);
  await expect(form).toHaveCount(0);
});

const halfFilled = {
  form: { flow: ['人事流程', '员工奖励申请'], editor: undefined, field: '奖励事由' },
  'line over a form': {
    flow: ['财务流程', '公摊及分摊费用付款申请'],
    editor: '增加',
    field: '备注',
  },
};
for (const [what, { flow, editor, field }] of Object.entries(halfFilled)) {
  test(`a browser asks before it loads a half-filled ${what} anew`, async ({ page }) => {
    await signIn(page, await freshAccount(page));
    await startFlow(page, flow[0], flow[1]);
    if (editor) await page.getByRole('button', { name: editor }).click();
    const reason = page.getByLabel(field).last();
    await reason.click();
    await reason.fill('提前验收');
    const asked = page.waitForEvent('dialog');
    await page.evaluate(() => void setTimeout(() => location.reload()));
    const question = await asked;
    expect(question.type()).toBe('beforeunload');
    await question.dismiss();
    await expect(reason).toHaveValue('提前验收');
  });
}
