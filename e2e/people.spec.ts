/*
 * Plays personnel flows from request to end: the entry of new, returning and already recorded
 * employees, the renewal of contracts and the payment for training. A test takes an applicant and
 * an approver, starts a flow on the page or has the server make one, and lets whoever is due open
 * and decide it. `fillInJob` and `prepareFirstDay` carry the stretch that a new and a returning
 * employee share. Account names and ID numbers that must not collide are drawn at random, and the
 * result is looked up in the flow, the account or a following request.
 */
import { expect, test, type Page } from '@playwright/test';
import type { FormerEmployee } from '../dev-server/company/former-employees';
import type { FlowPost } from '../dev-server/flows/engine';
import {
  answer,
  approve,
  choose,
  chooseDate,
  chooseRow,
  closeAlert,
  decide,
  footerButton,
  forward,
  heldFlow,
  lastRequest,
  openFlow,
  pendingFlows,
  pick,
  row,
  startFlow,
  twoPeople,
} from './flow-steps';
import { expectMembers, openApp, signIn, smsCode, type TestAccount } from './support';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Digits that no other test uses. */
const unique = (length: number) =>
  String(Math.random())
    .slice(2, 2 + length)
    .padEnd(length, '0');
/**
 * Eighteen characters: fourteen fixed ones and four from `unique`. That cuts the leading `0.` from
 * a random number and fills up with zeros, so 0.25 gives 2500. The fixed part contains 19930615,
 * the birthday that the first test enters.
 */
const newNumber = () => `31010419930615${unique(4)}`;

/** Chooses a row of the page that an input opens; a search narrows it first. */
async function pickFor(page: Page, caption: string, list: string, name: string, search = '') {
  await page.getByLabel(caption, { exact: true }).click();
  await pick(page, `page-${list}`, name, search);
}

/** Where, as what and under whom somebody is to work. */
async function fillInJob(page: Page) {
  // The department depends on the division: it cannot be chosen before one, and a change of
  // division empties it. That is why 华南销售组 is picked only to be lost, and 远程支持组 after it.
  await page.getByLabel('所在部门').click();
  await closeAlert(page, '请先选择事业部!');
  await pickFor(page, '所在公司', 'company-select', '紫云瓦科技（上海）有限公司');
  await pickFor(page, '所在事业部', 'company-select', '销售部');
  await pickFor(page, '所在部门', 'company-select', '华南销售组');
  await pickFor(page, '所在事业部', 'company-select', '技术服务部');
  await expect(page.getByLabel('所在部门')).toHaveText('请选择');
  await pickFor(page, '所在部门', 'company-select', '远程支持组');
  await pickFor(page, '岗位', 'position-select', '服务工程师', '服务');
  await pickFor(page, '上级经理', 'manager-select', '何梅');
  await choose(page, '汇报关系', '直接汇报');
  await choose(page, '邮件组', '技术服务');
  await choose(page, '员工雇佣性质', '劳务人员');
  await chooseDate(page, '入职日期', '2027-01-04');
  await choose(page, '电脑设备', '标准办公型笔记本');
}

/** Everything that follows once the applicant has submitted. */
async function prepareFirstDay(page: Page, account: string) {
  // The caller has signed the approver in. Five nodes follow one another, and each is approved
  // before the next is opened.
  await openFlow(page, '部门经理审批');
  await expect(page.locator('flow-group input, flow-group textarea')).toHaveCount(0);
  await approve(page);
  await openFlow(page, '人力资源部审核');
  // Approving and forwarding are both tried with a field of theirs still empty: after the alert,
  // that field has to be in view.
  await footerButton(page, '批准').click();
  await closeAlert(page, '请填写手机通讯费试用期标准');
  await expect(page.getByLabel('手机通讯费试用期标准')).toBeInViewport();
  await footerButton(page, '转发').click();
  await closeAlert(page, '请选择转发人员');
  await expect(page.getByLabel('人员名称')).toBeInViewport();
  await page.getByLabel('手机通讯费试用期标准').fill('100');
  await page.getByLabel('手机通讯费转正后标准').fill('200');
  await page.getByLabel('车辆运行费试用期标准').fill('0');
  // The allowance is taken as text: 0 and 0元 both pass.
  await page.getByLabel('车辆运行费转正后标准').fill('0元');
  await page.getByLabel('员工餐补标准').fill('20');
  await chooseDate(page, '转正日期', '2027-07-04');
  await approve(page);
  await openFlow(page, '行政准备');
  await page.getByLabel('其他设备').fill('工具箱');
  await approve(page);
  await openFlow(page, 'IT开通账号');
  await page.getByLabel('移动令牌条形码标号').fill('T-77');
  // An account that exists is reported as taken; the name made by the test is free.
  await page.getByLabel('ERP账号', { exact: true }).fill('hemei');
  await button(page, '验证ERP账号').click();
  await closeAlert(page, '验证信息：该账号已存在');
  await page.getByLabel('ERP账号', { exact: true }).fill(account);
  await button(page, '验证ERP账号').click();
  await closeAlert(page, '该账号可以使用');
  await page.getByLabel('工作邮箱', { exact: true }).fill(`${account}@zivarovu.example`);
  await button(page, '验证工作邮箱').click();
  // The mailbox is reported as not opened, yet the node can be approved: the check informs and
  // does not block.
  await closeAlert(page, '邮箱不存在或后台出错,信息为：该邮箱尚未开通');
  await page.getByRole('switch', { name: '是否有ERP账号' }).click();
  await approve(page);
  await openFlow(page, '财务部备案');
  // Set by the switch at the node before, and read here at the next one.
  await expect(row(page, '是否有ERP账号')).toContainText('是');
  await approve(page);
}

