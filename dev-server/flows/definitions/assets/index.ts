import type { FlowGroup } from '../../definition';

/** Fixed assets, borrowed equipment and bid bonds. */
export const assetFlows: FlowGroup = { flows: [] };
