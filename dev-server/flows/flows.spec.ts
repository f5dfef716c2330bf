/*
 * Runs the flow server in memory and checks its answers as several people act on the same flow.
 * Before each test a new World is built and two people are hired, so nothing carries over. Most
 * tests go through the routes: submittedLeave starts a flow, task takes the ids of the open entry
 * from the inbox, submit decides on it and record opens the form. Ids have to be fetched after the
 * flow has reached a person, because task finds nothing earlier. A few tests prepare or inspect
 * flows directly through the engine, which works because it belongs to the same world that answers
 * the requests.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { callerOf } from '../testing';
import type { Account } from '../types';
import { World } from '../world';
import type { Fields, FlowDefinition } from './definition';
import { DEFINITIONS } from './definitions';
import { enquiry } from './definitions/contracts/enquiry';
import { purchaseRequest } from './definitions/contracts/purchase-request';
import { equipmentLoan } from './definitions/assets/loan';
import { reimbursement } from './definitions/payments/reimbursement';
import type { FlowEngine } from './engine';
import { flowTitle } from './inbox';
import { openFlowRoutes } from './index';
import { seedPending } from './seed';

let world: World;
let engine: FlowEngine;
/**
 * The helpers below read these variables when they are called, so they can be defined once
 * although each test gets new values.
 */
let request: ReturnType<typeof callerOf>;
/**
 * Destructuring an empty array leaves these undefined until beforeEach has run, so code outside
 * tests and hooks must not use them.
 */
let [applicant, manager, hr, expert]: Account[] = [];
beforeEach(() => {
  world = new World();
  engine = world.flows;
  request = callerOf(world);
  // Both hired people share a division, which is what makes the applicant's leave request arrive
  // at this manager.
  applicant = world.hire({ name: '申请', division_name: '产品部', positionname: '产品专员' });
  manager = world.hire({ name: '经理', division_name: '产品部', positionname: '部门经理' });
  // These two accounts already exist in a new World. A name that is missing there would give
  // undefined here and fail only where the account is used.
  [hr, expert] = ['zhaomin', 'sunhao'].map((name) => world.accountNamed(name)!);
});

/** Calls a flow address as somebody. */
const call = async (account: Account, address: string, init?: RequestInit) =>
  (await request(account, `workflow/${address}`, init)).json();

const post = (account: Account, address: string, body: unknown) =>
  call(account, address, { method: 'POST', body: JSON.stringify(body) });

/**
 * Status 1 lists what waits for the account, its own drafts included; 2 lists the applicant's
 * running flows and 3 the finished ones. getCount=1 asks for the exact total.
 */
const tab = (account: Account, status: number, query = '') =>
  call(account, `pending/list?status=${status}&getCount=1&${query}`);

/**
 * Without an instance id the server starts a new flow of this definition.
 */
const LEAVE = { w_flow_definite_id: 1011 };

/**
 * A complete record, so that it passes the check for required fields. Tests spread it and override
 * single values, such as DAYS.
 */
const LEAVE_DATA = {
  LEAVE_TYPE: '20047|1',
  BEGINDATE: '2021-05-06',
  BEGINTIME: '0',
  ENDDATE: '2021-05-06',
  ENDTIME: '1',
  DAYS: 1,
  REASON: '搬家',
};

/**
 * Turns { DAYS: 1 } into [{ key: 'DAYS', value: 1 }], the shape that the custom addresses take.
 */
const pairs = (values: Fields) => Object.entries(values).map(([key, value]) => ({ key, value }));

/** The applicant's leave request, waiting for the manager. */
async function submittedLeave(): Promise<void> {
  const body = { oper: 1, instance: LEAVE, data: { data: pairs(LEAVE_DATA) } };
  // Checked here so that a refused request fails at once and not later as an empty inbox.
  expect(await post(applicant, 'custom/submit', body)).toMatchObject({ result: 1 });
}

/** The ids of somebody's only pending flow, as the app takes them from the inbox. */
async function task(account: Account): Promise<Fields> {
  const { rows } = await tab(account, 1);
  // With two pending flows a test could decide the wrong one, so anything but a single row fails.
  expect(rows).toHaveLength(1);
  // The first id stays with the flow; the second names the open history entry and is outdated once
  // that entry has been handled.
  return { w_flow_instance_id: rows[0].id, w_flow_noteoper_id: rows[0].taskid };
}

