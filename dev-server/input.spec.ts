/*
 * Sends malformed bodies and queries to various routes and expects an ordinary reply with status
 * 200, not a crash. Each case then reads the inbox, because a save that was accepted with bad
 * content could break the list later on.
 */
import { expect, it } from 'vitest';
import { callerOf } from './testing';
import { World } from './world';

/**
 * Complete enough to name a flow, so that the malformed part added in a case is what gets tested.
 */
const CLUB_PAYMENT = { instance: { w_flow_definite_id: 19 }, oper: 0 };
const PROJECT = { instance: { w_flow_definite_id: 1 }, oper: 0 };

it.each([
  ['no form', 'workflow/clubPayApp/save', { ...CLUB_PAYMENT, forms: null }],
  [
    'a text for a list',
    'workflow/clubPayApp/save',
    { ...CLUB_PAYMENT, forms: { wFormClubPayAppDeList: 'x' } },
  ],
  [
    'a list of nothing',
    'workflow/contract/save',
    { ...PROJECT, forms: { wFormContractPaymentList: [null] } },
  ],
  [
    'a text for the values',
    'workflow/custom/save',
    { instance: { w_flow_definite_id: 1011 }, data: { data: 'x' } },
  ],
  ['a list in place of a record', 'workflow/employee/save/cLocationInfo', [null]],
  ['nothing in place of a record', 'workflow/bidbondpay/save2', null],
  ['a date that is none', 'workflow/form/currentHoliday?sDate1=x&sDate2=y'],
  ['a word that every object knows', 'mproduct/getMtype?type=__proto__'],
  ['a filter that every object knows', 'delivery/getDocList?flow=constructor'],
])('is not upset by %s', async (_case, address, body?: unknown) => {
  // A new world for each case keeps what one has saved out of the inbox of the next.
  const world = new World();
  const user = world.hire({ menus: ['产品管理', '出库调度'] });
  const request = callerOf(world);
  // Only a case without a third value sends a GET. `null` counts as a body and is posted as the
  // JSON text "null".
  const init = body === undefined ? {} : { method: 'POST', body: JSON.stringify(body) };
  expect((await request(user, address, init)).status).toBe(200);
  // What was saved stands in the inbox, beside everything else.
  expect((await request(user, 'workflow/pending/list')).status).toBe(200);
});
