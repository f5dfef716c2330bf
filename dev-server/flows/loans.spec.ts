/*
 * Tests equipment loans through the same HTTP addresses that the forms call, then checks the
 * effect on stock and on the loan's own lines. Each test starts in a new world with an applicant,
 * a superior who acts as the warehouse, and a loan already waiting at the dispatch node. Loan
 * objects are read live from the flow, so a change made by a request shows up in them without
 * reading again.
 */
import { beforeEach, expect, it } from 'vitest';
import { callerOf } from '../testing';
import type { Account, Fields } from '../types';
import { World } from '../world';
import { APPROVE, SEND_BACK } from './definition';
import { equipmentLoan } from './definitions/assets/loan';
import { loanOf, type Loan } from './definitions/assets/loan-lines';
import type { FlowInstance } from './flow';
import { startFlow } from './start';

let world: World;
/**
 * The empty array merely gives the pattern something to take apart; both accounts are set before
 * each test.
 */
let [applicant, warehouse]: Account[] = [];
let flow: FlowInstance;
let loan: Loan;

beforeEach(() => {
  world = new World();
  [applicant, warehouse] = [world.hire({}), world.hire({})];
  // The tests need this link: the superior is the one whose dispatches are accepted.
  world.company.people.reportTo(applicant.person, warehouse.person);
  flow = startFlow(world, {
    definition: equipmentLoan,
    applicant: applicant.person,
    node: '仓库调度',
  });
  loan = loanOf(flow);
});

/**
 * Arguments travel in the address even for a POST, and the parsed reply is returned whatever its
 * result, so refusals can be compared like successes.
 */
async function ask(account: Account, name: string, query: Fields, method = 'POST') {
  const address = `workflow/buloan/${name}?${new URLSearchParams(query as Record<string, string>)}`;
  return (await callerOf(world)(account, address, { method })).json();
}

const offered = async (product: unknown): Promise<Fields[]> =>
  ask(warehouse, 'queryOutPlan', { product, head: 1 }, 'GET');

/**
 * The request's instance_id takes the flow's pid, not its id.
 */
const dispatch = (buline_id: unknown, inventory_id: unknown, account = warehouse) =>
  ask(account, 'saveOutPlanLine', { instance_id: flow.pid, buline_id, inventory_id });

it('keeps what is dispatched from everybody else until it is back', async () => {
  const [device] = loan.buLoanLines;
  const [part] = device.buLoanLines!;
  const [first, second] = await offered(part.mProductId);
  const item = world.stock.get(first['n_inventory_id']);
  // Part and item fit each other here, so the refusal is due to who asks. The next call has the
  // right person but the line of the device instead of its part.
  expect(await dispatch(part.id, item.id, applicant)).toMatchObject({ result: 0 });
  expect(await dispatch(device.id, item.id)).toMatchObject({ message: '该备件不是所借用的产品' });
  expect(await dispatch(part.id, item.id)).toEqual({ result: 1 });
  expect(await offered(part.mProductId)).not.toContainEqual(first);
  // One item already fills this part's quantity, so a second one is refused even though it is in
  // stock.
  expect(await dispatch(part.id, second['n_inventory_id'])).toMatchObject({
    message: expect.stringContaining('不能超过借用数量'),
  });

  // Taking the dispatch line away puts the item back on offer, which is why the same item can be
  // dispatched again below.
  const [{ n_outplan_line_id: id }] = loan.outPlanLines;
  expect(await ask(warehouse, 'removeOutplanline', { id })).toEqual({ result: 1 });
  expect(await offered(part.mProductId)).toContainEqual(first);

  await dispatch(part.id, item.id);
  // The first approval turns the dispatched item into a lent one and counts it as delivered; the
  // second brings the flow to where the applicant can return it.
  world.flows.move(flow, APPROVE);
  expect([item.away?.how, part.deliveryQty]).toEqual(['lent', 1]);
  world.flows.move(flow, APPROVE);
  expect(await ask(applicant, 'doReturn', { id: flow.pid })).toEqual({ result: 1 });
  expect([world.stock.isFree(item), part.returnQty, loan.returnLines.length]).toEqual([true, 1, 1]);
  // A return works once. Repeating it must not add a second return line.
  expect(await ask(applicant, 'doReturn', { id: flow.pid })).toMatchObject({ result: 0 });
});

