import type { FlowDefinition, FlowGroup } from '../definition';
import { assetFlows } from './assets';
import { contractFlows } from './contracts';
import { paymentFlows } from './payments';
import { peopleFlows } from './people';
import { projectFlows } from './projects';

export const FLOW_GROUPS: FlowGroup[] = [
  peopleFlows,
  paymentFlows,
  projectFlows,
  contractFlows,
  assetFlows,
];

/** Every flow that the company runs, in the order of the new-flow menu. */
export const DEFINITIONS: FlowDefinition[] = FLOW_GROUPS.flatMap(({ flows }) => flows);
