/*
 * Builds the sample projects once, when the module loads: 24 generated ones behind a fixed entry
 * for costs without a project. Everything about a generated project follows from its index and the
 * current day. The spending plan yields both its budget and its purchase contracts, and the
 * milestones or monthly fees yield its receipts. Amounts are computed with Big and rounded to two
 * places before they are written as number and text.
 */
import Big from 'big.js';
import { choices } from './definitions/nodes';
import { cents, grouped, share } from './money';
import { SUPPLIERS, type Supplier } from './suppliers';
import { dateText, daysAfter } from './time';

export const COST_TYPES = choices(['项目成本', '销售成本']);
/**
 * Relies on the order of the list above: project cost first, sales cost second.
 */
const [PROJECT_COST, SALES_COST] = COST_TYPES.map(({ text }) => text);

/** Costs that belong to no project are booked here. */
export const NO_PROJECT = 'Z0000';

interface BudgetLine {
  project_num: string;
  type: string;
  payterms: string;
  paytype: string;
  money: number;
  strMoney: string;
  context: string;
}

/** Money that the customer is to pay; what was invoiced and what has arrived. */
interface Receipt {
  /**
   * Each amount appears as number and as text: pay_money is due, kp_money invoiced and hk_money
   * received.
   */
  pay_time: string;
  pay_money: number;
  kp_money: number;
  hk_money: number;
  payMoney: string;
  kpMoney: string;
  hkMoney: string;
  percent: string;
  remake: string;
}

interface PurchaseContract {
  w_flow_instance_id: number;
  num: string;
  /**
   * Holds the title of the contract; the project's number is in num.
   */
  project_num: string;
  n_contract_num: string;
  payDate: string;
  paytype: string;
  money: number;
  strMoney: string;
  context: string;
  supplier: Supplier;
}

export interface Project {
  id: string;
  num: string;
  name: string;
  customer: string;
  /** First and last day on which costs may arise. */
  from: string;
  to: string;
  budget: BudgetLine[];
  receipts: Receipt[];
  contracts: PurchaseContract[];
}

/** What a project plans to spend, in thousandths of its value, and in how many contracts. */
const PLAN = [
  {
    type: '网络设备采购',
    terms: '到货验收后付款',
    costType: PROJECT_COST,
    part: 300,
    contracts: 4,
  },
  { type: '服务器采购', terms: '到货验收后付款', costType: PROJECT_COST, part: 180, contracts: 3 },
  { type: '软件许可采购', terms: '合同签订后付款', costType: PROJECT_COST, part: 70, contracts: 1 },
  { type: '机房施工外包', terms: '按进度付款', costType: PROJECT_COST, part: 60, contracts: 1 },
  { type: '综合布线外包', terms: '按进度付款', costType: PROJECT_COST, part: 40, contracts: 1 },
  { type: '安装调试外包', terms: '验收后付款', costType: PROJECT_COST, part: 25, contracts: 1 },
  { type: '实施差旅', terms: '据实报销', costType: PROJECT_COST, part: 12, contracts: 0 },
  { type: '运输仓储', terms: '月结', costType: PROJECT_COST, part: 8, contracts: 0 },
  {
    type: '售前测试设备租赁',
    terms: '合同签订后付款',
    costType: SALES_COST,
    part: 6,
    contracts: 1,
  },
  { type: '投标费用', terms: '据实报销', costType: SALES_COST, part: 3, contracts: 0 },
  { type: '客户接待', terms: '据实报销', costType: SALES_COST, part: 4, contracts: 0 },
];

/** When the customer pays which part of the project's value, in days from its start. */
const MILESTONES = [
  { name: '预付款', day: 20, part: 300 },
  { name: '到货款', day: 150, part: 400 },
  { name: '验收款', day: 300, part: 200 },
  { name: '质保金', day: 660, part: 100 },
];
/**
 * Eleven parts of 83 and a last one of 87 make 1000, so the twelve fees add up to the whole value.
 */
const MONTHLY = Array.from({ length: 12 }, (_, index) => ({
  name: `第${index + 1}期服务费`,
  day: 30 * (index + 1),
  part: index < 11 ? 83 : 87,
}));

