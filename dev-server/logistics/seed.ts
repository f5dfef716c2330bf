/*
 * Fills the world with 62 documents, one for each day, and moves the oldest 18 on to different
 * stages. `add` builds a document from its number alone, with remainders choosing type, company,
 * lines and partner. The entry of `fates` with the same number then plans, submits, approves,
 * completes or ships it. These steps go through the same `orders`, `slips` and `parcels` that the
 * routes use, and each helper builds on the one before: `plan`, `draft`, `complete`, `ship`.
 * Accounts, company, products and stock must be there beforehand.
 */
import type { LogisticsWorld } from '.';
import type { Product } from '../products/records';
import { BEIJING_BRANCH, HEAD_OFFICE } from '../seed-accounts';
import type { StockItem } from '../stock/items';
import type { Warehouse } from '../stock/warehouses';
import { daysAfter, now, timeText } from '../time';
import type { Person } from '../types';
import type { World } from '../world';
import { CARRIERS, type Carrier } from './carriers';
import type { DispatchOrder, DocLine, Partner, Slip, SourceDocument } from './records';

/**
 * Repeats every ten documents, and the fates count on it: number 12 gets '8', 13 gets '20' and 14
 * gets '11'. Moving an entry gives a fate a document of another type.
 */
const TYPES = ['8', '10', '8', '20', '11', '8', '23', '10', '9', '3'];
const LETTERS: Record<string, string> = {
  '3': 'ZC',
  '8': 'XS',
  '9': 'ZX',
  '10': 'WX',
  '11': 'DB',
  '20': 'CT',
  '23': 'HH',
};
/**
 * Two of the four are empty, so notes are missing about half the time. The first line of a
 * document uses its number and the document itself the next one, so they differ in what they pick.
 */
const NOTES = [
  '',
  '',
  '客户要求周末送达，送货前请提前一天联系机房值班人员，并携带入场证明',
  '随设备寄送保修卡',
];
const RECEIVERS = ['高志远', '苏晴', '马建国', '钟丽华'];

const COUNT = 62;

