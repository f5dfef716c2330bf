import { readFileSync } from 'node:fs';
import { expect, test, type Browser, type Page } from '@playwright/test';
import { DEFINITIONS } from '../dev-server/flows/definitions';
import type { Content } from '../dev-server/flows/flow';
import {
  answer,
  choose,
  chooseDate,
  chooseFlow,
  chooseRow,
  decide,
  deleteLine,
  footerButton,
  forward,
  heldFlow,
  lastRequest,
  openFlow,
  pendingFlows,
  startFlow,
  twoPhones,
} from './flow-steps';
import { expectMembers, freshAccount, poseOldBrowser, signIn } from './support';

interface Journey {
  name: string;
  /** How many fields are marked when the empty form is submitted. */
  missing: number;
  fill: () => Promise<void>;
  /** What the applicant changes once the flow was sent back. */
  correct: () => Promise<void>;
  /** Where the flow passes on from the applicant, and what the approver fills in there. */
  nodes: Record<string, (approver: Page) => Promise<void>>;
  /** What the server holds in the end. */
  held: Partial<Content>;
}

const nothing = async () => undefined;

const form = (page: Page) => page.locator('page-workflow-common');
const row = (page: Page, caption: string) => form(page).locator('flow-row', { hasText: caption });

async function arrive(page: Page) {
  const account = await freshAccount(page);
  await signIn(page, account);
  return account;
}

/** Takes a flow from the menu through everything that two people can do with it. */
async function carryThrough(browser: Browser, page: Page, journey: Journey) {
  const nodes = Object.keys(journey.nodes);
  const { applicant, approver, office } = await twoPhones(browser, page);
  const [asker, asked] = [approver.person.name, applicant.person.name];

  await test.step('started, filled in and saved', async () => {
    await startFlow(page, '人事流程', journey.name);
    if (journey.missing) {
      // What is missing shows, also in a form that was folded away.
      await form(page).getByRole('button', { name: '流程主表' }).click();
      await footerButton(page, '提交').click();
      await expect(form(page).locator('flow-row.error')).toHaveCount(journey.missing);
    }
    await journey.fill();
    // An impatient finger does not make two flows.
    await footerButton(page, '保存').dblclick();
    await expect(page.getByText('保存成功')).toBeVisible();
  });

  await test.step('found again and submitted', async () => {
    await openFlow(page, '申请人');
    await decide(page, '提交', '请审批');
  });

  await test.step('forwarded and answered', async () => {
    await openFlow(office, nodes[0]);
    await forward(office, asked, '数据准确吗？');
    await openFlow(page, nodes[0]);
    await expect(footerButton(page, '保存')).toHaveCount(0);
    await decide(page, '提交', '已核对');
  });

  await test.step('sent back and corrected', async () => {
    await openFlow(office, nodes[0]);
    await footerButton(office, '回退').click();
    await office.getByRole('button', { name: '确认' }).click();
    await expect(office.getByText('打回必须填写审批意见')).toBeVisible();
    await office.getByPlaceholder('审批意见').fill('请改正 a=1&b');
    await office.getByRole('button', { name: '确认' }).click();
    await expect(office.getByText('回退成功')).toBeVisible();
    await expect(form(office)).toHaveCount(0);
    await openFlow(page, '申请人');
    await journey.correct();
    await decide(page, '提交');
  });

  await test.step('approved to the end', async () => {
    for (const node of nodes) {
      await openFlow(office, node);
      await journey.nodes[node](office);
      await decide(office, '提交', '同意');
    }
    await openFlow(page, '已结束', '已关闭');
  });

  const history = [
    ['申请人', asked, '提交', '请审批'],
    [nodes[0], asker, '转发', '数据准确吗？'],
    [nodes[0], asked, '回复', '已核对'],
    [nodes[0], asker, '回退', '请改正 a=1&b'],
    ['申请人', asked, '提交', ''],
    ...nodes.map((node) => [node, asker, '批准', '同意']),
  ];
  await expect(form(page).locator('workflow-history li')).toHaveText(
    history.map((entry) => new RegExp(entry.map((text) => `：${text}`).join('[^]*') + '$')),
  );
  const { query } = await lastRequest(page, applicant, 'form/view');
  const { content, entries } = await heldFlow(page, query['w_flow_instance_id']);
  expect(entries.map((one) => [one.node, one.receiver.name, one.operation, one.opinion])).toEqual(
    history,
  );
  expectMembers(content, journey.held);
}

