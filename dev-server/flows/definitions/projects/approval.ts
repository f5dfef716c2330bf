/*
 * Takes a project from a sales opportunity to an entry among the company's projects. A new form
 * starts from the opportunity's record, joined by numbers that an approved special approval has
 * set aside. On the way, approval at two nodes fills in a missing budget and missing numbers, and
 * the final approval adds the project. The check on the sales part and the conversion into project
 * figures are exported, because the change flow uses them as well.
 */
import { COST_TYPES, type Project } from '../../../company/projects';
import { amount } from '../../../money';
import { textOf } from '../../../options';
import type { World } from '../../../world';
import { APPROVE, END, type Fields, type RecordFlow } from '../../definition';
import type { FlowInstance, FlowView } from '../../flow';
import { PAGE_APPLICANT, approval } from '../nodes';
import { customerOf, giveNumbers, numbersComplaint, numbersOf, setAside, subject } from './numbers';
import { COST_DESCRIPTIONS, projectRecord, salesPart } from './record';
import { linesOf, PROJECT, SERVICES, termsComplaint, total } from './shared';
import { specialApproval } from './special-approval';

/**
 * These two names label nodes and are compared in complaint and moved, so both uses have to come
 * from the same constant.
 */
const BUDGETING = '事业部经理审核';
const NUMBERING = '总部商务';

/** A division that sets up no budget of its own takes what sales suggests. */
function adoptBudget({ content: { form } }: FlowInstance, world: World): void {
  // Lines that the division entered itself are left alone.
  if (linesOf(form, 'contractCostDeptList').length) return;
  // Each service becomes one budget line. For an opportunity worth 1,000,000 the first service is
  // 620,000, and its dept_budget, at 0.7 of that, gives a line of 434,000.
  form['contractCostDeptList'] = linesOf(form, 'wFormLocationcodeList').map((service) => ({
    w_form_contract_cost_id: world.nextId(),
    service_category: service['service_category'],
    money: service['dept_budget'],
    cost_time: form['start_date'],
    pay_terms: '按进度付款',
    cost_description: '1',
    context: `${service['service_category_name']}成本`,
  }));
}

/** What sales has filled in must come to the whole. */
export function salesComplaint(form: Fields, { node }: FlowView): string | undefined {
  if (node.name !== PAGE_APPLICANT.name) return undefined;
  // The terms are judged first, and the shares matter only if those raise nothing. Shares of 70
  // and 30 pass; 70 and 20 do not.
  const shares = total(form, 'wFormContractSaleList', 'share_per');
  return termsComplaint(form) ?? (shares.eq(100) ? undefined : '分摊比例之和应为100%');
}

function complaint(form: Fields, view: FlowView, world: World): string | undefined {
  // Numbers are demanded at the node where they are entered. Elsewhere salesComplaint decides,
  // which stays silent outside the applicant's node.
  if (view.node.name === NUMBERING) return numbersComplaint(form, world);
  return salesComplaint(form, view);
}

/** What payments may be charged to from now on, and what the customer is to pay. */
export function figuresOf(form: Fields): Pick<Project, 'value' | 'budget' | 'receipts'> {
  // Relies on the order of COST_TYPES: the first is the project's own costs, the second those of
  // sales.
  const [project, sales] = COST_TYPES.map(({ text }) => text);
  const nothing = amount(0);
  // The two cost lists name their members differently, hence the fallbacks: division lines have
  // context and pay_terms, sales lines cost_type_name and payment_condition. An empty context
  // falls through to the next name, while an empty pay_terms is kept. Dates are cut to ten
  // characters, so '2030-05-01 00:00' becomes '2030-05-01'.
  return {
    value: amount(form['contract_money']),
    budget: [
      ...linesOf(form, 'contractCostDeptList').map((line) => ({ line, costType: project })),
      ...linesOf(form, 'wFormContractSaleCostList').map((line) => ({ line, costType: sales })),
    ].map(({ line, costType }) => ({
      // A division may leave its supplier open.
      type: String(
        line['context'] ||
          line['cost_type_name'] ||
          textOf(COST_DESCRIPTIONS, line['cost_description']),
      ),
      terms: String(line['pay_terms'] ?? line['payment_condition']),
      costType,
      money: amount(line['money']),
      note: '立项预算',
    })),
    receipts: linesOf(form, 'wFormContractPaymentList').map((line) => ({
      name: String(line['pay_requirement']),
      due: String(line['pay_time']).slice(0, 10),
      money: amount(line['pay_money']),
      invoiced: nothing,
      received: nothing,
    })),
  };
}

