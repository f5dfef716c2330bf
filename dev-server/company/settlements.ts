/*
 * Builds sample settlements with suppliers of spare parts, and adds up their amounts. The same
 * index and line number choose the part and quantity for both lists of a settlement, so a
 * settlement line and its document line agree without being linked. The index also decides number,
 * date and supplier, so everything but the dates comes out the same on the next run with the same
 * suppliers.
 */
import Big from 'big.js';
import { cents, grouped, sum } from '../money';
import { dayText, daysAfter, now } from '../time';
import type { Payee } from './suppliers';

/**
 * Prices are texts so that Big reads the exact decimals; they become numbers only for display
 * fields.
 */
const PARTS = [
  { product: 'PSU-750', description: '交换机电源模块 750W', price: '1865.40' },
  { product: 'FAN-48', description: '机箱风扇组件', price: '428.75' },
  { product: 'HDD-4T', description: '企业级硬盘 4TB', price: '1299.00' },
  { product: 'SSD-960', description: '固态硬盘 960GB', price: '1688.88' },
  { product: 'MEM-32', description: '内存条 32GB', price: '936.55' },
  { product: 'SFP-10G', description: '万兆光模块', price: '315.20' },
  { product: 'RAID-8', description: '阵列卡 8 端口', price: '2450.30' },
];

/** The settled price includes thirteen per cent of tax. */
const WITH_TAX = 1.13;

export interface Settlement {
  num: string;
  /** The purchase contract that it settles. */
  contract: string;
  supplier: Payee;
  date: string;
  lines: ReturnType<typeof settlementLine>[];
  documents: ReturnType<typeof documentLine>[];
}

function documentLine(index: number, line: number) {
  const { product, description, price } = PARTS[(index + line) % PARTS.length];
  const qty = 1 + ((index * 3 + line) % 6);
  return {
    product,
    description,
    quantity: line % 4 === 3 ? '九成新' : '全新',
    qty,
    price: Number(price),
    tprice: cents(new Big(price).times(qty)),
    bz: '',
  };
}

/** The supplier settles two per cent below the price of the purchase document. */
function settlementLine(settlement: string, date: string, index: number, line: number) {
  const { product, description, quantity, qty, tprice } = documentLine(index, line);
  // Rounded before the tax is taken out, so that the net amount derives from the price shown:
  // 1865.40 becomes 1828.092, then 1828.09, and that is divided by 1.13.
  const settled = new Big(tprice).times(0.98).round(2);
  const id = 410000 + index * 100 + line;
  return {
    n_jsdh: settlement,
    n_inoutline_id: id,
    n_document_id: id + 10000,
    po_name: `PO${settlement.slice(2)}`,
    curcost: cents(new Big(tprice).times(0.95)),
    cost: tprice,
    settleprice: cents(settled),
    notaxmoney: cents(settled.div(WITH_TAX)),
    created: `${date} 10:20:00`,
    updated: `${date} 16:45:00`,
    product,
    description,
    no: `ZC${id}`,
    quantity,
    qty,
    warehouse: '上海备件库',
    locator: `A-${line + 1}`,
    bz: '',
    pid: id - 100000,
  };
}

/** What suppliers of spare parts have settled with the company, the latest first. */
export const seedSettlements = (suppliers: Payee[]): Settlement[] =>
  Array.from({ length: 24 }, (_, index) => {
    const date = dayText(daysAfter(now(), -4 - index * 6));
    // Numbers fall as dates go back, which keeps the latest first. The two-letter prefix matters,
    // because the order name is cut from the third character on.
    const num = `JS${2400 - index}`;
    // Between 3 and 15 lines: index 0 gives 3, index 5 gives 3 + 25 % 13 = 15. Beyond seven lines
    // the parts repeat.
    const lines = Array.from({ length: 3 + ((index * 5) % 13) }, (_, line) => line);
    return {
      num,
      contract: `BJ${2400 - index}`,
      supplier: suppliers[(index * 7) % suppliers.length],
      date,
      lines: lines.map((line) => settlementLine(num, date, index, line)),
      documents: lines.map((line) => documentLine(index, line)),
    };
  });

export const settledTotal = ({ lines }: Settlement): Big =>
  sum(lines.map(({ settleprice }) => settleprice));

/** The sums of a settlement's lists, as the payment form shows them. */
export function settlementCounts({ lines, documents }: Partial<Settlement> = {}) {
  // A missing settlement or list counts as an empty one, so the form can ask before anything is
  // chosen.
  return {
    settleprice: grouped(sum((lines ?? []).map(({ settleprice }) => settleprice))),
    notaxmoney: grouped(sum((lines ?? []).map(({ notaxmoney }) => notaxmoney))),
    tprice: grouped(sum((documents ?? []).map(({ tprice }) => tprice))),
  };
}
