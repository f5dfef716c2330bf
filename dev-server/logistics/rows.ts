/*
 * Turns the records of logistics into the rows and details that the app's models describe.
 * Documents, orders, slips and parcels are flattened, with the names of the people, companies and
 * warehouses they refer to written into the row. Document lines nest through their own lines;
 * order, slip and parcel lines nest through `stock.partsOf`, where each call keeps the line and
 * goes one item deeper. Nothing here changes a record. `code` picks the form of a code by the id
 * of its record, so an odd id keeps the text and an even one gives a number.
 */
import type { OutPlan, OutPlanDetail, OutPlanLine } from '../../src/app/models/logistics/dispatch';
import type { DeliveryDocument, DocumentLine } from '../../src/app/models/logistics/document';
import type {
  InOut,
  InOutDetail,
  InOutLine,
  Shipment,
  ShipmentLine,
} from '../../src/app/models/logistics/slip';
import type { InventoryItem } from '../../src/app/models/products/inventory';
import type { Stamp } from '../products/records';
import type { Stock, StockItem } from '../stock/items';
import { itemRow } from '../stock/rows';
import type { Locator } from '../stock/warehouses';
import { CARRIERS } from './carriers';
import { outStatus } from './documents';
import type {
  DispatchOrder,
  DocLine,
  OrderLine,
  Parcel,
  Slip,
  SlipLine,
  SourceDocument,
} from './records';

/** Codes come as numbers from one half of the ERP and as texts from the other. */
const code = (value: string, id: number): number | string => (id % 2 ? value : Number(value));

/**
 * A step that has not happened has no stamp; its name and time then show as empty texts.
 */
const nameOf = (stamp?: Stamp): string => stamp?.by.name ?? '';
const timeOf = (stamp?: Stamp): string => stamp?.at ?? '';

/**
 * Type and status follow the id together: a status '3' stays the text '3' in document 7 and
 * becomes the number 3 in document 8. Readers of the row must accept both.
 */
export const documentRow = (document: SourceDocument): DeliveryDocument => ({
  n_document_id: document.id,
  name: document.no,
  external_id: document.orderNo,
  n_call_id: document.callNo,
  doc_type: code(document.type, document.id),
  ad_org_id: document.company.ad_org_id,
  ad_org_name: document.company.name,
  location_num: document.project.num,
  status: code(document.status, document.id),
  out_status: outStatus(document),
  in_status: document.inStatus,
  priority: document.priority,
  m_warehouse_id: document.warehouse?.id ?? '',
  warehousename: document.warehouse?.name ?? '',
  expired: document.expected,
  receivername: document.partner.name,
  peer_warehouse_name: document.peerWarehouse?.name ?? '',
  peer_location: document.partner.address,
  createdbyname: nameOf(document.created),
  created: timeOf(document.created),
  reviewedby_name: nameOf(document.reviewed),
  reviewed: timeOf(document.reviewed),
  description: document.note,
});

/**
 * `qty_finished` is what has been planned, not what has left; that is `out_qty_finished`. The
 * lines below a line are converted the same way, until one has an empty list.
 */
export const documentLineRow = (line: DocLine): DocumentLine => ({
  n_document_line_id: line.id,
  poproductname: line.product.pn,
  qty: line.qty,
  qty_finished: line.planned,
  out_qty_finished: line.out,
  productdescandku: line.product.description,
  description: line.note,
  subDocLine: line.lines.map(documentLineRow),
});

/**
 * An order need not have an applicant, and before a review it has no reviewer either; these fields
 * then hold empty texts.
 */
export const orderRow = (order: DispatchOrder): OutPlan => ({
  n_outplan_id: order.id,
  name: order.no,
  doc_type: code(order.type, order.id),
  n_document_id: order.document.id,
  n_document_name: order.document.no,
  ad_org_id: order.document.company.ad_org_id,
  ad_org_name: order.document.company.name,
  status: code(order.status, order.id),
  description: order.note,
  requestedby_name: order.applicant?.name ?? '',
  requested: order.requested,
  reviewedby_name: nameOf(order.reviewed),
  reviewed: timeOf(order.reviewed),
  reviewresult: order.opinion,
  createdby_name: nameOf(order.created),
  created: timeOf(order.created),
});

/**
 * Adds to the row of the list what only the form shows. `requestedby` is the id of the applicant,
 * next to the name that the row already has.
 */
export const orderDetail = (order: DispatchOrder): OutPlanDetail => ({
  ...orderRow(order),
  requestedby: order.applicant?.h_people_id ?? '',
  received_address: order.address,
  receivedby: order.receiver,
  received_tel: order.tel,
});

/** Where it lies, or lay before it left. */
const shelf = (item: StockItem, stock: Stock, from?: Locator): InventoryItem => {
  // A built-in part has no place of its own to show, so the place comes from the machine it
  // belongs to. A locator given by the caller wins, then the place where the machine lies now,
  // then the one it left from.
  const machine = stock.machineOf(item);
  const place = from ?? machine.place ?? machine.away?.from;
  // Works on a copy, so the item in the stock keeps its machine and its place. In the copy the
  // part stands alone at the place found above.
  return itemRow({ ...item, machine: undefined, place }, stock);
};

