import type { World } from '../../../world';
import type { FlowGroup } from '../../definition';
import { equipmentLoan } from './loan';
import { seedLoans } from './seed-loans';

/** Fixed assets, borrowed equipment and bid bonds. */
export const assetFlows: FlowGroup = {
  flows: [equipmentLoan],
  seed: (world: World) => seedLoans(world),
};
