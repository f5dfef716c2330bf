import Big from 'big.js';
import { PROJECTS } from './projects';
import { dateText, daysAfter } from './time';

/** A deal that sales is working on; costs may be charged to it from its first day. */
export interface Opportunity {
  id: string;
  funnel_no: string;
  name: string;
  customer: string;
  /** Who looks after it. */
  sales: string;
  from: string;
  /** What the customer wants as security for a bid. */
  bond: string;
}

export const OPPORTUNITIES: Opportunity[] = PROJECTS.slice(1).map(({ customer }, index) => ({
  id: String(9001 + index),
  funnel_no: `XS${3001 + index}`,
  name: `${customer}${['私有云平台', '园区无线网络', '安全加固', '视频会议系统', '存储升级'][index % 5]}`,
  customer,
  sales: ['张伟', '李娜'][index % 2],
  from: dateText(daysAfter(new Date(), -420 + index * 15)),
  bond: new Big(20000).plus(index * 2500).toFixed(2),
}));
