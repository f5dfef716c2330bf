/*
 * Tests joining and leaving the company, mostly through the HTTP addresses of the forms. A clerk
 * does the asking, while flows are started directly at the node a test needs and moved on from
 * there. What counts is the effect outside the flow: who is known as an employee, which accounts
 * and tokens still work, and who inherits open work. The last two tests cover the unit and address
 * lists of the same forms.
 */
import { beforeEach, expect, it } from 'vitest';
import { employeeRecord } from '../company/employees';
import { ACCEPT, FINISH, LEAVE } from '../service/codes';
import { callerOf } from '../testing';
import type { Account, Fields } from '../types';
import { World } from '../world';
import { onBoarding, seedOnBoarding } from './definitions/people/on-boarding';
import { resignation } from './definitions/people/leave-office';
import { isHeldBy } from './flow';
import { startFlow } from './start';

let world: World;
let clerk: Account;
let ask: (address: string, query?: Fields, body?: Fields) => Promise<Fields>;
beforeEach(() => {
  world = new World();
  clerk = world.hire({});
  const request = callerOf(world);
  // Sends a POST if a body is given and otherwise leaves the method to the caller's default. The
  // query goes into the address in both cases.
  ask = async (address, query = {}, body) => {
    const text = new URLSearchParams(query as Record<string, string>);
    const init = body && { method: 'POST', body: JSON.stringify(body) };
    return (await request(clerk, `workflow/${address}?${text}`, init)).json();
  };
});

/**
 * Without a node the flow begins where its definition does, with the person joining still to be
 * asked.
 */
const started = (form: Fields, node?: string) =>
  startFlow(world, { definition: onBoarding, applicant: clerk.person, form, node });

it.each([
  ['nobody knows', '310104199303030018', '0'],
  ['a former employee has', '310104198804120021', '1|901|ZY901|潘|晓雨|'],
  ['two former employees share', '310104197909090017', '2'],
  ['somebody who works here has', '310101199003151010', '3'],
  ['two colleagues share', '310104199001010011', '4'],
  ['an open file has', '310104198106060036', '5'],
  ['somebody who is joining has', '310104199909090019', '6'],
  ['is none', '3101', 'error|'],
])('checks an ID number that %s', async (_case, identification_no, code) => {
  // The cases need seeded files besides the two started here, and all of them exist before the
  // number is checked.
  seedOnBoarding(world);
  // This file is already with the manager, so its number counts as that of somebody joining.
  started({ identification_no: '310104199909090019' }, '部门经理审批');
  // Whoever is still asked for particulars has submitted nothing.
  started({ identification_no: '310104199303030018' });
  const { message } = await ask('employee/validate/identification_no', { identification_no });
  // Some replies carry particulars after the code, so just the beginning is compared.
  expect(String(message).slice(0, code.length)).toBe(code);
});

it('takes a former employee back as the same person, in the chosen place', async () => {
  const flow = started(
    {
      identification_no: '310104198804120021',
      lastname: '潘',
      firstname: '晓雨',
      erp_account: 'panxiaoyu',
      email: 'panxiaoyu@zivarovu.example',
    },
    '财务部备案',
  );
  // This last step creates the account. The person keeps the id and employee number from before,
  // and the password starts out empty.
  world.flows.move(flow, 1);
  const { person, password } = world.accountNamed('panxiaoyu')!;
  expect(password).toBe('');
  expect(person).toMatchObject({ h_people_id: 901, employeeno: 'ZY901', name: '潘晓雨' });
  const [row] = (await ask('leaveoffice/showEmployInfo', {
    name: '潘晓雨',
  })) as unknown as Fields[];
  expect(row).toMatchObject({
    departmentname: '现场服务组',
    identification_no: '310104198804120021',
    ehr_MANAGER_TEXT: '何梅',
  });
  // The same number that counted as a former employee's now gives code 3, that of a present one.
  // The account and the address just handed out are reported with opposite results, 0 and 1.
  const answers = [
    await ask('employee/validate/identification_no', { identification_no: '310104198804120021' }),
    await ask('employee/check/erpAccount', { erp_account: 'panxiaoyu' }),
    await ask('employee/check/checkEmailByPeople', { EMAIL: 'panxiaoyu@zivarovu.example' }),
  ];
  expect(answers).toMatchObject([{ message: '3' }, { result: 0 }, { result: 1 }]);
});

