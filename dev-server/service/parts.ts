import type { ZudePartInfo } from '../../src/app/models/service/part';
import type { Products } from '../products/master';
import type { Product } from '../products/records';
import { entryOf } from '../records';
import { Refusal } from '../refusal';
import { now, timeText } from '../time';
import type { Account } from '../types';
import {
  ANNOUNCED,
  CONFIRMED,
  PART_STATES,
  PRE_RETURNED,
  RECEIVED,
  RETURNED,
  RETURNING,
  RETURN_TYPES,
  WHOLE_TYPES,
  WITH_PART,
} from './codes';
import type { Confirmation, Part, PartRequest, ServiceEvent } from './records';
import type { ServiceWorld } from '.';

const is = ({ lgstcs_part_status }: Part, ...states: string[]) =>
  states.includes(String(lgstcs_part_status));

const inHand = (part: Part) => is(part, RECEIVED, PRE_RETURNED);

/** What the warehouse has sent for an application: one line a part. */
export interface DeliveredLine {
  /** The part that it was meant for. */
  part: Part;
  pn: string;
  sn: string;
  /** The part for which an engineer has taken it. */
  taken?: Part;
}

/** What goes back in a part's place. */
export interface ReturnedPart {
  type: string;
  pn: string;
  sn: string;
  product?: Product;
}

/** Spare parts on their way to events and back. Only what stands here changes them. */
export class Parts {
  /** Main parts, the latest first. */
  readonly all: Part[] = [];

