/*
 * Starts five loan flows, two left where they begin and three taken on from 仓库调度 to a later node
 * each. Those get their devices and daily cost before they are approved.
 */
import type { World } from '../../../world';
import { APPROVE } from '../../definition';
import { startFlow } from '../../start';
import { equipmentLoan } from './loan';
import { loanOf } from './loan-lines';
import { bringBack, dispatch } from './loan-moves';

/** A loan at every stage, for whoever signs in first. */
export function seedLoans(world: World): void {
  const { company, flows, products, stock } = world;
  const [manager, assistant] = company.people.of('销售部');
  const loan = (node: string, applicant = assistant) =>
    startFlow(world, { definition: equipmentLoan, applicant, node });
  loan('部门经理审批');
  loan('仓库调度');

  const lent = ['申请人确认到货', '申请人知晓并返还', '财务结算'].map((node) => {
    const flow = loan('仓库调度', manager);
    const [device] = loanOf(flow).buLoanLines;
    // The stock is asked anew for each line, after the dispatches before it.
    for (const { id, mProductId } of [device, ...device.buLoanLines!])
      dispatch(world, flow, id, stock.freeOf(products.get(mProductId))[0]);
    flow.content.form['dailyCost'] = '35.5';
    flows.move(flow, APPROVE);
    if (node !== '申请人确认到货') flows.move(flow, APPROVE);
    return flow;
  });
  // The devices come back before the last approval of this loan.
  bringBack(lent[2], world);
  flows.move(lent[2], APPROVE);
}
