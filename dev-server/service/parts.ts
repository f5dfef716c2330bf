import type { ZudePartInfo } from '../../src/app/models/service/part';
import { Refusal } from '../refusal';
import { timeText } from '../time';
import type { Account } from '../types';
import { CONFIRMED, PART_STATES, PRE_RETURNED, RECEIVED } from './codes';
import type { Part, ServiceEvent } from './records';

const inHand = ({ lgstcs_part_status }: Part) =>
  [RECEIVED, PRE_RETURNED].includes(String(lgstcs_part_status));

/** Spare parts on their way to events and back. Only what stands here changes them. */
export class Parts {
  /** Main parts, the latest first. */
  readonly all: Part[] = [];

  constructor(private readonly nextId: () => number) {}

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

  /** The engineer has fetched it. */
  receive(part: Part, engineer: Account, at = new Date()): void {
    Object.assign(part, {
      lgstcs_part_status: RECEIVED,
      engineer: engineer.username,
      owner: engineer.person.name,
      partReceiveTm: timeText(at),
    });
  }

  /** A colleague hands it on. */
  takeOver(part: Part, engineer: Account): void {
    part.engineer = engineer.username;
  }
}

/** A part as phones read it, with those inside it. */
export function shownPart({ event: _event, partInfo, ...part }: Part): ZudePartInfo {
  return {
    ...part,
    partStatus: part.partStatus ?? PART_STATES[String(part.lgstcs_part_status)],
    partInfo: partInfo.map(shownPart),
  };
}
