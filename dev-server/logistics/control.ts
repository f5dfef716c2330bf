import { Hono } from 'hono';
import type { OutPlan, OutPlanLine } from '../../src/app/models/logistics/dispatch';
import type { DeliveryDocument, DocumentLine } from '../../src/app/models/logistics/document';
import type { InOut, InOutLine, Shipment } from '../../src/app/models/logistics/slip';
import { bodyOf, text } from '../replies';
import { HEAD_OFFICE } from '../seed-accounts';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import type { DocLine, SourceDocument } from './records';
import {
  documentLineRow,
  documentRow,
  orderDetail,
  orderLineRow,
  parcelRow,
  slipLineRow,
  slipRow,
} from './rows';

/** A document as tests need it. */
export interface TestDocument {
  type?: string;
  /** What is wanted, each of a product of its own, and how many of it are there: one a warehouse, the responsible one first. */
  lines?: { qty?: number; stock?: number }[];
  /** Everything in the stock is already planned and on a slip: a draft, or one that was taken out. */
  slip?: 'draft' | 'completed';
  /** From the online shop: its parcels may be insured. */
  orderNo?: string;
}

/** What left with it: asset numbers, and the names of whom and what it says. */
export type HeldParcel = Shipment & {
  address: string;
  receiver?: string;
  returnTo: string;
  nos: string[];
  insured: string[];
};

/** What became of it. */
export type HeldDocument = DeliveryDocument & {
  lines: DocumentLine[];
  orders: (OutPlan & { lines: OutPlanLine[] })[];
  slips: (InOut & { lines: InOutLine[]; parcels: HeldParcel[] })[];
};

/** Documents that no other test touches, and a look at what became of them. */
export function logisticsControl(world: World): ServerApp {
  const { accounts, logistics, nextId, products, stock } = world;
  const { documents, orders, parcels, slips } = logistics;
  const app = new Hono<ServerEnv>();
  const by = accounts.find(({ username }) => username === 'zhoujie')!;

  const shown = (document: SourceDocument): HeldDocument => ({
    ...documentRow(document),
    lines: document.lines.map(documentLineRow),
    orders: orders.all
      .filter((order) => order.document === document)
      .map((order) => ({
        ...orderDetail(order),
        lines: order.lines.map((line) => orderLineRow(line, stock)),
      })),
    slips: slips.all
      .filter((slip) => slip.document === document)
      .map((slip) => ({
        ...slipRow(slip),
        lines: slip.lines.map((line) => slipLineRow(line, stock)),
        parcels: parcels.of(slip).map((parcel) => ({
          ...parcelRow(parcel),
          address: parcel.address,
          receiver: parcel.receiver?.name,
          returnTo: parcel.returnTo,
          nos: parcel.lines.map(({ item }) => item.no),
          insured: parcel.insured.map(({ item }) => item.no),
        })),
      })),
  });

  /** Lines of products that only this document names. */
  function lineOf({ qty = 1, stock: held = 0 }: { qty?: number; stock?: number }): DocLine {
    const model = products.spareParts[0];
    const product = products.add({ ...model, pn: `T${nextId()}` }, by);
    products.review([product], true, '', by);
    for (const { locators } of stock.warehouses.slice(0, held))
      stock.receive({ product, place: locators[0] });
    return { id: nextId(), product, qty, planned: 0, out: 0, note: '', lines: [] };
  }

  app.post('/documents', async (c) => {
    const {
      type = '8',
      lines = [{ qty: 2, stock: 2 }],
      slip,
      orderNo = '',
    } = (await bodyOf(c)) as TestDocument;
    const model = documents.all.find((one) => one.type === type)!;
    const document: SourceDocument = {
      ...model,
      id: nextId(),
      type,
      status: '2001763',
      company: HEAD_OFFICE,
      warehouse: stock.warehouses[0],
      note: '',
      orderNo,
      lines: lines.map(lineOf),
    };
    document.no = `CS${document.id}`;
    documents.all.unshift(document);
    if (slip) {
      const order = orders.add(
        {
          document,
          type,
          warehouse: stock.warehouses[0],
          applicant: by.person,
          requested: document.created.at,
          address: document.partner.address,
          receiver: '高志远',
          tel: '13900001111',
          note: '',
        },
        by.person,
      );
      for (const line of document.lines)
        for (const { no } of stock.freeOf(line.product).slice(0, line.qty))
          orders.take(order, line, no, by.person);
      orders.submit(order);
      orders.approve(order, '同意', true, by.person);
      if (slip === 'completed') slips.complete(slips.all[0], by.person);
    }
    return c.json(shown(document));
  });

  /** With its orders and slips, and their lines. */
  app.get('/documents/:id', (c) => c.json(shown(documents.get(text(c.req.param('id'))))));

  return app;
}
