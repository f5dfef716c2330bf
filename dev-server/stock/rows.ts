/*
 * Turns stock items into the rows that the app's lists show. itemRow gives the members common to
 * both kinds of row; inventoryRow adds codes as texts, prices and availability, while structure
 * adds the parts, calling itself for each until an item has none. Nothing here changes an item.
 */
import type { InventoryItem } from '../../src/app/models/products/inventory';
import { textOf } from '../options';
import { ASSET_TYPES, CONDITIONS, INVOICES, QUALITIES } from './codes';
import type { Stock, StockItem } from './items';
import { locatorName } from './warehouses';

const yesNo = (yes: boolean): string => (yes ? '是' : '否');

/** What every list says of an item. */
export function itemRow(item: StockItem, stock: Stock): InventoryItem {
  // Asked of the stock, not read from the item, because a built-in part has no place of its own.
  // While the machine is away, both place names are empty.
  const place = stock.placeOf(item);
  return {
    n_inventory_id: item.id,
    no: item.no,
    m_product_name: item.product.pn,
    sn: item.sn,
    m_warehouse_name: place?.warehouse.name ?? '',
    m_locator_name: place ? locatorName(place) : '',
    product_description: item.product.description,
  };
}

/** Why nobody else can have it, if so. */
function stateOf(item: StockItem): string {
  // This comes first because building an item in doesn't clear its reservation: one with both
  // counts as built in.
  if (item.machine) return '已装机';
  return item.reserved ? '已占用' : '在库';
}

/**
 * quantity is 1 just for a free item, so a reserved, broken, built-in or customer's one has qty 1
 * and quantity 0. wsj is the cost divided by 1.13, rounded to two decimals: 1130 gives 1000.
 */
export const inventoryRow = (item: StockItem, stock: Stock): InventoryItem => ({
  ...itemRow(item, stock),
  pno: item.machine?.no ?? '',
  ndescription: item.note,
  description: item.remark,
  testresult: textOf(CONDITIONS, item.condition),
  quality: textOf(QUALITIES, item.quality),
  updated_str: item.updated,
  tested: item.tested,
  project_num: item.project,
  doc_subtype: item.reason,
  datepostr: item.bought,
  dateguaranteestr: item.warranty,
  iscustom: yesNo(item.customers),
  asset_type_str: textOf(ASSET_TYPES, item.assetType),
  currency_ID: item.currency,
  cost: item.cost,
  curcost: item.worth,
  settleprice: item.settledFor,
  wsj: Math.round((item.cost / 1.13) * 100) / 100,
  invoice_type: textOf(INVOICES, item.invoice),
  iscostset: yesNo(item.cost > 0),
  issettled: yesNo(item.settled),
  qty: 1,
  quantity: stock.isFree(item) ? 1 : 0,
  invstatus: stateOf(item),
  m_product_category_name: item.product.category.name,
  m_product_subcategory_name: item.product.subcategory.name,
  sku: item.product.sku,
});

/** A machine with everything that is built into it. */
export const structure = (item: StockItem, stock: Stock): InventoryItem & { treeType: string } => ({
  ...itemRow(item, stock),
  treeType: 'storage-struts',
  cost: item.worth,
  settleprice: item.settledFor,
  subList: stock.partsOf(item).map((part) => structure(part, stock)),
});