/** The documents of the last weeks, and what has become of the oldest of them. */
export function seedLogistics(world: World, logistics: LogisticsWorld): void {
  const { accounts, company, nextId, products, stock } = world;
  const { documents, orders, parcels, slips } = logistics;
  // Expects the account to exist; a user name that was not seeded would fail here at once.
  const person = (name: string): Person =>
    accounts.find(({ username }) => username === name)!.person;
  const [clerk, manager, seller] = ['fangmin', 'zhoujie', 'zhangwei'].map(person);
  const engineers = company.people.of('技术服务部');
  const projects = company.projects.slice(1);
  const parts = products.spareParts;
  const licence = products.approved.filter(({ pn }) => pn.includes('LIC-'));
  const houses = stock.warehouses.filter(({ name }) => !name.includes('坏件'));
  // A negative count gives a time ahead, which the expected dates of the newer documents use.
  const daysAgo = (days: number): string => timeText(daysAfter(now(), -days));

  const line = (product: Product, qty: number, note = '', lines: DocLine[] = []): DocLine => {
    // Nothing is planned or out at first; the fates move these counts on. Lines passed in were
    // built before this one and have the lower ids.
    return { id: nextId(), product, qty, planned: 0, out: 0, note, lines };
  };

  function linesOf(number: number): DocLine[] {
    // Steps through the spare parts by five for each document and starts over at the end of the
    // list.
    const part = (offset: number) => parts[(number * 5 + offset) % parts.length];
    const first = line(part(0), 2 + (number % 3), NOTES[number % NOTES.length]);
    // Numbers 2, 8, 14 and so on ship a machine with lines two levels below it. The spare part
    // comes last on purpose of the lookups: `add` and `plan` both work with the last line.
    if (number % 6 === 2)
      return [
        line(products.machines[number % products.machines.length], 1, '整机发货', [
          line(part(1), 2, '', [line(part(2), 4, '每块业务板两个')]),
          line(licence[number % licence.length], 1),
        ]),
        first,
      ];
    // Otherwise zero to two more lines follow the first. Number 5 gets two, with quantities 1 and
    // 2.
    return [
      first,
      ...Array.from({ length: number % 3 }, (_, index) => line(part(index + 1), 1 + index)),
    ];
  }

  // A transfer goes to the other warehouse and a '20' to a supplier, whose address is put together
  // from the name and the number; all others go to the customer of the project.
  function partnerOf(number: number, type: string, peer: Warehouse): Partner {
    if (type === '11')
      return { id: String(peer.id), name: peer.company.name, address: peer.address };
    if (type !== '20') {
      const { customer } = projects[number % projects.length];
      return company.customers.find(({ id }) => id === customer.id)!;
    }
    const { id, name } = company.suppliers[number % company.suppliers.length];
    return { id, name, address: `${name.slice(0, 2)}市高新区兴业路${12 + number}号` };
  }

  const add = (number: number): SourceDocument => {
    const type = TYPES[number % TYPES.length];
    const own = number % 5 === 3 ? BEIJING_BRANCH : HEAD_OFFICE;
    const lines = linesOf(number);
    const near = houses.filter((house) => house.company === own);
    // The warehouse that has what is wanted most.
    const place = stock
      .freeOf(lines.at(-1)!.product)
      .find(({ place: at }) => at?.warehouse.company === own);
    // Falls back to a warehouse of the same company when none of its free items is the wanted
    // product.
    const warehouse = place?.place?.warehouse ?? near[number % near.length];
    const peer = houses.find((house) => house.company !== own)!;
    const { id, name, address } = partnerOf(number, type, peer);
    const created = daysAgo(COUNT - number);
    // With number 14 the `no` is DB, the eight digits of the day it was created, and 015. The
    // review follows one day after the creation, and delivery is expected 30 days after it: number
    // 0 is 32 days overdue, number 61 has 29 days left.
    const document: SourceDocument = {
      id: nextId(),
      no: `${LETTERS[type]}${created.slice(0, 10).replaceAll('-', '')}${String(number + 1).padStart(3, '0')}`,
      type,
      status: number % 4 === 1 ? '3' : '2001763',
      priority: String(1 + (number % 3)),
      inStatus: type === '23' || type === '10' ? String(number % 3) : '0',
      company: own,
      project: projects[number % projects.length],
      partner: { id, name, address },
      warehouse,
      peerWarehouse: type === '11' ? peer : undefined,
      engineer: type === '10' ? engineers[number % engineers.length] : undefined,
      orderNo: type === '8' && number % 4 === 0 ? `DS2022${30450 + number}` : '',
      callNo: type === '10' ? `CALL${7100 + number}` : '',
      expected: daysAgo(COUNT - number - 30).slice(0, 10),
      created: { by: type === '10' ? engineers[number % engineers.length] : seller, at: created },
      reviewed: { by: manager, at: daysAgo(COUNT - number - 1) },
      note: NOTES[(number + 1) % NOTES.length],
      lines,
    };
    // Puts the newest first, so index 4 in the finished list is number 57, well clear of the
    // documents that have a fate.
    documents.all.unshift(document);
    return document;
  };

  /** An order that takes an item for each of the document's last lines. */
  function plan(document: SourceDocument, items: number): DispatchOrder {
    const warehouse = document.warehouse!;
    // The phone number is 139 and eight digits made from the document's id: 1234 times 97 is
    // 119698, padded to 00119698. That fits the pattern which the order form demands.
    const order = orders.add(
      {
        document,
        type: document.type,
        warehouse,
        applicant: seller,
        requested: document.reviewed!.at,
        address: document.partner.address,
        receiver: RECEIVERS[document.id % RECEIVERS.length],
        tel: `139${String(document.id * 97)
          .padStart(8, '0')
          .slice(-8)}`,
        note: '',
      },
      clerk,
    );
    // Dates the order back to the review of its document, so that it does not look as if it was
    // made today.
    order.created = { by: clerk, at: document.reviewed!.at };
    const wanted = document.lines.at(-1)!;
    // Takes no more than the line wants: with a quantity of 1, asking for two items still gives
    // one.
    for (let taken = 0; taken < Math.min(items, wanted.qty); taken++) {
      const place = warehouse.locators[taken];
      // Each item is received just before it is taken, on a locator of its own, so the plan does
      // not depend on what the stock happens to hold.
      const { no } = stock.receive({
        product: wanted.product,
        place,
        project: document.project.num,
      });
      orders.take(order, wanted, no, clerk);
    }
    return order;
  }

  // Hands the order back so that the call can stand inside `approve` or `reject`.
  const submit = (order: DispatchOrder): DispatchOrder => {
    orders.submit(order);
    return order;
  };

  function draft(document: SourceDocument): Slip {
    // Relies on the approval putting the new slip at the front of `slips.all`, where the next line
    // picks it up.
    orders.approve(submit(plan(document, 2)), '同意', true, manager);
    return slips.all[0];
  }

  function complete(document: SourceDocument): Slip {
    const slip = draft(document);
    slips.complete(slip, clerk);
    return slip;
  }

  /** Builds something new into a machine. */
  function fit(product: Product, machine: StockItem): StockItem {
    // The part has to be in the stock before it can be built in. It is returned so that another
    // part can be fitted into it.
    const part = stock.receive({ product, place: houses[0].locators[0] });
    stock.build(part, machine);
    return part;
  }

  function ship(slip: Slip, carrier: Carrier, track: string, lines = slip.lines): void {
    // Ids go in as text, as they do from the route. The insurance is keyed by document line
    // instead, so two slip lines for the same one share an entry with two values.
    const ids = lines.map(({ id }) => String(id));
    parcels.send(slip, ids, {
      address: slip.address,
      receiver: clerk,
      returnTo: '',
      carrier: carrier.name,
      track,
      shipped: timeText(now()),
      note: '易碎品，请勿倒置',
      insurance: new Map(
        lines.map(
          ({
            plan: {
              for: { id },
            },
          }) => [String(id), ['1', '0']],
        ),
      ),
    });
  }

  /** What becomes of the oldest documents, one after the other. */
  const fates: ((document: SourceDocument) => void)[] = [
    (document) => (document.status = '2001765'),
    (document) => (document.status = '4'),
    (document) => plan(document, 2),
    (document) => {
      const order = plan(document, 1);
      const [wanted] = document.lines;
      // Requests a piece only while the line is not fully planned. Number 3 wants two and `plan`
      // takes one, which leaves one to buy.
      if (wanted.planned < wanted.qty) orders.request(order, wanted, 1, clerk);
    },
    (document) => submit(plan(document, 2)),
    (document) => submit(plan(document, 1)),
    (document) => orders.reject(submit(plan(document, 1)), '收货地址不完整，请核对', manager),
    // A draft slip …
    (document) => void draft(document),
    // … parts that were bought …
    (document) => {
      const order = plan(document, 1);
      const [wanted] = document.lines;
      if (wanted.planned < wanted.qty) orders.request(order, wanted, 1, clerk);
      // The request has to be on the order before it is submitted, so that the approval covers
      // both the item taken and the one to be bought.
      orders.approve(submit(order), '同意请购', true, manager);
    },
    // … one that was completed, and one that was called off.
    (document) => void complete(document),
    (document) => {
      slips.cancel(complete(document), clerk);
    },
    // For the workshop, not for the customer.
    (document) => (draft(document).type = '5'),
    // Drafts: one of the online shop, whose parcels may be insured, with parts that have parts …
    (document) => {
      const [{ item }] = draft(document).lines;
      // The inner call runs first: one part goes into the item, then another into that part. With
      // the third, the item has two parts, one of them with a part of its own.
      fit(parts[4], fit(parts[2], item));
      fit(parts[3], item);
    },
    // … and a return to the supplier, which leaves as a whole.
    (document) => void draft(document),
    // A transfer that has arrived …
    (document) => ship(complete(document), CARRIERS[1], 'TL-20220906-0031'),
    // … and parcels: one that is all there is, and one that left a part behind. Between them, an exchange.
    (document) => ship(complete(document), CARRIERS[0], 'SF1090233417765'),
    (document) => void draft(document),
    (document) => {
      const slip = complete(document);
      // Number 17 has two items on its slip, and only the first goes into the parcel.
      ship(slip, CARRIERS[2], 'HY88120456', slip.lines.slice(0, 1));
    },
  ];
  // Runs from the oldest to the newest, and each fate follows directly on its document. From
  // number 18 on there is no fate, and the document stays as `add` made it.
  for (let number = 0; number < COUNT; number++) {
    const document = add(number);
    fates[number]?.(document);
  }
  // Still counts what was planned before the ERP had dispatch orders, until somebody has it counted anew.
  documents.all[4].lines[0].planned = 1;
}
