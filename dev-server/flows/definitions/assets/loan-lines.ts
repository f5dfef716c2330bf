/*
 * Describes what a loan's record stores and builds its lines: requested devices, stock items
 * chosen for them, and returned items. Devices, stock rows, dispatch lines and return lines are
 * all trees, built or walked by recursion. The functions that look into a loan hand out the stored
 * objects themselves, so callers change the record by changing what they get.
 */
import type {
  LoanDeviceLine,
  LoanDispatchLine,
  LoanReturnLine,
  LoanStockItem,
} from '../../../../src/app/models/loan';
import { textOf } from '../../../options';
import type { Product } from '../../../products/records';
import { ASSET_TYPES, CONDITIONS } from '../../../stock/codes';
import type { Stock, StockItem } from '../../../stock/items';
import { itemRow } from '../../../stock/rows';
import type { FlowInstance } from '../../flow';

/** How far a dispatched item is. */
export const PLANNED = '0';
/**
 * Once a line is sent, release no longer drops it.
 */
export const SENT = '1';

/** With the item and the device that it was chosen for. */
export interface Dispatch extends LoanDispatchLine {
  /**
   * The stock id, by which shipping, releasing and returning find the item again.
   */
  item: number;
  device: LoanDeviceLine['id'];
  /** The day on which it left the house. */
  sent?: string;
}

/** What the record of a loan holds. */
export interface Loan {
  /**
   * Top-level devices only; parts hang below their device in its own buLoanLines.
   */
  buLoanLines: LoanDeviceLine[];
  outPlanLines: Dispatch[];
  returnLines: LoanReturnLine[];
}

/**
 * The cast checks nothing, and the result is the live form, not a copy.
 */
export const loanOf = ({ content }: FlowInstance) => content.form as unknown as Loan;

/** Every device of a loan, at any depth. */
export const devicesOf = (lines: LoanDeviceLine[]): LoanDeviceLine[] =>
  lines.flatMap((line) => [line, ...devicesOf(line.buLoanLines ?? [])]);

/**
 * Comparing as text lets an id from a query match a numeric one, at any depth.
 */
export const deviceIn = ({ buLoanLines }: Loan, id: unknown) =>
  devicesOf(buLoanLines).find((line) => String(line.id) === String(id));

/**
 * A parentId of 0 marks a top-level device, and passing undefined gives that too.
 */
export const deviceLine = (
  id: number,
  { id: mProductId, pn, description }: Product,
  parentId: LoanDeviceLine['id'] = 0,
): LoanDeviceLine => ({
  id,
  parentId,
  mProductId,
  product_name: pn,
  product_description: description,
  qty: 1,
  deliveryQty: 0,
  returnQty: 0,
  buLoanLines: [],
});

export const stockRow = (item: StockItem, stock: Stock): LoanStockItem => ({
  ...itemRow(item, stock),
  destination: textOf(ASSET_TYPES, item.assetType),
  testresult: textOf(CONDITIONS, item.condition),
  datepostr: item.bought,
  dateguaranteestr: item.warranty,
  dwb: 1,
  inventories: stock.partsOf(item).map((part) => stockRow(part, stock)),
});

export function dispatchLine(
  nextId: () => number,
  item: StockItem,
  device: LoanDeviceLine,
  stock: Stock,
): Dispatch {
  // The place is copied now, before the item is lent, so that returnLine can later name where it
  // lay.
  const row = itemRow(item, stock);
  return {
    n_outplan_line_id: nextId(),
    item: item.id,
    device: device.id,
    product_name: item.product.pn,
    product_des: item.product.description,
    no: item.no,
    sn: item.sn,
    warehouse: row.m_warehouse_name!,
    locator: row.m_locator_name!,
    status: PLANNED,
    outPlanLineList: stock.partsOf(item).map((part) => dispatchLine(nextId, part, device, stock)),
  };
}

/** What was sent comes back to where it lay. */
export const returnLine = ({
  product_name: name,
  no,
  sn,
  warehouse,
  locator,
  outPlanLineList = [],
}: LoanDispatchLine): LoanReturnLine => ({
  name1: name,
  no1: no,
  sn1: sn,
  warehouse1: warehouse,
  locator1: locator,
  status: '已入库',
  name2: name,
  no2: no,
  sn2: sn,
  warehouse2: warehouse,
  locator2: locator,
  returnLineList: outPlanLineList.map(returnLine),
});