/**
 * Sends no record data, so the stored content stays. The empty opinion is enough for approving but
 * not for sending back.
 */
const submit = (account: Account, instance: Fields, oper: number, reviewresult = '') =>
  post(account, 'custom/submit', { instance, oper, reviewresult });

/**
 * URLSearchParams writes numbers as text and encodes special characters; the cast only satisfies
 * the type checker.
 */
const query = (fields: Fields) => new URLSearchParams(fields as Record<string, string>).toString();

const record = async (account: Account) => call(account, `form/view?${query(await task(account))}`);

describe('a flow on its way', () => {
  it('goes from the applicant through every node to the closed tab', async () => {
    await submittedLeave();
    const sent = await tab(applicant, 2);
    expect(sent.rows[0]).toMatchObject({
      title: '申请的请假申请：事假，1天',
      noteNow: '部门经理审批',
    });
    // The order matters: hr has no task until the manager's approval has moved the flow on.
    await submit(manager, await task(manager), 1, '同意');
    await submit(hr, await task(hr), 1);
    // Everybody who handled the flow finds it under the closed ones, not just the applicant.
    for (const account of [applicant, manager, hr]) {
      expect(await tab(account, 1)).toEqual({ rows: [], totalCount: 0 });
      expect((await tab(account, 3)).totalCount).toBe(1);
    }
  });

  it('is named after what is filled in, also as a draft', () => {
    const drafts = DEFINITIONS.map((one) => engine.keep(engine.draft(one, applicant.person)));
    const titles = drafts.map((draft) => flowTitle(world, draft));
    // Catches titles with a missing part: "undefined", a colon with nothing or a comma after it,
    // or a comma at the end. Comparing the filtered list with an empty one makes a failure show
    // the bad titles.
    expect(titles.filter((title) => /undefined|：$|：，|，$/.test(title))).toEqual([]);
  });

  it('passes nodes over that the record does not ask for', async () => {
    // With 1 day the manager's approval leads straight to hr; with 6 days it leads to 总经理审批.
    const data = { data: pairs({ ...LEAVE_DATA, DAYS: 6 }) };
    await post(applicant, 'custom/submit', { oper: 1, instance: LEAVE, data });
    await submit(manager, await task(manager), 1);
    expect((await tab(applicant, 2)).rows[0].noteNow).toBe('总经理审批');
  });

  it('comes back with an opinion, is corrected and goes on', async () => {
    await submittedLeave();
    const held = await task(manager);
    // The refusal leaves the entry open, which is why the same ids work again for the second
    // attempt.
    expect(await submit(manager, held, 4)).toEqual({
      result: 0,
      message: '打回必须填写审批意见',
    });
    await submit(manager, held, 4, '请改期 & 说明');
    const { instance, isedit } = await record(applicant);
    expect(isedit).toBe(1);
    // Sending back adds a third entry for the applicant and does not reopen the first, so the
    // history keeps both earlier steps. Status 0 marks the open one.
    expect(instance.wFlowNoteoperList).toMatchObject([
      { task_NAME: '申请人', note_STATUS: 2, oper_name: '提交' },
      { task_NAME: '部门经理审批', oper_name: '回退', reviewresult: '请改期 & 说明' },
      { task_NAME: '申请人', note_STATUS: 0, note_NOW: '申请人' },
    ]);
    // Only the corrected field is sent. It is merged into the stored record, so REASON must still
    // be there afterwards.
    const data = { data: pairs({ BEGINDATE: '2021-05-07' }) };
    await post(applicant, 'custom/submit', { oper: 1, instance, data });
    const { forms } = await record(manager);
    const value = (sql: string) => forms.forms.find((field: Fields) => field['sql'] === sql).value;
    expect([value('BEGINDATE'), value('REASON')]).toEqual(['2021-05-07', '搬家']);
  });

  it('asks somebody else, whose answer returns to the asker, also through two hands', async () => {
    await submittedLeave();
    // This address takes its ids, the receiver and the opinion from the query, not from a body.
    const forward = async (from: Account, to: Account) => {
      const ids = { ...(await task(from)), h_people_id: to.person.h_people_id, reviewresult: '?' };
      return call(from, `custom/transit/submit?${query(ids)}`, { method: 'POST' });
    };
    // Forwarding to oneself is refused and leaves the manager's entry open, so the next call can
    // still use it.
    expect(await forward(manager, manager)).toMatchObject({ result: 0 });
    await forward(manager, expert);
    // The expert asks on before answering, so the answers have to unwind in reverse: hr to expert,
    // then expert to manager.
    await forward(expert, hr);
    const { instance, action, isedit } = await record(hr);
    expect(instance.wFlowNoteoperList.at(-1)).toMatchObject({
      w_FLOW_NOTEOPER_ID: instance.w_flow_noteoper_id,
      oper_ID: '5',
    });
    // Whoever is asked gets submit plus those of back and zf that the node offers, here three
    // actions, and may not edit even where the node has open columns.
    expect([action.length, isedit]).toEqual([3, 0]);
    // Some forms send 5 for every button at a forwarded node.
    expect(await submit(hr, instance, 5, '可以')).toMatchObject({ result: 1 });
    // The same operation 1 is an answer here: it returns the flow to the manager, whose own
    // approval is still needed to reach hr.
    await submit(expert, await task(expert), 1, '可以');
    await submit(manager, await task(manager), 1);
    expect((await tab(applicant, 2)).rows[0].noteNow).toBe('人力资源部备案');
  });
});

