/*
 * Holds every summary of the service reports against the detail behind it: a count must equal the
 * rows that the matching list returns, and a sum the total of its parts. Requests go through the
 * routes as a hired account, so rights, filters and figures are tested together. The first tests
 * read the figures of a world as it starts out, after widening the manager's areas where the new
 * one is too small. The others change something, such as feedback or a ticket, and ask again to
 * see the figures follow.
 */
import { beforeEach, expect, it } from 'vitest';
import { INTERNAL_SUPPORT, REQUEST_TYPES } from '../../src/app/models/service/request-types';
import { callerOf } from '../testing';
import { now, timeText } from '../time';
import type { Account, Fields } from '../types';
import { World } from '../world';
import { ACCEPT } from './codes';

let world: World;
let manager: Account;
let engineer: Account;
let area: string;

// Each test gets its own world, because tests change the manager's areas, save feedback and
// operate tickets. The area comes first, since both accounts are hired with its id.
beforeEach(() => {
  world = new World();
  area = world.service.areas.add().area.id;
  manager = world.hire({ ticketRights: 1, visibleAreas: [area] });
  engineer = world.hire({ supportLine: '1线', business: 'MA', area });
});

/**
 * Reads only the body and not the status, so a refusal comes back like any other answer, as the
 * last test expects with result 0.
 */
async function ask(path: string, who = manager) {
  return (await callerOf(world, '/api/v1')(who, `ticket/${path}`)).json();
}

/**
 * Last year is over on whatever day the tests run, so every month from 01 to 12 can be asked for.
 */
const YEAR = now().getFullYear() - 1;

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
  // The setup binds the manager to the new area, where one engineer was hired. Lifting that limit
  // gives the loop enough engineers to compare.
  manager.visibleAreas = undefined;
  const { list: engineers } = await ask(figures);
  expect(engineers.length).toBeGreaterThan(10);
  for (const row of engineers) {
    for (const [figure, tab] of Object.entries(tabs)) {
      // Each figure is tied to a tab of the list. If an engineer's row says count3 is 4, the list
      // for that engineer with tab3 must tell a totalCount of 4.
      const { totalCount } = await ask(`${list}&engineer_id=${row.engineer_id}&tab=${tab}`);
      // The message names the engineer and the figure, which the nested loops would otherwise hide
      // when a check fails.
      expect(totalCount, `${row.engineer_name} ${figure}`).toBe(row[figure]);
    }
  }
});

// Type 0 adds points up by project and type 1 by engineer. After the path come the member that
// holds the parts, the member with a part's id, and the parameter by which the points list takes
// that id.
it.each([
  ['0', 'userpointByProject?count=200', 'rows', 'id', 'n_locationcode_id'],
  ['1', 'userpointByEnginner?', 'list', 'engineer_id', 'engineer_id'],
])('sums up points in the same way everywhere (%s)', async (type, path, rows, id, key) => {
  manager.visibleAreas = ['13'];
  const period = `yearMM_start=${YEAR}-03&yearMM_end=${YEAR}-10`;
  const summary = await ask(`userpointSearch?pointType=${type}&${period}`);
  // More parameters are appended with an ampersand, so each path in the table must already contain
  // its question mark.
  const parts = (await ask(`${path}&area_id=13&${period}`))[rows];
  let sum = 0;
  for (const part of parts) {
    const { get_point_sum } = await ask(`userpointList?tab=tab1&${key}=${part[id]}&${period}`);
    expect(get_point_sum).toBe(part.point_count);
    sum += get_point_sum;
  }
  // Without parts the loop checks nothing and the sum stays 0, which a summary of 0 would match.
  // This line keeps such an empty run from passing.
  expect(sum).toBeGreaterThan(0);
  expect(summary.count).toBe(sum);
});

