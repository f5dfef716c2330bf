/*
 * Exercises the contract flows from outside, through the addresses that the app itself calls. Each
 * test starts with a new world, puts a flow at a named node with `pending`, then loads its form
 * with `show` and posts it back with `submit`. `pending` leaves the flow's ids in a shared
 * variable that the other two read, so the latest flow made is the one they address. Results are
 * checked in the replies and in the instances that the world holds.
 */
import { beforeEach, expect, it } from 'vitest';
import { callerOf } from '../testing';
import type { Account, Fields } from '../types';
import { World } from '../world';
import { END } from './definition';
import { seedFormerContracts } from './definitions/contracts/former-contracts';
import { seedPending } from './seed';

let world: World;
let buyer: Account;
let approver: Account;
/**
 * Query that `show` sends. It isn't reset between tests, so a test has to call `pending` or fill
 * it by hand before it loads a form.
 */
let ids: Record<string, string>;

// The tests move flows and change the company's books, so a world shared between them would make
// the results depend on their order.
beforeEach(() => {
  world = new World();
  buyer = world.hire({ name: '采购' });
  approver = world.hire({ name: '审批', positionname: '部门经理' });
  world.company.people.reportTo(buyer.person, approver.person);
});

/**
 * Leaving out the body gives a plain request. Anything else is posted as JSON, an array included.
 */
async function call(account: Account, address: string, body?: unknown) {
  const init = body === undefined ? {} : { method: 'POST', body: JSON.stringify(body) };
  return (await callerOf(world)(account, `workflow/${address}`, init)).json();
}

/** A flow of the buyer's that waits for whoever is named. */
function pending(account: Account, id: number, node: string, form: Fields = {}) {
  // The applicant is the buyer even when somebody else holds the flow, so a test can act as either
  // side.
  const options = { id, node, form, applicant: buyer.person };
  const [row] = seedPending(world, account.person, options);
  ids = { w_flow_instance_id: String(row.id), w_flow_noteoper_id: String(row.taskid) };
  // Hands out the instance that the world itself holds: what a test writes into its form counts
  // for the next call.
  return world.flows.instances.get(Number(row.id))!;
}

const show = (account: Account, path: string) =>
  call(account, `${path}/show?${new URLSearchParams(ids)}`);

/**
 * Loads the form first and posts all of it back with the typed values on top, so keys and
 * untouched columns travel along. Operation 1 approves; 4 and 8 send back.
 */
async function submit(account: Account, path: string, typed: Fields, oper = 1) {
  const { instance, forms } = await show(account, path);
  const body = { instance, forms: { ...forms, ...typed }, oper, reviewresult: '意见' };
  return call(account, `${path}/submit`, body);
}

it('takes a contract into the books of its project once it is signed', async () => {
  const flow = pending(approver, 44, '总部商务');
  // Read before anything is submitted, so this is the seeded amount that the books are compared
  // with at the end.
  const { contract_money, lcIds } = flow.content.form;
  expect(await submit(approver, 'contractpur', {})).toEqual({
    result: 0,
    message: '请生成合同号!',
  });
  // The amount of 1 must not get through: the books below still show the seeded one.
  await submit(approver, 'contractpur', { n_contract_num: 'CG1', contract_money: 1 });
  // Written straight into the record, since no form is submitted for the last step.
  flow.content.form['sign_last_time'] = '2027-02-01';
  world.flows.move(flow, 1);
  const contracts = await call(buyer, `deptpay/index/contractInfo?num=${lcIds}`);
  expect(contracts[0]).toMatchObject({
    w_flow_instance_id: flow.id,
    n_contract_num: 'CG1',
    money: contract_money,
  });
});

it('opens every contract of the books, without anything to be done', async () => {
  seedFormerContracts(world);
  for (const { contracts } of world.company.projects)
    for (const { flow, num, money } of contracts) {
      const { definition, ended, content } = world.flows.instances.get(flow)!;
      expect([definition.id, ended]).toEqual([44, END]);
      expect(content.form).toMatchObject({ n_contract_num: num, contract_money: Number(money) });
    }
  // `pending` made no flow here, so the ids of a finished one are put together by hand.
  const [{ flow }] = world.company.projects[1].contracts;
  ids = { w_flow_instance_id: String(flow), w_flow_noteoper_id: '1', status: 'closed' };
  expect(await show(buyer, 'contractpur')).toMatchObject({ action: [], disableFlg: true });
});

