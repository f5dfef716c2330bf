import type { Person } from '../types';
import {
  ACTIONS,
  APPROVE,
  END,
  isFirst,
  openColumns,
  SEND_BACK,
  type Action,
  type Fields,
  type FlowDefinition,
  type FlowNode,
} from './definition';

/** Who gets a flow, where and why. */
export interface Assignment {
  node: string;
  receiver: Person;
  /** Acts in the receiver's place. */
  agent?: Person;
  /** The operation that made this entry. */
  cause: number;
  /** After forwarding: the entry whose holder gets the answer. */
  asker?: Entry;
}

/** One line of a flow's history. */
export interface Entry extends Assignment {
  id: number;
  accepted: string;
  /** Empty while the entry is open. */
  reviewed: string;
  operation: string;
  opinion: string;
}

export interface Content {
  form: Fields;
  lines: Fields[];
  /** Members that a form keeps in the flow's header. */
  header: Fields;
}

export interface FlowInstance {
  /** 0 until the flow is saved. */
  id: number;
  /** The business record's key. */
  pid: number;
  definition: FlowDefinition;
  applicant: Person;
  /** Decides in place of the head of the applicant's division. */
  manager?: Person;
  content: Content;
  /** In order of time; while the flow runs, the last one is open. */
  entries: Entry[];
  /** How the flow ended; empty while it runs. */
  ended: string;
}

/** A flow as one person meets it: the node that decides what is shown, and what may be done. */
export interface FlowView {
  instance: FlowInstance;
  entry?: Entry;
  node: FlowNode;
  actions: Action[];
  edits: boolean;
}

/** Ids come as numbers or texts; the empty text and "0" stand for a flow that isn't saved yet. */
export const toId = (value: unknown): number => Number(value || 0);

export const isOpen = ({ reviewed }: Entry): boolean => !reviewed;

/** Whether the entry is this person's task. */
export const isHeldBy = ({ agent, receiver }: Entry, { h_people_id }: Person): boolean =>
  (agent ?? receiver).h_people_id === h_people_id;

export const latest = ({ entries }: FlowInstance): Entry => entries[entries.length - 1];

export const currentNode = (instance: FlowInstance): string =>
  instance.ended || (instance.id ? latest(instance).node : '');

/** Drafts, flows that were sent back and cancelled flows claim neither money nor leave. */
export const isClaimed = ({ definition, ended, entries }: FlowInstance): boolean =>
  ended ? ended === END : entries[entries.length - 1].node !== definition.nodes[0].name;

/** The last node stands for people who never held the flow. */
export function nodeOf({ definition: { nodes } }: FlowInstance, entry?: Entry): FlowNode {
  return nodes.find(({ name }) => name === entry?.node) ?? nodes[nodes.length - 1];
}

/** Whoever is asked for an opinion gives it, or asks on, whatever the node is for; the record stays as it is. */
export function actionsAt({ asker }: Entry, { actions }: FlowNode): Action[] {
  const others: Action[] = ['back', 'zf'];
  return asker ? ['submit', ...actions.filter((name) => others.includes(name))] : actions;
}

export const editsAt = ({ asker }: Entry, node: FlowNode, form: Fields): boolean =>
  !asker && openColumns(node, form).length > 0;

/** What the history calls an operation. */
export function operationName(
  definition: FlowDefinition,
  { asker }: Entry,
  node: FlowNode,
  oper: number,
): string {
  if (asker) return oper === SEND_BACK ? ACTIONS.back.label : '回复';
  if (oper === APPROVE && isFirst(definition, node)) return ACTIONS.first_submit.label;
  const action = node.actions.find((name) => ACTIONS[name].oper === oper);
  return action ? ACTIONS[action].label : '';
}
