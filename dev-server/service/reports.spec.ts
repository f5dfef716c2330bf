import { beforeEach, expect, it } from 'vitest';
import { INTERNAL_SUPPORT, REQUEST_TYPES } from '../../src/app/models/service/request-types';
import { callerOf } from '../testing';
import { timeText } from '../time';
import type { Account } from '../types';
import { World } from '../world';
import { ACCEPT } from './codes';

let world: World;
let manager: Account;
let engineer: Account;
let area: string;

beforeEach(() => {
  world = new World();
  area = world.service.areas.add().area.id;
  manager = world.hire({ ticketRights: 1, visibleAreas: [area] });
  engineer = world.hire({ supportLine: '1线', business: 'MA', area });
});

async function ask(path: string, who = manager) {
  return (await callerOf(world, '/api/v1')(who, `ticket/${path}`)).json();
}

const YEAR = new Date().getFullYear() - 1;

/** The engineers' figures, the list behind them, and the tab that each figure opens. */
it.each([
  [
    `areaPersonByEnginner?yearMM=${YEAR}-12&days=20`,
    `enginnerTktList?yearMM=${YEAR}-12&days=20`,
    { count: 'tab1', count2: 'tab2', count3: 'tab3' },
  ],
  [
    `serviceRequestByEnginner?year=${YEAR}`,
    `serviceRequestList?year=${YEAR}`,
    { count: 'tab1', countWait: 'tab2', countNg2: 'tab4', countNg: 'tab5' },
  ],
  ['checkTktByEnginner?area_id=all', 'checkTktList?area_id=all', { count: 'tab1' }],
])('opens as many rows as %s tells', async (figures, list, tabs) => {
  manager.visibleAreas = undefined;
  const { list: engineers } = await ask(figures);
  expect(engineers.length).toBeGreaterThan(10);
  for (const row of engineers) {
    for (const [figure, tab] of Object.entries(tabs)) {
      const { totalCount } = await ask(`${list}&engineer_id=${row.engineer_id}&tab=${tab}`);
      expect(totalCount, `${row.engineer_name} ${figure}`).toBe(row[figure]);
    }
  }
});

it.each([
  ['0', 'userpointByProject?count=200', 'rows', 'id', 'n_locationcode_id'],
  ['1', 'userpointByEnginner?', 'list', 'engineer_id', 'engineer_id'],
])('sums up points in the same way everywhere (%s)', async (type, path, rows, id, key) => {
  manager.visibleAreas = ['13'];
  const period = `yearMM_start=${YEAR}-03&yearMM_end=${YEAR}-10`;
  const summary = await ask(`userpointSearch?pointType=${type}&${period}`);
  const parts = (await ask(`${path}&area_id=13&${period}`))[rows];
  let sum = 0;
  for (const part of parts) {
    const { get_point_sum } = await ask(`userpointList?tab=tab1&${key}=${part[id]}&${period}`);
    expect(get_point_sum).toBe(part.point_count);
    sum += get_point_sum;
  }
  expect(sum).toBeGreaterThan(0);
  expect(summary.count).toBe(sum);
});

it('follows what engineers do, and shows a manager their own area only', async () => {
  const { devices, events, tickets, points } = world.service;
  const ticket = tickets.assign(events.open(devices[0], engineer), engineer);
  const workload = async () =>
    (await ask(`areaPersonByEnginner?yearMM=${timeText(new Date()).slice(0, 7)}&days=1`)).list;
  expect(await workload()).toMatchObject([{ count: 0, count3: 0 }]);
  tickets.operate(ticket, engineer, { operid: ACCEPT });
  expect(await workload()).toMatchObject([{ count: 1, count3: 1 }]);

  points.request(engineer, {
    tkt_type: INTERNAL_SUPPORT,
    breakdown_id: REQUEST_TYPES.find(({ value }) => value === INTERNAL_SUPPORT)!.factors[0].value,
    service_start_time: '2026-01-02 09:00',
    service_end_time: '2026-01-02 10:00',
    request_context: '培训',
  });
  expect(await ask('serviceRequestSearch?year=')).toMatchObject({
    count: 1,
    waitCount: 1,
    list: [{ id: area, count: 1 }],
  });

  const others = await ask('serviceRequestSearch?year=&areaIds=11,12');
  expect(others).toMatchObject({ count: 0, list: [] });
  const foreign = world.accounts.find(({ username }) => username === 'zhenglei')!;
  const list = `serviceRequestList?tab=tab1&engineer_id=${foreign.person.h_people_id}`;
  expect(await ask(list)).toMatchObject({ totalCount: 0 });
  expect(await ask('serviceRequestSearch?year=', engineer)).toMatchObject({ result: 0 });
});