// Sending back has to undo both sides: the item becomes free and the loan loses its dispatch
// lines.
it('gives free what was set aside for a loan that is sent back', async () => {
  const [part] = loan.buLoanLines[0].buLoanLines!;
  const [{ n_inventory_id }] = await offered(part.mProductId);
  await dispatch(part.id, n_inventory_id);
  world.flows.move(flow, SEND_BACK, '请改期');
  expect(world.stock.isFree(world.stock.get(n_inventory_id))).toBe(true);
  expect(loan.outPlanLines).toEqual([]);
});

it('keeps the last device for the loan that has applied for it', async () => {
  const { flows, products, stock } = world;
  const machine = products.approved.find((product) => stock.freeOf(product).length)!;
  const [last, ...others] = stock.freeOf(machine);
  // Reserving the others leaves exactly one free device, so the two applications below compete for
  // it.
  for (const item of others) stock.reserve(item, '调度单');
  const apply = async () => {
    const { pid } = flows.draft(equipmentLoan, applicant.person);
    await ask(applicant, 'save-line', { loan_id: pid, product_id: machine.id });
    // The form is borrowed from the loan of the setup; the new pid points it at the draft whose
    // line was just added.
    const forms = { ...flow.content.form, id: pid };
    const body = JSON.stringify({ instance: { w_flow_definite_id: 46 }, forms, oper: 1 });
    const init = { method: 'POST', body };
    const reply = await callerOf(world)(applicant, 'workflow/buloan/submit', init);
    return { ...(await reply.json()), pid };
  };
  const { pid, result } = await apply();
  // Submitting alone takes the device out of free stock, before anybody has dispatched it. That is
  // what makes the second application fail.
  expect([result, stock.isFree(last)]).toEqual([1, false]);
  expect(await apply()).toMatchObject({ message: '所借设备目前都没有库存，请重新选择' });

  // From here on flow means the new loan, so that dispatch, which reads flow.pid, addresses it.
  flow = flows.under(pid)!;
  flows.move(flow, APPROVE);
  const [device] = loanOf(flow).buLoanLines;
  // The device held for this loan is still offered to its dispatcher, though it no longer counts
  // as free.
  const [{ n_inventory_id }] = await offered(machine.id);
  expect(await dispatch(device.id, n_inventory_id)).toEqual({ result: 1 });
  flows.move(flow, SEND_BACK, '请改期');
  expect(stock.isFree(last)).toBe(true);
});

it('changes the devices of a loan for its applicant only, also before its first save', async () => {
  // The draft has not been submitted, so its lines are found in the content of the draft itself.
  const { pid, content } = world.flows.draft(equipmentLoan, applicant.person);
  const [product] = world.products.machines;
  const add = (account: Account, parent_id: unknown) =>
    ask(account, 'save-line', { loan_id: pid, product_id: product.id, parent_id });
  // Parent 0 adds a device at the top level; a device's id, as used below, adds a part under it.
  expect(await add(warehouse, 0)).toMatchObject({ result: 0 });
  await add(applicant, 0);
  const [device] = (content.form as unknown as Loan).buLoanLines;
  await add(applicant, device.id);
  // The quantity's field name is built from the line's id, and ids names the lines to change.
  const change = (qty: string) =>
    ask(applicant, 'update-num', { [`${device.id}_c2`]: qty, ids: device.id });
  expect(await change('0')).toMatchObject({ message: '借用数量必须为正整数' });
  expect(await change('3')).toEqual({ result: 1 });
  // Raising the device to 3 leaves the part below it at 1.
  expect(device).toMatchObject({ qty: 3, buLoanLines: [{ parentId: device.id, qty: 1 }] });
  await ask(applicant, 'remove-line', { id: device.buLoanLines![0].id });
  expect(device.buLoanLines).toEqual([]);
});
