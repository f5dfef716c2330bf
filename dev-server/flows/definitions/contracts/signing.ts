import type { FlowNode } from '../../definition';
import { approval } from '../nodes';

export const NUMBERING = '总部商务';
export const RETURN = '合同拿回';

/** How every contract ends: it gets its number, and whoever applied for it brings it back signed. */
export const SIGNING: FlowNode[] = [
  approval(NUMBERING, '商务部', {
    actions: ['save', 'submit', 'back', 'zf'],
    editable: ['n_contract_num'],
  }),
  {
    name: RETURN,
    holder: 'applicant',
    actions: ['save', 'submit', 'zf'],
    editable: ['sign_last_time'],
  },
];