test('a new colleague is brought into the company, registers and asks for leave', async ({
  page,
}) => {
  const { approver } = await twoPeople(page);
  const account = `xinren${unique(6)}`;
  const street = `新园路${unique(5)}号`;
  await startFlow(page, '人事流程', '员工入职流程');
  await page.getByLabel('姓', { exact: true }).fill('柳');
  await page.getByLabel('名', { exact: true }).fill('青青');

  await test.step('the ID number is checked', async () => {
    // This number belongs to somebody still employed, and the check refuses it. The second one is
    // new, and the status turns to 新入职.
    await page.getByLabel('身份证号').fill('310101199003151010');
    await button(page, '验证身份证').click();
    await closeAlert(page, '此身份证对应一个在职人员');
    await page.getByLabel('身份证号').fill(newNumber());
    await button(page, '验证身份证').click();
    await closeAlert(page, '验证通过!');
    await expect(row(page, '状态')).toContainText('新入职');
  });

  await test.step('an address that is missing is added', async () => {
    await page.getByLabel('家庭住址').click();
    await button(page, '新增').click();
    await pickFor(page, '所在省', 'region-select', '浙江省');
    await pickFor(page, '所在市', 'city-select', '宁波市');
    await pickFor(page, '区/县', 'county-select', '高新区');
    // The same province again keeps the county; another province, below, empties the city. A save
    // without a county is then refused.
    await pickFor(page, '所在省', 'region-select', '浙江省');
    await expect(page.getByLabel('区/县')).toHaveText('高新区');
    await pickFor(page, '所在省', 'region-select', '海南省', '海南');
    await expect(page.getByLabel('所在市')).toHaveText('请选择');
    await pickFor(page, '所在市', 'city-select', '三亚市');
    await page.getByLabel('街道').fill(street);
    // The entry form underneath has a 保存 of its own; that of the address page on top comes last.
    await button(page, '保存').last().click();
    await closeAlert(page, '请选择省、市和区/县');
    await pickFor(page, '区/县', 'county-select', '市辖区');
    await button(page, '保存').last().click();
    await expect(page.locator('page-area')).toHaveCount(0);
    const addresses = page.locator('page-work-adree-select');
    await addresses.getByRole('radio', { name: street }).click();
    await button(page, '确认').click();
    await expect(page.getByLabel('家庭住址')).toHaveText(`海南省三亚市市辖区${street}`);
  });

  await choose(page, '性别', '女');
  await chooseDate(page, '生日', '1993-06-15');
  await page.getByLabel('手机1').fill(`186${unique(8)}`);
  await page.getByLabel('英文名').fill('Qing');
  await fillInJob(page);
  // Even saving, without submitting, is refused as long as the work address is missing.
  await footerButton(page, '保存').click();
  await closeAlert(page, '请选择工作地址');
  await pickFor(page, '工作地址', 'work-adree-select', '张江路1000号', '张江路');
  await footerButton(page, '保存').click();
  await closeAlert(page, '保存成功');
  await footerButton(page, '提交').click();
  await closeAlert(page, '提交成功');

  await signIn(page, approver);
  await prepareFirstDay(page, account);

  await test.step('who was brought in works here', async () => {
    // The account was made by the flow and not by `freshAccount`, so its name is all there is to
    // look the message up by.
    const colleague = { username: account } as TestAccount;
    const password = 'zivar2022';
    // Registering and signing in have fields with the same labels; the section out of use is
    // `inert` and is left out.
    const field = (label: string) =>
      page.locator('section:not([inert])').getByLabel(label, { exact: true });
    await openApp(page);
    await button(page, '新用户注册').click();
    await field('用户').fill(account);
    await field('密码').fill(password);
    await field('确认密码').fill(password);
    await button(page, '发送到手机').click();
    await expect.poll(() => smsCode(page, colleague)).not.toBe('');
    await field('校验码').fill(await smsCode(page, colleague));
    await button(page, '注册').click();
    await field('用户').fill(account);
    await field('密码').fill(password);
    await button(page, '登录').click();
    await startFlow(page, '人事流程', '请假申请');
    await expect(page.locator('flow-frame')).toContainText('柳青青');
    await expect(page.locator('flow-frame')).toContainText('技术服务部 远程支持组');
    await choose(page, '请假类型', '事病假 - 病假');
    for (const day of ['开始日期', '结束日期']) await chooseDate(page, day, '2027-01-11');
    await choose(page, '开始时段', '上午');
    await choose(page, '结束时段', '下午');
    await chooseRow(page, '工作代理人', '姓名', '冯刚');
    await page.getByLabel('请假事由').fill('感冒');
    await decide(page, '提交');
    await openFlow(page, '部门经理审批', '已处理');
    // The request has gone to the manager whom `fillInJob` chose, so its route follows from the
    // entry form.
    await expect(page.locator('workflow-history')).toContainText('何梅');
  });
});

