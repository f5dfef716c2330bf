/*
 * Tests the engine with a small loan flow that is added to DEFINITIONS, partly through requests
 * and partly by calling seedPending and the company's people directly. Each test gets a new World
 * and a newly hired applicant; call sends a request as one account and returns the JSON. The hooks
 * of loan leave traces, such as last in the form and a closed mailbox, by which a test sees that
 * they ran.
 */
import { beforeEach, expect, it } from 'vitest';
import { Refusal } from '../refusal';
import { callerOf } from '../testing';
import type { Account, Fields } from '../types';
import { World } from '../world';
import type { RecordFlow } from './definition';
import { DEFINITIONS } from './definitions';
import { APPLICANT, approval } from './definitions/nodes';
import { latest } from './flow';
import { seedPending } from './seed';

/** Borrowed, handed out and given back by the applicant. */
const loan: RecordFlow = {
  id: 900,
  key: 'loan',
  name: '借用',
  path: 'loan',
  keyField: 'id',
  keyed: true,
  columns: ['item', 'returned', 'serial'],
  disableFlg: true,
  nodes: [
    { ...APPLICANT, editable: ['item'], disableFlg: false },
    approval('仓库', '物流部', {
      // Only some items have a serial number.
      editable: ({ item }) => (item === '电脑' ? ['serial'] : []),
      hidden: ({ item }) => (item === '电脑' ? [] : ['serial']),
    }),
    approval('归还', 'applicant', { editable: ['returned'] }),
  ],
  blank: ({ name }, { company }) => ({ who: name, project: company.projects[1].num }),
  // Runs when the applicant submits, before the content is stored; a returned that was posted too
  // early must already be gone.
  claim: ({ content }) => expect(content.form['returned']).toBeUndefined(),
  // Runs after the next entry is opened, so node is the one just left and last ends up as 归还.
  moved: ({ content }, { node }) => Object.assign(content.form, { last: node }),
  approved: ({ content }, { company }) => company.mailboxes.close(String(content.form['item'])),
  answers: {
    items: ({ account }) => [account.person.name],
    '/stockroom/items': ({ query, body }) => ({ ...query, ...body }),
  },
  examples: () => [{ form: { item: '电脑' } }],
};

let world: World;
let applicant: Account;
/**
 * The default account is read at each call, so it is the applicant of the running test.
 */
let call: (address: string, body?: unknown, account?: Account) => Promise<Fields>;
beforeEach(() => {
  // DEFINITIONS outlives a test, so without the check each test would add the flow again.
  if (!DEFINITIONS.includes(loan)) DEFINITIONS.push(loan);
  world = new World();
  applicant = world.hire({});
  const request = callerOf(world);
  call = async (address, body, account = applicant) => {
    const init = body ? { method: 'POST', body: JSON.stringify(body) } : {};
    return (await request(account, address, init)).json();
  };
});

const columns = ({ columnList }: Fields, right: string) =>
  (columnList as Fields[]).filter((column) => column[right]).map(({ name }) => name);

it('leaves a flow as it was when a step fails on its way', async () => {
  const { moved } = loan;
  // Fails late: by then move has closed the first entry and opened the next, and both must be
  // undone.
  loan.moved = () => {
    throw new Refusal('仓库已关闭');
  };
  const { instance, forms } = await call('workflow/loan/show?w_flow_definite_id=900');
  const submit = () =>
    call('workflow/loan/submit', {
      instance,
      forms: { ...(forms as Fields), item: '投影仪' },
      oper: 1,
    });
  expect(await submit()).toMatchObject({ message: '仓库已关闭' });
  expect(await call('workflow/pending/list?status=2&getCount=1')).toMatchObject({ totalCount: 0 });
  // The same post must now go through; had the failed flow stayed in instances, task would refuse
  // it as already saved.
  loan.moved = moved;
  expect(await submit()).toMatchObject({ result: 1 });
  // A second tap makes no second flow.
  expect(await submit()).toMatchObject({ result: 0 });
  expect(await call('workflow/pending/list?status=2&getCount=1')).toMatchObject({ totalCount: 1 });
});