/** The lists of a loan are stored by themselves, and those of purchases hang on their record. */
const others: FlowDefinition[] = [equipmentLoan, enquiry, purchaseRequest];
/**
 * Worked out when the module loads, because it.each needs its list before the tests run.
 */
const wholeForms = DEFINITIONS.filter((definition) => !others.includes(definition));

it.each(wholeForms)('$name runs from a filled-in form to its end', async (definition) => {
  seedPending(world, manager.person, { count: 0, applicant: applicant.person });
  for (const { form, lines = [] } of definition.examples(
    () => '2021-05-06',
    world,
    applicant.person,
  )) {
    // Definitions with fields share the custom address and post key and value pairs; the others
    // have an address of their own and post a plain object as forms.
    const custom = 'fields' in definition;
    const path = custom ? 'custom' : definition.path;
    const instance = { w_flow_definite_id: definition.id };
    // The id of the line list follows from the definition's: 1013 gives 10131. Each line becomes
    // its own list of pairs.
    const subData = [{ id: definition.id * 10 + 1, data: lines.map(pairs) }];
    const content = custom ? { data: { data: pairs(form) }, subData } : { forms: form };
    const sent = await post(applicant, `${path}/submit`, { oper: 1, instance, ...content });
    expect(sent).toMatchObject({ result: 1 });
    // Values that are settled after submission are added for the later decisions. Without them
    // forms is undefined, and JSON.stringify leaves the key out.
    const later = definition.settled?.(form, () => '2021-05-06', world);
    const forms = later && { ...form, ...later };
    // The last word may be the applicant's own.
    for (const holder of [manager, applicant]) {
      // Each round handles one entry, until nothing waits for this person. Since every example
      // runs to its end before the next starts, task finds a single row each time.
      while ((await tab(holder, 1)).totalCount) {
        const decision = { oper: 1, instance: await task(holder), forms };
        expect(await post(holder, `${path}/submit`, decision)).toMatchObject({ result: 1 });
      }
    }
    expect((await tab(applicant, 3)).rows[0].title).not.toMatch(/undefined|NaN/);
  }
});

