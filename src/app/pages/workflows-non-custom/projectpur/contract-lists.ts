import { MEMBERS, ORDERS, PURCHASE_TERMS } from '../../../forms/deals/contract-entries';
import { FormEntry, cards } from '../../../forms/deals/form-entries';
import { PROJECT_LISTS } from '../../../forms/project/project-entries';
import { PurchaseContract } from './purchase-contract';

type Entry = FormEntry<PurchaseContract>;

const PROJECT = PROJECT_LISTS as Record<keyof typeof PROJECT_LISTS, Entry>;

/** The lists of a purchase contract. Those of the project behind it only show here, whoever may change them there. */
export const CONTRACT_LISTS: Entry[] = [
  PROJECT.approvals,
  ORDERS,
  PURCHASE_TERMS,
  PROJECT.costs,
  { ...PROJECT.salesCosts, view: undefined },
  PROJECT.suggestedBudget,
  // Whoever may change the budget sees that there is none.
  {
    ...PROJECT.budgetEditor,
    ...cards('FORM_15_0', 'contractCostDeptList'),
    list: undefined,
    saved: undefined,
  },
  PROJECT.budget,
  PROJECT.services,
  { ...PROJECT.shares, locked: undefined },
  MEMBERS,
];
