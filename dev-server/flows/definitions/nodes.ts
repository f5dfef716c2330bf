import type { FlowNode, MetaField, Option } from '../definition';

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

/** Choices whose values count up from a number. */
export const choices = (texts: string[], first = 0): Option[] =>
  texts.map((text, index) => ({ value: String(first + index), text }));

/** Some forms call an option's text its name. */
export const named = (options: Option[]) =>
  options.map(({ value, text: name }) => ({ value, name }));

export const HALVES = choices(['上午', '下午']);

export const textOf = (options: Option[], value: unknown): string =>
  options.find((option) => option.value === String(value))?.text ?? '';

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
