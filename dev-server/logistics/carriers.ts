/*
 * Lists the carriers and return addresses to choose from.
 */
import { SETTINGS } from '../../src/app/settings';

/** Who takes parcels along. */
export interface Carrier {
  id: string;
  name: string;
}

/**
 * These values come from the app's own settings, so both sides agree on which carriers are
 * special. Ids are turned into text below, as `Carrier` demands.
 */
const { express, withoutNumber, other } = SETTINGS.carriers;

export const CARRIERS: Carrier[] = [
  { id: String(express), name: '迅达速运' },
  { id: '20001845', name: '通联物流' },
  { id: '20002316', name: '华运专线货运有限公司' },
  { id: String(withoutNumber), name: '公司专车配送' },
  { id: '20009999', name: other },
];

/** Where customers send back what was exchanged. */
export const RETURN_ADDRESSES = [
  { id: 501, name: '上海市浦东新区张江路90号 上海备件库 收' },
  { id: 502, name: '广州市天河区科韵路16号 广州备件库 收' },
  { id: 503, name: '北京市海淀区上地十街6号 北京备件库 收' },
];
