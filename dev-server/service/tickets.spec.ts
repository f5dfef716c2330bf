import { beforeEach, describe, expect, it } from 'vitest';
import { callerOf } from '../testing';
import type { Account } from '../types';
import { World } from '../world';
import { ACCEPT, APPEAL, ARRIVE, DEPART, FINISH, LEAVE } from './codes';
import type { Ticket } from './records';

let world: World;
let engineer: Account;
let colleague: Account;
let ticket: Ticket;

beforeEach(() => {
  world = new World();
  engineer = world.hire({ supportLine: '1线' });
  colleague = world.hire({ supportLine: '1.5线' });
  ticket = give(engineer);
});

function give(to: Account, device = 0): Ticket {
  const { devices, events, tickets } = world.service;
  return tickets.assign(events.open(devices[device], colleague), to);
}

async function ask(path: string, who = engineer) {
  return (await callerOf(world, '/api/v1')(who, `ticket/${path}`)).json();
}

async function post(path: string, body: object, who = engineer) {
  const init = { method: 'POST', body: JSON.stringify(body) };
  return (await callerOf(world, '/api/v1')(who, `ticket/${path}`, init)).json();
}

const operate = (operid: number, more: object = {}, who = engineer) =>
  post('oper', { tktid: ticket.id, operid, oper_desc: '已处理', ...more }, who);

describe('a ticket', () => {
  it('goes on step by step, in its engineer’s hands only', async () => {
    expect(await operate(ACCEPT, {}, colleague)).toMatchObject({ result: 0 });
    expect(await operate(DEPART)).toMatchObject({ result: 0 });
    for (const step of [ACCEPT, DEPART, ARRIVE, LEAVE]) {
      expect(await operate(step), String(step)).toMatchObject({ result: 1 });
    }
    const info = await ask(`info?tktid=${ticket.id}`);
    expect(info.nextOper).toBe(FINISH);
    expect(info.tktoper.tktoper).toHaveLength(4);
    expect(await ask('list?what=oping')).toMatchObject({ assignCount: 0, opingCount: 1 });
  });

  it('keeps its engineer from setting out for another one', async () => {
    for (const step of [ACCEPT, DEPART]) await operate(step);
    const first = ticket;
    ticket = give(engineer, 1);
    await operate(ACCEPT);
    expect(await ask('checkIfGoing')).toMatchObject({ result: 0 });
    expect((await operate(DEPART)).message).toContain(first.id);
  });

  it('asks before it is accepted late', async () => {
    ticket.tktInfo.tkt_eta = '2020-01-01 09:00:00';
    expect(await operate(ACCEPT)).toMatchObject({ result: 2 });
    expect(await operate(ACCEPT, { flag: 1 })).toMatchObject({ result: 1 });
  });

  it('waits with its end for the review of an appeal, which changes nothing yet', async () => {
    ticket.nextOper = FINISH;
    const wrong = { oper_status: 101363, reason_code: 122, onsite_num: 3 };
    expect(await operate(APPEAL, wrong)).toMatchObject({ result: 1 });
    expect(ticket.tktInfo.onsite_num).toBe(1);
    expect(await ask(`checkIfGoing3?tktid=${ticket.id}`)).toEqual({ result: 1, message: 'true' });
    expect(await operate(FINISH)).toMatchObject({ result: 0 });
  });

  it('ends its event only as the last one', async () => {
    ticket.nextOper = FINISH;
    const { person } = colleague;
    const help = { supported_ticket_id: ticket.id, skill_support_engineerid: person.h_people_id };
    expect(await post('newSkillSupportTkt', help)).toEqual({ result: 1 });
    expect(await ask('list?what=assign', colleague)).toMatchObject({ assignCount: 1 });
    const ending = { oper_status: '100383', reason_code: '81', finishEventFlg: 1 };
    expect(await operate(FINISH, ending)).toMatchObject({ result: 0 });

    world.service.tickets.all[0].nextOper = undefined;
    expect(await operate(FINISH, ending)).toMatchObject({ result: 1 });
    expect(ticket.event.closed).toBeDefined();
    expect(await post('newSkillSupportTkt', help)).toMatchObject({ result: -1 });
  });
});

it('shows a ticket to those who work on its event or see its area', async () => {
  const area = world.service.areas.ofEngineer(engineer).id;
  const [stranger, elsewhere, viewer] = [
    world.hire({ supportLine: '1线' }),
    world.hire({ ticketRights: 1, visibleAreas: ['none'] }),
    world.hire({ ticketRights: 1, visibleAreas: [area] }),
  ];
  const { id: tktid } = ticket;
  const sees = async (who: Account) => !!(await ask(`info?tktid=${tktid}`, who)).tktInfo;
  const readers = [engineer, colleague, viewer, stranger, elsewhere];
  expect(await Promise.all(readers.map(sees))).toEqual([true, true, true, false, false]);
});

it('counts each list by its own search text and its own chips', async () => {
  const zhenglei = world.accountNamed('zhenglei')!;
  const counts = async (query: string) => {
    const { rows, ...rest } = await ask(`list?what=complete&${query}`, zhenglei);
    return { rows: rows.length, ...rest };
  };
  const all = await counts('');
  expect(Object.values(all).every((count) => Number(count) >= 20)).toBe(true);
  const narrowed = await counts('no_upload=1&order_flg=1&key3=没有这样的客户');
  expect(narrowed.assignCount).toBe(all.assignCount);
  expect(narrowed.assign2Count).toBeLessThan(all.assign2Count);
  expect(narrowed.opingCount).toBe(0);
  expect(narrowed.completeCount).toBeLessThan(all.completeCount);
});

it('gives parts to those who work on their event', async () => {
  const call = callerOf(world, '/api/v1');
  const part = world.service.parts.add(ticket.event, { part_apply: 'HPSU-750' });
  const { zude_lgstcs_part_id: partId, zude_tkt_event_no: eventNo } = part;
  const move = async (path: string, body: object, who = engineer) =>
    (await call(who, `part/${path}`, { method: 'POST', body: JSON.stringify(body) })).json();
  expect(await move('recParts', { partId }, colleague)).toMatchObject({ result: -1 });
  await move('saveDeliveryToPartRec', { eventNo });
  expect(await move('recParts', { partId })).toEqual({ result: 1 });
  expect(part).toMatchObject({ part_received: 'HPSU-750', engineer: engineer.username });
  const held = await ask(`checkIfGoing2?tktEventNo=${eventNo}`);
  expect(held).toEqual({ result: 1, message: 'true' });
  const own = await (await call(engineer, `part/takeoverPart?partId=${partId}`)).json();
  expect(own).toMatchObject({ result: -1, failed: [{ partNo: part.lgstcs_part_no }] });
});