test('every flow of the menu opens its form, whose rows name columns of that flow', async ({
  page,
}) => {
  await arrive(page);
  await page.getByLabel('新建流程').click();
  for (const flow of DEFINITIONS) {
    if (!flow.menu) continue;
    await chooseFlow(page, flow.menu, flow.name);
    // Without a row in the routing table, only the frame comes.
    const form = footerButton(page, /./).or(page.locator('flow-frame flow-row'));
    await expect(form.first(), flow.name).toBeVisible();
    const named = await page
      .locator('flow-frame [column]')
      .evaluateAll((rows) => rows.map((each) => each.getAttribute('column')!));
    const columns = 'columns' in flow ? flow.columns : [];
    const unknown = named.filter((column) => !columns.includes(column));
    expect.soft(unknown, flow.name).toEqual([]);
    await page.locator('flow-frame').getByRole('button', { name: '返回', exact: true }).click();
    await expect(page.locator('flow-frame')).toHaveCount(0);
  }
});

test('leave over New Year charges working days only', async ({ browser, page }) => {
  await carryThrough(browser, page, {
    name: '请假申请',
    missing: 7,
    nodes: { 部门经理审批: nothing, 人力资源部备案: nothing },
    fill: async () => {
      await choose(page, '请假类型', '福利假 - 年假');
      await chooseDate(page, '开始日期', '2026-12-31');
      await choose(page, '开始时段', '上午');
      await chooseDate(page, '结束日期', '2027-01-04');
      await choose(page, '结束时段', '下午');
      await expect(row(page, '请假天数')).toHaveText(/2$/);
      await expect(row(page, '剩余年假')).toContainText('已用0天');
      await chooseRow(page, '工作代理人', '姓名', '李娜');
      await page.getByLabel('请假事由').fill('回老家');
    },
    correct: async () => {
      await choose(page, '结束时段', '上午');
      await expect(row(page, '请假天数')).toHaveText(/1.5$/);
    },
    held: {
      form: { LEAVE_TYPE: '20048|1', DAYS: 1.5, DIALOG_TEXT1: '1002' },
    },
  });
});

test('overtime is kept line by line', async ({ browser, page }) => {
  const editor = page.locator('page-subform-extrawork');
  const lines = form(page).locator('swipe-row');
  const save = editor.getByRole('button', { name: '保存' });
  const leave = editor.getByRole('button', { name: '返回' });
  await carryThrough(browser, page, {
    name: '加班申请',
    missing: 0,
    nodes: { 部门经理审批: nothing, 人力资源部备案: nothing },
    fill: async () => {
      const add = form(page).getByRole('button', { name: '新增' });
      // Nor does it make two lines.
      await add.dblclick();
      await save.click();
      await expect(editor.locator('flow-row.error')).toHaveText('加班事由');
      await editor.getByLabel('加班事由').fill('系统切换');
      await chooseDate(page, '开始时间', '2026-12-25T18:30:00');
      await expect(editor.getByText('2.5')).toBeVisible();
      await save.click();
      await expect(lines).toHaveText(/工作日加班.* 18:30 - 21:00.*系统切换.*2.5 小时/);

      await lines.click();
      await editor.getByLabel('加班事由').fill('别的');
      await leave.click();
      await answer(page, '当前信息未保存,是否放弃修改?', '继续');
      await leave.click();
      await answer(page, '当前信息未保存,是否放弃修改?', '放弃');
      await expect(lines).toContainText('系统切换');

      // A line counts once it is saved.
      await add.click();
      await leave.click();
      await expect(editor).toHaveCount(0);
      await expect(lines).toHaveCount(1);

      // The next line is made like the last one.
      await deleteLine(lines);
      await expect(form(page).getByText('还没有流程明细')).toBeVisible();
      await add.click();
      await editor.getByLabel('加班事由').fill('系统切换');
      await chooseDate(page, '开始时间', '2026-12-25T18:30:00');
      await save.click();
    },
    correct: async () => {
      await lines.click();
      await choose(page, '加班类型', '休息日加班');
      await save.click();
      await expect(lines).toContainText('休息日加班');
    },
    held: {
      lines: [
        {
          OVERTIMETYPE: '1',
          OVERTIMEBEGIN: '18:30',
          OVERTIMEALLTIME: 2.5,
          OVERTIMEREASON: '系统切换',
        },
      ],
    },
  });
});