it('leads a flow back to its applicant and on to its end, by the record', async () => {
  const fresh = await call('workflow/loan/show?w_flow_definite_id=900');
  const forms = fresh['forms'] as Fields;
  expect([columns(fresh, 'edit'), fresh['disableFlg']]).toEqual([['item'], false]);
  expect(forms).toMatchObject({ id: expect.any(Number), project: 'Z1001' });

  // Posts the whole record as first shown plus the changes, so a step also sends members that its
  // node may not edit.
  const submit = (instance: unknown, changes: Fields, account = applicant) =>
    call('workflow/loan/submit', { instance, oper: 1, forms: { ...forms, ...changes } }, account);
  await submit(fresh['instance'], { item: '电脑', returned: '是' });
  // This is the engine's own object, so the expectations below follow the flow without another
  // request.
  const [flow] = [...world.flows.instances.values()];
  // What was stored under the new record's key is still found.
  expect(flow.pid).toBe(forms['id']);
  expect(flow.content.form).not.toHaveProperty('returned');

  // Must be asked anew for each step: only an open entry gives rights, and a step closes the one
  // it was made at.
  const ids = () => ({ w_flow_instance_id: flow.id, w_flow_noteoper_id: latest(flow).id });
  const warehouse = world.accountNamed('zhoujie')!;
  const query = new URLSearchParams(ids() as unknown as Record<string, string>);
  const shown = await call(`workflow/loan/show?${query}`, undefined, warehouse);
  expect([columns(shown, 'edit'), shown['disableFlg']]).toEqual([['serial'], true]);
  // The warehouse may edit nothing but serial here, so 别的 is dropped and the item stays 电脑.
  await submit(ids(), { item: '别的', serial: 'A1' }, warehouse);
  // No column is called who, so the posted 别人 changes nothing; returned counts now, as this node
  // may edit it.
  await submit(ids(), { returned: '是', who: '别人' });
  const { name } = applicant.person;
  expect(flow).toMatchObject({
    ended: '已结束',
    content: { form: { item: '电脑', serial: 'A1', returned: '是', last: '归还', who: name } },
  });
  expect(flow.entries.map(({ operation }) => operation)).toEqual(['提交', '批准', '批准']);
  expect(world.company.mailboxes.isOpen('电脑')).toBe(false);
});

it("answers at a form's own addresses, below its path and elsewhere", async () => {
  expect(await call('workflow/loan/items')).toEqual([applicant.person.name]);
  expect(await call('stockroom/items?a=1', { b: 2 })).toEqual({ a: '1', b: 2 });
});

it('starts a flow at any node for a test, also where the record would pass it over', async () => {
  const { person } = applicant;
  const [row] = seedPending(world, person, { id: 900, node: '仓库', form: { item: '桌子' } });
  expect(row).toMatchObject({ noteNow: '仓库', name: '借用' });
  const [own] = seedPending(world, person, { id: 900, node: '归还' });
  expect(own.proposer).toBe(person.name);
  const [over] = seedPending(world, person, { id: 1011, node: '总经理审批', form: { DAYS: 1 } });
  expect(over.noteNow).toBe('总经理审批');
  // A part of the message is enough for toThrow, so the node's name needn't be repeated.
  expect(() => seedPending(world, person, { id: 900, node: '仓管' })).toThrow('没有这个节点');
});

it('has nobody decide on the flows of whoever leads them', () => {
  const [head, manager] = ['liuyang', 'wangqiang'].map((name) => world.accountNamed(name)!.person);
  const { people } = world.company;
  expect(people.holder('manager', manager)).toBe(head);
  // For somebody who leads the division, holder must go one level up instead of returning the same
  // person.
  expect(people.holder('manager', head)).toMatchObject({ positionname: '总经理' });
});
