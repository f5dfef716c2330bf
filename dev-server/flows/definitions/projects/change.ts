/*
 * Changes a project that is under contract. The new form is a copy of the flow that currently
 * describes the project, already filled with a plausible extension and linked to the flow it came
 * from. The form's differences to that flow can be queried, and approval writes the new figures
 * and end date into the company's project. The two lookups for a person's project also serve the
 * cancellation flow and the seed.
 */
import { amount, cents } from '../../../money';
import { Refusal } from '../../../refusal';
import type { Person } from '../../../types';
import type { World } from '../../../world';
import { END, type Fields, type RecordFlow } from '../../definition';
import type { FlowInstance } from '../../flow';
import { approvedFlow } from '../../start';
import { PAGE_APPLICANT, approval } from '../nodes';
import { figuresOf, projectApproval, salesComplaint } from './approval';
import { marksOf } from './marks';
import { subject } from './numbers';
import { linesOf, PROJECT } from './shared';

/** Somebody's newest project that is under contract; one is approved where there is none. */
export const approvedProject = (applicant: Person, world: World): FlowInstance =>
  approvedFlow(
    world,
    projectApproval,
    applicant,
    ({ content }) => !!world.company.project(content.form['n_contractinfo_code']),
  );

/** The flow that holds such a project as it is now: its newest change, or its approval. */
export function currentProject(applicant: Person, world: World): FlowInstance {
  const approved = approvedProject(applicant, world);
  const num = approved.content.form['n_contractinfo_code'];
  // Changes that are still running don't count, as their figures are not in force yet. A Map keeps
  // the order of insertion, so the last match is the newest; with none, the approval itself is
  // current.
  const changes = [...world.flows.instances.values()].filter(
    ({ definition, ended, content: { form } }) =>
      definition === projectChange && ended === END && form['n_contractinfo_code'] === num,
  );
  return changes.at(-1) ?? approved;
}

/** The customer wants more of the first service, for a longer time, and pays for it with the first instalment. */
function extended(form: Fields): Fields {
  // Each of the three lists needs at least one line. The instalments are empty in a fresh project
  // record and come from what sales fills in, so this expects a form that has passed that stage.
  const [service, ...services] = linesOf(form, 'wFormLocationcodeList');
  const [term, ...terms] = linesOf(form, 'wFormContractPaymentList');
  const [cost, ...costs] = linesOf(form, 'contractCostSaleList');
  // A tenth of the first service, in whole units: 620,000 gives 62,000. The contract, that service
  // and the first instalment all grow by this sum, so totals that matched before still match.
  const more = amount(service['project_money']).div(10).round(0);
  // Gives an object with the one raised member, ready to be spread. With 62,000 and a share of
  // 0.94 the net price grows by 58,280 and the cost price, at 0.72, by 44,640; the difference,
  // 13,640, is the 0.22 added to gp_value.
  const plus = (line: Fields, member: string, share = 1) => ({
    [member]: cents(amount(line[member]).plus(more.times(share))),
  });
  // Replaces the leading digits alone, so '2030-04-30' becomes '2031-04-30'.
  const end_date = String(form['end_date']).replace(/^\d+/, (year) => String(Number(year) + 1));
  return {
    ...form,
    ...plus(form, 'contract_money'),
    ...plus(form, 'contract_clean_money', 0.94),
    ...plus(form, 'gp_value', 0.22),
    end_date,
    service_area: form['service_area'] === '12' ? '13' : '12',
    wFormLocationcodeList: [
      {
        ...service,
        ...plus(service, 'project_money'),
        ...plus(service, 'rebate_price', 0.94),
        ...plus(service, 'cost_price', 0.72),
        end_date,
      },
      ...services,
    ],
    wFormContractPaymentList: [{ ...term, ...plus(term, 'pay_money') }, ...terms],
    contractCostSaleList: [{ ...cost, ...plus(cost, 'money', 0.7) }, ...costs],
  };
}

/** Applied for at a desk; on the phone it is approved. */
export const projectChange: RecordFlow = {
  ...PROJECT,
  id: 12,
  key: 'project',
  name: '项目变更流程',
  path: 'contract',
  nodes: [
    {
      ...PAGE_APPLICANT,
      editable: ['payment_edit', 'contract_sale'],
      disableFlg: false,
      hidden: ['dept_budget', 'sales_manager_cost', 'final_cost'],
    },
    approval('销售经理审批', 'manager', { hidden: ['sales_manager_cost', 'final_cost'] }),
    approval('事业部经理审核', '项目部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['dept_list'],
      hidden: ['sale_cost', 'contract_sale', 'sales_manager_cost', 'final_cost'],
    }),
    approval('总经理审批', '总经办', {
      actions: ['save', 'submit', 'back', 'zf', 'close_project'],
      editable: ['sales_manager_cost'],
    }),
  ],
  blank: (applicant, world) => {
    const { id, pid, content } = currentProject(applicant, world);
    // The links follow the spread because the current form may itself be a change and carry links
    // to an older flow.
    return {
      ...extended(structuredClone(content.form)),
      chenge_from_id: pid,
      w_flow_ins_id_from: id,
      change_type_name: '合同金额与期限变更',
      chenge_reason: '客户增加了采购数量，并把服务延长一年。',
    };
  },
  answers: {
    '/workflow/contractchange/modifyContractInfoCSS': ({ world: { flows }, query }) => {
      // Both ids come from the query: the flow that the change started from, and the changed one.
      // Either being unknown leads to the refusal.
      const [before, after] = ['chenge_from_id', 'w_form_contract_id'].map(
        (key) => flows.under(query[key])?.content.form,
      );
      if (!before || !after) throw new Refusal('找不到变更前的项目');
      return marksOf(before, after);
    },
  },
  subject,
  complaint: salesComplaint,
  approved: ({ content: { form } }, { company }) => {
    // The project is altered in place and keeps its id and number. If it was cancelled in the
    // meantime it isn't found, and nothing is brought back.
    const project = company.project(form['n_contractinfo_code']);
    // What was paid and invoiced meanwhile stays.
    if (project) Object.assign(project, figuresOf(form), { to: form['end_date'] });
  },
  examples: () => [{ form: {}, files: { '变更确认函.txt': '请按新的数量和期限执行。' } }],
};
