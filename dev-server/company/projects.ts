import Big from 'big.js';
import { choices } from '../options';
import { dayText, daysAfter, now } from '../time';
import type { Person } from '../types';
import type { Customer } from './customers';
import type { Payee } from './suppliers';

export const COST_TYPES = choices(['项目成本', '销售成本']);
const [PROJECT_COST, SALES_COST] = COST_TYPES.map(({ text }) => text);

/** Costs that belong to no project are booked here. */
export const NO_PROJECT = 'Z0000';

export interface BudgetLine {
  type: string;
  terms: string;
  /** The text of one of the cost types. */
  costType: string;
  money: Big;
  note: string;
}

/** Money that the customer is to pay; what was invoiced and what has arrived. */
export interface Receipt {
  name: string;
  due: string;
  money: Big;
  invoiced: Big;
  received: Big;
}

export interface PurchaseContract {
  /** The flow that it was approved in. */
  flow: number;
  num: string;
  name: string;
  date: string;
  costType: string;
  money: Big;
  note: string;
  supplier: Payee;
}

export interface Project {
  id: string;
  num: string;
  /** The number of the contract with the customer. */
  contractNum: string;
  name: string;
  customer: Pick<Customer, 'id' | 'short' | 'name'>;
  /** What the customer pays for all of it. */
  value: Big;
  /** Who sold it; nobody sold the common costs. */
  sales?: Person;
  /** First and last day on which costs may arise. */
  from: string;
  to: string;
  budget: BudgetLine[];
  receipts: Receipt[];
  contracts: PurchaseContract[];
}

interface Plan {
  type: string;
  terms: string;
  costType: string;
  /** In thousandths of the project's value. */
  part: number;
  /** How many purchase contracts it takes. */
  contracts: number;
}

const plan = (costType: string, lines: [string, string, number, number][]): Plan[] =>
  lines.map(([type, terms, part, contracts]) => ({ type, terms, costType, part, contracts }));

const BUILDING = [
  ...plan(PROJECT_COST, [
    ['网络设备采购', '到货验收后付款', 300, 4],
    ['服务器采购', '到货验收后付款', 180, 3],
    ['软件许可采购', '合同签订后付款', 70, 1],
    ['机房施工外包', '按进度付款', 60, 1],
    ['综合布线外包', '按进度付款', 40, 1],
    ['安装调试外包', '验收后付款', 25, 1],
    ['实施差旅', '据实报销', 12, 0],
    ['运输仓储', '月结', 8, 0],
  ]),
  ...plan(SALES_COST, [
    ['售前测试设备租赁', '合同签订后付款', 6, 1],
    ['投标费用', '据实报销', 3, 0],
    ['客户接待', '据实报销', 4, 0],
  ]),
];

const MAINTENANCE = plan(PROJECT_COST, [
  ['备件采购', '月结', 220, 2],
  ['外包服务', '按季度付款', 110, 1],
  ['服务差旅', '据实报销', 30, 0],
]);

interface Instalment {
  name: string;
  /** In days from the project's start. */
  day: number;
  /** In thousandths of the project's value. */
  part: number;
}

const MILESTONES: Instalment[] = [
  { name: '预付款', day: 20, part: 300 },
  { name: '到货款', day: 150, part: 400 },
  { name: '验收款', day: 300, part: 200 },
  { name: '质保金', day: 660, part: 100 },
];
/** The customer keeps the last part back until the work is accepted, long after its end. */
const HELD_BACK = MILESTONES.with(-1, { name: '质保金', day: 1080, part: 100 });
const MONTHLY = Array.from({ length: 12 }, (_, index): Instalment => ({
  name: `第${index + 1}期服务费`,
  day: 30 * (index + 1),
  part: index < 11 ? 83 : 87,
}));

interface Deal extends Pick<Project, 'id' | 'num' | 'value' | 'sales'> {
  customer: Customer;
  work: string;
  start: Date;
  plan: Plan[];
  instalments: Instalment[];
}

