/*
 * Answers what a phone needs to open a service event, and opens it. The user finds a device by
 * serial number, sees whether it already has an open event, loads the data to take over, and
 * narrows the place from province to city to area before posting the form. Lists of events,
 * projects and contacts are filtered first and paged afterwards, so their totals count all
 * matches. Unknown places are refused by an exception, while most other failed lookups answer with
 * result 0.
 */
import { Hono } from 'hono';
import type { ZudeEventRow } from '../../src/app/models/service/event';
import { cities, provinces, type Place } from '../company/places';
import { page } from '../paging';
import { Refusal } from '../refusal';
import { bodyOf, refuse, text } from '../replies';
import { daysAfter, now, timeText } from '../time';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { AREAS, areaOfCity, cityId, zoneOf } from './areas';
import { isWorkTime } from './events';
import { openEvent } from './new-event';
import type { Device, ServiceEvent } from './records';
import { checkSelfService } from './routes-points';

const option = (id: unknown, value: string) => ({ id, value });

/**
 * No status is stored: an event counts as finished as soon as it has a closing time.
 */
const statusOf = ({ closed }: ServiceEvent) => (closed ? '已完成' : '处理中');

/**
 * Taking the parameter apart leaves closed in the rest object, so the event is put together again
 * for statusOf. The flag isHoliday is 1 for any event outside working hours, and 0 otherwise.
 */
export const eventRow = ({
  id,
  device,
  eventInfo,
  outOfHours,
  ...event
}: ServiceEvent): ZudeEventRow => ({
  zude_tkt_event_id: id,
  request_content: eventInfo.event_type_name,
  event_status: statusOf({ id, device, eventInfo, outOfHours, ...event }),
  call_service_type: eventInfo.event_style_name,
  service_type: eventInfo.service_type,
  service_level: eventInfo.service_level,
  project_num: device.location.loc_num,
  event_cust_name: eventInfo.event_cust_name,
  event_open_time: eventInfo.event_open_time,
  event_desc: eventInfo.event_desc,
  isHoliday: Number(outOfHours),
});

const assetRow = ({ id, project, asset, inService, outsourced, serviceLevel }: Device) => ({
  id,
  n_locationcode_id: project.id,
  project_num: project.num,
  custname: asset.asset_cust_name,
  model: asset.asset_model,
  sn: asset.asset_sn,
  make: asset.asset_make,
  baonei: inService ? '保内' : '保外',
  ser_start_date: asset.asset_start,
  ser_end_date: asset.asset_end,
  is_outsource: outsourced ? '是' : '否',
  service_level: serviceLevel,
});

