import type { FlowGroup } from '../../definition';

/** Projects: approval, change, cancellation. */
export const projectFlows: FlowGroup = { flows: [] };