const CUSTOMERS = ['东海银行', '江南地铁', '华远证券', '临港医院', '瑞丰制造', '星河传媒'];
/**
 * Six customers times four kinds of work give 24 distinct projects. An index of 24 would find no
 * work.
 */
const WORKS = ['数据中心扩容', '核心网络改造', '灾备系统建设', '设备维保服务'];

/**
 * Read once at load, so a server that keeps running keeps this day.
 */
const today = new Date();

function project(index: number): Project {
  const num = `Z${1001 + index}`;
  const customer = CUSTOMERS[index % CUSTOMERS.length];
  const work = WORKS[Math.floor(index / CUSTOMERS.length)];
  const value = new Big(640000 + index * 185500);
  // Project 0 began 400 days ago and project 23 began 78 days ago, so all of them are under way.
  const start = daysAfter(today, -400 + index * 14);
  const dayOf = (day: number) => dateText(daysAfter(start, day));
  // Takes thousandths of the value, split evenly over a number of contracts. For project 0, worth
  // 640000, a part of 300 is 192000.
  const partOf = (part: number, of = 1) => value.times(part).div(1000).div(of).round(2);

  const contracts = PLAN.flatMap(({ type, costType, part, contracts: count }, line) =>
    Array.from({ length: count }, (_, batch): PurchaseContract => {
      // What is bought costs a little less than was planned.
      const money = partOf(part * 0.96, count);
      return {
        w_flow_instance_id: 300000 + index * 100 + line * 10 + batch,
        num,
        project_num: `${type}合同${count > 1 ? `（第${batch + 1}批）` : ''}`,
        n_contract_num: `CG${num.slice(1)}${line}${batch + 1}`,
        payDate: dayOf(15 + line * 9 + batch * 20),
        paytype: costType,
        money: cents(money),
        strMoney: grouped(money),
        context: `${customer}${work}`,
        supplier: SUPPLIERS[(index * 5 + line * 3 + batch) % SUPPLIERS.length],
      };
    }),
  );

  return {
    id: String(8001 + index),
    num,
    name: `${customer}${work}项目`,
    customer: `${customer}股份有限公司`,
    from: dayOf(0),
    to: dayOf(720),
    contracts,
    budget: PLAN.map(({ type, terms, costType, part }) => ({
      project_num: num,
      type,
      payterms: terms,
      paytype: costType,
      money: cents(partOf(part)),
      strMoney: grouped(partOf(part)),
      context: '立项预算',
    })),
    receipts: (work === '设备维保服务' ? MONTHLY : MILESTONES).map(({ name, day, part }) => {
      const due = partOf(part);
      // Invoices go out 30 days before the payment is due.
      const invoiced = daysAfter(start, day - 30) <= today ? due : new Big(0);
      // Customers pay late, and some pay in two steps.
      const late = daysAfter(start, day + 45) > today;
      // Nothing arrives before the due day, half during the 45 days after it, and all of it later.
      // Project 5 began 330 days ago, so its payment of day 300 is 30 days past due and half paid.
      const received =
        daysAfter(start, day) > today ? new Big(0) : late ? due.div(2).round(2) : due;
      return {
        pay_time: dayOf(day),
        pay_money: cents(due),
        kp_money: cents(invoiced),
        hk_money: cents(received),
        payMoney: grouped(due),
        kpMoney: grouped(invoiced),
        hkMoney: grouped(received),
        percent: share(received, due),
        remake: name,
      };
    }),
  };
}

/**
 * The generated ids start at 8001 and the numbers at Z1001, so neither meets the fixed first
 * entry, whose wide dates accept costs of nearly any day.
 */
export const PROJECTS: Project[] = [
  {
    id: '8000',
    num: NO_PROJECT,
    name: '公共费用',
    customer: '不属于任何项目',
    from: '2000-01-01',
    to: '2099-12-31',
    budget: [],
    receipts: [],
    contracts: [],
  },
  ...Array.from({ length: 24 }, (_, index) => project(index)),
];
