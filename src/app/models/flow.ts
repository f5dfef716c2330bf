import { isOn, same } from './codes';
import { linesOf } from './lines';
import { WorkFlowInstance } from './workflow';

/** One entry of a flow's history: an assignment to a person at a node. The server's own spelling. */
export interface WFlowNoteoper {
  w_FLOW_NOTEOPER_ID?: number | string;
  task_NAME?: string;
  /** 0 waits to be processed, 1 waits to be viewed. */
  note_STATUS?: number | string | null;
  /** The flow's current node; "申请人" while it is at the applicant. */
  note_NOW?: string;
  acceptName?: string;
  agentName?: string;
  oper_name?: string;
  /** "5": forwarding made this entry. */
  oper_ID?: number | string;
  accept_TIME?: string;
  review_TIME?: string;
  reviewresult?: string;
}

/** The entry at which the user has the flow: its id may be a number in one place and a text in the other. */
export function currentEntry(
  { wFlowNoteoperList, w_flow_noteoper_id }: WorkFlowInstance,
  isSame: (a: unknown, b: unknown) => boolean = same,
) {
  const history = linesOf(wFlowNoteoperList as WFlowNoteoper[] | undefined);
  return history.find((entry) => isSame(entry.w_FLOW_NOTEOPER_ID, w_flow_noteoper_id));
}

export interface InspectAttachment {
  n_inspect_attachment_id: number | string;
  filename: string;
  updatedbyName?: string;
}

/** What the server lets the user do with a field at the current node. */
export interface FieldRight {
  view: boolean;
  edit: boolean;
}

export type ColumnRight = { name: string } & FieldRight;

/** The columns of a reply. A flag may come as a text, and "0" is off. */
export function rightsIn(columns?: ColumnRight[] | null): ColumnRight[] {
  return linesOf(columns).map((column) => ({
    ...column,
    view: isOn(column.view),
    edit: isOn(column.edit),
  }));
}

/** A footer button. */
export interface FlowButton {
  text: string;
}

/** What the frame of a flow page shows; every flow page is one. */
export interface FlowPage {
  title: string;
  instance?: WorkFlowInstance;
  w_flow_instance_id: number | string;
  actions: FlowButton[];
  /** What the user may do with a column of the form; absent where nothing can be changed. */
  right?(column: string): FieldRight;
  /** The person to forward to was chosen; for pages that forward. */
  setDispather?(h_people_id: string): void;
  /** A footer button was tapped. */
  doAction(text: string): void;
}
