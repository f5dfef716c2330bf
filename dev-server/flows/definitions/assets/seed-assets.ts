import type { World } from '../../../world';
import { startFlow } from '../../start';
import { assetPayment, requestToPay } from './asset-payment';

/** A payment of each layout under way, and a request that the sales people can pay next. */
export function seedAssets(world: World): void {
  const [manager, assistant] = world.company.people.of('销售部');
  for (const [applicant, example] of [
    [assistant, 0],
    [assistant, 1],
    [manager, 0],
  ] as const)
    startFlow(world, { definition: assetPayment, applicant, example, node: '部门经理审批' });
  for (const applicant of [manager, assistant]) requestToPay(world, applicant, 'Y');
}
