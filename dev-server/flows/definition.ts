import type { ProjectPayment } from '../company/ledger';
import type { Holder } from '../company/people';
import type { Option } from '../options';
import type { Account, Fields, Person } from '../types';
import type { World } from '../world';
import type { DialogName } from './dialogs';
import type { FlowInstance, FlowView } from './flow';

export type { Fields };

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

/** Columns of a node: always the same ones, or those that the record asks for. */
export type Columns<List> = List | ((form: Fields) => List);

/**
 * Some forms lock all fields at once, beside the rights of their columns. They do so by themselves
 * where nothing can be changed; set here, they also do where only some columns are open.
 */
export interface Locks {
  disableFlg?: boolean;
  readonly?: boolean;
}

/** One stage of a flow: who holds it, and what that person may see, change and do. */
export interface FlowNode extends Locks {
  /** Unique among the flow's nodes; forms compare it letter by letter. */
  name: string;
  holder: Holder;
  /** Column with the id of the person whom the applicant chose in the manager's place. */
  chosen?: string;
  actions: Action[];
  /** Columns that can be changed here; none when left out. */
  editable?: Columns<'all' | string[]>;
  /** Columns that are not shown here. */
  hidden?: Columns<string[]>;
  /** The flow passes this node over unless the record asks for it. */
  when?: (form: Fields) => boolean;
  /**
   * Node that an operation leads to, where it isn't the usual one: 1 the next node, 4 and 8 the
   * applicant, 6 the flow's end.
   */
  leads?: Partial<Record<number, string>>;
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
  world: World;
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

/** What a node has decided. */
export interface Step {
  node: string;
  oper: number;
}

/**
 * Functions get the record first and the whole world last: new flows start from earlier ones, and
 * approved ones change the company.
 */
interface FlowBase {
  id: number;
  key: string;
  name: string;
  /** Group in the new-flow menu; a flow without one can't be started there. */
  menu?: string;
  /** Stands in nobody's inbox: other forms show it. */
  unlisted?: boolean;
  /** The flow starts at the first node, which is the applicant's. Later ones may be theirs, too. */
  nodes: FlowNode[];
  /** What the inbox adds to applicant and flow name, as far as it is filled in. */
  subject?: (form: Fields, lines: Fields[], world: World) => unknown[];
  /** What else is wrong with a record when it is to move on. */
  complaint?: (form: Fields, view: FlowView, world: World) => string | undefined;
  /** Refuses what other flows have left no room for, when the applicant first submits. */
  claim?: (flow: FlowInstance, world: World) => void;
  /** What the company has paid for projects once the flow is approved. */
  payments?: (form: Fields, world: World) => ProjectPayment[];
  /** What the flow brings with it from its first save on, such as files under keys of their own. */
  started?: (flow: FlowInstance, world: World) => void;
  /** What follows elsewhere from each decision, asked opinions aside. The flow has moved already. */
  moved?: (flow: FlowInstance, step: Step, world: World) => void;
  /** What follows elsewhere once the flow is approved to its end. */
  approved?: (flow: FlowInstance, world: World) => void;
  /**
   * Further addresses of the form: /workflow/{path}/{name}. A name that starts with a slash is a
   * whole address of the ERP, such as "/workflow/contract/queryCustomer".
   */
  answers?: Record<string, (call: FlowCall) => unknown>;
  /** Only its group seeds it, since an approved one changes what others count on. */
  ownSeeds?: boolean;
  /** What later nodes have put into an example's record by the time it is approved to its end. */
  settled?: (form: Fields, day: (days: number) => string, world: World) => Fields;
  /** Dates are counted in days from the application. */
  examples: (day: (days: number) => string, world: World, applicant: Person) => Example[];
}

/** A flow whose form the app draws from field descriptions. */
export interface CustomFlow extends FlowBase {
  fields: MetaField[];
  /** Fields of one line of the sub-form. */
  lineFields?: MetaField[];
}

/** A flow with a form of its own in the app; its record travels as it is. */
export interface RecordFlow extends FlowBase, Locks {
  /** Its addresses stand under /workflow/{path}/. */
  path: string;
  /** Member of the record that holds its key. */
  keyField: string;
  /** A new record has its key before it is saved: its lists are stored under it at once. */
  keyed?: boolean;
  /** Every column with rights. Some forms read them by position (`columns` of their page): there, a new one goes last. */
  columns: string[];
  /**
   * Members that a column governs beside the one of its own name. A node with only some columns open
   * takes over nothing else.
   */
  governs?: Record<string, string[]>;
  blank: (applicant: Person, world: World) => Fields;
  /** What is kept of a posted record, where it isn't kept as it comes. */
  kept?: (posted: Fields, world: World) => Fields;
  /** Further members of the form's reply, such as option lists. */
  reply?: (view: FlowView, call: FlowCall) => Fields;
}

export type FlowDefinition = CustomFlow | RecordFlow;

/** The flows of one field of work. */
export interface FlowGroup {
  flows: FlowDefinition[];
  /** Flows that stand in the inboxes at the start beside a few examples of each. */
  seed?: (world: World) => void;
}

/** Where the app loads a flow's form. */
export const formAddress = (flow: FlowDefinition): string =>
  `api/v1/workflow/${'fields' in flow ? 'form/view' : `${flow.path}/show`}?w_flow_definite_id=${flow.id}`;

/** The columns that a node opens for a record. */
export const openColumns = ({ editable = [] }: FlowNode, form: Fields): 'all' | string[] =>
  typeof editable === 'function' ? editable(form) : editable;

export function canEdit(node: FlowNode, column: string, form: Fields): boolean {
  const open = openColumns(node, form);
  return open === 'all' || open.includes(column);
}

export const isHidden = ({ hidden = [] }: FlowNode, column: string, form: Fields): boolean =>
  (typeof hidden === 'function' ? hidden(form) : hidden).includes(column);

export const isFirst = ({ nodes: [first] }: FlowDefinition, { name }: FlowNode): boolean =>
  name === first.name;
