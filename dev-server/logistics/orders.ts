/*
 * Plans what of a document is sent and takes each plan through its states. Draft and returned
 * orders can be edited; submitting locks them, and a review approves or returns them. Items are
 * reserved in the stock as soon as a line takes them, while purchases arrive at approval. Slips
 * work on the same lines and tell whether one is held or already out. Changes to the lines end in
 * `count`, which derives the document's figures and the final state of its orders.
 */
import { Refusal } from '../refusal';
import type { Product, Stamp } from '../products/records';
import type { Relations } from '../products/relations';
import type { StockWorld } from '../stock';
import type { StockItem } from '../stock/items';
import { now, timeText } from '../time';
import type { Person } from '../types';
import type { DispatchOrder, DocLine, OrderForm, OrderLine, SourceDocument } from './records';
import type { Slips } from './slips';
import { linesOf } from './documents';

export const stampOf = (by: Person): Stamp => ({ by, at: timeText(now()) });

/**
 * A returned order can be edited and submitted again just like a draft.
 */
const isOpen = ({ status }: DispatchOrder): boolean => status === '0' || status === '4';
/**
 * State 3 is still an approval: `count` moves an order between 2 and 3 as its pieces leave or come
 * back.
 */
const isApproved = ({ status }: DispatchOrder): boolean => status === '2' || status === '3';

/** The dispatch orders, the newest first, and everything that moves them. */
export class Orders {
  readonly all: DispatchOrder[] = [];
  private lastNo = 1000;

  constructor(
    private readonly nextId: () => number,
    private readonly stock: StockWorld,
    private readonly relations: Relations,
    /** Both work on the same lines. */
    private readonly slips: () => Slips,
  ) {}

  get(id: unknown): DispatchOrder {
    // Compared as text, since ids from a query are strings while the stored ones are numbers.
    const order = this.all.find((one) => String(one.id) === String(id));
    if (!order) throw new Refusal('调度单不存在或已被删除');
    return order;
  }

  line(id: unknown): OrderLine {
    const line = this.all
      .flatMap(({ lines }) => lines)
      .find((one) => String(one.id) === String(id));
    if (!line) throw new Refusal('调度明细不存在或已被删除');
    return line;
  }

  add(form: OrderForm, by: Person): DispatchOrder {
    const order: DispatchOrder = {
      ...form,
      id: this.nextId(),
      no: `DD${timeText(now()).slice(2, 10).replaceAll('-', '')}${++this.lastNo}`,
      status: '0',
      created: stampOf(by),
      opinion: '',
      lines: [],
    };
    this.all.unshift(order);
    return order;
  }

  change(order: DispatchOrder, form: OrderForm): void {
    this.mustBeOpen(order);
    // The order's lines point to lines of this document, so they would lose their counterpart
    // under another.
    if (form.document !== order.document) throw new Refusal('调度单不能改属其他单证');
    Object.assign(order, form);
  }

  /** What can serve a line: the product itself, then what can stand in for it, from the warehouse in charge. */
  offers(line: DocLine, warehouse: unknown): { item: StockItem; exact: boolean }[] {
    const like = (['g', 's'] as const).flatMap((kind) =>
      this.relations.like(line.product, kind).map(({ other }) => other),
    );
    // Exact matches come first; the Set keeps a product related in both ways from being offered
    // twice.
    return [line.product, ...new Set<Product>(like)].flatMap((product) =>
      this.stock
        .freeOf(product)
        .filter((item) => String(item.place?.warehouse.id) === String(warehouse))
        .map((item) => ({ item, exact: product === line.product })),
    );
  }

  /** Sets an item of the stock aside for a line. */
  take(order: DispatchOrder, line: DocLine, no: string, by: Person): OrderLine {
    this.mustLack(order, line, 1);
    const item = this.stock.numbered(no);
    // Asks with the item's own warehouse, so the product and its being free decide, not the place.
    const fits =
      item && this.offers(line, item.place?.warehouse.id).some((one) => one.item === item);
    if (!fits) throw new Refusal(`备件${no}不可用于${line.product.pn}`);
    // Reserved only after all checks, so a refusal leaves the stock as it was.
    this.stock.reserve(item, order.no);
    return this.addLine(order, { for: line, kind: '1', qty: 1, item }, by);
  }

  /** Has something bought, once the order is approved. */
  request(order: DispatchOrder, line: DocLine, qty: number, by: Person): OrderLine {
    // Written this way round to catch NaN too, which would slip through the comparison in
    // `mustLack`.
    if (!(qty > 0)) throw new Refusal('请购数不得为零!');
    this.mustLack(order, line, qty);
    return this.addLine(order, { for: line, kind: '2', qty }, by);
  }

  removeLine(line: OrderLine): void {
    const { order } = line;
    this.mustBeOpen(order);
    this.free(line);
    order.lines = order.lines.filter((one) => one !== line);
    this.count(order.document);
  }

  cancelLine(line: OrderLine, by: Person): void {
    if (!isApproved(line.order)) throw new Refusal('调度单未审核，不能取消明细');
    if (line.cancelled) throw new Refusal('调度明细已取消');
    if (this.slips().tookOut(line)) throw new Refusal('备件已出库，请先取消出库单');
    // The slip lets go of the line before its part is freed, so no draft keeps a part that others
    // may take.
    this.slips().forget(line);
    this.giveUp(line, by);
    this.count(line.order.document);
  }

  submit(order: DispatchOrder): void {
    this.mustBeOpen(order);
    if (!order.lines.length) throw new Refusal('调度单没有明细，不能提交');
    order.status = '1';
  }

  reject(order: DispatchOrder, opinion: string, by: Person): void {
    this.mustBeSubmitted(order);
    Object.assign(order, { status: '4', opinion, reviewed: stampOf(by) });
  }

