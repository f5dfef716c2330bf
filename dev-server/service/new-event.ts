/*
 * Turns the form of a new event into an event and its first ticket. All checks run before anything
 * is written, so a refused form leaves no event behind. The event takes its defaults from the
 * device and the form's values on top, and the ticket goes to the sender or to a fitting
 * colleague.
 */
import { cities, provinces } from '../company/places';
import { entryOf } from '../records';
import { Refusal } from '../refusal';
import { text } from '../replies';
import type { Account, Fields } from '../types';
import type { World } from '../world';
import { AREAS, areaOfCity, cityId, engineersOf } from './areas';
import type { ServiceEvent } from './records';

const TYPES: Record<string, string> = {
  2001: '硬件故障',
  2002: '软件故障',
  102964: '故障处理',
  102965: '上门安装',
  102966: '其他',
};

/** What the form of a new event must have, and what is said without it. */
const NEEDED: Record<string, string> = {
  link_man: '客户联系人',
  link_phone: '联系方式',
  link_cust: '使用客户',
  link_addr: '客户地址',
  event_desc: '故障内容',
  service_addr: '服务管辖地',
};

/** An engineer opens an event without the service desk. Somebody gets its first ticket at once. */
export function openEvent({ accounts, service }: World, by: Account, form: Fields): ServiceEvent {
  const { devices, events, tickets } = service;
  // Trimming makes a field of blanks count as missing.
  const sent = (member: string) => text(form[member]).trim();
  const device = devices.find(({ id }) => id === sent('asset_id'));
  // A device under another project gets the same refusal as an unknown one.
  if (!device || device.project.id !== sent('locid')) throw new Refusal('设备不存在');
  if (events.openOn(device)) throw new Refusal('该设备有处理中的事件单');
  // Only the first gap is reported, in the order of NEEDED: without contact and fault text, the
  // contact is named.
  const missing = Object.keys(NEEDED).find((member) => !sent(member));
  if (missing) throw new Refusal(`${NEEDED[missing]}不能为空`);
  const province = provinces.find(({ id }) => String(id) === sent('province'));
  const city = cities.find((one) => cityId(one) === sent('city') && one.pid === province?.id);
  const area = AREAS.find(({ id }) => id === sent('area'));
  // The city must lie in the province, and its area must be the very object found in AREAS.
  if (!province || !city || !area || areaOfCity(city) !== area) {
    throw new Refusal('设备所在地区与所属区域不符');
  }

  const event = events.open(device, by, {
    event_cust_name: sent('link_cust'),
    event_cust_user: sent('link_man'),
    event_cust_phone: sent('link_phone'),
    event_cust_addr: sent('link_addr'),
    event_desc: sent('event_desc'),
    event_note: sent('event_note'),
    event_province: province.name,
    event_city: city.name,
    service_addr: sent('service_addr'),
    event_area: area.name,
    event_type_name: entryOf(TYPES, sent('event_type')) ?? '',
  });
  // Anything but "0", even a missing field, means the first line.
  const line = sent('isNeedLine2') === '0' ? '1.5线' : '1线';
  const colleague = engineersOf(accounts, area).find(
    (one) => one !== by && one.supportLine === line,
  );
  // If nobody else in the area is on that line, the sender gets the ticket, so no event starts
  // without one.
  tickets.assign(event, sent('isToMe') === '1' ? by : (colleague ?? by));
  return event;
}
