/*
 * Drives the flows that open, change and cancel a project through their workflow addresses, and
 * then checks both the replies and the world behind them. The helpers share the ids of the flow at
 * hand: turn and pending set them, show sends them, and approve loads the record through show
 * unless it is handed one. A test must therefore set the ids before it shows or approves anything.
 * Each test starts with a new world and two hired accounts.
 */
import { beforeEach, expect, it } from 'vitest';
import { callerOf } from '../testing';
import type { Account, Fields } from '../types';
import { World } from '../world';
import { seedPending } from './seed';

let world: World;
let sales: Account;
let approver: Account;
let ids: Fields;

// With reportTo the approver decides at every node of the sales person's flows that is not the
// applicant's own, so one account can walk a flow to its end.
beforeEach(() => {
  world = new World();
  sales = world.hire({ name: '销售' });
  approver = world.hire({ name: '审批', positionname: '部门经理' });
  world.company.people.reportTo(sales.person, approver.person);
});

/**
 * Only an undefined body makes a plain request; an empty list is still posted.
 */
async function call(account: Account, address: string, body?: unknown) {
  const init = body === undefined ? {} : { method: 'POST', body: JSON.stringify(body) };
  return (await callerOf(world)(account, `workflow/${address}`, init)).json();
}

const show = (account: Account, id = 1) =>
  call(
    account,
    `contract/show?${new URLSearchParams({ w_flow_definite_id: `${id}`, ...(ids as Record<string, string>) })}`,
  );

/** The ids of somebody's newest task, as the inbox gives them. */
async function turn(account: Account) {
  // An empty inbox leaves both ids undefined, and show would then send them as the text
  // "undefined".
  const { rows } = await call(account, 'pending/list?status=1&getCount=1');
  ids = { w_flow_instance_id: rows[0]?.id, w_flow_noteoper_id: rows[0]?.taskid };
}

/** A flow of the sales person's that waits for the approver. */
function pending(id: number, node: string) {
  const [row] = seedPending(world, approver.person, { id, node, applicant: sales.person });
  ids = { w_flow_instance_id: row.id, w_flow_noteoper_id: row.taskid };
}

/** Approves with the record as it was shown, and what the user has typed into it. */
async function approve(account: Account, typed: Fields = {}, shown?: Fields) {
  // A flow that is not yet submitted has no ids to load it by, so its first record is passed in as
  // shown. Typed members come last and override the shown ones.
  const { instance, forms } = shown ?? (await show(account));
  const sent = { instance, forms: { ...(forms as Fields), ...typed }, oper: 1, reviewresult: '' };
  return call(account, 'contract/submit', sent);
}

const TERM = { w_form_contract_payment_id: 0, pay_time: '2027-03-01', pay_requirement: '预付款' };

// The two roles post more than their node allows along the way, and the later expectations prove
// that the surplus was ignored.
it('takes a project from its opportunity into the company, each node with its own part', async () => {
  ids = {};
  const fresh = await show(sales);
  const { forms } = fresh;
  const key = forms.w_form_contract_id;
  // The shares are stored before the form is saved for the first time.
  const share = { w_form_contract_id: key, share_man: '销售', share_per: 100 };
  const { list } = await call(sales, 'contract/saveSaleList', [share]);
  expect(list).toMatchObject([{ ...share, w_form_contract_sale_id: expect.any(Number) }]);
  // A payment of 1e9 is refused and one of 300000 passes. The refusal leaves the record usable,
  // since the same fresh one is submitted again.
  const dear = { wFormContractPaymentList: [{ ...TERM, pay_money: 1e9 }] };
  expect(await approve(sales, dear, fresh)).toMatchObject({ result: 0 });
  const terms = { wFormContractPaymentList: [{ ...TERM, pay_money: '300000' }] };
  // The contract_money of 1 must not stick: the approver is later shown the amount of the first
  // record.
  const typed = { ...terms, wFormContractSaleList: list, contract_money: 1 };
  expect(await approve(sales, typed, fresh)).toMatchObject({ result: 1 });

  await turn(approver);
  // The flow now waits for the approver, so the same line is refused from sales and stored for the
  // approver. Its category name and the sum of 5000.5 are filled in by the server.
  const line = { w_rorm_contract_id: key, service_category: '31', money: 5000.5, context: '光纤' };
  expect(await call(sales, 'contract/saveCostDeptList', [line])).toMatchObject({ result: 0 });
  await call(approver, 'contract/saveCostDeptList', [line]);
  expect((await show(approver)).forms).toMatchObject({
    contract_money: forms.contract_money,
    contractCostDeptListSum: 5000.5,
    contractCostDeptList: [{ service_category_name: '系统集成与设备供货' }],
  });
  // The empty share list tries to wipe what sales entered; the stored form still holds one share
  // at the end.
  await approve(approver, { wFormContractSaleList: [] });

  await turn(approver);
  expect(await approve(approver)).toEqual({ result: 0, message: '请生成项目号!' });
  const [num] = await call(approver, 'contract/getMaxN_CONTRACTINFO_CODE');
  const numbers = { n_contractinfo_code: num, n_contract_num: 'HT1', customer_code: 'KH6001' };
  expect(await approve(approver, numbers)).toMatchObject({ result: 1 });

  await turn(approver);
  const { wFormLocationcodeList: services, listPrice } = (await show(approver)).forms;
  expect(listPrice).toBe(false);
  // Only the cost rate of 0.85 may be taken over at this node. The project_money of 1 is posted to
  // show that the stored value wins.
  const rated = services.map((service: Fields) => ({
    ...service,
    sales_manager_cost: '0.85',
    project_money: 1,
  }));
  await approve(approver, { wFormLocationcodeList: rated });
  const flow = world.flows.instances.get(Number(ids['w_flow_instance_id']))!;
  expect(flow.content.form['wFormLocationcodeList']).toMatchObject(
    services.map(({ project_money }: Fields) => ({ project_money, sales_manager_cost: '0.85' })),
  );
  expect(flow.content.form['wFormContractSaleList']).toHaveLength(1);
  // The project is assembled from several nodes: contract number from the approver, the 光纤 budget
  // line from the cost list, the receipt from the payment term of sales.
  expect(world.company.project(num)).toMatchObject({
    contractNum: 'HT1',
    budget: [{ type: '光纤' }, { type: '投标费用' }],
    receipts: [{ name: '预付款', due: '2027-03-01' }],
  });
});