/** A project as its plan would have it, on its way since its start. */
function running(
  { id, num, value, sales, customer, work, start, plan, instalments }: Deal,
  suppliers: Payee[],
): Project {
  const today = now();
  const number = Number(id) - 8001;
  const dayOf = (day: number) => dayText(daysAfter(start, day));
  const partOf = (part: number, of = 1) => value.times(part).div(1000).div(of).round(2);
  const note = `${customer.short}${work}`;
  return {
    id,
    num,
    contractNum: `HT${num.slice(1)}`,
    name: `${note}项目`,
    customer,
    value,
    sales,
    from: dayOf(0),
    to: dayOf(720),
    budget: plan.map(({ type, terms, costType, part }) => ({
      type,
      terms,
      costType,
      money: partOf(part),
      note: '立项预算',
    })),
    contracts: plan.flatMap(({ type, costType, part, contracts: count }, line) =>
      Array.from({ length: count }, (_, batch): PurchaseContract => ({
        flow: 300000 + number * 100 + line * 10 + batch,
        num: `CG${num.slice(1)}${line}${batch + 1}`,
        name: `${type}合同${count > 1 ? `（第${batch + 1}批）` : ''}`,
        date: dayOf(15 + line * 9 + batch * 20),
        costType,
        // What is bought costs a little less than was planned.
        money: partOf(part * 0.96, count),
        note,
        supplier: suppliers[(number * 5 + line * 3 + batch) % suppliers.length],
      })),
    ),
    receipts: instalments.map(({ name, day, part }) => {
      const money = partOf(part);
      // Customers pay late, and some pay in two steps.
      const late = daysAfter(start, day + 45) > today;
      return {
        name,
        due: dayOf(day),
        money,
        invoiced: daysAfter(start, day - 30) <= today ? money : new Big(0),
        received: daysAfter(start, day) > today ? new Big(0) : late ? money.div(2).round(2) : money,
      };
    }),
  };
}

const WORKS = ['数据中心扩容', '核心网络改造', '灾备系统建设', '设备维保服务'];

/** Works for the oldest customers, then contracts that keep devices running: ZC and a number. */
export function seedProjects(customers: Customer[], suppliers: Payee[], sales: Person[]) {
  const today = now();
  const oldest = customers.slice(0, 6);
  const works = Array.from({ length: 24 }, (_, index) => {
    const work = WORKS[Math.floor(index / oldest.length)];
    return {
      id: String(8001 + index),
      num: `Z${1001 + index}`,
      customer: oldest[index % oldest.length],
      work,
      value: new Big(640000 + index * 185500),
      start: daysAfter(today, -400 + index * 14),
      plan: BUILDING,
      instalments: work === '设备维保服务' ? MONTHLY : MILESTONES,
    };
  });
  const services = customers.slice(0, 13).map((customer, index) => ({
    id: String(8101 + index),
    // The last customer's devices are looked after by a partner.
    num: index < 12 ? `ZC${2001 + index}` : 'P2013W',
    customer,
    work: '机房设备维护',
    value: new Big(180000 + index * 24000),
    start: daysAfter(today, -330 + index * 20),
    plan: MAINTENANCE,
    instalments: MONTHLY,
  }));
  const unaccepted = oldest.slice(0, 4).map((customer, index) => ({
    id: String(8025 + index),
    num: `Z${1025 + index}`,
    customer,
    work: '机房搬迁',
    value: new Big(320000 + index * 90500),
    start: daysAfter(today, -880 + index * 20),
    plan: BUILDING,
    instalments: HELD_BACK,
  }));
  const common: Project = {
    id: '8000',
    num: NO_PROJECT,
    contractNum: '',
    name: '公共费用',
    customer: { id: '', short: '', name: '不属于任何项目' },
    value: new Big(0),
    from: '2000-01-01',
    to: '2099-12-31',
    budget: [],
    receipts: [],
    contracts: [],
  };
  return [
    common,
    ...[...works, ...services, ...unaccepted].map((deal, index) =>
      running({ ...deal, sales: sales[index % sales.length] }, suppliers),
    ),
  ];
}
