import { canEdit, type Fields } from '../../definition';
import type { FlowView } from '../../flow';

/** Whoever can give a payment its number has to do it before the flow moves on. */
export const numberComplaint = (
  form: Fields,
  { node }: FlowView,
  column: string,
  member = 'recordNum',
): string | undefined =>
  canEdit(node, column, form) && !form[member] ? '报销单号不能为空!' : undefined;
