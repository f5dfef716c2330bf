/*
 * Holds the service events in memory and fills in a new one from its device, its customer and the
 * customer's contact. Opening puts the event at the front of one shared list, the lookups search
 * that list from the front, and closing only stamps a time, so closed events can still be found.
 * Working hours are judged once, when the event is opened, and kept with it.
 */
import type { EventInfo } from '../../src/app/models/service/ticket';
import { isHoliday } from '../flows/calendar';
import { now, timeText } from '../time';
import type { Account } from '../types';
import { EVENT_STYLES, FAULT_CALL, INSPECTION_CALL } from './codes';
import type { Contact } from './contacts';
import type { Device, ServiceEvent } from './records';

/** Nobody waits for an engineer at night, on weekends and on holidays. Some levels have longer days. */
export const isWorkTime = (at: Date, level = '5*9NBD'): boolean =>
  !isHoliday(at) && at.getHours() >= 9 && at.getHours() < (level === '5*11NBD' ? 20 : 18);

/** The customers' fault cases and inspections. Only what stands here changes them. */
export class Events {
  /** The latest first. */
  readonly all: ServiceEvent[] = [];

  constructor(
    private readonly nextId: () => number,
    private readonly contacts: Contact[],
  ) {}

  /** By its id or by its number. */
  find(id: unknown): ServiceEvent | undefined {
    // The id is compared as text, so 12, "12" and "SJ12" all find the event with id 12.
    return this.all.find((event) => [event.id, event.eventInfo.event_no].includes(String(id)));
  }

  /** What is still being done for a device. */
  openOn(device: Device): ServiceEvent | undefined {
    // Devices are compared as objects and not by SN, since a whole cabinet can share one SN and
    // each device in it may have its own event.
    return this.all.find((event) => event.device === device && !event.closed);
  }

  /** `info` is what its opener knows; all else follows from the device. */
  open(device: Device, openedBy: Account, info: EventInfo = {}, opened = now()): ServiceEvent {
    // Doesn't look for an event that is already open on the device. Callers that allow only one
    // must ask `openOn` first.
    const { asset, customer, cover } = device;
    const id = String(this.nextId());
    const contact = this.contacts.find(({ custName }) => custName === customer.name);
    // Each cover a device can have needs an entry in EVENT_STYLES, or reading `style.style` below
    // throws.
    const style = EVENT_STYLES[cover];
    const inspection = info.call_type === INSPECTION_CALL;
    // `info` is spread last and wins over every default, so the form's city replaces the device's.
    // A member passed as undefined overwrites too.
    const event: ServiceEvent = {
      id,
      device,
      openedBy,
      opened,
      outOfHours: !isWorkTime(opened),
      eventInfo: {
        zude_tkt_event_id: id,
        event_no: `SJ${id}`,
        cust_id: customer.id,
        call_type: FAULT_CALL,
        event_style: style.style,
        event_style_name: style.name,
        to_support: '',
        to_support_name: '',
        service_type: inspection ? '巡检服务' : '硬件维护',
        service_level: device.serviceLevel,
        event_contract_cust_name: asset.asset_contract_cust_name,
        event_cust_name3: asset.asset_cust_name3,
        event_cust_name2: asset.asset_cust_name,
        event_cust_name: customer.name,
        event_cust_user: contact?.custUser,
        event_cust_phone: contact?.custPhone,
        event_industry_name: customer.industry,
        is_service: device.inService ? '保内' : '保外',
        event_province: asset.area_province,
        event_city: asset.area_city,
        service_addr: asset.service_area,
        event_area: asset.area_name,
        event_type_name: inspection ? '巡检' : '硬件故障',
        event_level_name: inspection ? '一般' : '严重',
        event_time: timeText(opened),
        event_open_time: timeText(opened),
        event_open_user_name: openedBy.person.name,
        part_eta_type: '',
        part_eta: '',
        event_cust_addr: customer.address,
        event_desc: '',
        event_ask_desc: '',
        event_re_ask_desc: '',
        event_note: '',
        funnel_id: '',
        event_device: `${asset.asset_model}(${asset.asset_sn})`,
        ...info,
      },
    };
    this.all.unshift(event);
    return event;
  }

  close(event: ServiceEvent, at = now()): void {
    // Closing twice keeps the first time.
    event.closed ??= at;
  }
}
