import Big from 'big.js';
import { dayText, daysAfter, now } from '../time';
import type { Person } from '../types';
import type { Customer } from './customers';

/** A deal that sales is working on; costs may be charged to it from its first day. */
export interface Opportunity {
  id: string;
  num: string;
  name: string;
  customer: Customer;
  /** Who looks after it. */
  sales: Person;
  from: string;
  /** What the customer would pay. */
  value: Big;
  /** What the customer wants as security for a bid. */
  bond: Big;
}

const WORKS = ['私有云平台', '园区无线网络', '安全加固', '视频会议系统', '存储升级'];

/** Deals have a running number. */
export function opportunity(index: number, customers: Customer[], sales: Person): Opportunity {
  const customer = customers[index % 6];
  return {
    id: String(9001 + index),
    num: `XS${3001 + index}`,
    name: `${customer.name}${WORKS[index % WORKS.length]}`,
    customer,
    sales,
    from: dayText(daysAfter(now(), Math.min(-420 + index * 15, 0))),
    value: new Big(1000000 + index * 125000),
    bond: new Big(20000 + index * 2500),
  };
}

export const seedOpportunities = (customers: Customer[], sales: Person[]): Opportunity[] =>
  Array.from({ length: 24 }, (_, index) =>
    opportunity(index, customers, sales[index % sales.length]),
  );
