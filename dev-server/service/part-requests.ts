import type { Products } from '../products/master';
import type { Product } from '../products/records';
import { entryOf } from '../records';
import { Refusal } from '../refusal';
import { dayText, daysAfter, now } from '../time';
import type { Account } from '../types';
import { APPLY_REASONS, REPAIR_REASON, STANDBY_REASON } from './codes';
import type { Parts } from './parts';
import type { Confirmation, PartRequest, ServiceEvent } from './records';
import type { Tickets } from './tickets';

/** How often parts can be applied for, for one event. */
export const ROUNDS = 3;

/** Only the experts of the 1.5 line decide on these. */
const COSTLY = ['主板', '处理器', '主控板'];

const mayConfirm = ({ supportLine }: Account, { subcategory }: Product) =>
  supportLine === '1.5线' || !COSTLY.includes(subcategory.name);

/** What a confirmation says beside the event. */
export interface Delivery {
  address: string;
  organisation?: string;
  /** The applicant works on it, and not whoever has the event's ticket. */
  toMe?: boolean;
}

/** Parts that engineers ask for. Only what stands here changes a request. */
export class PartRequests {
  /** The latest first. */
  readonly all: PartRequest[] = [];

  constructor(
    private readonly nextId: () => number,
    private readonly catalogue: Products,
    private readonly tickets: Tickets,
    private readonly parts: Parts,
  ) {}

  of(event: ServiceEvent): PartRequest[] {
    return this.all.filter((request) => request.event === event);
  }

  /** Everything that can be applied for. */
  get offered(): Product[] {
    return this.catalogue.approved.filter(({ sku }) => sku === 'CFRU');
  }

  /** What can be built into the event's device. */
  fitting({ device }: ServiceEvent): Product[] {
    const { relations } = this.catalogue;
    return this.offered.filter((part) => relations.fathersOf(part).has(device.product));
  }

  /** How many applications the event has had. */
  rounds(event: ServiceEvent): number {
    return Math.max(0, ...this.of(event).map(({ confirmed }) => confirmed?.round ?? 0));
  }

  /** The company that pays for the event's parts, once it is known. */
  organisationOf(event: ServiceEvent): string {
    return (
      this.of(event).find(({ confirmed }) => confirmed?.organisation)?.confirmed?.organisation ?? ''
    );
  }

  /** Parts are for those who have opened the event or work on it. */
  isFor(engineer: Account, event: ServiceEvent): boolean {
    return (
      event.openedBy === engineer || this.tickets.of(event).some((one) => one.engineer === engineer)
    );
  }

  /** Why the engineer can't apply for anything more. */
  refusal(engineer: Account, event: ServiceEvent): string {
    if (!this.isFor(engineer, event)) return '您没有该事件单的派工单，不能申请备件';
    if (event.closed) return '事件单已经完成，不能申请备件';
    return this.rounds(event) < ROUNDS ? '' : '该事件单的备件申请次数已用完';
  }

  /** So many of them to repair the device, and so many to have at hand. */
  apply(
    engineer: Account,
    event: ServiceEvent,
    product: Product,
    { broken, standby, note = '' }: { broken: number; standby: number; note?: string },
    at = now(),
  ): void {
    const refusal = this.refusal(engineer, event);
    if (refusal) throw new Refusal(refusal);
    const sound = [broken, standby].every((count) => Number.isInteger(count) && count >= 0);
    if (!sound || broken > 10 || standby > 10) throw new Refusal('备件数量必须是0到10的整数');
    if (!broken && !standby) throw new Refusal('备件数量不能为0');
    // Later applications say why the first one was not enough.
    const reason = this.rounds(event) ? '' : REPAIR_REASON;
    const reasons = [
      ...Array<string>(broken).fill(reason),
      ...Array<string>(standby).fill(STANDBY_REASON),
    ];
    for (const each of reasons) this.add(event, product, { reason: each, note }, at);
  }

  add(event: ServiceEvent, product: Product, info: Partial<PartRequest>, at: Date): void {
    this.all.unshift({
      id: String(this.nextId()),
      event,
      product,
      reason: REPAIR_REASON,
      note: '',
      expected: dayText(daysAfter(at, 1)),
      ...info,
    });
  }

  /** What has been confirmed stays. */
  remove(requests: PartRequest[]): void {
    for (const request of requests) this.all.splice(this.all.indexOf(request), 1);
  }

  explain(requests: PartRequest[], reason: string): void {
    if (!entryOf(APPLY_REASONS, reason)) throw new Refusal('请选择一个申请原因');
    for (const request of requests) request.reason = reason;
  }

  /** Those that wait become parts, except what the engineer has no right to. Gives the number of the latter. */
  confirm(
    engineer: Account,
    event: ServiceEvent,
    { address, organisation = '', toMe = false }: Delivery,
    at = now(),
  ): number {
    const waiting = this.of(event).filter(({ confirmed }) => !confirmed);
    const granted = waiting.filter(({ product }) => mayConfirm(engineer, product));
    const confirmed: Confirmation = {
      erpNo: `SQ${this.nextId()}`,
      round: this.rounds(event) + 1,
      address,
      organisation,
    };
    const owner = toMe ? engineer : (this.tickets.of(event).at(-1)?.engineer ?? engineer);
    for (const request of granted) {
      request.confirmed = confirmed;
      this.parts.order(request, confirmed, owner, at);
    }
    return waiting.length - granted.length;
  }

  /** A request as lists show it. */
  shown({ id, event, product, reason, note, expected, confirmed }: PartRequest) {
    return {
      id,
      ApplyPn: product.pn,
      applyreason: reason,
      IsConfirm: confirmed ? '已审核' : '未审核',
      nDocumentId: confirmed?.erpNo ?? '',
      ApplyNums: confirmed?.round ?? this.rounds(event) + 1,
      expectDate: expected,
      note,
      deliveryaddr: confirmed?.address ?? event.eventInfo.event_cust_addr,
    };
  }
}