  /** What it asked to buy arrives; what it takes from the stock goes into a slip, if wanted. */
  approve(order: DispatchOrder, opinion: string, withSlip: boolean, by: Person): void {
    this.mustBeSubmitted(order);
    Object.assign(order, { status: '2', opinion, reviewed: stampOf(by) });
    // `arrive` appends to the list being walked. The loop reaches those new lines as well, but
    // they are of kind 3 and are passed over. For the same reason a second approval after a
    // withdrawal buys nothing twice.
    for (const line of order.lines) if (line.kind === '2' && !line.cancelled) this.arrive(line, by);
    const held = order.lines.filter(({ kind, cancelled }) => kind === '1' && !cancelled);
    // Without a piece from the stock no slip is made, rather than an empty one.
    if (withSlip && held.length) this.slips().draft(order.document, held, by);
    this.count(order.document);
  }

  /** Its slips go with the approval; the next one makes new ones. */
  withdraw(order: DispatchOrder): void {
    if (!isApproved(order)) throw new Refusal('调度单未审核');
    // All lines are checked before the first is forgotten, so a refusal changes no slip.
    if (order.lines.some((line) => this.slips().tookOut(line)))
      throw new Refusal('调度单已有备件出库，不能取消审核');
    for (const line of order.lines) this.slips().forget(line);
    // The lines aren't cancelled, so the plan stands and can be submitted again as it is.
    order.status = '4';
  }

  remove(order: DispatchOrder): void {
    this.mustBeOpen(order);
    for (const line of order.lines) this.free(line);
    // Must precede `count`, which would otherwise still add up the lines of this order.
    this.all.splice(this.all.indexOf(order), 1);
    this.count(order.document);
  }

  /** What was bought for an order, as long as no slip has taken it. */
  arrived(order: DispatchOrder): OrderLine[] {
    if (!isApproved(order)) return [];
    return order.lines.filter(
      (line) => '34'.includes(line.kind) && !line.cancelled && !this.slips().holds(line),
    );
  }

  /** The line keeps telling what was planned, but its part is free for others. */
  giveUp(line: OrderLine, by: Person): void {
    // Must come before the line is marked, because `free` skips cancelled lines.
    this.free(line);
    Object.assign(line, { cancelled: true, updated: stampOf(by) });
  }

  /** Brings a document's figures up to date, and ends the orders of which everything is gone. */
  count(document: SourceDocument): void {
    const orders = this.all.filter((order) => order.document === document);
    const live = orders.flatMap(({ lines }) => lines).filter(({ cancelled }) => !cancelled);
    const sum = (lines: OrderLine[]) => lines.reduce((total, { qty }) => total + qty, 0);
    // Sums anew from the live lines of all orders instead of adding and subtracting, so a wrong
    // figure mends itself at the next count.
    for (const line of linesOf(document.lines)) {
      const own = live.filter((one) => one.for === line);
      line.planned = sum(own);
      line.out = sum(own.filter((one) => this.slips().tookOut(one)));
    }
    for (const order of orders.filter(isApproved)) {
      // Cancelled lines don't hold an order back: with one line out and one cancelled it is 3. If
      // a piece returns from a cancelled slip, it falls back to 2.
      const gone = order.lines.every((line) => line.cancelled || this.slips().tookOut(line));
      order.status = gone ? '3' : '2';
    }
  }

  private addLine(
    order: DispatchOrder,
    line: Pick<OrderLine, 'for' | 'kind' | 'qty' | 'item'>,
    by: Person,
  ): OrderLine {
    const added = {
      ...line,
      id: this.nextId(),
      order,
      cancelled: false,
      updated: stampOf(by),
      note: '',
    };
    // Added before counting, so that the next `mustLack` sees the new quantity in `planned`.
    order.lines.push(added);
    this.count(order.document);
    return added;
  }

  /** Piece by piece, each with a line of its own. */
  private arrive(line: OrderLine, by: Person): void {
    const { order } = line;
    const { locators } = order.warehouse;
    // Kept aside because the first round sets `line.qty` to 1, which would end the loop early.
    const wanted = line.qty;
    for (let taken = 0; taken < wanted; taken++) {
      const item = this.stock.receive({
        product: line.for.product,
        place: locators[order.lines.length % locators.length],
        project: order.document.project.num,
        reason: `${order.no}请购`,
      });
      this.stock.reserve(item, order.no);
      // One for each piece, and the rest at the end: 2.5 becomes 1, 1 and 0.5.
      const qty = Math.min(wanted - taken, 1);
      const piece = { kind: '3', qty, item, updated: stampOf(by) } as const;
      // The first piece turns the purchase line itself into a bought one, so its id lives on; the
      // others are copies with ids of their own.
      if (taken) order.lines.push({ ...line, ...piece, id: this.nextId() });
      else Object.assign(line, piece);
    }
  }

  private free({ item, cancelled }: OrderLine): void {
    // A cancelled line has given its item back already, and somebody else may have reserved it
    // since.
    if (item && !cancelled) this.stock.release(item);
  }

  private mustBeOpen(order: DispatchOrder): void {
    if (!isOpen(order)) throw new Refusal('调度单已提交，不能更改');
  }

  private mustBeSubmitted({ status }: DispatchOrder): void {
    if (status !== '1') throw new Refusal('调度单未提交或已审核');
  }

  private mustLack(order: DispatchOrder, line: DocLine, qty: number): void {
    this.mustBeOpen(order);
    if (!linesOf(order.document.lines).includes(line)) throw new Refusal('单证明细不属于该调度单');
    // Relies on `planned` being fresh. With 1 of 3 planned, 2 more fit and 3 are refused.
    if (line.planned + qty > line.qty) throw new Refusal('调度数超出单证数量');
  }
}
