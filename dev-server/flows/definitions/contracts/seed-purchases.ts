/*
 * Starts a set of purchase flows in the given world: enquiries for two salespeople, then requests
 * for the first of them at the applicant's, the product and the purchasing node. The second one's
 * enquiries each carry a quotation attached in a buyer's name.
 */
import type { World } from '../../../world';
import { startFlow } from '../../start';
import { APPLICANT } from '../nodes';
import { enquiry, PURCHASING } from './enquiry';
import { CHOOSING, ORDERING, purchaseRequest } from './purchase-request';

const OFFER = '报价有效期三十天，含运输与安装。';

/** Enquiries on both sides, and a request at every desk that fills something in. */
export function seedPurchases(world: World): void {
  const { company, flows } = world;
  const [sales, assistant] = company.people.of('销售部');
  const [buyer] = company.people.of('采购部');
  startFlow(world, { definition: enquiry, applicant: sales });
  for (const node of [PURCHASING, '部门经理审批']) {
    const { pid } = startFlow(world, { definition: enquiry, applicant: assistant, node });
    // The quotation hangs on the enquiry's pid, so the flow has to be started first.
    const keys = { definite: enquiry.id, type: '1', key: String(pid) };
    flows.attach(keys, '供应商报价单.txt', new TextEncoder().encode(OFFER), buyer);
  }
  for (const node of [APPLICANT.name, CHOOSING, ORDERING])
    startFlow(world, { definition: purchaseRequest, applicant: sales, node });
}
