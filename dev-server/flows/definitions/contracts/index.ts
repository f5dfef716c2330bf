import type { World } from '../../../world';
import type { FlowGroup } from '../../definition';
import { startFlow } from '../../start';
import { changeReview, contractReview } from './contract-review';
import { enquiry } from './enquiry';
import { purchaseContract } from './purchase-contract';
import { purchaseRequest } from './purchase-request';

/** What the company buys and signs. */
const flows = [enquiry, purchaseRequest, purchaseContract, contractReview, changeReview];

/** Each form where something is to be filled in, for whoever signs in first. */
function seed(world: World): void {
  const [, assistant] = world.company.people.of('销售部');
  for (const definition of flows) startFlow(world, { definition, applicant: assistant });
}

export const contractFlows: FlowGroup = { flows, seed };
