/*
 * Groups the five flows for buying and signing with the seed that puts examples of them into a
 * world. The steps of the seed build on each other: the projects of both sales people get their
 * first contracts before `seedFormerContracts` reads the projects and stores what it finds.
 */
import { now } from '../../../time';
import type { World } from '../../../world';
import type { FlowGroup } from '../../definition';
import { approvedFlow, startFlow } from '../../start';
import { approvedProject } from '../projects/change';
import { changeReview, contractReview } from './contract-review';
import { enquiry } from './enquiry';
import { seedFirstPurchases, seedFormerContracts } from './former-contracts';
import { purchaseContract } from './purchase-contract';
import { purchaseRequest } from './purchase-request';
import { seedPurchases } from './seed-purchases';

/** What the company buys and signs. */
const flows = [enquiry, purchaseRequest, purchaseContract, contractReview, changeReview];

/** Each form where something is to be filled in, for whoever signs in first. */
function seed(world: World): void {
  const [sales, assistant] = world.company.people.of('销售部');
  for (const seller of [sales, assistant])
    seedFirstPurchases(approvedProject(seller, world), world);
  seedFormerContracts(world);
  seedPurchases(world);
  for (const definition of [purchaseContract, contractReview, changeReview])
    startFlow(world, { definition, applicant: assistant });

  approvedFlow(world, purchaseContract, assistant);
  const node = '总经理审批';
  const contract = { definition: purchaseContract, applicant: assistant, node };
  // Two contracts stop at 总经理审批. This one is handed over to `sales` with a question, and the next
  // carries the members of a spare parts purchase.
  const asked = startFlow(world, contract);
  world.flows.handOver(asked, sales, '客户是否同意这家供应商？');
  startFlow(world, {
    ...contract,
    form: {
      is_bjcg: 'Y',
      budget_year: String(now().getFullYear()),
      promise_instruction: '备件采购',
    },
  });
}

export const contractFlows: FlowGroup = { flows, seed };