/** The figures of one area, the list behind them, and what of it the phone asks for. */
it.each([
  ['pendingCallReportSearch?areaIds=13', 'pendingCallList?areaIds=13', 'pendingType=0'],
  ['pendingCallReportSearch?areaIds=11', 'pendingCallList?areaIds=11', 'pendingType=1'],
])('names a reason for each pending call (%s, %3$s)', async (figures, list, dimension) => {
  manager.visibleAreas = undefined;
  const { pendingCall } = await ask(figures);
  // The last character of the parameter is also the index of the group: 'pendingType=1' picks
  // pendingCall[1].
  const calls = pendingCall[Number(dimension.at(-1))];
  const bands = { countDay3_7: 'list3_7', countDay7_14: 'list7_14', countDay14: 'list14' };
  let all = 0;
  for (const [band, reasons] of Object.entries(bands)) {
    let sum = 0;
    for (const { id, count } of calls[reasons]) {
      // Two steps tie the figures together: each reason's count must equal the rows listed for it,
      // and the reasons of a band must add up to the band. A call without a reason would break the
      // second.
      const rows = await ask(`${list}&${dimension}&dayType=${band}&wfm_reason=${id}`);
      expect(rows.count).toBe(count);
      sum += count;
    }
    expect(sum).toBe(calls[band]);
    all += sum;
  }
  expect(all).toBeGreaterThan(0);
});

it('tells what unfinished work waits for, and who was sent', async () => {
  manager.visibleAreas = undefined;
  const { rows } = await ask('checkTktList?area_id=all&tab=tab3');
  expect(rows.length).toBeGreaterThan(0);
  // A set ignores how many rows there are, so this asks that customer reasons be the one thing
  // that work on this tab waits for.
  expect(new Set(rows.map(({ wfm_reason }: Fields) => wfm_reason))).toEqual(new Set(['客户原因']));
  const [call] = (await ask('pendingCallList?pendingType=1')).rows;
  const { oper } = await ask(`pendingCallDetail?tktid=${call.zude_tkt_ticket_id}`);
  expect(oper.operArr.at(-1)).toMatchObject({ oper: '新派工单' });
});

it('counts parts in transit by age, engineer and company alike', async () => {
  manager.visibleAreas = undefined;
  // Takes the first area of the list. It has to be area 11, because the queries below ask for that
  // id and compare with these figures.
  const [area11] = (await ask('reportPartOnWaySearch?part_company=1')).partOnWay.list;
  expect(area11.count).toBeGreaterThan(0);
  expect(area11.count7 + area11.countGt7).toBe(area11.count);
  const place = 'area_id=11&part_company=1';
  const { partOnWay } = await ask(`partOnWayByEnginner?${place}`);
  // Maps the dayType codes to the endings of the figures' names: code 5 gives 'Gt7', so its lines
  // are compared with countGt7 and countPriceGt7.
  const codes = { 1: '7', 5: 'Gt7', 2: '14', 3: '30', 4: 'Gt30' };
  for (const [code, name] of Object.entries(codes)) {
    // The large page should hold all lines of a band. If it cut some off, the length would fall
    // short of the area's count and the test would fail.
    const lines = await ask(
      `partOnWayDetail?${place}&dayType=${code}&enginner_name=all&posStart=0&count=500`,
    );
    const sum = (rows: Record<string, number>[], member: string) =>
      rows.reduce((all, row) => all + row[member], 0);
    expect(lines.rows).toHaveLength(area11[`count${name}`]);
    expect(sum(lines.rows, 'settleprice')).toBe(area11[`countPrice${name}`]);
    expect(sum(partOnWay, `count${name}`)).toBe(area11[`count${name}`]);
  }
});

