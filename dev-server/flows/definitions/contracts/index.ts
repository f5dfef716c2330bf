import type { FlowGroup } from '../../definition';

/** What the company buys and signs. */
export const contractFlows: FlowGroup = { flows: [] };
