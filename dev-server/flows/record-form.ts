import { canEdit, isHidden, type Fields, type FlowCall, type RecordFlow } from './definition';
import type { Content, FlowView } from './flow';
import { header } from './header';

/** The reply that a form of its own loads: the record as it was posted, and the node's rights. */
export function recordReply(flow: RecordFlow, view: FlowView, call: FlowCall): Fields {
  const { node, actions, edits } = view;
  const instance = header(view);
  const { content, pid } = view.instance;
  return {
    instance,
    forms: { ...content.form, [flow.keyField]: pid || '' },
    action: actions.map((name) => ({ name })),
    columnList: flow.columns.map((name) => ({
      name,
      view: !isHidden(node, name),
      edit: edits && canEdit(node, name),
    })),
    isedit: edits ? 1 : 0,
    readonly: !edits,
    disableFlg: !edits,
    nodename: instance['note_name'],
    note_name: instance['note_name'],
    ...flow.reply?.(view, call),
  };
}

/** Records are kept as posted, unless their flow says otherwise: a form reads back exactly what it sent. */
export function readRecordPost(
  { kept = (posted) => posted }: RecordFlow,
  { header, form, lines }: Content,
  { instance, forms }: { instance: Fields; forms?: Fields },
): Content {
  return { header: { ...header, ...instance }, form: forms ? kept(forms) : form, lines };
}