/** What is built into the item goes along, and shows below it. */
export function orderLineRow(line: OrderLine, stock: Stock, item = line.item): OutPlanLine {
  // A line without an item, such as a request to buy, has no place and no numbers. Its product is
  // then the one that the document line asks for, and nothing shows below it.
  const place = item && shelf(item, stock);
  const product = item?.product ?? line.for.product;
  return {
    n_outplan_line_id: line.id,
    n_outplan_id: line.order.id,
    n_document_line_id: line.for.id,
    product_name: product.pn,
    no: item?.no ?? '',
    sn: item?.sn ?? '',
    warehouse: place?.m_warehouse_name ?? '',
    locator: place?.m_locator_name ?? '',
    qty: line.qty,
    // As wide as its column.
    status: line.cancelled ? '5 ' : '0 ',
    type: code(line.kind, line.id),
    product_des: product.description,
    updatedby_name: nameOf(line.updated),
    updated: timeOf(line.updated),
    description: line.note,
    outPlanLineList: item ? stock.partsOf(item).map((part) => orderLineRow(line, stock, part)) : [],
  };
}

/**
 * The state and type follow the parity of the slip's id, not that of its document. Warehouses that
 * are not set become empty texts here, unlike in `slipDetail`.
 */
export const slipRow = (slip: Slip): InOut => ({
  nInoutId: slip.id,
  name: slip.no,
  status: code(slip.status, slip.id),
  docType: code(slip.type, slip.id),
  nDocumentId: slip.document.id,
  n_document_name: slip.document.no,
  operatedbyname: nameOf(slip.operated),
  operated: timeOf(slip.operated),
  m_warehouse_name: slip.warehouse?.name ?? '',
  peer_warehouse_name: slip.peerWarehouse?.name ?? '',
  createdbyname: nameOf(slip.created),
  created: timeOf(slip.created),
  description: slip.note,
});

/**
 * The address is the slip's own, which may have been changed since it was taken over from the
 * document. The slip stores only the id of its carrier, so the name is looked up; without a match
 * it is undefined and drops out of the JSON, as unset warehouses do.
 */
export const slipDetail = (slip: Slip): InOutDetail => ({
  documentno: slip.no,
  dateinout: slip.date,
  nDocumentId: slip.document.id,
  n_document_name: slip.document.no,
  docType: code(slip.type, slip.id),
  status: code(slip.status, slip.id),
  peer_bp_name: slip.partner.name,
  peerBpId: slip.partner.id,
  m_warehouse_name: slip.warehouse?.name,
  mWarehouseId: slip.warehouse?.id,
  peer_warehouse_name: slip.peerWarehouse?.name,
  peerWarehouseId: slip.peerWarehouse?.id,
  peerLocation: slip.address,
  shipperId: slip.carrierId,
  shippername: CARRIERS.find(({ id }) => id === slip.carrierId)?.name,
  dateshipping: slip.shipped,
  trackingNo: slip.track,
  description: slip.note,
  adOrgId: slip.document.company.ad_org_id,
});

/**
 * `item` is the line's own item on the first call and a built-in part on those below. The parts
 * therefore repeat the id, state and note of the line, but show their own numbers, product and
 * condition.
 */
export function slipLineRow(line: SlipLine, stock: Stock, item = line.item): InOutLine {
  // `line.from` goes in first, so the row keeps naming the shelf the item was taken from after it
  // has left. Built-in parts show the same shelf.
  const { m_warehouse_name, m_locator_name } = shelf(item, stock, line.from);
  return {
    nInoutlineId: line.id,
    nDocumentLineId: line.plan.for.id,
    no: item.no,
    sn: item.sn,
    status: code(line.status, line.id),
    testresult: item.condition,
    quality: item.quality,
    m_product_name: item.product.pn,
    m_warehouse_name,
    m_locator_name,
    qty: 1,
    product_description: item.product.description,
    datepo: item.bought,
    description: line.note,
    sunList: stock.partsOf(item).map((part) => slipLineRow(line, stock, part)),
  };
}

/** An item that can be chosen, with what is built into it. */
export const offerRow = (item: StockItem, stock: Stock, more: object): InventoryItem => ({
  ...itemRow(item, stock),
  asset_type: item.assetType,
  testresult: item.condition,
  datepo: item.bought,
  dwb: 1,
  dateguaranteestr: item.warranty,
  ...more,
  inventories: stock.partsOf(item).map((part) => offerRow(part, stock, more)),
});

/**
 * The warehouse and the partner come from the slip, while carrier, track and date are the parcel's
 * own. `carrier` already holds a name, so no lookup is needed as in `slipDetail`.
 */
export const parcelRow = (parcel: Parcel): Shipment => ({
  nInoutId: parcel.id,
  documentno: parcel.no,
  m_warehouse_name: parcel.slip.warehouse?.name ?? '',
  datastring10: parcel.slip.partner.name,
  trackingNo: parcel.track,
  shippername: parcel.carrier,
  dateshipping: parcel.shipped,
  description: parcel.note,
});

/**
 * Nests like `slipLineRow`: the note is that of the line at each level, the rest belongs to the
 * item or part.
 */
export const parcelLineRow = (line: SlipLine, stock: Stock, item = line.item): ShipmentLine => ({
  no: item.no,
  m_product_name: item.product.pn,
  sn: item.sn,
  product_description: item.product.description,
  description: line.note,
  sunList: stock.partsOf(item).map((part) => parcelLineRow(line, stock, part)),
});
