/*
 * Tests how an engineer opens events and files service requests, through the same paths that the
 * phone calls. Answers are read as JSON, and a refusal is recognised by `result` 0. Where a step
 * has no path in these tests, such as closing an event or reviewing a request, the test acts on
 * the world's stores directly.
 */
import { beforeEach, expect, it } from 'vitest';
import { callerOf } from '../testing';
import type { Account } from '../types';
import { World } from '../world';

let world: World;
let engineer: Account;

// Each test gets a new world, so an event left open on the shared serial number cannot block the
// next test.
beforeEach(() => {
  world = new World();
  // 10 allows opening events but shows no area figures, as its last digit is not 1.
  engineer = world.hire({ ticketRights: 10, supportLine: '1线' });
});

/**
 * The default `who` is evaluated at each call, so it is the engineer hired for the current test.
 * `URLSearchParams` turns numbers such as a status into text.
 */
async function ask(path: string, query: object = {}, who = engineer) {
  const address = `${path}?${new URLSearchParams(query as Record<string, string>)}`;
  return (await callerOf(world, '/api/v1')(who, address)).json();
}

async function post(path: string, body: object, who = engineer) {
  const init = { method: 'POST', body: JSON.stringify(body) };
  return (await callerOf(world, '/api/v1')(who, path, init)).json();
}

/** What the phone sends for the first device. */
async function newEvent(changes: object = {}) {
  // Each lookup feeds the next: the serial number gives the device, the device its province and
  // city, and these the zone and section. `changes` is spread last and so replaces what was looked
  // up.
  const { assetList } = await ask('event/findasset', { sn: 'SN100001' });
  const [{ id: assetid, n_locationcode_id: locid }] = assetList;
  const { asset, loc } = await ask('call/findByCallNo', { locid, assetid });
  const { province, city, asset_addr, asset_cust_name } = asset;
  const { zone } = await ask('event/findzoneandarea', { cid: province });
  const place = { city_id: city, loc_num: loc.loc_num };
  const { section } = await ask('event/findareaByCity', place);
  return {
    ...{ asset_id: assetid, locid, province, city, service_addr: zone, area: section },
    ...{ link_man: '陆先生', link_phone: '139', link_cust: asset_cust_name, link_addr: asset_addr },
    ...{ event_desc: '告警灯亮', isToMe: '1', ...changes },
  };
}

it('opens an event, which keeps its device from another one and waits to be accepted', async () => {
  const form = await newEvent();
  expect(await ask('event/checkSN', { assetid: form.asset_id })).toEqual({ result: 0 });
  const { message } = await post('event/newEvent', form);
  // The part of the message before the first underscore is the event's id.
  const [id] = message.split('_');

  expect(await ask('event/checkSN', { assetid: form.asset_id })).toMatchObject({
    result: 1,
    zude_tkt_event_id: id,
  });
  // The same form again, refused because the device now has an open event.
  expect(await post('event/newEvent', form)).toMatchObject({ result: 0 });
  expect((await ask('event/list')).rows).toMatchObject([{ zude_tkt_event_id: id }]);
  const { rows } = await ask('ticket/list', { what: 'assign' });
  expect(rows).toMatchObject([{ zude_tkt_event_id: id }]);

  // Closing the event frees the device, which the last check shows.
  world.service.events.close(world.service.events.find(id)!);
  expect(await ask('event/checkSN', { assetid: form.asset_id })).toEqual({ result: 0 });
});

it('opens no event for another area, and none for those who may not', async () => {
  expect(await post('event/newEvent', await newEvent({ area: '15' }))).toMatchObject({ result: 0 });
  // Changes the very account that sends the requests, so the new right holds from the next call.
  engineer.ticketRights = 1;
  expect(await post('event/newEvent', await newEvent())).toMatchObject({ result: 0 });
  // Covers both refusals: neither has left an event behind.
  expect(world.service.events.all.some(({ openedBy }) => openedBy === engineer)).toBe(false);
});

it('reviews a service request, which can be corrected only when it was sent back', async () => {
  // The two times differ in form, one without seconds and one with them, and both are accepted. An
  // hour and a half gives one point.
  const form = {
    ...{ tkt_type: 102645, breakdown_id: '102661', request_context: '整理知识库' },
    ...{ service_start_time: '2026-05-04 09:30', service_end_time: '2026-05-04 11:00:00' },
  };
  await post('event/newServiceRequest', form);
  const [request] = (await ask('ticket/workpointlist')).rows;
  expect(request).toMatchObject({ point: 1, point_status: '待主管审核' });
  const { zude_tkt_ticket_id, zude_tkt_event_id, user_point_id } = request;
  // The three ids make this a correction of the existing request instead of a new one.
  const correct = (who = engineer) => {
    const ids = { zude_tkt_ticket_id, zude_tkt_event_id, user_point_id };
    return post('event/newServiceRequest', { ...form, ...ids, breakdown_id: 102656 }, who);
  };
  // Still waiting for its review, so it cannot be changed.
  expect(await correct()).toMatchObject({ result: 0 });

  const { points } = world.service;
  points.review(points.find(zude_tkt_ticket_id)!, '4', { note: '因素有误' });
  // Another engineer with the same right is refused. This has to precede the successful
  // correction, after which the request waits for review again and would be refused for that
  // reason.
  expect(await correct(world.hire({ ticketRights: 10 }))).toMatchObject({ result: 0 });
  expect(await correct()).toMatchObject({ result: 1 });
  const corrected = { breakdown_name: '技术研发', statusName: '待主管审核', verified_note: '' };
  // The correction has cleared the reviewer's note and put the point back among those expected,
  // not those earned.
  expect(await ask('ticket/mypointList', { status: 3 })).toMatchObject({
    rows: [corrected],
    will_get_point_sum: 1,
    get_point_sum: 0,
  });
});