describe('what is refused', () => {
  it('changes nothing, and says why', async () => {
    await submittedLeave();
    // The same ids serve nearly all the attempts below; what differs is who sends them and how far
    // the flow has come.
    const held = await task(manager);
    const stranger = await submit(expert, held, 1);
    const noRight = await submit(manager, held, 6);
    const remove = await call(manager, `custom/delete?${query(held)}`, { method: 'DELETE' });
    // An unchanged entry id shows that the three refusals neither closed the entry nor added one.
    // This has to be checked before the approval in the next line.
    expect((await task(manager))['w_flow_noteoper_id']).toBe(held['w_flow_noteoper_id']);
    await submit(manager, held, 1);
    const stale = await submit(manager, held, 1);
    await submit(hr, await task(hr), 1);
    // The entry belonged to the manager and was handled long ago, yet the reply says that the flow
    // has ended: that check comes before those for holder and stale entry.
    const over = await submit(hr, held, 1);
    const unknown = await submit(hr, { w_flow_instance_id: 9 }, 1);
    const replies = [stranger, noRight, remove, stale, over, unknown];
    expect(replies.map(({ result, message }) => `${result} ${message}`)).toEqual([
      '0 该任务不属于您，不能处理',
      '0 当前节点不支持该操作',
      '0 当前节点不能删除',
      '0 该任务已经处理过，请刷新列表后再试',
      '0 流程已结束，不能再处理',
      '0 流程不存在或已被删除',
    ]);
  });

  it('leaves no flow behind when required fields are empty', async () => {
    const body = { oper: 1, instance: LEAVE, data: { data: pairs({ LEAVE_TYPE: '20047|1' }) } };
    expect((await post(applicant, 'custom/submit', body)).message).toContain('开始日期');
    // Drafts would show up in this tab, so a total of 0 proves that the failed submission was not
    // kept as one.
    expect((await tab(applicant, 1)).totalCount).toBe(0);
  });

  it('keeps the record where the node may not change it', async () => {
    await submittedLeave();
    // The decision goes through while the changed value is dropped: hr still sees 1天 in the title.
    const data = { data: pairs({ DAYS: 0.5 }) };
    await post(manager, 'custom/submit', { oper: 1, instance: await task(manager), data });
    expect((await tab(hr, 1)).rows[0].title).toContain('1天');
  });
});

describe('the inbox', () => {
  beforeEach(() => seedPending(world, manager.person, { count: 45, applicant: applicant.person }));

  it('pages, with a rough total until the exact one is asked for', async () => {
    const first = await call(manager, 'pending/list?status=1&posStart=0&count=20&getCount=0');
    // The rough total is one page more than the 20 rows returned, which tells the app to go on. On
    // the last page 40 + 5 gives the exact 45.
    expect([first.rows.length, first.totalCount]).toEqual([20, 40]);
    expect((await tab(manager, 1, 'posStart=0&count=20')).totalCount).toBe(45);
    const last = await call(manager, 'pending/list?status=1&posStart=40&count=20&getCount=0');
    expect([last.rows.length, last.totalCount]).toEqual([5, 45]);
  });

  it('puts the latest first and searches titles', async () => {
    const [row] = seedPending(world, manager.person, {
      count: 1,
      applicant: applicant.person,
      key: 'clubapp',
    });
    const { rows } = await tab(manager, 1);
    expect(rows[0]).toEqual(row);
    const found = await tab(manager, 1, `title=${encodeURIComponent('活动')}`);
    // Some of the 45 other flows may match the word too, so the test sets an upper bound instead
    // of an exact number.
    expect(found.totalCount).toBeLessThan(10);
    expect(found.rows[0]).toEqual(row);
  });
});

describe('a form that the app draws', () => {
  it('brings a model line when new and keeps the lines that were sent, in order', async () => {
    const { instance, subList, action } = await call(
      applicant,
      'form/view?w_flow_definite_id=1013',
    );
    // A flow that isn't saved has the empty text as its id, which toId reads as 0.
    expect(instance.w_flow_instance_id).toBe('');
    expect(action.map(({ name }: Fields) => name)).toEqual(['save', 'submit', 'delete']);
    expect(subList[0].forms).toHaveLength(1);
    const line = (reason: string) => pairs({ OVERTIMEDATE: '2021-05-06', OVERTIMEREASON: reason });
    // The two lines replace the model line, so the saved form must show two and not three.
    const subData = [{ id: subList[0].id, data: [line('一'), line('二')] }];
    await post(applicant, 'custom/save', { oper: 'save', instance, subData });
    const saved = await record(applicant);
    // Index 6 is the position of OVERTIMEREASON within a line; a column added before it would
    // shift this.
    expect(saved.subList[0].forms.map((fields: Fields[]) => fields[6]['value'])).toEqual([
      '一',
      '二',
    ]);
  });

  it('finds the text of a picked value in its list', async () => {
    // The field stores a person's id, and the form has to show the matching name as its text.
    const data = { data: pairs({ ...LEAVE_DATA, DIALOG_TEXT1: manager.person.h_people_id }) };
    await post(applicant, 'custom/submit', { oper: 1, instance: LEAVE, data });
    const { forms } = await record(manager);
    const field = forms.forms.find(({ sql }: Fields) => sql === 'DIALOG_TEXT1');
    expect(field).toMatchObject({ text: '经理', readOnly: 1 });
    // The slice removes the start of the address, since call puts its own prefix in front. "$$"
    // without a brace is plain text in a template literal. The filter leaves the title empty and
    // narrows by division.
    const list = await call(manager, `${field.dialogurl.slice(16)}?where=title:$$detail1:产品部`);
    expect(list).toMatchObject({ rows: [{ title: '吴婷' }, { title: '申请' }, { title: '经理' }] });
  });
});

