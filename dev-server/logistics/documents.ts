import type { StockWorld } from '../stock';
import type { Warehouse } from '../stock/warehouses';
import { Refusal } from '../refusal';
import type { Organisation } from '../types';
import type { DocLine, SourceDocument } from './records';

const CLOSED = ['2001765', '4'];
const TRANSFER = '11';
const REPAIR = '10';

/** All lines, whatever they belong to. */
export const linesOf = (lines: DocLine[]): DocLine[] =>
  lines.flatMap((line) => [line, ...linesOf(line.lines)]);

/** 0 nothing is out, 1 something, 2 everything. */
export function outStatus({ lines }: SourceDocument): '0' | '1' | '2' {
  const all = linesOf(lines);
  if (all.length && all.every(({ qty, out }) => out >= qty)) return '2';
  return all.some(({ out }) => out > 0) ? '1' : '0';
}

/** The documents that await to be sent, the newest first. */
export class Documents {
  readonly all: SourceDocument[] = [];

  constructor(private readonly stock: StockWorld) {}

  get(id: unknown): SourceDocument {
    const document = this.all.find((one) => String(one.id) === String(id));
    if (!document) throw new Refusal('单证不存在');
    return document;
  }

  /** One that is not closed, for whoever wants to plan something for it. */
  getOpen(id: unknown): SourceDocument {
    const document = this.get(id);
    if (CLOSED.includes(document.status)) throw new Refusal('单证已关闭');
    return document;
  }

  line(id: unknown): { document: SourceDocument; line: DocLine } {
    for (const document of this.all) {
      const line = linesOf(document.lines).find((one) => String(one.id) === String(id));
      if (line) return { document, line };
    }
    throw new Refusal('单证明细不存在');
  }

  warehouse(id: unknown, company: Organisation): Warehouse {
    const warehouse = this.stock.warehouses.find((one) => String(one.id) === String(id));
    if (!warehouse) throw new Refusal('请选择主责库房!');
    if (warehouse.company !== company) throw new Refusal(`${warehouse.name}不属于${company.name}`);
    return warehouse;
  }

  describe(document: SourceDocument, note: string): void {
    if (!note) throw new Refusal('备注不能为空');
    if (note.length > 255) throw new Refusal('备注长度不得大于255!');
    document.note = note;
  }

  /** Its own lines change their places with it, what is already planned does not. */
  entrust(document: SourceDocument, warehouse: unknown): void {
    if (document.type === TRANSFER) throw new Refusal('调拨单的库房不能更改');
    document.warehouse = this.warehouse(warehouse, document.company);
  }

  /** A repair is taken over by another company, which has yet to say from which warehouse it is served. */
  move(document: SourceDocument, company: Organisation): void {
    if (document.type !== REPAIR) throw new Refusal('只有维修单可以调整公司');
    if (linesOf(document.lines).some(({ planned }) => planned > 0))
      throw new Refusal('单证已有调度明细，不能调整公司');
    if (document.company === company) return;
    document.company = company;
    document.warehouse = undefined;
  }
}