it.each([
  ['who has left is known as a former employee, and no longer works here', 'Y', false],
  ['who was persuaded to stay works here', 'N', true],
])('%s', async (_case, ehr_APPROVE, stays) => {
  const { username, person } = world.hire({ name: '方晴' });
  const { h_people_id, name } = person;
  const waiting = started({}, '部门经理审批');
  // Puts an open entry into the leaver's hands directly, to see who has it after they go.
  waiting.entries.at(-1)!.receiver = person;
  const { identification_no } = employeeRecord(world.company.people, person);
  // ehr_APPROVE decides whether the person really leaves; personid names the clerk as successor.
  const flow = startFlow(world, {
    definition: resignation,
    applicant: person,
    form: { h_people_id, name, ehr_APPROVE, personid: clerk.person.h_people_id },
    node: '财务结算',
  });
  // The token is issued before the flow ends, as afterwards a leaver has no account to issue it
  // for.
  const { access } = world.tokens.issue(world.accountNamed(username)!);
  world.flows.move(flow, 1);

  const { message } = await ask('employee/validate/identification_no', { identification_no });
  expect(String(message).split('|')[0]).toBe(stays ? '3' : '1');
  expect(await ask('leaveoffice/showEmployInfo', { name })).toHaveLength(stays ? 1 : 0);
  // Both the account and the token issued earlier must go, or a leaver could carry on in an open
  // session.
  expect([!!world.accountNamed(username), !!world.tokens.find(access)]).toEqual([stays, stays]);
  // Open work moves to the clerk if the person leaves, and stays where it is if not.
  expect(isHeldBy(waiting.entries.at(-1)!, clerk.person)).toBe(!stays);
  // Ids go on counting upwards, so a leaver's id is not given to the next person hired.
  expect(world.hire({}).person.h_people_id).toBe(h_people_id + 1);
});

it('leaves no open ticket with an engineer who has left', () => {
  const { devices, events, tickets } = world.service;
  const area = '13';
  const leaver = world.hire({ supportLine: '1线', area });
  // A second engineer of the same line and area, so that there is somebody to take over.
  world.hire({ supportLine: '1线', area });
  // One ticket for each state: nothing left to do, about to leave for the customer, and about to
  // finish.
  const [done, onTheWay, visited] = [undefined, LEAVE, FINISH].map((nextOper, index) =>
    Object.assign(tickets.assign(events.open(devices[index], leaver), leaver), { nextOper }),
  );
  const { h_people_id, name } = leaver.person;
  // No successor is named, so the tickets must find their own heir.
  const form = { h_people_id, name, ehr_APPROVE: 'Y', personid: '' };
  const flow = startFlow(world, {
    definition: resignation,
    applicant: leaver.person,
    form,
    node: '财务结算',
  });
  world.flows.move(flow, 1);
  const heir = tickets.get(visited.id).engineer;
  expect([heir.area, heir.supportLine, heir === leaver]).toEqual([area, '1线', false]);
  // The finished ticket stays with the leaver as a record. The one on the way starts again with
  // acceptance by the heir, while the visited one keeps its step.
  expect([done, onTheWay, visited].map(({ engineer, nextOper }) => [engineer, nextOper])).toEqual([
    [leaver, undefined],
    [heir, ACCEPT],
    [heir, FINISH],
  ]);
});

it('lists units below their parent, whichever unit was chosen last', async () => {
  const list = async (query: Fields) => {
    const { rows } = await ask('employee/departmentInfo', query);
    return (rows as Fields[]).map((row) => row['h_RELATION_ID']);
  };
  // A relation id is the company id followed by the unit id: 1000001 and 2000 here.
  const branch = { org_relation_id: '10000012000' };
  expect((await list({ pid: 1000001, ...branch }))[1]).toBe('1000001201');
  // Unit 200 exists under both companies, so the unit chosen last tells which one is meant;
  // without it the head company is taken. In the list for a company id, as above, it makes no
  // difference.
  expect(await list({ pid: 200, ...branch })).toEqual(['10000012000']);
  expect(await list({ pid: 200 })).toEqual(['10000002000']);
});

it('adds an address whose places belong together, on top of the list', async () => {
  // The check and the save name the same three places differently, hence two objects with equal
  // ids.
  const check = { pro: 105, city: 1005, county: 5016, avenue: '' };
  const places = { c_region_id: 105, c_city_id: 1005, c_county_id: 5016 };
  const list = async (address: string) => {
    const { rows } = await ask('employee/initLocationData', { address, count: 1 });
    return rows as Fields[];
  };
  const [before] = await list('');
  // Each request breaks one rule: no street, a province that doesn't fit the city, and a postal
  // code of two digits.
  const refusals = [
    await ask('employee/check/cLocationInfo', check),
    await ask('employee/check/cLocationInfo', { ...check, pro: 106, avenue: '中华路1号' }),
    await ask(
      'employee/save/cLocationInfo',
      {},
      { ...places, address1: '中华路1号', postal: '21' },
    ),
  ];
  expect(refusals.map(({ message }) => message)).toEqual([
    '请填写街道',
    '所选的省、市、区/县不匹配',
    '邮编应为6位数字',
  ]);
  // The list must be unchanged, since the third refusal came from the save itself.
  expect(await list('')).toEqual([before]);
  // The postal code may be left out; it is refused above for its length, not for being optional.
  await ask('employee/save/cLocationInfo', {}, { ...places, address1: '中华路1号' });
  expect(await list('江苏省南京市')).toMatchObject([
    { name: '中华路1号', county: expect.any(String) },
  ]);
});