describe('a form of its own', () => {
  const SHOW = 'clubapp/show?w_flow_definite_id=16&status=new&w_flow_instance_id=';

  it('is saved at the shared address, read back as posted, and deleted', async () => {
    const { instance, forms } = await call(applicant, `${SHOW}&w_flow_noteoper_id=0`);
    const typed = { ...forms, activityMoney: '', activityDetail: '爬山', extra: [{ a: 1 }] };
    // Saving through one form's address and deleting through another's works because the ids, not
    // the path, decide which flow is meant.
    const saved = await post(applicant, 'leaveoffice/save', { instance, forms: typed });
    const ids = await task(applicant);
    expect(saved).toMatchObject({ result: 1, ...ids });
    const shown = await call(applicant, `clubapp/show?w_flow_definite_id=16&${query(ids)}`);
    // Empty texts and nested lists must survive unchanged; the server adds just the record's key.
    expect(shown.forms).toEqual({ ...typed, wformAdvanceFeeId: saved.pid });
    await post(applicant, 'tour/delete', ids);
    expect((await tab(applicant, 1)).totalCount).toBe(0);
  });

  it('opens and locks its columns by node, in a fixed order', async () => {
    const { instance, columnList } = await call(applicant, `${SHOW}&w_flow_noteoper_id=0`);
    expect(columnList.every(({ view, edit }: Fields) => view && edit)).toBe(true);
    const forms = { activityType: '1', activityMoney: '2800' };
    await post(applicant, 'clubapp/submit', { instance, forms, oper: 1, reviewresult: '' });
    const ids = await task(manager);
    const locked = await call(manager, `clubapp/show?${query(ids)}`);
    // Compares the first column by position, so a changed order fails as well as a wrong lock.
    expect(locked.columnList[0]).toEqual({ name: 'ACTIVITY_TYPE', view: true, edit: false });
    // Operation 6 is refused at the leave request's manager node but allowed here, because each
    // node lists its own actions.
    const cancelled = { instance: ids, forms: {}, oper: 6, reviewresult: '不办了' };
    expect(await post(manager, 'clubapp/submit', cancelled)).toMatchObject({ result: 1 });
    expect((await tab(applicant, 3)).rows[0].noteNow).toBe('已取消');
  });

  it('keeps what a node may not change, whatever is posted', async () => {
    const [{ id }] = seedPending(world, manager.person, {
      count: 1,
      applicant: applicant.person,
      key: 'demission',
    });
    // Looks the form up anew on each call, so the checks after the post don't depend on whether
    // the engine changes the object or replaces it. The id is converted because instances are
    // keyed by number.
    const held = () => engine.instances.get(Number(id))!.content.form;
    const { name, opinion } = held();
    // Mixes closed columns with an open one: name and opinion must keep their old values,
    // ehr_leavedate must change, and ehr_HQ_FINANCE must not even appear.
    const forms = { name: '别人', opinion: '', ehr_leavedate: '2021-06-30', ehr_HQ_FINANCE: 'Y' };
    await post(manager, 'leaveoffice/submit', { instance: await task(manager), forms, oper: 1 });
    expect(held()).toMatchObject({ name, opinion, ehr_leavedate: '2021-06-30' });
    expect(held()).not.toHaveProperty('ehr_HQ_FINANCE');
  });
});

