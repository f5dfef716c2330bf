import { leavesOut } from '../loose-replies';
import type { World } from '../world';
import {
  canEdit,
  isFirst,
  isHidden,
  openColumns,
  type Fields,
  type FlowCall,
  type FlowNode,
  type Locks,
  type RecordFlow,
} from './definition';
import type { Content, FlowView } from './flow';
import { header } from './header';

/** The reply that a form of its own loads: the record as it was posted, and the node's rights. */
export function recordReply(flow: RecordFlow, view: FlowView, call: FlowCall): Fields {
  const { node, actions, edits } = view;
  const instance = header(view);
  const { content, pid } = view.instance;
  const { form } = content;
  const locked = (flag: keyof Locks) => !edits || !!(node[flag] ?? flow[flag]);
  return {
    instance,
    forms: { ...form, [flow.keyField]: pid || '' },
    action: actions.map((name) => ({ name })),
    columnList: flow.columns.map((name) => ({
      name,
      view: !isHidden(node, name, form),
      edit: edits && canEdit(node, name, form),
    })),
    isedit: edits ? 1 : 0,
    readonly: locked('readonly'),
    disableFlg: locked('disableFlg'),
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
  world: World,
  flow: RecordFlow,
  node: FlowNode,
  { header, form, lines }: Content,
  { instance, forms = form }: { instance: Fields; forms?: Fields },
): Content {
  const posted = flow.kept?.(forms, world) ?? forms;
  const changes = Object.entries(posted).filter(([member]) => isOpenAt(flow, node, member, form));
  const free = openColumns(node, form) === 'all';
  const taken = free ? posted : Object.fromEntries(changes);
  const kept = free && !leavesOut ? taken : { ...form, ...taken };
  return { header: { ...header, ...instance }, form: kept, lines };
}

/** What no column governs belongs to the applicant. */
function isOpenAt(flow: RecordFlow, node: FlowNode, member: string, form: Fields): boolean {
  const { columns, governs = {} } = flow;
  const governing = columns.filter(
    (column) => plain(column) === plain(member) || governs[column]?.includes(member),
  );
  return governing.length
    ? governing.some((column) => canEdit(node, column, form))
    : isFirst(flow, node);
}

/** ACTIVITY_TYPE governs activityType. */
const plain = (name: string) => name.replaceAll('_', '').toLowerCase();
