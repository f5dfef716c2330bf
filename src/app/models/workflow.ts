/** One row of the inbox; a push message of a flow carries the same members. */
export interface WorkflowInList {
  title: string;
  /** 1: the user holds this pending flow as somebody's agent. */
  agent?: number | string;
  proposer: string;
  /** The current node's name. */
  noteNow: string;
  key: string;
  name: string;
  w_flow_definite_id: number | string;
  /** The flow instance. */
  id: number | string;
  /** The user's entry at the current node. */
  taskid: number | string;
  /** Path of the record below the ERP base. */
  url: string;
}

/** With what a flow page is opened; the first three are the inbox's tabs, 2 comes from forms that refer to it. */
export type WorkflowStatus = 'pending' | 'finished' | 'closed' | 'new' | 2;

/** The inputs of a flow page. */
export interface WorkflowNavParams {
  id: number | string;
  taskid: number | string;
  url?: string;
  /** Per-form pages. */
  title?: string;
  status?: WorkflowStatus;
  /** The generic screen. */
  key?: string;
  name?: string;
  /** Reloads the opener's list. */
  callback: () => Promise<void>;
}

export interface WorkflowMenuEntry {
  definite_KEY: string;
  definite_NAME: string;
  url: string;
  id: number | string;
  taskid: number | string;
}

export interface WorkflowMenuGroup {
  name: string;
  workflows: WorkflowMenuEntry[];
}

/** One field of a custom flow's form, as the server describes it. */
export interface WorkFlowField {
  label: string;
  componenttype: string;
  /** The server's key; a field without one is only shown. */
  sql?: string;
  value: unknown;
  /** What a dialog field shows. */
  text?: string;
  options?: FieldOption[] | null;
  readOnly?: 0 | 1 | null;
  /** True: may stay empty. */
  empty?: boolean;
  display?: boolean;
  hasError?: boolean;
  /** Dialog fields: false lets the user type and keeps the picker closed. */
  canNotInput?: boolean;
  dialogurl?: string;
  dialogSearches?: { name: string; sql: string; value: string }[] | null;
  /** Display lines and hidden values of the chosen row, read by position. */
  detail?: string[] | null;
  hide?: unknown[] | null;
  paramid?: number | string;
  paramText?: string;
}

export interface FieldOption {
  value: string;
  text: string;
  options?: FieldOption[] | null;
}

export interface WorkFlowInstance {
  w_flow_instance_id?: number | string;
  w_flow_definite_id?: number;
  w_flow_noteoper_id?: number | string;
  proposername?: string;
  division_name?: string;
  department_name?: string;
  company_name?: string;
  emergency?: string;
  department_id?: number | string;
  pro_department_id?: number | string;
  loginDate?: string;
  h_people_id?: number | string;
  company_id?: number | string;
  [member: string]: unknown;
}

export interface SubForm {
  id: number | string;
  /** One list of fields a line. */
  forms: WorkFlowField[][];
}

/** The record of a custom flow. */
export interface WorkflowMeta {
  instance: WorkFlowInstance;
  /** Flows 2 and 7 hold their plain business record here. */
  forms?: { id?: number | string; forms?: WorkFlowField[]; [member: string]: unknown };
  subList?: SubForm[];
  action?: { name: string }[];
  isedit?: number;
  readonly?: boolean;
  reviewresult?: string;
  [member: string]: unknown;
}

interface FieldValue {
  key: string;
  value: unknown;
}

/** What is sent to save or submit a custom flow. */
export interface WorkflowNext {
  oper: string | number;
  reviewresult?: string;
  instance: WorkFlowInstance;
  data?: { id?: number | string; data: FieldValue[] };
  subData?: { id: number | string; data: FieldValue[][] }[];
}
