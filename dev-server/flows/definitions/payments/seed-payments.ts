/*
 * Starts sample payments and brings each to a node where finance has work to do.
 */
import type { World } from '../../../world';
import type { FlowDefinition } from '../../definition';
import { startFlow } from '../../start';
import { advance } from './advance';
import { salaryPayment } from './salary-payment';
import { sharedCost } from './shared-cost';
import { travelReimbursement } from './travel-reimbursement';

/**
 * The last entry must match a node's name in that definition, such as 财务部付款 in sharedCost.
 */
const WAITING: [definition: FlowDefinition, applicant: string, example: number, node: string][] = [
  [travelReimbursement, '王强', 0, '财务部审核'],
  [travelReimbursement, '郑磊', 1, '财务部审核'],
  [sharedCost, '梁燕', 0, '财务部付款'],
  [salaryPayment, '赵敏', 0, '财务部审核'],
  [advance, '冯刚', 0, '财务部付款'],
  [advance, '李娜', 1, '财务部回款登记'],
];

/** What finance has to check, to number and to pay. */
export function seedPayments(world: World): void {
  for (const [definition, name, example, node] of WAITING) {
    // The exclamation mark only quiets the type checker; a name that matches nobody would pass
    // undefined on.
    const applicant = world.company.people.all.find((person) => person.name === name)!;
    startFlow(world, { definition, applicant, example, node });
  }
}
