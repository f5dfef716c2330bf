import type { Product } from '../products/records';
import { Refusal } from '../refusal';
import { dayText, daysAfter, now } from '../time';
import { BROKEN, GOOD } from './codes';
import type { Locator } from './warehouses';

/** Where an item is while it is not in the house. */
export interface Journey {
  how: 'shipped' | 'lent';
  /** Who has it. */
  to: string;
  /** Where it lay, and where it goes when it comes back. */
  from: Locator;
}

/** One thing with its asset number. Every list that names it reads this record. */
export interface StockItem {
  id: number;
  /** The asset number. */
  no: string;
  sn: string;
  product: Product;
  /** Where it lies; none while it is outside or built into a machine. */
  place?: Locator;
  away?: Journey;
  machine?: StockItem;
  /** What it is set aside for; nobody else can have it then. */
  reserved?: string;
  /** Codes of `codes.ts`. */
  condition: string;
  quality: string;
  assetType: string;
  invoice: string;
  /** A customer's own. */
  customers: boolean;
  settled: boolean;
  /** What it was bought for, what it is worth, and what it was settled with; empty while that is open. */
  cost: number;
  worth: number;
  settledFor: number | '';
  currency: string;
  bought: string;
  warranty: string;
  tested: string;
  updated: string;
  project: string;
  reason: string;
  note: string;
  remark: string;
}

/** What came, and how it came. Everything else has its usual value. */
export type Arrival = Pick<StockItem, 'product'> & Partial<StockItem> & { place: Locator };

/** The one stock room. Only what stands here changes an item: whoever plans, ships, lends or receives calls it. */
export class Stock {
  /** The newest first. */
  readonly items: StockItem[] = [];

  constructor(private readonly nextId: () => number) {}

  find(id: unknown): StockItem | undefined {
    return this.items.find((item) => String(item.id) === String(id));
  }

  get(id: unknown): StockItem {
    const item = this.find(id);
    if (!item) throw new Refusal('库存中没有该备件');
    return item;
  }

  /** By its asset number. */
  numbered(no: unknown): StockItem | undefined {
    return this.items.find((item) => item.no === String(no));
  }

  /** What is built into it. */
  partsOf(machine: StockItem): StockItem[] {
    return this.items.filter((item) => item.machine === machine);
  }

  /** The whole machine that an item belongs to: itself, when it is built into nothing. */
  machineOf(item: StockItem): StockItem {
    return item.machine ? this.machineOf(item.machine) : item;
  }

  /** A part lies where its machine lies. */
  placeOf(item: StockItem): Locator | undefined {
    return this.machineOf(item).place;
  }

  /** In the house, in one piece and set aside for nobody: what can be planned, shipped or lent. */
  isFree(item: StockItem): boolean {
    return !!item.place && !item.reserved && !item.customers && item.condition !== BROKEN;
  }

  /** What is free of a product, the oldest first. */
  freeOf(product: Product): StockItem[] {
    return this.items.filter((item) => item.product === product && this.isFree(item)).reverse();
  }

  /** Sets an item aside, for a dispatch order or a loan. */
  reserve(item: StockItem, purpose: string): void {
    if (!this.isFree(item)) throw new Refusal(`备件${item.no}已被占用或不在库`);
    item.reserved = purpose;
  }

  /** The plan was given up. */
  release(item: StockItem): void {
    item.reserved = undefined;
  }

  /** It leaves the house for good, or until it is sent back. What is built into it goes along. */
  ship(item: StockItem, to: string): void {
    this.leave(item, 'shipped', to);
  }

  /** It leaves the house and stays the company's. */
  lend(item: StockItem, to: string): void {
    this.leave(item, 'lent', to);
  }

  /** What was shipped or lent comes back, to where it lay unless another place is given. */
  takeBack(item: StockItem, place?: Locator): void {
    if (!item.away) throw new Refusal(`备件${item.no}已在库`);
    item.place = place ?? item.away.from;
    item.away = undefined;
    this.touch(item);
  }

  /** Something new is in the house: bought, or brought by a customer. */
  receive(arrival: Arrival): StockItem {
    const id = this.nextId();
    const today = now();
    const item: StockItem = {
      id,
      no: `ZC${id}`,
      sn: `SN${id}`,
      condition: GOOD,
      quality: '10',
      assetType: '1',
      invoice: '1',
      customers: false,
      settled: false,
      cost: 0,
      worth: arrival.cost ?? 0,
      settledFor: '',
      currency: 'CNY',
      bought: dayText(today),
      warranty: dayText(daysAfter(today, 365)),
      tested: '',
      updated: dayText(today),
      project: '',
      reason: '备件采购',
      note: '',
      remark: '',
      ...arrival,
    };
    this.items.unshift(item);
    return item;
  }

  /** From now on it is part of a machine. */
  build(part: StockItem, machine: StockItem): void {
    if (this.machineOf(machine) === part) throw new Refusal('备件不能装入自身');
    part.machine = machine;
    part.place = undefined;
    this.touch(part);
  }

  /** Items of an old product are those of a new one. */
  rename(old: Product, by: Product): void {
    for (const item of this.items) if (item.product === old) item.product = by;
  }

  private leave(item: StockItem, how: Journey['how'], to: string): void {
    if (!item.place) throw new Refusal(`备件${item.no}不在库`);
    Object.assign(item, {
      away: { how, to, from: item.place },
      place: undefined,
      reserved: undefined,
    });
    this.touch(item);
  }

  private touch(item: StockItem): void {
    item.updated = dayText(now());
  }
}