test('a former employee comes back as the same person', async ({ page }) => {
  const { approver } = await twoPeople(page);
  const data = { name: ['潘', '晓雨'], identification_no: newNumber() };
  const made = await page.request.post('/control/former-employees', { data });
  const former = (await made.json()) as FormerEmployee;
  const account = `huilai${unique(6)}`;

  await startFlow(page, '人事流程', '员工入职流程');
  await page.getByLabel('姓', { exact: true }).fill('潘');
  // 小雨 in place of 晓雨: one character off is enough for the check to refuse, though the number is
  // known.
  await page.getByLabel('名', { exact: true }).fill('小雨');
  await page.getByLabel('身份证号').fill(former.identification_no);
  await button(page, '验证身份证').click();
  await closeAlert(page, '姓名信息不一致');
  await page.getByLabel('名', { exact: true }).fill('晓雨');
  await button(page, '验证身份证').click();
  // Declining to take over the known person empties the number, so it has to be typed again before
  // the check can be repeated.
  await answer(page, '已存在该身份证信息', '取消');
  await expect(page.getByLabel('身份证号')).toHaveValue('');
  await page.getByLabel('身份证号').fill(former.identification_no);
  await button(page, '验证身份证').click();
  await answer(page, '已存在该身份证信息', '确定');
  await closeAlert(page, '验证通过');
  await expect(row(page, '工号')).toContainText(former.employeeno);
  await expect(row(page, '状态')).toContainText('复职');

  await page.getByLabel('英文名').fill('Rain');
  await fillInJob(page);
  await pickFor(page, '工作地址', 'work-adree-select', '张江路1000号', '张江路');
  await page.getByLabel('手机1').fill(`187${unique(8)}`);
  await footerButton(page, '提交').click();
  await closeAlert(page, '提交成功');
  await signIn(page, approver);
  await prepareFirstDay(page, account);
  const held = await (await page.request.get(`/control/accounts/${account}`)).json();
  // The account is new but belongs to the old person: `h_people_id` is the one made at the start,
  // now with the new position. Nobody has registered with it yet.
  expect(held).toMatchObject({
    registered: false,
    person: { h_people_id: former.h_people_id, name: '潘晓雨', positionname: '服务工程师' },
  });
});

test('somebody whom the personnel system knows only needs a desk and accounts', async ({
  page,
}) => {
  const { applicant, approver } = await twoPeople(page);
  const flows = await pendingFlows(page, approver, {
    key: 'employee',
    count: 2,
    applicant: applicant.username,
    node: '行政准备',
  });
  // The last made stands at the top of the list, so `flows[1]` is the one that the click on
  // `.first()` opens.
  const { id } = flows[1];
  const account = `renshi${unique(6)}`;
  await signIn(page, approver);
  await page.locator('page-workflow-list .flow').first().click();
  await expect(row(page, '部门类型')).toContainText('业务部门');
  await footerButton(page, '批准').click();
  await closeAlert(page, '请输工位号');
  await page.getByLabel('准备工位，工位号').fill('3F-128');
  await page.getByLabel('准备座机，座机号码').fill('8128');
  await approve(page);
  await openFlow(page, 'IT开通账号');
  await page.getByLabel('开通邮箱,邮箱地址').fill(`${account}@zivarovu.example`);
  await footerButton(page, '批准').click();
  await closeAlert(page, '请输ERP账号');
  // As it comes from a table.
  await page.getByLabel('ERP账号', { exact: true }).fill(` ${account}\t`);
  await approve(page);
  expect((await heldFlow(page, id)).ended).toBe('已结束');
  // Found under the bare name: the blank before it and the tab after it were cut off.
  expect((await page.request.get(`/control/accounts/${account}`)).ok()).toBe(true);
});

