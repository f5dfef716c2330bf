import { choices } from '../../options';
import type { FlowNode, MetaField } from '../definition';

/** Where a flow starts and where it comes back to when it is sent back. */
export const APPLICANT: FlowNode = {
  name: '申请人',
  holder: 'applicant',
  actions: ['save', 'submit', 'delete'],
  editable: 'all',
};

/** A node that approves, sends back or asks somebody else. */
export const approval = (
  name: string,
  holder: FlowNode['holder'],
  more: Partial<FlowNode> = {},
): FlowNode => ({ name, holder, actions: ['submit', 'back', 'zf'], ...more });

export const HALVES = choices(['上午', '下午']);

/** Fields that are filled together from one picked row. */
export const picked = (
  dialog: MetaField['dialog'],
  labels: Record<string, string>,
  more: Partial<MetaField> = {},
): MetaField[] =>
  Object.entries(labels).map(([sql, label]) => ({
    sql,
    label,
    componenttype: 'dialog_text',
    dialog,
    ...more,
  }));
