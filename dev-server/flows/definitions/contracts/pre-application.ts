/*
 * Supplies the contract pre-application that belongs to a project, and makes one when none is held
 * yet. The project gives the applicant, the fields and the date; the new flow is then approved
 * through to its end before it is shown.
 */
import { textOf } from '../../../options';
import { Refusal } from '../../../refusal';
import { asOf, daysAfter } from '../../../time';
import type { World } from '../../../world';
import { APPROVE, type Fields, type FlowCall, type RecordFlow } from '../../definition';
import { latest, nodeOf, type FlowInstance } from '../../flow';
import { header } from '../../header';
import { startFlow } from '../../start';
import { APPLICANT, approval } from '../nodes';
import { SALE_AREAS } from '../projects/record';

/** What sales had approved before there was a project. Forms of contracts show it. */
const preApplication: RecordFlow = {
  id: 57,
  key: 'conappbefore',
  name: '合同预申请',
  path: 'conappbefore',
  unlisted: true,
  keyField: 'wform_contract_apply_id',
  columns: [],
  nodes: [APPLICANT, approval('部门经理审批', 'manager'), approval('商务确认', '商务部')],
  blank: () => ({}),
  examples: () => [{ form: {}, files: { '客户意向书.txt': '客户同意按预算金额准备合同。' } }],
};

/**
 * The project's flow id under "project" is the link that preApplicationOf searches by, so the two
 * must change together.
 */
const fieldsOf = ({ id, content: { form } }: FlowInstance): Fields => ({
  project: id,
  funnel_num: form['funnel_id'],
  project_name: form['funnel_name'],
  sales_area_name: textOf(SALE_AREAS, form['sale_area']),
  finnal_name: form['final_customer_name'],
  description: form['nokav_name'],
  amount: form['contract_money'],
  other_notes: form['projectcontext'],
});

/** It was approved a month before the project was applied for. */
function apply(project: FlowInstance, world: World): FlowInstance {
  // Start and approvals run inside asOf so that they share the earlier day: a project first
  // accepted on 31 March gives 1 March.
  return asOf(daysAfter(new Date(project.entries[0].accepted), -30), () => {
    const instance = startFlow(world, {
      definition: preApplication,
      applicant: project.applicant,
      form: fieldsOf(project),
    });
    // The first move hands the form in for the applicant; the loop then approves at each later
    // node. It ends only because each move brings the flow nearer to its end.
    world.flows.move(instance, APPROVE);
    while (!instance.ended) world.flows.move(instance, APPROVE, '同意');
    return instance;
  });
}

/** The application that came before a project, asked for by the project's key. */
export function preApplicationOf({ world, query }: FlowCall): Fields {
  const { flows } = world;
  const project = flows.under(query['id']);
  if (!project) throw new Refusal('找不到合同预申请');
  const held = [...flows.instances.values()].find(
    ({ definition, content }) =>
      definition === preApplication && content.form['project'] === project.id,
  );
  const instance = held ?? apply(project, world);
  const entry = latest(instance);
  // No actions and no edits: the view is just for reading.
  const view = { instance, entry, node: nodeOf(instance, entry), actions: [], edits: false };
  const { form } = instance.content;
  return {
    instance: { ...header(view), title: `${form['project_name']}合同预申请` },
    forms: form,
  };
}
