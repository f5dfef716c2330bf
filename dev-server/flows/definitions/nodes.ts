import { choices } from '../../options';
import { canEdit, type FlowNode, type MetaField } from '../definition';

/** Where a flow starts and where it comes back to when it is sent back. */
export const APPLICANT: FlowNode = {
  name: '申请人',
  holder: 'applicant',
  actions: ['save', 'submit', 'delete'],
  editable: 'all',
};

/** The same for a form with a page of its own: there, "submit" is 批准. */
export const PAGE_APPLICANT: FlowNode = {
  ...APPLICANT,
  actions: ['save', 'first_submit', 'delete'],
};

/** A node that approves, sends back or asks somebody else. */
export const approval = (
  name: string,
  holder: FlowNode['holder'],
  more: Partial<FlowNode> = {},
): FlowNode => ({ name, holder, actions: ['submit', 'back', 'zf'], ...more });

/** Columns that later nodes fill in, with their members: hidden until then from whoever can't do it. */
export const filledLater = (members: Record<string, string>, nodes: FlowNode[]): FlowNode[] =>
  nodes.map((node) => ({
    ...node,
    hidden: (form) =>
      Object.keys(members).filter(
        (column) => !canEdit(node, column, form) && !String(form[members[column]] ?? ''),
      ),
  }));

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