it('keeps feedback, which only its author takes back', async () => {
  // The colleague has the same rights and the same area as the manager, so the refusal below can
  // only come from not being the author.
  const colleague = world.hire({ ticketRights: 1, visibleAreas: [area] });
  const post = async (path: string, body: object, who = manager) => {
    const init = { method: 'POST', body: JSON.stringify(body) };
    return (await callerOf(world, '/api/v1')(who, `ticket/${path}`, init)).json();
  };
  const [{ n_locationcode_id }] = (await ask(`tpProjectList?area_id=${area}`)).rows;
  // One project of the new area starts under count, and saving feedback moves it to count2.
  expect(await ask('tpProjectSearch?')).toMatchObject({ count: 1, count2: 0 });
  const { tpFeedbackList } = await post('saveTpFeedback', { n_locationcode_id, feedback: '顺利' });
  expect(tpFeedbackList).toMatchObject([{ feedback: '顺利', creater: manager.person.name }]);
  expect(await ask('tpProjectSearch?')).toMatchObject({ count: 0, count2: 1 });
  const { tp_feedback_id } = tpFeedbackList[0];
  const entry = { n_locationcode_id, tp_feedback_id };
  expect(await post('deleteTpFeedback', entry, colleague)).toMatchObject({
    result: 0,
    error: '只能删除自己的反馈',
  });
  expect(await post('deleteTpFeedback', entry)).toMatchObject({ result: 1, tpFeedbackList: [] });

  // Relies on new areas being put at the end, so that the last one is the area from the setup.
  const { name } = world.service.areas.all.at(-1)!;
  const list = `acceptListList?area_name=${encodeURIComponent(name)}`;
  const [{ accept_list_id }] = (await ask(list)).rows;
  // The second text must replace the first: one row is left with the later feedback, and the text
  // of last month stays empty.
  for (const feedback of ['等待客户签字', '已签字']) {
    await post('saveAcceptFeedback', { accept_list_id, feedback });
  }
  expect((await ask(list)).rows).toMatchObject([{ feedback: '已签字', last_month_feedback: '' }]);
  expect(await ask('acceptListSearch?')).toMatchObject({ count: 0, count2: 1 });
});

it('books as much profit for an area as for its projects', async () => {
  manager.visibleAreas = undefined;
  // These paths lie outside the '/api/v1' prefix that the other tests use, so the caller is made
  // without it.
  const erp = async (path: string) => (await callerOf(world)(manager, `gp/${path}`)).json();
  const period = `start=${YEAR}-01&end=${YEAR}-12`;
  const areas = await erp(`areagp?${period}`);
  expect(areas.length).toBeGreaterThan(1);
  for (const { AREA, COUNT, GP, KFCOST } of areas) {
    // A page of two rows shows that the totals cover all projects: for an area with five,
    // totalCount must still be 5.
    const query = `${period}&area=${encodeURIComponent(AREA)}&count=2`;
    expect(await erp(`areagpDe?${query}`)).toMatchObject({
      totalCount: COUNT,
      totalGp: GP,
      totalkfcost: KFCOST,
    });
  }
});

it('follows what engineers do, and shows a manager their own area only', async () => {
  const { devices, events, tickets, points } = world.service;
  const ticket = tickets.assign(events.open(devices[0], engineer), engineer);
  const workload = async () =>
    (await ask(`areaPersonByEnginner?yearMM=${timeText(now()).slice(0, 7)}&days=1`)).list;
  // An assigned ticket does not count as work yet. Both figures rise to 1 only when the engineer
  // accepts it.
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

  // Areas outside the manager's own give empty figures and not a refusal, and so does the list for
  // an engineer from elsewhere.
  const others = await ask('serviceRequestSearch?year=&areaIds=11,12');
  expect(others).toMatchObject({ count: 0, list: [] });
  const foreign = world.accounts.find(({ username }) => username === 'zhenglei')!;
  const list = `serviceRequestList?tab=tab1&engineer_id=${foreign.person.h_people_id}`;
  expect(await ask(list)).toMatchObject({ totalCount: 0 });
  // The engineer was hired without ticketRights, so this report is refused altogether.
  expect(await ask('serviceRequestSearch?year=', engineer)).toMatchObject({ result: 0 });
});