test('a contract is renewed when both sides want it', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  await startFlow(page, '人事流程', '劳动合同续签流程');
  await expect(row(page, '姓名')).toContainText(applicant.person.name);
  await footerButton(page, '提交').click();
  await closeAlert(page, '提交成功');

  await signIn(page, approver);
  await openFlow(page, '上级节点');
  // Sending back needs the superior's answer as much as approving does.
  await footerButton(page, '回退').click();
  await closeAlert(page, '请选择直接上级是否续签!');
  await choose(page, '直接上级:', '是');
  await approve(page);
  await openFlow(page, '人力资源总监');
  await footerButton(page, '批准').click();
  // The dates are asked for only after the confirmation of 批准, so both clicks come before the
  // alert.
  await page.getByRole('button', { name: '确认' }).click();
  await closeAlert(page, '请填写续签合同的开始和终止时间');
  await chooseDate(page, '续签合同开始时间', '2040-01-01');
  await chooseDate(page, '续签合同终止时间', '2042-12-31');
  await approve(page);

  await signIn(page, applicant);
  await openFlow(page, '员工本人');
  await footerButton(page, '批准').click();
  await closeAlert(page, '请选择员工本人是否续签!');
  await choose(page, '员工本人:', '是');
  await approve(page);
  await startFlow(page, '人事流程', '劳动合同续签流程');
  // A new request starts from the contract just agreed, whose end was set above.
  await expect(row(page, '本期合同终止时间')).toContainText('2042-12-31');
});

test('whoever is asked about a renewal answers, and the superior still decides', async ({
  page,
}) => {
  const { applicant, approver } = await twoPeople(page);
  await pendingFlows(page, approver, { key: 'laborcontract' });
  await signIn(page, approver);
  await openFlow(page, '上级节点');
  // The answer given before forwarding does not stay: back from the colleague, the flow asks for
  // it again below.
  await choose(page, '直接上级:', '是');
  await forward(page, applicant.person.name, '他做得怎么样？');

  await signIn(page, applicant);
  await openFlow(page, '上级节点');
  await approve(page, '很好');

  await signIn(page, approver);
  await openFlow(page, '上级节点');
  await footerButton(page, '批准').click();
  await closeAlert(page, '请选择直接上级是否续签!');
});

test('in the older layout the personnel department has the last word', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  const flows = await pendingFlows(page, approver, {
    key: 'laborcontract',
    count: 1,
    applicant: applicant.username,
    form: { version: '0' },
  });
  await signIn(page, approver);
  await openFlow(page, '上级节点');
  // The superior says no and the director yes. The last node then asks about completing the
  // renewal, so the later answer counts.
  await choose(page, '是否续签:', '否');
  await approve(page);
  await openFlow(page, '人力资源总监');
  await choose(page, '是否续签:', '是');
  await approve(page);
  await openFlow(page, 'HR确认');
  await footerButton(page, '批准').click();
  await closeAlert(page, '请选择是否续签完成!');
  await choose(page, '是否续签完成:', '是');
  await chooseDate(page, '本期劳动合同期限', '2040-01-01');
  await chooseDate(page, '至', '2042-12-31');
  await approve(page);
  expect((await heldFlow(page, flows[0].id)).ended).toBe('已结束');

  // The other branch begins right at the last node, with the refusal given in the form: N brings
  // up the leaving date instead of the contract's dates.
  await pendingFlows(page, approver, {
    key: 'laborcontract',
    count: 1,
    applicant: applicant.username,
    node: 'HR确认',
    form: { version: '0', renewal: 'N' },
  });
  await openFlow(page, 'HR确认');
  await footerButton(page, '批准').click();
  await closeAlert(page, '请选择计划离职时间!');
  await chooseDate(page, '计划离职时间', '2042-12-31');
  await choose(page, '处理结果选择:', '合同到期终止');
  await approve(page);
  await signIn(page, applicant);
  await startFlow(page, '人事流程', '劳动合同续签流程');
  await expect(row(page, '本期合同终止时间')).toContainText('2042-12-31');
});

