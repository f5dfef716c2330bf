/*
 * Bundles the four project flows and seeds the world with instances at different nodes. The seed
 * needs two people in the sales department. It secures an approved project for the second of them
 * first, since changes and cancellations start from one.
 */
import type { World } from '../../../world';
import type { FlowGroup } from '../../definition';
import { startFlow } from '../../start';
import { projectApproval } from './approval';
import { projectCancellation } from './cancellation';
import { approvedProject, projectChange } from './change';
import { specialApproval } from './special-approval';

/** A project at every stage, for whoever signs in first. */
function seed(world: World): void {
  const [manager, assistant] = world.company.people.of('销售部');
  approvedProject(assistant, world);
  for (const { name } of projectApproval.nodes)
    startFlow(world, { definition: projectApproval, applicant: assistant, node: name });
  startFlow(world, { definition: specialApproval, applicant: assistant, node: '销售经理审批' });
  startFlow(world, { definition: specialApproval, applicant: manager, node: '商务开号' });
  startFlow(world, { definition: projectChange, applicant: assistant, node: '销售经理审批' });
  // The manager gets no project of his own above; where he has none, the change's blank form has
  // one approved for him.
  startFlow(world, { definition: projectChange, applicant: manager, node: '总经理审批' });
  startFlow(world, { definition: projectCancellation, applicant: assistant, node: '总部商务' });
}

/** Projects: approval, change, cancellation. */
export const projectFlows: FlowGroup = {
  flows: [projectApproval, projectChange, specialApproval, projectCancellation],
  seed,
};
