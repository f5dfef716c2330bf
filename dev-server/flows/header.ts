/*
 * Flattens a flow view into the field names that forms expect. The fixed fields come from the
 * instance, its applicant and its definition, while the current node is worked out once and then
 * used twice: as the header's note_name and on each row of the history.
 */
import { companyId, departmentOf } from '../company/units';
import type { Fields } from './definition';
import { currentNode, isOpen, type Entry, type FlowView } from './flow';

/** The flow's header as every form reads it, with the history of who did what. */
export function header({ instance, entry, node }: FlowView): Fields {
  const { id, pid, applicant, content, definition, entries } = instance;
  const { h_people_id, name, division_name, companyname } = applicant;
  const department = departmentOf(applicant);
  const company_id = companyId(applicant);
  const current = currentNode(instance);
  // Spread order matters: the stored header may replace the default emergency, but it can't
  // replace a key that is listed after it.
  return {
    emergency: '普通',
    ...content.header,
    w_flow_instance_id: id || '',
    w_flow_definite_id: definition.id,
    w_flow_noteoper_id: entry?.id ?? '',
    pid: pid || '',
    definite_name: definition.name,
    note_name: current || node.name,
    h_people_id,
    proposername: name,
    division_id: department.division_id,
    division_name,
    department_id: department.id,
    department_name: department.name,
    company_id,
    ins_company_id: company_id,
    company_name: companyname,
    h_org_relation_id: `${company_id}${department.id}`,
    wFlowNoteoperList: entries.map((one) => historyLine(one, current)),
  };
}

/**
 * An open entry gets status 0, any other 2. note_NOW repeats the flow's current node, which may
 * differ from the entry's own.
 */
const historyLine = (entry: Entry, note_NOW: string) => ({
  w_FLOW_NOTEOPER_ID: entry.id,
  task_NAME: entry.node,
  note_STATUS: isOpen(entry) ? 0 : 2,
  note_NOW,
  acceptName: entry.receiver.name,
  agentName: entry.agent?.name ?? '',
  oper_name: entry.operation,
  oper_ID: String(entry.cause),
  accept_TIME: entry.accepted,
  review_TIME: entry.reviewed,
  reviewresult: entry.opinion,
});
