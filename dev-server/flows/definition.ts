import type { Account, Person } from '../types';
import type { DialogName } from './dialogs';
import type { FlowEngine } from './engine';
import type { FlowInstance, FlowView } from './flow';
import type { Division } from './people';

/** A business record, its members named as the app names them. */
export type Fields = Record<string, unknown>;

/** What an action button does, by the name that the app knows it under. */
export const ACTIONS = {
  save: { oper: 0, label: '保存' },
  submit: { oper: 1, label: '批准' },
  first_submit: { oper: 1, label: '提交' },
  shipping: { oper: 1, label: '发货' },
  arrival: { oper: 1, label: '确认到货' },
  back: { oper: 4, label: '回退' },
  js_back: { oper: 4, label: '技术回退' },
  zf: { oper: 5, label: '转发' },
  close_project: { oper: 6, label: '项目取消' },
  tocg: { oper: 6, label: '回退采购询价' },
  sw_back: { oper: 8, label: '商务回退' },
  back_to_cg: { oper: 8, label: '退回采购' },
  delete: { oper: 0, label: '删除' },
} as const;

export type Action = keyof typeof ACTIONS;

export const APPROVE = 1;
export const SEND_BACK = 4;
export const FORWARD = 5;

/** A node that ends the flow. */
export const END = '已结束';
export const CANCELLED = '已取消';

/** One stage of a flow: who holds it, and what that person may see, change and do. */
export interface FlowNode {
  name: string;
  /** The applicant, the head of the applicant's division, or the head of a named division. */
  holder: 'applicant' | 'manager' | Division;
  /** Column with the id of the person whom the applicant chose in the manager's place. */
  chosen?: string;
  actions: Action[];
  /** Columns that can be changed here; none when left out. */
  editable?: 'all' | string[];
  /** Columns that are not shown here. */
  hidden?: string[];
  /** The flow passes this node over unless the record asks for it. */
  when?: (form: Fields) => boolean;
  /**
   * Node that an operation leads to, where it isn't the usual one: 1 the next node, 4 and 8 the
   * applicant, 6 the flow's end.
   */
  leads?: Partial<Record<number, string>>;
}

export interface Option {
  value: string;
  text: string;
  options?: Option[];
}

/** A field that the app draws from its description. */
export interface MetaField {
  sql: string;
  label: string;
  componenttype: string;
  options?: Option[];
  dialog?: DialogName;
  /** The value in a new record. */
  preset?: string;
  /** May stay empty. */
  optional?: boolean;
  /** Filled by the form's own rules, never by hand. */
  computed?: boolean;
  /** Never drawn; it carries the id behind a shown name. */
  hidden?: boolean;
}

/** What an address of a form's own gets to answer with. */
export interface FlowCall {
  engine: FlowEngine;
  account: Account;
  query: Record<string, string>;
  body: Fields;
}

/** A filled-in form, to start seeded flows with. */
export interface Example {
  form: Fields;
  lines?: Fields[];
  /** Attached texts by file name. */
  files?: Record<string, string>;
}

/** What a flow pays for a project. */
export interface ProjectPayment {
  /** The project's code. */
  num: string;
  money: unknown;
  /** Kind of payment, as the list of a project's payments names it. */
  type: string;
  /** "0" project cost, "1" sales cost. */
  costType: unknown;
  /** "1" when a budget covers it. */
  budget: unknown;
  contract: unknown;
  payee: unknown;
  bank: unknown;
  account: unknown;
}

interface FlowBase {
  id: number;
  key: string;
  name: string;
  /** Group in the new-flow menu; a flow without one can't be started there. */
  menu?: string;
  /** The applicant's node stands first. */
  nodes: FlowNode[];
  /** What the inbox adds to applicant and flow name. */
  subject?: (form: Fields, lines: Fields[]) => string;
  /** What else is wrong with a record when it is to move on. */
  complaint?: (form: Fields) => string | undefined;
  /** Refuses what other flows have left no room for, when the applicant submits. */
  claim?: (engine: FlowEngine, flow: FlowInstance) => void;
  /** What the company has paid for projects once the flow is approved. */
  payments?: (form: Fields) => ProjectPayment[];
  /** Dates are counted in days from the application. */
  examples: (day: (days: number) => string) => Example[];
}

/** A flow whose form the app draws from field descriptions. */
export interface CustomFlow extends FlowBase {
  fields: MetaField[];
  /** Fields of one line of the sub-form. */
  lineFields?: MetaField[];
}

/** A flow with a form of its own in the app; its record travels as it is. */
export interface RecordFlow extends FlowBase {
  /** Its addresses stand under /workflow/{path}/. */
  path: string;
  /** Member of the record that holds its key. */
  keyField: string;
  /** Every column with rights, in the order in which the form expects them. */
  columns: string[];
  /**
   * Members that a column governs beside the one of its own name. A node with only some columns open
   * takes over nothing else.
   */
  governs?: Record<string, string[]>;
  blank: (applicant: Person) => Fields;
  /** What is kept of a posted record, where it isn't kept as it comes. */
  kept?: (posted: Fields) => Fields;
  /** Further members of the form's reply, such as option lists. */
  reply?: (view: FlowView, call: FlowCall) => Fields;
  /** Further addresses of the form: /workflow/{path}/{name}. */
  answers?: Record<string, (call: FlowCall) => unknown>;
}

export type FlowDefinition = CustomFlow | RecordFlow;

/** Where the app loads a flow's form. */
export const formAddress = (flow: FlowDefinition): string =>
  `api/v1/workflow/${'fields' in flow ? 'form/view' : `${flow.path}/show`}?w_flow_definite_id=${flow.id}`;

export const canEdit = ({ editable }: FlowNode, column: string): boolean =>
  editable === 'all' || !!editable?.includes(column);

export const isHidden = ({ hidden }: FlowNode, column: string): boolean =>
  !!hidden?.includes(column);