/** Paths for devices, events, projects and contacts. */
export function eventRoutes(world: World): ServerApp {
  const { company, service } = world;
  const { contacts, devices, events, partRequests, tickets } = service;
  const app = new Hono<ServerEnv>();

  // Ids arrive as text, so idOf turns each place into its text id before comparing. That lets one
  // lookup serve provinces, by their own id, and cities, by cityId.
  const placeOf = (places: Place[], id: unknown, idOf: (place: Place) => string) => {
    const place = places.find((one) => idOf(one) === text(id));
    if (!place) throw new Refusal('没有这个地区');
    return place;
  };
  const provinceOf = (id: unknown) => placeOf(provinces, id, (one) => String(one.id));

  /** What the user has opened, the latest first. */
  app.get('/event/list', (c) => {
    const query = c.req.query();
    const number = (query['searchKey'] ?? '').trim();
    // The account is compared as an object, so openedBy must hold the very account of the session.
    // Part of the id or of the event number is enough, and a blank key matches all of the user's
    // events.
    const found = events.all.filter(
      ({ openedBy, id, eventInfo }) =>
        openedBy === c.get('account') && `${id} ${eventInfo.event_no}`.includes(number),
    );
    const { rows, totalCount } = page(found, query);
    return c.json({ rows: rows.map(eventRow), total_count: totalCount });
  });

  /** What has lately been done for a device, and which parts that took. */
  app.get('/event/findEventIn90Days', (c) => {
    const query = c.req.query();
    const since = daysAfter(now(), -90);
    // The serial number must match in full. An event opened exactly 90 days ago is already left
    // out.
    const found = events.all.filter(
      ({ device, opened }) =>
        device.asset.asset_sn === query['searchKey']?.trim() && opened > since,
    );
    const { rows, totalCount } = page(found, query);
    // The engineer is that of the last ticket in the event's list, or empty if there is none yet.
    // The finishing time stays empty while the event is open.
    return c.json({
      rows: rows.map((event) => ({
        zude_tkt_event_id: event.id,
        engineer: tickets.of(event).at(-1)?.engineer.person.name ?? '',
        engineer15: event.eventInfo.to_support_name,
        event_open_time: event.eventInfo.event_open_time,
        oper_time: event.closed ? timeText(event.closed) : '',
        event_desc: event.eventInfo.event_desc,
        part_apply: partRequests.of(event).map((request) => ({
          ...partRequests.shown(request),
          partDesc: request.product.description,
        })),
      })),
      total_count: totalCount,
    });
  });

  app.get('/event/findasset', (c) => {
    const query = c.req.query();
    const sn = (query['sn'] ?? '').trim();
    if (!sn) return c.json({ result: 0, error: '请输入完整的SN号' });
    // Several devices may carry the same serial number, so the answer is a paged list even for a
    // complete number.
    const { rows, totalCount } = page(
      devices.filter(({ asset }) => asset.asset_sn === sn),
      query,
    );
    return c.json({ result: 1, assetList: rows.map(assetRow), totalCount });
  });

  // The reply is a bare 1 or 0, not an object with a result as on the other paths.
  app.get('/call/isInWorkTime', (c) => c.json(Number(isWorkTime(now(), c.req.query('tem_v')))));

  app.get('/event/checkSN', (c) => {
    const device = devices.find(({ id }) => id === c.req.query('assetid'));
    // An unknown device and a device without an open event get the same answer, result 0, so the
    // phone cannot tell them apart.
    const event = device && events.openOn(device);
    if (!event) return c.json({ result: 0 });
    const { event_open_time, event_desc } = event.eventInfo;
    return c.json({
      result: 1,
      zude_tkt_event_id: event.id,
      event_status: statusOf(event),
      event_open_time,
      event_desc,
    });
  });

  /** All that a new event takes over from its device and project. */
  app.get('/call/findByCallNo', (c) => {
    const { locid, assetid } = c.req.query();
    // Both ids must fit together: a device that belongs to another project counts as missing.
    const device = devices.find(({ id, project }) => id === assetid && project.id === locid);
    if (!device) return c.json({ result: 0, error: '设备不存在' });
    const { customer, asset, location, cover, serviceLevel } = device;
    // The asset's own members are spread first, so the values after them win where names are the
    // same. Province, city and address come from the customer and not from the device's location.
    return c.json({
      result: 1,
      asset: {
        ...asset,
        service_type: '硬件维护',
        service_level: serviceLevel,
        event_style: cover,
        asset_industry: customer.industry,
        province: customer.city.pid,
        city: cityId(customer.city),
        asset_addr_edit: customer.address,
      },
      loc: location,
      province: provinces.map(({ id, name }) => option(id, name)),
      area: AREAS.map(({ id, name }) => option(id, name)),
    });
  });

  app.get('/event/findCityByProvince', (c) => {
    // An unknown province is refused here, before the filter could turn it into an empty list of
    // cities.
    const province = provinceOf(c.req.query('province'));
    const own = cities.filter(({ pid }) => pid === province.id);
    return c.json({ result: 1, city: own.map((city) => option(cityId(city), city.name)) });
  });

  // Despite its name, cid is looked up among the provinces.
  app.get('/event/findzoneandarea', (c) =>
    c.json({ result: 1, zone: zoneOf(provinceOf(c.req.query('cid'))) }),
  );

  app.get('/event/findareaByCity', (c) =>
    c.json({ result: 1, section: areaOfCity(placeOf(cities, c.req.query('city_id'), cityId)).id }),
  );

  app.post('/event/newEvent', async (c) => {
    checkSelfService(c.get('account'));
    const event = openEvent(world, c.get('account'), await bodyOf(c));
    // The message packs two values into one text: event 123 opened outside working hours gives
    // '123_1', and within them '123_0'.
    return c.json({ result: 1, message: `${event.id}_${Number(event.outOfHours)}` });
  });

  /** By the complete number, of a project or of a sales opportunity. */
  app.get('/event/queryProjectOrFunnelList', (c) => {
    const query = c.req.query();
    const number = (query['keyword'] ?? '').trim();
    if (!number) return c.json({ result: 0, error: '请输入完整项目号或者商机号' });
    const rowsOf = (type: string, all: typeof company.projects | typeof company.opportunities) =>
      all
        .filter(({ num }) => num === number)
        .map(({ id, num: no, name, customer }) => ({
          type,
          id,
          no,
          name,
          bpartner_name: customer.name,
        }));
    // Projects, type '1', come before opportunities, type '2'. They are joined before paging, so a
    // number found in both gives two rows and one common total.
    const found = [...rowsOf('1', company.projects), ...rowsOf('2', company.opportunities)];
    return c.json({ result: 1, ...page(found, query) });
  });

  app.get('/event/findCustUser', (c) => {
    const query = c.req.query();
    const keyword = (query['keyword'] ?? '').trim();
    // The customer's name must match exactly, while the keyword may be any part of the contact's
    // name or number. A blank keyword lists all contacts of that customer.
    const found = contacts.filter(
      ({ custName, custUser, custPhone }) =>
        custName === query['cust_name'] && `${custUser} ${custPhone}`.includes(keyword),
    );
    return c.json({ result: 1, ...page(found, query) });
  });

  app.post('/event/saveCustUser', async (c) => {
    checkSelfService(c.get('account'));
    const form = await bodyOf(c);
    const contact = {
      custName: text(form['cust_name']).trim(),
      custUser: text(form['cust_user']).trim(),
      custPhone: text(form['cust_phone']).trim(),
    };
    if (!contact.custName || !contact.custUser) return refuse(c, '客户和联系人不能为空');
    // Takes 1 to 12 digits and nothing else, so '12-34' is refused for its hyphen.
    if (!/^\d{1,12}$/.test(contact.custPhone)) return refuse(c, '联系号码不正确');
    // A contact is known by customer and name. The number is not compared, so the same name with a
    // new number is refused as well.
    const known = contacts.some(
      (one) => one.custName === contact.custName && one.custUser === contact.custUser,
    );
    if (known) return refuse(c, '该联系人已存在');
    // Put in front, so that the search above lists the newest contact first.
    contacts.unshift(contact);
    return c.json({ result: 1 });
  });

  return app;
}