describe('what forms ask for while they are filled in', () => {
  it('counts annual leave as soon as it is submitted', async () => {
    const left = async () =>
      (await call(applicant, 'custom/load-vacations?month=5&year=2021')).message as string;
    const before = parseFloat(await left());
    const data = { data: pairs({ ...LEAVE_DATA, LEAVE_TYPE: '20048|1', DAYS: 1.5 }) };
    await post(applicant, 'custom/save', { oper: 'save', instance: LEAVE, data });
    // A draft claims no leave; the 1.5 days count from the moment the flow leaves its first node.
    expect(parseFloat(await left())).toBe(before);
    // No data is sent, so the submission relies on what the draft has stored.
    await post(applicant, 'custom/submit', { oper: 1, instance: await task(applicant) });
    expect(parseFloat(await left())).toBe(before - 1.5);
  });

  it('holds a month of costs against what other submitted flows claim', async () => {
    const flow = engine.draft(reimbursement, applicant.person);
    const line = (outlay_type: number, outlay_money: unknown) => {
      return { outlay_type, outlay_money, outlay_date: '2021-10-08 00:00:00' };
    };
    // One amount is text and one a number, and both must count. Type 1 adds up to 200.3; the 50 of
    // type 2 stays out of that sum.
    flow.content.form = { wFormOutlayDetailList: [line(1, '100.1'), line(1, 100.2), line(2, 50)] };
    engine.keep(flow);
    // The default -1 matches no flow, so every submitted one counts; a real id leaves that flow
    // out of the comparison.
    const check = async (address: string, own = -1) => {
      const ids = {
        h_people_id: applicant.person.h_people_id,
        w_flow_instance_id: own,
        outlay_date: '2021-10',
      };
      return (await call(applicant, `outlay/${address}&${query(ids)}`)).result;
    };
    const repeat = 'checkOutLayRepeat?outlay_type=2';
    // The draft already holds a type 2 line but claims nothing yet, so there is no repeat and the
    // answer is 1.
    expect(await check(repeat)).toBe(1);
    engine.move(flow, 1);
    // Once submitted, the flow blocks a second claim, but not a check made for the flow itself.
    expect([await check(repeat), await check(repeat, flow.id)]).toEqual([0, 1]);
    const sum = (amount: string) => check(`getTrafficSum?quota_traffic=300&thisFlowSum=${amount}`);
    // 200.3 + 99.70 is exactly the quota of 300 and passes; 99.71 makes 300.01 and fails.
    expect([await sum('99.70'), await sum('99.71')]).toEqual([1, 0]);
  });
});

describe('attachments', () => {
  it('come back byte by byte without a token, and go with their uploader only', async () => {
    await submittedLeave();
    const { instance } = await record(manager);
    const upload = async (name: string, by = applicant) => {
      const body = new FormData();
      body.set('file', new File(['<b>假条</b>'], name));
      // Files are attached by the business record's key, while the list below is asked for by the
      // flow's id.
      const keys = { t_keyvalue: instance.pid, t_type: '0', w_flow_definite_id: 1011 };
      const address = `form/uploadFlowFile?${query(keys)}`;
      return (await call(by, address, { method: 'POST', body })).inspectAttachment;
    };
    expect(await upload('外人.txt', expert)).toBeUndefined();
    // Array elements are evaluated from left to right, so the second upload starts after the first
    // has finished and the list order is certain. Only the first result is needed later.
    const [page] = [await upload('假条.html'), await upload('假条.txt')];
    const list = `query/inspectAttach?w_flow_instance_id=${instance.w_flow_instance_id}`;
    expect((await call(manager, list)).map(({ filename }: Fields) => filename)).toEqual([
      '假条.html',
      '假条.txt',
    ]);
    const id = page.n_inspect_attachment_id;
    // Goes to the routes directly instead of through call, so no account is attached to the
    // request.
    const download = await openFlowRoutes(world).request(`/workflow/downloadAttachFile?id=${id}`);
    expect(await download.text()).toBe('<b>假条</b>');
    // The generic type makes a browser download the HTML file rather than display it.
    expect(download.headers.get('Content-Type')).toBe('application/octet-stream');
    const address = `form/deleteAttachment?n_inspect_attachment_id=${id}`;
    expect(await call(expert, address, { method: 'DELETE' })).toMatchObject({ result: 0 });
    expect(await call(applicant, address, { method: 'DELETE' })).toMatchObject({ result: 1 });
    // The refused deletion removed nothing and the uploader's removed one file, which leaves the
    // text file.
    expect(await call(manager, list)).toHaveLength(1);
  });
});