test('a saved flow without lines can have new ones', async ({ page }) => {
  await arrive(page);
  await startFlow(page, '人事流程', '加班申请');
  await footerButton(page, '保存').click();
  await openFlow(page, '申请人');
  await form(page).getByRole('button', { name: '新增' }).dblclick();
  const editor = page.locator('page-subform-extrawork');
  await editor.getByLabel('加班事由').fill('系统切换');
  await editor.getByRole('button', { name: '保存' }).click();
  await expect(form(page).locator('swipe-row')).toHaveText(/工作日加班.*18:00 - 21:00.*3 小时/);
});

test('a reward', async ({ browser, page }) => {
  await carryThrough(browser, page, {
    name: '员工奖励申请',
    missing: 8,
    nodes: { 部门经理审批: nothing, 人力资源部审核: nothing },
    fill: async () => {
      await choose(page, '奖励类型', '奖励假');
      await chooseRow(page, '奖励对象', '部门', '财务部');
      await chooseDate(page, '开始日期', '2026-05-06');
      await choose(page, '开始时段', '下午');
      await chooseDate(page, '结束日期', '2026-05-08');
      await choose(page, '结束时段', '上午');
      await expect(row(page, '奖励天数')).toHaveText(/1$/);
      await page.getByLabel('奖励事由').fill('提前验收');
    },
    correct: () => page.getByText('公司内公示').click(),
    held: {
      form: { DIALOG_TEXT1: '1005', DAYS: 1, CHECKBOX1: true },
    },
  });
});

test('an employee picked for confirmation brings the particulars along', async ({
  browser,
  page,
}) => {
  await carryThrough(browser, page, {
    name: '员工转正申请',
    missing: 10,
    nodes: {
      部门经理考核: async (approver) => {
        await approver.getByLabel('工作质量（10分）').fill('8');
        await approver.getByLabel('责任心（10分）').fill('9.5');
        await expect(row(approver, '考核总分')).toHaveText(/17.5$/);
      },
      人力资源部审核: nothing,
    },
    fill: async () => {
      await chooseRow(page, '姓名', '事业部', '信息部');
      await expect(row(page, '职位')).toContainText('信息主管');
      await expect(row(page, '直接上级')).toContainText('林峰');
      await page.getByLabel('试用期工作总结').fill('完成机房搬迁');
    },
    correct: () => chooseRow(page, '入职指导人', '姓名', '李娜'),
    held: {
      form: {
        DIALOG_TEXT1: '孙浩',
        DIALOG_TEXT9: '1007',
        DIALOG_TEXT7: '李娜',
        DATE3: expect.stringMatching(/^\d{4}-\d\d-15$/),
        STATISTICS1: 17.5,
      },
    },
  });
});

test('a change of position keeps the ids behind the names', async ({ browser, page }) => {
  await carryThrough(browser, page, {
    name: '岗位异动申请',
    missing: 14,
    nodes: { 部门经理审批: nothing, 人力资源部审核: nothing, 总经理审批: nothing },
    fill: async () => {
      await chooseRow(page, '异动员工', '岗位', '物流主管');
      // Another employee, picked in another of the fields that belong together.
      await chooseRow(page, '原岗位', '姓名', '冯刚');
      await expect(row(page, '异动员工')).toContainText('冯刚');
      await chooseRow(page, '原部门经理', '姓名', '何梅');
      await chooseRow(page, '目标部门', '部门', '备件维修组');
      await chooseRow(page, '目标岗位', '岗位名称', '备件工程师');
      await chooseRow(page, '目标部门经理', '姓名', '何梅');
      await chooseRow(page, '异动后直接上级', '姓名', '何梅');
      await chooseDate(page, '生效日期');
      await page.getByLabel('异动原因').fill('业务需要');
    },
    correct: () => chooseRow(page, '目标岗位', '岗位名称', '调度专员'),
    held: {
      form: {
        DIALOG_TEXT1: '冯刚',
        DIALOG_TEXT2: '1011',
        TEXT11: '高级服务工程师',
        SELECT7: '备件维修组',
        TEXT15: '调度专员',
        DIALOG_TEXT27: '5019',
        DIALOG_TEXT26: '1013',
      },
    },
  });
});