test('an approved training is paid once, with its number', async ({ page }) => {
  const { applicant, approver } = await twoPeople(page);
  await startFlow(page, '人事流程', '外部培训付款');
  await page.getByLabel('外部培训申请关联').click();
  await expect(page.getByText('没有已批准的外部培训申请')).toBeVisible();
  // First the list on top is left, then the flow below it; both have a 返回.
  await button(page, '返回').last().click();
  await button(page, '返回').click();

  const [training] = await pendingFlows(page, approver, {
    key: 'externaltrain',
    applicant: applicant.username,
  });
  await signIn(page, approver);
  // The payment can choose a training only once both nodes have approved it.
  for (const node of ['部门经理审批', '人力资源部审核']) {
    await openFlow(page, node);
    await approve(page);
  }
  expect((await heldFlow(page, training.id)).ended).toBe('已结束');

  // Leaves the bank account number out, so that the first submit meets the complaint and the
  // caller fills it in.
  const fillIn = async () => {
    await startFlow(page, '人事流程', '外部培训付款');
    await page.getByLabel('外部培训申请关联').click();
    await button(page, '确认').click();
    await expect(page.locator('ion-toast')).toContainText('请选择一条记录');
    await page.locator('page-external-train-detail').getByRole('radio').click();
    await button(page, '确认').click();
    await page.getByLabel('培训项目名称').fill('网络架构师');
    await page.getByLabel('培训金额').fill('6800');
    await choose(page, '发票抬头', 'Ravaz总部');
    await choose(page, '支付类型', '公司预付');
    await page.getByLabel('付款对象').fill('华信');
    // Exact, because 开户行 is also the beginning of 开户行账号.
    await page.getByLabel('开户行', { exact: true }).fill('东海银行');
  };
  await signIn(page, applicant);
  await fillIn();
  await footerButton(page, '提交').click();
  await closeAlert(page, '请填写开户行账号!');
  await page.getByLabel('开户行账号').fill('6222');
  await footerButton(page, '提交').click();
  await closeAlert(page, '提交成功');
  const { body } = await lastRequest(page, applicant, 'trainpay/submit');
  // No number exists yet: it is sent as null and made only at the finance node.
  expectMembers((body as { forms: object }).forms, { isactive: 'Y', recordNum: null });

  await test.step('a second payment is refused, but kept', async () => {
    await fillIn();
    await page.getByLabel('开户行账号').fill('6222');
    await footerButton(page, '提交').click();
    await closeAlert(page, '该培训已申请付款');
    // The refused payment closes its page but stays with the applicant as a flow, bank account
    // included.
    await expect(page.locator('flow-frame')).toHaveCount(0);
    await openFlow(page, '申请人');
    await expect(page.getByLabel('开户行账号')).toHaveValue('6222');
  });

  await signIn(page, approver);
  for (const node of ['部门经理审批', '人力资源部审核']) {
    await openFlow(page, node);
    await approve(page);
  }
  await openFlow(page, '财务部审核');
  await footerButton(page, '批准').click();
  await closeAlert(page, '请生成报销单号！');
  await button(page, '生成报销单号').click();
  await expect(row(page, '报销单号')).toContainText('BX23');

  await test.step('what the server gives in place of a number is none', async () => {
    const path = '/dive4/api/v1/workflow/getRecordNum';
    const refusal = { result: 0, message: '单号已用完' };
    const data = { path, username: approver.username, body: refusal };
    // The answer is replaced for one request; the click after this step gets a number again. The
    // refusal has to wipe the earlier number, and approval is blocked until a new one is there.
    await page.request.post('/control/faults', { data });
    await button(page, '生成报销单号').click();
    await closeAlert(page, '单号已用完');
    await expect(row(page, '报销单号')).not.toContainText('BX23');
    await footerButton(page, '批准').click();
    await closeAlert(page, '请生成报销单号！');
  });

  await button(page, '生成报销单号').click();
  await expect(row(page, '报销单号')).toContainText('BX23');
  // The row holds its caption, too, so the number is cut out of the text. The `!` holds because
  // the line before has waited for BX23.
  const [number] = (await row(page, '报销单号').innerText()).match(/BX\d+/)!;
  await approve(page);
  const { instance } = (await lastRequest(page, approver, 'trainpay/submit')).body as FlowPost;
  // The flow was started on the page, so its id is taken from the body of the approver's last
  // submit. The number held must be the one shown.
  const { content, ended } = await heldFlow(page, instance['w_flow_instance_id']);
  expect([ended, content.form['recordNum']]).toEqual(['已结束', number]);
});