  constructor(
    private readonly nextId: () => number,
    private readonly catalogue: Products,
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

  /** What the engineer has picked up and not returned, for all events or for one. */
  heldBy(engineer: Account, event?: ServiceEvent): Part[] {
    return (event ? this.of(event) : this.all).filter(
      (part) => inHand(part) && part.engineer === engineer.username,
    );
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

  /** An application has been confirmed: the warehouse prepares what it asks for. */
  order(
    { event, product, note }: PartRequest,
    { erpNo, address }: Confirmation,
    owner: Account,
    at: Date,
  ): Part {
    return this.add(event, {
      erpNo,
      owner: owner.person.name,
      part_apply: product.pn,
      partApplyTm: timeText(at),
      apply_part_desc: product.description,
      apply_desc: note,
      part_apply_warehouse: '上海备件库',
      deliveryAddr: address,
    });
  }

  /** The ticket server learns what the warehouse has sent for the event. */
  deliver(event: ServiceEvent, at = now()): void {
    for (const part of this.of(event)) if (is(part, CONFIRMED)) this.announce(part, at);
  }

  delivered(erpNo: string): DeliveredLine[] {
    const parts = this.all.filter((part) => part.erpNo === erpNo);
    return parts.map((part) => {
      const sn = serialOf(part);
      const taken = parts.find((one) => one.part_received_sn === sn);
      return { part, pn: part.part_send ?? part.part_apply ?? '', sn, taken };
    });
  }

  /** The engineer says which of the delivered ones it is. */
  match(part: Part, line: DeliveredLine): void {
    if (!canReceive(part)) throw new Refusal('该备件已被领取');
    if (line.taken && line.taken !== part) {
      throw new Refusal(`该发货明细已对应备件${line.taken.lgstcs_part_no}`);
    }
    Object.assign(part, { part_received: line.pn, part_received_sn: line.sn });
  }

  /** An engineer has fetched what the warehouse sent. */
  receive(part: Part, engineer: Account, at = now()): void {
    if (!canReceive(part)) throw failed(part, '该备件已被领取');
    if (is(part, CONFIRMED)) this.announce(part, at);
    if (!part.part_received_sn) {
      const free = this.delivered(part.erpNo!).filter(({ taken }) => !taken);
      this.match(part, free.find((line) => line.part === part) ?? free[0]);
    }
    const product = this.productOf(part.part_received);
    Object.assign(part, {
      lgstcs_part_status: RECEIVED,
      engineer: engineer.username,
      owner: engineer.person.name,
      rec_part_desc: product?.description ?? part.eta_part_desc,
      rec_product_id: product?.id,
      partReceiveTm: timeText(at),
    });
  }

  /** A colleague hands it on. */
  takeOver(part: Part, engineer: Account): void {
    if (!inHand(part)) throw failed(part, '该备件不在工程师手中');
    if (part.engineer === engineer.username) throw failed(part, '该备件已由您领取，请直接返件');
    part.engineer = engineer.username;
  }

  /** Records what is to go back. The engineer still has it. */
  prepareReturn(part: Part, engineer: Account, back: ReturnedPart): void {
    const refusal = this.heldRefusal(part, engineer) || returnRefusal(part, back);
    if (refusal) throw new Refusal(refusal, { result: -2, failReason: refusal });
    Object.assign(part, {
      lgstcs_part_status: PRE_RETURNED,
      returnTypeId: back.type,
      returnType: RETURN_TYPES[back.type],
      part_returned: back.pn,
      part_returned_sn: back.sn,
      rtn_product_id: back.product?.id ?? '',
      rtn_part_desc: back.product?.description ?? '',
    });
  }

  /** They are on their way to the warehouse: all of them or, if one can't be, none. */
  sendBack(parts: Part[], engineer: Account, at = now()): void {
    const refused = parts
      .map((part) => ({
        eventNo: part.zude_tkt_event_no,
        failReason:
          this.heldRefusal(part, engineer) || (is(part, PRE_RETURNED) ? '' : '该备件还没有预返件'),
      }))
      .filter(({ failReason }) => failReason);
    if (refused.length) throw new Refusal('返件申请失败', { result: -1, failed: refused });
    for (const part of parts) {
      Object.assign(part, { lgstcs_part_status: RETURNING, partReturnTm: timeText(at) });
    }
  }

  /** The warehouse has it again. */
  checkIn(part: Part): void {
    part.lgstcs_part_status = RETURNED;
    part.return_ref_in_order = `RK${part.zude_lgstcs_part_id}`;
  }

  announce(part: Part, at: Date): void {
    const waybill = `SD${part.zude_lgstcs_part_id}`;
    Object.assign(part, {
      lgstcs_part_status: ANNOUNCED,
      etaType: '库房发货',
      part_send: part.part_apply,
      part_send_sn: serialOf(part),
      part_send_warehouse: part.part_apply_warehouse || '上海备件库',
      partSendTm: timeText(at),
      eta_part_desc: part.apply_part_desc,
      dispatcher: '周杰',
      dispatchTm: timeText(at),
      doumentLineId: `CK${part.zude_lgstcs_part_id}`,
      carrier: '顺达速运',
      carrier_phone: '4008112233',
      carrier_awb_no: waybill,
      TRACKING_NO: waybill,
      bpartner_name: '顺达速运',
      ship_id: '61',
      operatedby_mobilephone: '13800131008',
      mobilephone: '13800131008',
    });
  }

  private productOf(pn = ''): Product | undefined {
    return this.catalogue.approved.find((product) => product.pn === pn);
  }

  private heldRefusal(part: Part, { username }: Account): string {
    if (!inHand(part)) return '该备件不在工程师手中';
    return part.engineer === username ? '' : '该备件由其他工程师领取，请先做备件交接';
  }
}

const canReceive = (part: Part) => is(part, CONFIRMED, ANNOUNCED);

const serialOf = ({ part_send_sn, zude_lgstcs_part_id }: Part) =>
  part_send_sn ?? `BJSN${zude_lgstcs_part_id}`;

function returnRefusal({ partInfo }: Part, { type, pn, sn }: ReturnedPart): string {
  if (!entryOf(RETURN_TYPES, type)) return '请选择预返件类型';
  if (partInfo.length && !WHOLE_TYPES.includes(type))
    return '该备件含有子备件，不能选择这种预返件类型';
  return WITH_PART.includes(type) && !(pn && sn) ? '请填写预返件PN和SN' : '';
}

/** Part operations name each part that they refuse. */
const failed = ({ lgstcs_part_no: partNo }: Part, failReason: string): Refusal =>
  new Refusal(failReason, { result: -1, failed: [{ partNo, failReason }] });

/** Parts are for those who work on their event. */
export function partFor({ parts, tickets }: ServiceWorld, engineer: Account, id: unknown): Part {
  const part = parts.get(id);
  const works = tickets.of(part.event).some((ticket) => ticket.engineer === engineer);
  if (!works) throw failed(part, '您没有该事件单的派工单');
  return part;
}

/** A part as phones read it, with those inside it. */
export function shownPart({ event: _event, partInfo, ...part }: Part): ZudePartInfo {
  return {
    ...part,
    partStatus: part.partStatus ?? PART_STATES[String(part.lgstcs_part_status)],
    partInfo: partInfo.map(shownPart),
  };
}
