import type { Project } from '../company/projects';
import type { Product, Stamp } from '../products/records';
import type { StockItem } from '../stock/items';
import type { Locator, Warehouse } from '../stock/warehouses';
import type { Organisation, Person } from '../types';

/** Who gets the goods, or gets them back. */
export interface Partner {
  id: string;
  name: string;
  address: string;
}

/** What awaits to be sent: a sale, a repair, a transfer, a return. */
export interface SourceDocument {
  id: number;
  no: string;
  /** Codes of the app's own tables, as text. */
  type: string;
  status: string;
  priority: string;
  inStatus: string;
  company: Organisation;
  project: Project;
  partner: Partner;
  /** The warehouse that is responsible for it. */
  warehouse?: Warehouse;
  /** Where a transfer goes. */
  peerWarehouse?: Warehouse;
  /** Who looks after the device that is repaired. */
  engineer?: Person;
  orderNo: string;
  callNo: string;
  expected: string;
  created: Stamp;
  reviewed?: Stamp;
  note: string;
  lines: DocLine[];
}

/** What is to be sent. Lines below a line are what goes with it; each is planned for itself. */
export interface DocLine {
  id: number;
  product: Product;
  qty: number;
  /** In dispatch orders, and out of the warehouse: as last counted. */
  planned: number;
  out: number;
  note: string;
  lines: DocLine[];
}

/** What somebody fills in of a dispatch order. */
export interface OrderForm {
  document: SourceDocument;
  type: string;
  warehouse: Warehouse;
  applicant?: Person;
  requested: string;
  address: string;
  receiver: string;
  tel: string;
  note: string;
}

/** A dispatch order: 0 draft, 1 submitted, 2 approved, 3 approved and all gone, 4 returned. */
export interface DispatchOrder extends OrderForm {
  id: number;
  no: string;
  status: '0' | '1' | '2' | '3' | '4';
  created: Stamp;
  reviewed?: Stamp;
  opinion: string;
  lines: OrderLine[];
}

export interface OrderLine {
  id: number;
  order: DispatchOrder;
  for: DocLine;
  /** 1 from the stock, 2 to be bought, 3 bought and here, 4 exchanged and here. */
  kind: '1' | '2' | '3' | '4';
  qty: number;
  /** What is to be bought is no item yet. */
  item?: StockItem;
  cancelled: boolean;
  updated: Stamp;
  note: string;
}

/** An outbound slip: 0 draft, 1 being taken out, 2 taken out, 3 shipped, 4 cancelled. */
export interface Slip {
  id: number;
  no: string;
  document: SourceDocument;
  type: string;
  status: '0' | '1' | '2' | '3' | '4';
  partner: Partner;
  warehouse?: Warehouse;
  peerWarehouse?: Warehouse;
  address: string;
  /** When it counts. */
  date: string;
  note: string;
  /** Whom the goods go with, once that is known. */
  carrierId: string;
  track: string;
  shipped: string;
  created: Stamp;
  operated?: Stamp;
  lines: SlipLine[];
}

export interface SlipLine {
  id: number;
  plan: OrderLine;
  item: StockItem;
  /** Where it lay when it was taken out. */
  from?: Locator;
  status: Slip['status'];
  note: string;
}

/** What left with one tracking number. */
export interface Parcel {
  id: number;
  no: string;
  slip: Slip;
  lines: SlipLine[];
  /** Those of them that travel insured. */
  insured: SlipLine[];
  address: string;
  /** Where it is expected, if that is a warehouse. */
  peerWarehouse?: Warehouse;
  receiver?: Person;
  /** Where the customer sends back what was exchanged. */
  returnTo: string;
  carrier: string;
  track: string;
  shipped: string;
  note: string;
}