export const projectApproval: RecordFlow = {
  ...PROJECT,
  id: 1,
  key: 'project',
  name: '项目审批流程',
  menu: '项目流程',
  path: 'contract',
  nodes: [
    {
      ...PAGE_APPLICANT,
      editable: ['payment_edit', 'contract_sale'],
      disableFlg: false,
      hidden: [
        'n_contractinfo_code',
        'n_contract_num',
        'customer_code',
        'dept_budget',
        'sales_manager_cost',
        'final_cost',
      ],
    },
    approval(BUDGETING, '项目部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['dept_list'],
      hidden: [
        'n_contractinfo_code',
        'n_contract_num',
        'sale_cost',
        'contract_sale',
        'sales_manager_cost',
        'final_cost',
      ],
    }),
    approval(NUMBERING, '商务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['n_contractinfo_code', 'n_contract_num', 'customer_code'],
      hidden: ['contract_zk', 'sale_cost', 'dept_budget', 'sales_manager_cost', 'final_cost'],
    }),
    approval('总经理审批', '总经办', {
      actions: ['save', 'submit', 'back', 'zf', 'close_project'],
      editable: ['sales_manager_cost'],
    }),
  ],
  blank: (applicant, world) => {
    const flows = [...world.flows.instances.values()];
    // The test handed over tells whether a project flow, in whatever state, already uses an
    // opportunity's number.
    const opportunity = world.company.opportunityFor(applicant, (num) =>
      flows.some(
        ({ definition, content }) =>
          definition === projectApproval && content.form['funnel_id'] === num,
      ),
    );
    const record = projectRecord(opportunity, world);
    const special = flows.find(
      ({ definition, ended, content }) =>
        definition === specialApproval &&
        ended === END &&
        content.form['funnel_id'] === opportunity.num,
    )?.content.form;
    // The numbers set aside must come after the record, which holds an empty tp_peoject_num that
    // would otherwise overwrite them. Without a special approval nothing is added.
    return { ...record, ...(special && setAside(special)) };
  },
  answers: SERVICES,
  subject,
  complaint,
  // Reacts to approvals alone, so a form that is sent back is not filled in. giveNumbers keeps
  // what the desk typed and fills just the empty members.
  moved: (flow, { node, oper }, world) => {
    if (node === BUDGETING && oper === APPROVE) adoptBudget(flow, world);
    if (node === NUMBERING && oper === APPROVE) giveNumbers(flow, world);
  },
  // Expects the numbers and the customer code to be in the form, which the numbering node sees to;
  // the customer lookup has no fallback. A contract named 'X合同' becomes the project 'X项目'.
  approved: ({ applicant, content: { form } }, { company, nextId }) => {
    company.projects.push({
      id: String(nextId()),
      num: String(form['n_contractinfo_code']),
      contractNum: String(form['n_contract_num']),
      name: String(form['n_contract_name']).replace(/合同$/, '项目'),
      customer: company.customers.find(({ code }) => code === form['customer_code'])!,
      sales: applicant,
      from: String(form['start_date']),
      to: String(form['end_date']),
      contracts: [],
      ...figuresOf(form),
    });
  },
  // If no customer bears the name, customerOf gives undefined and numbersOf falls back on the
  // company's first customer.
  settled: (form, _day, { company }) => numbersOf(company, customerOf(form, company)),
  examples: (day, world) => [
    { form: salesPart(day, world), files: { '技术方案.txt': '核心网络改造，双活架构。' } },
  ],
};
