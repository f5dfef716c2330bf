/*
 * Checks how the money of a bid bond can stay on as the bond of the contract, and how record
 * numbers are kept unique. Each test gets a fresh world with seeded bonds and asks as the person
 * who holds the first of them, unless it names another account.
 */
import { beforeEach, expect, it } from 'vitest';
import { callerOf } from '../testing';
import type { Account, Fields } from '../types';
import { World } from '../world';
import { bidBond } from './definitions/assets/bid-bond';
import { bondsOf } from './definitions/assets/bond-links';
import { seedBonds } from './definitions/assets/seed-bonds';
import { latest, type FlowInstance } from './flow';
import { startFlow } from './start';

let world: World;
let finance: Account;

beforeEach(() => {
  world = new World();
  seedBonds(world);
  const [first] = bondsOf(world);
  finance = world.accounts.find(({ person }) => person === latest(first).receiver)!;
});

/**
 * The query always goes into the address; a body turns the request into a POST.
 */
async function ask(name: string, query: Fields, body?: Fields, account = finance) {
  const address = `workflow/bidbondpay/${name}?${new URLSearchParams(query as Record<string, string>)}`;
  const init = body && { method: 'POST', body: JSON.stringify(body) };
  return (await callerOf(world)(account, address, init)).json();
}

/** The project's bonds, for the bid and for the contract, and what the second is shown of the first. */
async function pair(projectNum: string) {
  // Relies on the bid's bond coming before the contract's in the list.
  const [bid, contract] = bondsOf(world).filter(
    ({ content }) => content.form['projectNum'] === projectNum,
  );
  const ids = { w_flow_instance_id: contract.id, w_flow_noteoper_id: latest(contract).id };
  const { relateId, payAmount } = await ask('show', ids as unknown as Fields);
  return { bid, link: { relateId, payAmount } as Fields };
}

// The seeded projects differ only in the answer: each pair of bonds is linked by the same amount,
// yet the results are 1, -1 and 0.
it.each([
  ['Z1001', '1'],
  ['Z1002', '-1'],
  ['Z1003', '0'],
])('says what the contract of %s can take over', async (projectNum, result) => {
  const { bid, link } = await pair(projectNum);
  expect(link).toEqual({ relateId: bid.pid, payAmount: '36800.50' });
  expect((await ask('queryWformContractInfo', {}, link)).msg).toEqual({ result });
});

it('lets money stay for the contract, once and for whoever confirms it', async () => {
  const { bid, link } = await pair('Z1002');
  // Two refusals come first: a newly hired account may not save, and nothing can be submitted
  // before it was saved.
  expect(await ask('save2', {}, link, world.hire({}))).toMatchObject({ result: 0 });
  expect(await ask('submit2', link)).toMatchObject({ result: 0 });
  expect(await ask('save2', {}, link)).toEqual({ result: 1 });
  // Saving splits the bond of 36800.50 in two: 10000 and the remaining 26800.5, which is marked as
  // payment 2.
  expect(bid.content.form['wFormBidBondPayDes']).toMatchObject([
    { amount: '10000' },
    { amount: 26800.5, payment: '2' },
  ]);
  // Submitting moves the bid's flow on to its next node, and from then on the query answers 2
  // instead of -1.
  expect(await ask('submit2', link)).toEqual({ result: 1 });
  expect(latest(bid).node).toBe('各地财务复审');
  expect((await ask('queryWformContractInfo', {}, link)).msg).toEqual({ result: '2' });
});

it('gives a number to one record only, however often that one asks', async () => {
  const bond = () => {
    const { person: applicant } = finance;
    const node = '各地财务复审';
    return startFlow(world, { definition: bidBond, applicant, node, holder: applicant });
  };
  const [one, other] = [bond(), bond()];
  const register = ({ pid: PID }: FlowInstance) =>
    ask('createNum', {}, { PID, RECORD_NUM: 'BX1', W_FLOW_DEFINITE_ID: 1 });
  const count = ({ pid }: FlowInstance) => ask('getCount', { RecordVal: 'BX1', tableIdVal: pid });
  // The second call repeats the first for the same record and must succeed as well.
  expect([await register(one), await register(one)]).toEqual([{ result: 1 }, { result: 1 }]);
  // The count leaves out the record that asks: its owner sees 0, the other record 1, and so the
  // other's attempt to register is refused.
  expect([await count(one), await count(other)]).toEqual([{ message: '0' }, { message: '1' }]);
  expect(await register(other)).toMatchObject({ result: 0 });
});