it('counts spare parts as the two lists behind them do', async () => {
  seedFormerContracts(world);
  const [{ contract }] = world.company.settlements;
  const payment = pending(approver, 1023, '财务部付款');
  expect(payment.content.form['DIALOG_TEXT1']).toBe(contract);
  world.flows.move(payment, 1);
  // Taken from the data, so the test holds in any year: a date of "2027-03-05" asks for "2027".
  const year = world.company.settlements[0].date.slice(0, 4);
  const query = `year=${year}&w_flow_instanceid=1&people=1000000&count=100&posStart=0`;
  const ask = (path: string) => call(buyer, `deptpay/index/${path}?${query}`);
  const { purcount, paycount } = await ask('bccount');
  // Totals come as text with separators: "1,234.50" becomes 1234.5.
  const plain = (text: string) => Number(text.replaceAll(',', ''));
  const contracts: { money: number }[] = await ask('contractinfopurInfo');
  // Without this, an empty list and a total of zero would agree and prove nothing.
  expect(contracts.length).toBeGreaterThan(0);
  expect(plain(purcount)).toBeCloseTo(
    contracts.reduce((all, { money }) => all + money, 0),
    5,
  );
  // Arrays have to match in length too, so the payment is the only row.
  expect(await ask('projectPayInfo')).toMatchObject([
    { w_flow_instance_id: payment.id, fkje: paycount },
  ]);
});

it('reviews a contract with its terms, and sends it back to either side', async () => {
  // Starts without terms, so the sum below can only come from the one that is saved.
  const flow = pending(buyer, 18, '申请人', { wFormContractPaymentList: [] });
  const { forms } = await show(buyer, 'contractreview');
  const term = { w_form_contract_id: forms.w_form_contract_id, pay_money: '1000.5' };
  const { list } = await call(buyer, 'contract/savePaymentList', [term]);
  expect(list).toMatchObject([{ ...term, w_form_contract_payment_id: expect.any(Number) }]);
  // The term shows up on loading again although the form wasn't submitted in between.
  expect((await show(buyer, 'contractreview')).forms.wFormContractPaymentListSum).toBe(1000.5);
  expect(await submit(buyer, 'contractreviewbg', { bidding: '' })).toMatchObject({ result: 0 });
  expect(await submit(buyer, 'contractreviewbg', { bidding: 'N' })).toMatchObject({ result: 1 });

  for (const [oper, node] of [
    [4, '技术评审'],
    [8, '商务评审'],
  ] as const) {
    // A new flow for each round, because sending one back moves it away from this node.
    pending(approver, 18, '总经理审批');
    await submit(approver, 'contractreviewbg', {}, oper);
    const sent = world.flows.instances.get(Number(ids['w_flow_instance_id']))!;
    expect(sent.entries.at(-1)!.node).toBe(node);
  }
  expect(flow.content.form['contract_money']).toBe(forms.contract_money);
});

it('shows the application before the contract with a history of its own, in nobody’s inbox', async () => {
  pending(approver, 18, '总经理审批');
  const { forms } = await show(approver, 'contractreview');
  const ask = () =>
    call(approver, `contractreview/showConappBeforeLay?id=${forms.wform_contract_apply_id}&t=0.5`);
  const { instance, forms: application } = await ask();
  expect(instance.title).toBe(forms.applyTitle);
  expect(application.amount).toBe(forms.contract_money);
  expect(instance.wFlowNoteoperList).toHaveLength(3);
  // Asking again has to find the same application rather than make a second one.
  expect((await ask()).instance.w_flow_instance_id).toBe(instance.w_flow_instance_id);
  const files = `query/inspectAttach?w_flow_instance_id=${instance.w_flow_instance_id}`;
  expect(await call(approver, files)).toMatchObject([{ filename: '客户意向书.txt' }]);
  const { rows } = await call(approver, 'pending/list?status=3&getCount=1');
  expect(rows.map(({ id }: Fields) => id)).not.toContain(instance.w_flow_instance_id);
});