it.each([
  [1, '申请人', 'saveSaleList', 'wFormContractSaleList'],
  [12, '申请人', 'saveSaleList', 'wFormContractSaleList'],
  [12, '事业部经理审核', 'saveCostDeptList', 'contractCostDeptList'],
])('stores a list of flow %d at %s as its form shows it', async (id, node, address, list) => {
  pending(id, node);
  const lines = (await show(approver, id)).forms[list];
  expect(await call(approver, `contract/${address}`, lines)).toMatchObject({ result: 1 });
  expect((await show(approver, id)).forms[list]).toEqual(lines);
  // Without this check two empty lists would satisfy the comparison above.
  expect(lines).not.toEqual([]);
});

it('marks what a change alters, and nothing more after it was saved as phones do', async () => {
  pending(12, '总经理审批');
  const marks = async () => {
    const { forms } = await show(approver, 12);
    const { w_form_contract_id, chenge_from_id } = forms;
    const query = new URLSearchParams({ w_form_contract_id, chenge_from_id });
    return {
      forms,
      marks: (await call(approver, `contractchange/modifyContractInfoCSS?${query}`)) as string[],
    };
  };
  const before = await marks();
  const [term, other] = before.forms.wFormContractPaymentList;
  // The seeded change alters the first payment term and leaves the second alone, so only the first
  // term's amount may be marked.
  expect(before.marks).toEqual(
    expect.arrayContaining([
      'service_area',
      'b_zk',
      'payment_list',
      `pay_money_${term.w_form_contract_payment_id}`,
    ]),
  );
  expect(before.marks).not.toContain(`pay_money_${other.w_form_contract_payment_id}`);
  expect(before.marks).not.toContain('contract_sale_cost');
  // Every falsy value, be it null, 0 or false, becomes an empty text. Saving that must not count
  // as a further change.
  const blanked = Object.fromEntries(
    Object.entries(before.forms).map(([name, value]) => [name, value || '']),
  );
  const { instance } = await show(approver, 12);
  expect(await call(approver, 'contract/save', { instance, forms: blanked })).toMatchObject({
    result: 1,
  });
  expect((await marks()).marks).toEqual(before.marks);
});

it('moves a cancelled project into another one, with what was paid for it', async () => {
  pending(43, '总部商务');
  const { forms } = await show(approver, 43);
  const [target] = world.company.projects.slice(1);
  // This keeps the array itself, so the count has to be taken before the move adds to it.
  const { receipts } = target;
  const count = receipts.length;
  const query = `name=${forms.n_contractinfo_code}&count=10&posStart=0`;
  // Searching by the project's own number finds nothing, because a project cannot be moved into
  // itself; submitting that choice is refused as well.
  expect(await call(approver, `projectcancel/queryContractInfo?${query}`)).toEqual([]);
  const choice = { choose_cancel: '2', newProjectId: forms.n_contractinfo_code };
  expect(await approve(approver, choice)).toMatchObject({ result: 0 });
  expect(await approve(approver, { ...choice, newProjectId: target.id })).toMatchObject({
    result: 1,
  });
  await turn(approver);
  await approve(approver);
  expect(world.company.project(forms.n_contractinfo_code)).toBeUndefined();
  expect(receipts.length).toBeGreaterThan(count);
});