test('a recruitment shows its reason to those who decide', async ({ browser, page }) => {
  await carryThrough(browser, page, {
    name: '招聘需求申请',
    missing: 5,
    nodes: {
      部门经理审批: (approver) =>
        expect(row(approver, '招聘原因')).toContainText('离职替换(上月离职)'),
      总经理审批: nothing,
      人力资源部安排招聘: async (approver) => {
        await chooseRow(approver, '招聘负责人', '姓名', '赵敏');
        await chooseDate(approver, '首轮面试时间', '2026-12-28T09:30:00');
      },
    },
    fill: async () => {
      await choose(page, '原因类别', '离职替换');
      await page.getByLabel('原因说明').fill('上月离职');
      await chooseRow(page, '招聘岗位', '岗位名称', '薪酬专员');
      await chooseDate(page, '期望到岗日期');
      await choose(page, '学历要求', '本科');
      await page.getByLabel('岗位职责').fill('核算薪酬');
    },
    correct: () => page.getByLabel('招聘人数').fill('2'),
    held: {
      form: {
        NUMBERBOX1: '2',
        DIALOG_TEXT7: '赵敏',
        DIALOG_TEXT8: '1006',
        TIME1: '2026-12-28 09:30:00',
      },
    },
  });
});

test('the attachments of a flow open in the app', async ({ page }) => {
  const account = await arrive(page);
  await pendingFlows(page, account, { key: 'process1000000', count: 2 });
  await page.getByRole('searchbox').fill('病假');
  await openFlow(page, '部门经理审批');
  // It is fetched in its user's name, whose token has expired meanwhile.
  const path = '/dive4/api/v1/workflow/downloadAttachFile';
  const { username } = account;
  await page.request.post('/control/faults', { data: { path, username, status: 401 } });
  const renewed = page.waitForResponse('**/refreshToken');
  await form(page).locator('workflow-attachment').getByText('就诊证明.txt').click();
  await renewed;
  const viewer = page.locator('page-webview');
  await expect(viewer.frameLocator('iframe').getByText('建议：休息半天')).toBeVisible();
  await viewer.getByRole('button', { name: '返回' }).click();
  await expect(viewer).toHaveCount(0);
  await expect(form(page)).toBeVisible();
});

