/*
 * Tests the life of spare parts through the HTTP routes below /api/v1/part: applying, confirming,
 * matching deliveries, receiving and returning. Every test starts from a new world with one hired
 * engineer who has opened an event and holds its ticket. Requests go through small helpers, while
 * some states are set or read directly on the stores.
 */
import { beforeEach, expect, it } from 'vitest';
import { callerOf } from '../testing';
import type { Account } from '../types';
import { World } from '../world';
import type { ServiceEvent } from './records';

let world: World;
let engineer: Account;
let event: ServiceEvent;

beforeEach(() => {
  world = new World();
  engineer = world.hire({ ticketRights: 10, supportLine: '1线' });
  const { devices, events, tickets } = world.service;
  event = events.open(devices[0], engineer);
  // The ticket matters although the engineer opened the event: `partFor` accepts only those who
  // hold one.
  tickets.assign(event, engineer);
});

async function ask(path: string, query: object = {}, who = engineer) {
  const address = `part/${path}?${new URLSearchParams(query as Record<string, string>)}`;
  return (await callerOf(world, '/api/v1')(who, address)).json();
}

async function post(path: string, body: object, who = engineer) {
  const init = { method: 'POST', body: JSON.stringify(body) };
  return (await callerOf(world, '/api/v1')(who, `part/${path}`, init)).json();
}

async function apply(pn: string, counts: object = { qty: '1', qty_space: 0 }, who = engineer) {
  // URLSearchParams escapes the percent sign again, so after one decoding the server still reads
  // HMEM-32%2BECC.
  const productName = pn.replaceAll('+', '%2B');
  const { data } = await ask('queryBomPartAll', { name: productName }, who);
  // Takes the first match. If the search finds nothing, the destructuring throws and the test
  // fails here.
  const [{ productId }] = data;
  return post('partChoose', { eventid: event.id, productId, productName, ...counts }, who);
}

const confirm = (who = engineer) =>
  post(
    'partApplyConfirm',
    { eventid: event.id, reason_apply: '101582', deliveryaddr: '备件库', isToMe: '1', orgid: '' },
    who,
  );

it('lets those apply for parts who work on the event, as often as the event allows', async () => {
  const stranger = world.hire({ ticketRights: 10 });
  expect(await apply('HMEM-32+ECC', {}, stranger)).toMatchObject({ result: 0 });
  expect(await confirm(stranger)).toMatchObject({ result: -99 });
  expect(await confirm()).toMatchObject({ result: -11 });
  expect(await apply('HMEM-32+ECC', { qty: '-1', qty_space: 0 })).toMatchObject({ result: 0 });

  // Three rounds are what ROUNDS allows. Each confirmation that goes through uses up one.
  for (const round of [1, 2, 3]) {
    expect(await apply('HMEM-32+ECC')).toEqual({ result: 1 });
    // Once a round is confirmed, `apply` leaves the reason of pieces for repair empty, and the
    // first attempt to confirm must fail on that.
    if (round > 1) {
      // Whoever applies again has to say why.
      expect(await confirm()).toMatchObject({ result: -50 });
      const { data } = await ask('queryPartChoosed', { event_id: event.id });
      await ask('savePartApplyapplyreason', { partids: data[0].id, applyReason: '101583' });
    }
    expect(await confirm()).toEqual({ result: 1, cannotConfirmFlg: 0 });
    const { applyNums, data } = await ask('queryPartChoosed', { event_id: event.id });
    expect(applyNums).toBe(round);
    expect(await ask('delPartApply', { delid: data[0].id })).toMatchObject({ result: -3 });
  }
  // With three rounds confirmed, the fourth application is refused.
  expect(await apply('HMEM-32+ECC')).toMatchObject({ result: 0 });
  expect(await ask('queryBomPart', { eventid: event.id })).toMatchObject({ can_choose: '0' });
  // One piece in each of three rounds. The refused attempts have left no part.
  expect(world.service.parts.of(event)).toHaveLength(3);
});

it('gives each delivered piece to one part only', async () => {
  // Two pieces become two requests, and one confirmation gives both parts the same ERP number, so
  // they share the delivery lines.
  await apply('HFAN-48', { qty: '2', qty_space: 0 });
  await confirm();
  const [first, second] = world.service.parts.of(event);
  const lines = async () => (await ask('findDeliveryPart', { erpNo: first.erpNo })).product;
  // Skips the first line on purpose: the second is the one meant for the other part.
  const [, { n_inoutline_id: deliveryline, sn }] = await lines();

  const save = (partid: unknown) => post('savePartDeliveryInfo', { partid, deliveryline });
  await save(first.zude_lgstcs_part_id);
  expect(await save(second.zude_lgstcs_part_id)).toMatchObject({ result: 0 });
  // The first part keeps the line it was matched with. The second finds its own line taken and
  // falls back to the one still free.
  for (const { zude_lgstcs_part_id: partId } of [first, second]) await post('recParts', { partId });
  expect(first.part_received_sn).toBe(sn);
  expect(second.part_received_sn).not.toBe(sn);
  expect((await lines()).map(({ ismap }: { ismap: string }) => ismap)).toEqual(['是', '是']);
});

it('takes parts back from whoever has them, all of them or none', async () => {
  const { parts } = world.service;
  const held = { lgstcs_part_status: '100341', engineer: engineer.username };
  const [mine, other, lost] = [
    parts.add(event, held),
    parts.add(event, held),
    parts.add(event, { ...held, engineer: 'fenggang' }),
  ];
  // The ids travel as one comma-separated string, so the parts are refused or sent together.
  const send = (...some: (typeof mine)[]) =>
    post('rtnPart', { partId: some.map((one) => one.zude_lgstcs_part_id).join(), oper: 1 });
  // One part in another engineer's hands is enough to refuse both. The count below shows that the
  // first has stayed where it was.
  expect(await send(mine, lost)).toMatchObject({
    result: -1,
    failed: [{ eventNo: event.eventInfo.event_no }],
  });
  expect(await ask('list', { what: 'return' })).toMatchObject({ returnCount: 2 });
  expect(await send(mine, other)).toEqual({ result: 1 });
  expect(await ask('list', { what: 'rtnconfirm' })).toMatchObject({ rtnconfirmCount: 2 });

  const broken = { partId: lost.zude_lgstcs_part_id, partRtnType: '100343', oper: 2 };
  // Hands the part over directly on the record, so that the next refusal is about the missing PN
  // and SN and not about its holder.
  lost.engineer = engineer.username;
  expect(await post('rtnPart', broken)).toMatchObject({
    result: -2,
    failReason: expect.any(String),
  });
  const old = { partReturn: 'HFAN-48', partReturnSn: 'OLD1' };
  expect(await post('rtnPart', { ...broken, ...old })).toEqual({ result: 1 });
  // A part merely prepared for return would still count as held, so the empty list shows that it
  // was sent back as well.
  expect(parts.heldBy(engineer, event)).toEqual([]);
});

it('has more than a page of parts in each list', async () => {
  const counts = await ask('list', {}, world.accountNamed('zhenglei'));
  for (const list of ['receive', 'return', 'rtnconfirm']) {
    // The second argument names the list in the message if its count is too low.
    expect(counts[`${list}Count`], list).toBeGreaterThan(20);
  }
});
