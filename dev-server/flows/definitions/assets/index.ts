/*
 * Gathers four flow definitions into one group, and fills a world with their records by running
 * the asset, loan and bond seeders in that order, each on the same world object.
 */
import type { World } from '../../../world';
import type { FlowGroup } from '../../definition';
import { assetPayment } from './asset-payment';
import { bidBond } from './bid-bond';
import { equipmentLoan } from './loan';
import { purchaseRequest } from './purchase-request';
import { seedAssets } from './seed-assets';
import { seedBonds } from './seed-bonds';
import { seedLoans } from './seed-loans';

/** Fixed assets, borrowed equipment and bid bonds. */
export const assetFlows: FlowGroup = {
  flows: [purchaseRequest, assetPayment, equipmentLoan, bidBond],
  seed: (world: World) => {
    seedAssets(world);
    seedLoans(world);
    seedBonds(world);
  },
};
