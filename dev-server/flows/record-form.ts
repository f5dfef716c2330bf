import {
  canEdit,
  isHidden,
  type Fields,
  type FlowCall,
  type FlowNode,
  type RecordFlow,
} from './definition';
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

/**
 * Records are kept as posted, unless their flow says otherwise: a form reads back exactly what it sent.
 * Where only some columns are open, the other members stay as they were.
 */
export function readRecordPost(
  flow: RecordFlow,
  node: FlowNode,
  { header, form, lines }: Content,
  { instance, forms = form }: { instance: Fields; forms?: Fields },
): Content {
  const posted = flow.kept?.(forms) ?? forms;
  const changes = Object.entries(posted).filter(([member]) => isOpenAt(flow, node, member));
  const kept = node.editable === 'all' ? posted : { ...form, ...Object.fromEntries(changes) };
  return { header: { ...header, ...instance }, form: kept, lines };
}

/** What no column governs belongs to the applicant. */
function isOpenAt({ columns, governs = {} }: RecordFlow, node: FlowNode, member: string): boolean {
  const governing = columns.filter(
    (column) => plain(column) === plain(member) || governs[column]?.includes(member),
  );
  return governing.length
    ? governing.some((column) => canEdit(node, column))
    : node.holder === 'applicant';
}

/** ACTIVITY_TYPE governs activityType. */
const plain = (name: string) => name.replaceAll('_', '').toLowerCase();