/** A file with a page for each text, in a Chinese font that it doesn't bring, under a shadow too faint to be seen. */
function pdf(...texts: string[]) {
  const font = '/Type/Font/BaseFont/STSong-Light';
  const parts = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Kids[${texts.map((_, index) => `${6 + 2 * index} 0 R`).join(' ')}]/Count ${texts.length}
      /MediaBox[0 0 595 842]/Resources<</Font<</F 3 0 R>>
      /ExtGState<</Shadow<</SMask<</S/Luminosity/G 5 0 R>>>>>>>>>>`,
    `<<${font}/Subtype/Type0/Encoding/UniGB-UCS2-H/DescendantFonts[4 0 R]>>`,
    `<<${font}/Subtype/CIDFontType0/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 4>>>>`,
    '<</Subtype/Form/BBox[0 0 595 842]/Group<</S/Transparency>>/Length 16>>stream\n0 0 595 842 re f\nendstream',
    ...texts.flatMap((text, index) => {
      const drawn = `BT/F 40 Tf 60 700 Td<${Buffer.from(text, 'utf16le').swap16().toString('hex')}>Tj ET
        /Shadow gs 0 0 595 842 re f`;
      return [
        `<</Type/Page/Parent 2 0 R/Contents ${7 + 2 * index} 0 R>>`,
        `<</Length ${drawn.length}>>stream\n${drawn}\nendstream`,
      ];
    }),
  ].map((part, index) => `${index + 1} 0 obj\n${part}\nendobj\n`);
  return `%PDF-1.4\n${parts.join('')}trailer<</Root 1 0 R>>`;
}

test('a page that comes as a picture does nothing, a photograph fits, and a PDF shows all its pages on the oldest phones', async ({
  page,
}) => {
  await poseOldBrowser(page);
  const account = await arrive(page);
  const { username } = account;
  await pendingFlows(page, account, { key: 'process1000000', count: 1 });
  // The mark in the second name turns the writing round.
  const names = ['发票.png', '收据\u202e.jpg', '合同.pdf', '报价.docx'];
  const attachments = names.map((filename, id) => ({ n_inspect_attachment_id: id, filename }));
  await page.request.post('/control/faults', {
    data: { path: '/dive4/api/v1/workflow/query/inspectAttach', username, body: attachments },
  });
  let body = '<p>发票</p><script>document.body.textContent = localStorage.length</script>';
  let headers: Record<string, string> = { 'Content-Type': 'text/html;charset=utf-8' };
  await page.route('**/downloadAttachFile?*', (route) => route.fulfill({ body, headers }));
  await openFlow(page, '部门经理审批');
  await page.getByText('发票.png').click();
  const viewer = page.locator('page-webview');
  await expect(viewer.frameLocator('iframe').getByText('发票')).toBeVisible();
  await viewer.getByRole('button', { name: '返回' }).click();

  body = '<svg xmlns="http://www.w3.org/2000/svg" width="3000" height="4000" />';
  headers = { 'Content-Type': 'image/svg+xml', 'Content-Disposition': 'attachment' };
  await page.getByText('收据.jpg', { exact: true }).click();
  const picture = viewer.getByRole('button', { name: '收据.jpg', exact: true });
  for (const width of [390, 3000, 390]) {
    await expect.poll(async () => (await picture.boundingBox())?.width).toBe(width);
    await picture.click({ position: { x: 100, y: 100 } });
  }
  await viewer.getByRole('button', { name: '返回' }).click();
  await page.getByText('合同.pdf').click();

  const again = page.getByRole('button', { name: '重试' });
  await expect(again).toBeVisible();
  body = pdf('第一页', '第二页', '第三页');
  await page.route('**/pdf/worker-*.js', (route) => route.abort(), { times: 1 });
  const lost = page.waitForEvent('requestfailed', (request) => /worker-/.test(request.url()));
  await again.click();
  await lost;
  await again.click();
  for (const name of ['第1页，共3页', '第2页，共3页', '第3页，共3页']) {
    const sheet = page.getByRole('img', { name });
    await sheet.scrollIntoViewIfNeeded();
    const written = (canvas: HTMLCanvasElement) => {
      const { width, height } = canvas;
      const { data } = canvas.getContext('2d')!.getImageData(0, 0, width, height);
      return data[0] === 255 && data.some((value) => value < 99);
    };
    await expect.poll(() => sheet.locator('canvas').evaluate(written), name).toBe(true);
  }

  await viewer.getByRole('button', { name: '返回' }).click();
  body = '报价';
  await page.getByText('报价.docx').click();
  const saved = page.waitForEvent('download');
  await viewer.getByRole('button', { name: '下载' }).click();
  expect((await saved).suggestedFilename()).toBe('报价.docx');
  expect(readFileSync(await (await saved).path(), 'utf8')).toBe('报价');
});

test('a refused save keeps what was typed; a deleted flow is gone', async ({ page }) => {
  const account = await arrive(page);
  const reason = page.getByLabel('请假事由');
  const answerWith = (path: string, fault: object) =>
    page.request.post('/control/faults', {
      data: { path: `/dive4/api/v1/workflow/custom/${path}`, username: account.username, ...fault },
    });
  await startFlow(page, '人事流程', '请假申请');
  for (const field of ['开始日期', '结束日期']) await chooseDate(page, field, '2026-12-28');
  for (const field of ['开始时段', '结束时段']) await choose(page, field, '上午');
  await choose(page, '请假类型', '事病假 - 病假');
  await reason.fill('感冒');

  await answerWith('save', { body: { result: 0, message: '系统正在月结' } });
  await footerButton(page, '保存').click();
  await expect(page.getByText('系统正在月结')).toBeVisible();
  await expect(reason).toHaveValue('感冒');
  await footerButton(page, '删除').click();
  await answer(page, '您还没有保存，请先保存！', '确定');
  await answerWith('save', { patch: { result: 2, message: '年假将过期' } });
  await footerButton(page, '保存').click();
  await expect(page.getByText('保存成功，年假将过期')).toBeVisible();

  await openFlow(page, '申请人');
  await expect(reason).toHaveValue('感冒');
  await answerWith('delete', { status: 500 });
  await footerButton(page, '删除').click();
  await answer(page, '是否删除？', '确认');
  await answer(page, '出现错误，请重试', '确定');
  await footerButton(page, '删除').click();
  await answer(page, '是否删除？', '确认');
  await answer(page, '操作成功', '确定');
  await expect(page.getByText('没有流程')).toBeVisible();
});
