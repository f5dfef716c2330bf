import { amount } from '../../../money';
import { Refusal } from '../../../refusal';
import type { StockItem } from '../../../stock/items';
import { dayText, now } from '../../../time';
import type { World } from '../../../world';
import type { FlowInstance } from '../../flow';
import { deviceIn, devicesOf, dispatchLine, loanOf, PLANNED, returnLine, SENT } from './loan-lines';

const PROMISED = '借用申请';
const promiseTo = ({ pid }: FlowInstance) => `${PROMISED}${pid}`;

/** Kept for some loan, whose items the warehouse has yet to choose. */
export const isPromised = ({ reserved }: StockItem): boolean => !!reserved?.startsWith(PROMISED);

const promised = (flow: FlowInstance, { stock }: World): StockItem[] =>
  stock.items.filter(({ reserved }) => reserved === promiseTo(flow));

/** From the application on, nobody else takes the last ones: a loan without any could not go on. */
export function promise(flow: FlowInstance, world: World): void {
  const { products, stock } = world;
  for (const { mProductId, qty } of devicesOf(loanOf(flow).buLoanLines)) {
    const free = stock.freeOf(products.get(mProductId));
    for (const item of free.slice(0, Number(qty))) stock.reserve(item, promiseTo(flow));
  }
  if (!promised(flow, world).length) throw new Refusal('所借设备目前都没有库存，请重新选择');
}

/** One item of a product is as good as another: loans exchange what is kept for them. */
function exchange(flow: FlowInstance, item: StockItem, world: World): void {
  const { stock } = world;
  const own = promised(flow, world).find(({ product }) => product === item.product);
  const other = isPromised(item) ? item.reserved : undefined;
  if (!own || !(other || stock.isFree(item))) return;
  stock.release(own);
  stock.release(item);
  if (other && own !== item) stock.reserve(own, other);
}

/** Sets an item aside for a device of the loan. */
export function dispatch(world: World, flow: FlowInstance, deviceId: unknown, item: StockItem) {
  const loan = loanOf(flow);
  const device = deviceIn(loan, deviceId);
  if (!device) throw new Refusal('借用设备不存在或已被删除');
  if (item.product.id !== device.mProductId) throw new Refusal('该备件不是所借用的产品');
  const planned = loan.outPlanLines.filter((line) => line.device === device.id);
  if (planned.length >= Number(device.qty))
    throw new Refusal(`${device.product_name}已调度${planned.length}台，不能超过借用数量`);
  const line = dispatchLine(world.nextId, item, device, world.stock);
  exchange(flow, item, world);
  world.stock.reserve(item, `借用${flow.id}`);
  loan.outPlanLines.push(line);
}

/** It stays with the loan. */
export function giveUp(flow: FlowInstance, item: StockItem, { stock }: World): void {
  stock.release(item);
  stock.reserve(item, promiseTo(flow));
}

/** What was chosen leaves the house. */
export function ship(flow: FlowInstance, world: World): void {
  const { stock } = world;
  const loan = loanOf(flow);
  for (const item of promised(flow, world)) stock.release(item);
  for (const line of loan.outPlanLines.filter(({ status }) => status === PLANNED)) {
    stock.lend(stock.get(line.item), String(flow.content.form['cBpartnerName']));
    Object.assign(line, { status: SENT, sent: dayText(now()) });
    const device = deviceIn(loan, line.device)!;
    device.deliveryQty = Number(device.deliveryQty) + 1;
  }
}

/** A loan that is thought over again keeps nothing from others. */
export function release(flow: FlowInstance, world: World): void {
  const { stock } = world;
  const loan = loanOf(flow);
  for (const item of promised(flow, world)) stock.release(item);
  for (const { item, status } of loan.outPlanLines)
    if (status === PLANNED) stock.release(stock.get(item));
  loan.outPlanLines = loan.outPlanLines.filter(({ status }) => status === SENT);
}

/** Everything that is still out comes back, and is settled by the days that it was away. */
export function bringBack(flow: FlowInstance, { stock }: World): void {
  const loan = loanOf(flow);
  const out = loan.outPlanLines.filter(({ item }) => stock.get(item).away);
  if (!out.length) throw new Refusal('没有需要返还的设备');
  for (const line of out) {
    stock.takeBack(stock.get(line.item));
    const device = deviceIn(loan, line.device)!;
    device.returnQty = Number(device.returnQty) + 1;
    loan.returnLines.push(returnLine(line));
  }
  const realLoanDay = Math.max(1, daysBetween(out[0].sent!, dayText(now())));
  const realTotalCost = amount(flow.content.form['dailyCost']).times(realLoanDay).toNumber();
  Object.assign(flow.content.form, { realLoanDay, realTotalCost });
}

const daysBetween = (from: string, to: string) => (Date.parse(to) - Date.parse(from)) / 86400000;
