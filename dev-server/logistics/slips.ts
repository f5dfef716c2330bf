import { Refusal } from '../refusal';
import type { StockWorld } from '../stock';
import { now, timeText } from '../time';
import type { Person } from '../types';
import { stampOf, type Orders } from './orders';
import type { OrderLine, Slip, SlipLine, SourceDocument } from './records';

const gone = ({ status }: SlipLine): boolean => status === '2' || status === '3';

/** What somebody can change of a slip before it leaves the warehouse. */
export type SlipForm = Omit<Slip, 'id' | 'no' | 'status' | 'created' | 'operated' | 'lines'>;

/** The outbound slips, the newest first, and everything that moves them. */
export class Slips {
  readonly all: Slip[] = [];
  private lastNo = 5000;

  constructor(
    private readonly nextId: () => number,
    private readonly stock: StockWorld,
    /** Both work on the same lines. */
    private readonly orders: () => Orders,
  ) {}

  get(id: unknown): Slip {
    const slip = this.all.find((one) => String(one.id) === String(id));
    if (!slip) throw new Refusal('出库单不存在或已被删除');
    return slip;
  }

  /** Some slip has taken it, or is about to. */
  holds(plan: OrderLine): boolean {
    return !!this.lineOf(plan);
  }

  /** It is out of the warehouse. */
  tookOut(plan: OrderLine): boolean {
    const line = this.lineOf(plan);
    return !!line && gone(line);
  }

  /** A new slip for what was planned. */
  draft(document: SourceDocument, plans: OrderLine[], by: Person): Slip {
    for (const plan of plans) {
      if (plan.cancelled || !plan.item) throw new Refusal('调度明细已取消');
      if (this.holds(plan)) throw new Refusal(`备件${plan.item.no}已在其他出库单中`);
    }
    const today = now();
    const slip: Slip = {
      id: this.nextId(),
      no: `CK${timeText(today).slice(2, 10).replaceAll('-', '')}${++this.lastNo}`,
      document,
      type: plans[0]?.order.type ?? document.type,
      status: '0',
      partner: document.partner,
      warehouse: plans[0]?.order.warehouse ?? document.warehouse,
      peerWarehouse: document.peerWarehouse,
      address: plans[0]?.order.address || document.partner.address,
      date: timeText(today),
      note: '',
      carrierId: '',
      track: '',
      shipped: '',
      created: stampOf(by),
      lines: plans.map((plan) => ({
        id: this.nextId(),
        plan,
        item: plan.item!,
        status: '0',
        note: plan.note,
      })),
    };
    this.all.unshift(slip);
    return slip;
  }

  /** A plan was given up before anything was taken out: a draft that holds nothing else goes, too. */
  forget(plan: OrderLine): void {
    const slip = this.all.find(({ lines }) =>
      lines.some((line) => line.plan === plan && !gone(line)),
    );
    if (!slip || slip.status === '4') return;
    slip.lines = slip.lines.filter((line) => line.plan !== plan);
    if (!slip.lines.length) this.all.splice(this.all.indexOf(slip), 1);
  }

  change(slip: Slip, form: SlipForm): void {
    if (slip.status !== '0') throw new Refusal('出库单已出库，不能修改');
    Object.assign(slip, form);
  }

  /** One part goes back to its shelf, before anything was taken out. */
  returnLine(id: unknown, by: Person): void {
    const slip = this.all.find(({ lines }) => lines.some((line) => String(line.id) === String(id)));
    if (!slip) throw new Refusal('出库单明细不存在或已被退回');
    if (slip.status !== '0') throw new Refusal('出库单已出库，不能退回明细');
    const line = slip.lines.find((one) => String(one.id) === String(id))!;
    this.returnAll([line], by);
    slip.lines = slip.lines.filter((one) => one !== line);
    this.count(slip, [line]);
  }

  /** Everything on it leaves the warehouse. */
  complete(slip: Slip, by: Person): void {
    if (slip.status !== '0') throw new Refusal('出库单已出库');
    if (!slip.lines.length) throw new Refusal('出库单明细为空无法进行操作');
    for (const line of slip.lines) {
      line.from = line.item.place;
      this.stock.ship(line.item, slip.partner.name);
      line.status = '2';
    }
    Object.assign(slip, { status: '2', operated: stampOf(by) });
    this.count(slip);
  }

  /** A draft goes, and its parts are free again. */
  remove(slip: Slip, by: Person): void {
    if (slip.status !== '0') throw new Refusal('只能删除草稿状态的出库单');
    this.returnAll(slip.lines, by);
    this.all.splice(this.all.indexOf(slip), 1);
    this.count(slip);
  }

  /** What was taken out comes back; the slip stays to be looked at. */
  cancel(slip: Slip, by: Person): void {
    if (slip.status === '0' || slip.status === '4') throw new Refusal('出库单未出库或已取消');
    if (slip.lines.some(({ status }) => status === '3')) throw new Refusal('已发货，不能取消出库');
    this.returnAll(slip.lines, by);
    for (const line of slip.lines) line.status = '4';
    slip.status = '4';
    this.count(slip);
  }

  private returnAll(lines: SlipLine[], by: Person): void {
    for (const { item, plan } of lines) {
      if (item.away) this.stock.takeBack(item);
      this.orders().giveUp(plan, by);
    }
  }

  /** Its parts may have been planned for another document than it now names. */
  private count({ document, lines }: Slip, returned: SlipLine[] = []): void {
    const planned = [...lines, ...returned].map(({ plan }) => plan.order.document);
    for (const each of new Set([document, ...planned])) this.orders().count(each);
  }

  private lineOf(plan: OrderLine): SlipLine | undefined {
    return this.all
      .filter(({ status }) => status !== '4')
      .flatMap(({ lines }) => lines)
      .find((line) => line.plan === plan);
  }
}
