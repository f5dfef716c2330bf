import type { ZudePartInfo } from '../../src/app/models/service/part';
import type { Product } from '../products/records';
import { Refusal } from '../refusal';
import { timeText } from '../time';
import type { Account } from '../types';
import { ANNOUNCED, CONFIRMED, PART_STATES, PRE_RETURNED, RECEIVED } from './codes';
import type { Part, ServiceEvent } from './records';

const inHand = ({ lgstcs_part_status }: Part) =>
  [RECEIVED, PRE_RETURNED].includes(String(lgstcs_part_status));

/** Spare parts on their way to events and back. Only what stands here changes them. */
export class Parts {
  /** Main parts, the latest first. */
  readonly all: Part[] = [];

  constructor(
    private readonly nextId: () => number,
    private readonly products: Product[],
  ) {}

  of(event: ServiceEvent): Part[] {
    return this.all.filter((part) => part.event === event);
  }

  find(id: unknown): Part | undefined {
    return this.all.find((part) => String(part.zude_lgstcs_part_id) === String(id));
  }

  get(id: unknown): Part {
    const part = this.find(id);
    if (!part) throw new Refusal('备件不存在');
    return part;
  }

  /** What the engineer has picked up and not returned. */
  heldBy(engineer: Account, event: ServiceEvent): Part[] {
    return this.of(event).filter((part) => inHand(part) && part.engineer === engineer.username);
  }

  /** `info` holds whatever is known of it beside its event. */
  add(event: ServiceEvent, info: Partial<Part> = {}, level = 1): Part {
    const id = String(this.nextId());
    const { partInfo, ...own } = info;
    const part: Part = {
      zude_lgstcs_part_id: id,
      erpNo: `SQ${id}`,
      lgstcs_part_no: `BJ${id}`,
      zude_tkt_event_no: event.eventInfo.event_no,
      eventId: event.id,
      lgstcs_part_status: CONFIRMED,
      treeLevel: String(level),
      engineer: '',
      owner: '',
      TRACKING_NO: '',
      buy_tracking_no: '',
      ...own,
      event,
      partInfo: [],
    };
    if (level === 1) this.all.unshift(part);
    part.partInfo = (partInfo ?? []).map((inner) => this.add(event, inner, level + 1));
    return part;
  }

  /** The warehouse sends what was applied for, unless it has done so. */
  deliver(event: ServiceEvent, at = new Date()): void {
    for (const part of this.of(event)) {
      if (String(part.lgstcs_part_status) !== CONFIRMED) continue;
      const id = String(part.zude_lgstcs_part_id);
      Object.assign(part, {
        lgstcs_part_status: ANNOUNCED,
        etaType: '库房发货',
        part_send: part.part_apply,
        part_send_sn: `BJSN${id}`,
        part_send_warehouse: part.part_apply_warehouse || '上海备件库',
        partSendTm: timeText(at),
        eta_part_desc: part.apply_part_desc,
        dispatcher: '周杰',
        dispatchTm: timeText(at),
        doumentLineId: `CK${id}`,
        ...shipment(`SD${id}`),
      });
    }
  }

  /** An engineer has fetched what the warehouse sent. */
  receive(part: Part, engineer: Account, at = new Date()): void {
    if (!this.canReceive(part)) throw failed(part, '该备件已被领取');
    Object.assign(part, {
      lgstcs_part_status: RECEIVED,
      engineer: engineer.username,
      owner: engineer.person.name,
      part_received: part.part_received || part.part_send,
      part_received_sn: part.part_received_sn || part.part_send_sn,
      rec_part_desc: part.eta_part_desc,
      rec_product_id: this.products.find(({ pn }) => pn === part.part_send)?.id,
      partReceiveTm: timeText(at),
    });
  }

  /** A colleague hands it on. */
  takeOver(part: Part, engineer: Account): void {
    if (!inHand(part)) throw failed(part, '该备件不在工程师手中');
    if (part.engineer === engineer.username) throw failed(part, '该备件已由您领取，请直接返件');
    part.engineer = engineer.username;
  }

  private canReceive({ lgstcs_part_status }: Part) {
    return [CONFIRMED, ANNOUNCED].includes(String(lgstcs_part_status));
  }
}

/** Part operations name each part that they refuse. */
export const failed = ({ lgstcs_part_no: partNo }: Part, failReason: string): Refusal =>
  new Refusal(failReason, { result: -1, failed: [{ partNo, failReason }] });

/** What a part's members say of the courier. */
export const shipment = (waybill: string): Partial<Part> => ({
  carrier: '顺达速运',
  carrier_phone: '4008112233',
  carrier_awb_no: waybill,
  TRACKING_NO: waybill,
  bpartner_name: '顺达速运',
  ship_id: '61',
  operatedby_mobilephone: '13800131008',
  mobilephone: '13800131008',
});

/** A part as phones read it, with those inside it. */
export function shownPart({ event: _event, partInfo, ...part }: Part): ZudePartInfo {
  return {
    ...part,
    partStatus: part.partStatus ?? PART_STATES[String(part.lgstcs_part_status)],
    partInfo: partInfo.map(shownPart),
  };
}
