import { MEMBERS, ORDERS, PURCHASE_TERMS } from '../../../forms/deals/contract-entries';
import { FormEntry, cards } from '../../../forms/deals/form-entries';
import { ENTRIES } from '../../../forms/project/project-entries';
import { PurchaseContract } from './purchase-contract';

type Entry = FormEntry<PurchaseContract>;

const [APPROVALS, ...others] = ENTRIES as Entry[];
const named = (label: string) => others.filter((entry) => entry.label === label);
const DIVISIONS = '事业部成本预算（事业部填写 ）';

/** The lists of a purchase contract. Those of the project behind it only show here, whoever may change them there. */
export const CONTRACT_LISTS: Entry[] = [
  APPROVALS,
  ORDERS,
  PURCHASE_TERMS,
  ...named('项目成本计算(销售填写)'),
  ...named('销售成本明细相关(销售填写)').map((entry) => ({ ...entry, view: undefined })),
  ...named('事业部成本预算（销售建议）'),
  ...named(DIVISIONS).map((entry) => ({
    ...entry,
    ...cards('FORM_15_0', 'contractCostDeptList'),
    // Whoever may change the budget sees that there is none.
    list: entry.edit ? undefined : ('contractCostDeptList' as const),
    saved: undefined,
  })),
  ...named('服务业绩确认(销售填写)(明细表)'),
  ...named('服务业绩分摊（销售填写）').map((entry) => ({ ...entry, locked: undefined })),
  MEMBERS,
];
