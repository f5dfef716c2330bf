/*
 * Cancels a project that is under contract, starting from a copy of its current form. At one node
 * the business department chooses between plain cancellation and moving everything into another
 * project. The same set of possible targets feeds the search on the form and the check of the
 * choice. Final approval merges the figures where a target was chosen, then removes the project.
 */
import { NO_PROJECT, type Project } from '../../../company/projects';
import { page } from '../../../paging';
import type { World } from '../../../world';
import type { Fields, RecordFlow } from '../../definition';
import type { FlowView } from '../../flow';
import { PAGE_APPLICANT, approval } from '../nodes';
import { currentProject } from './change';
import { subject } from './numbers';
import { PROJECT } from './shared';

const CHOICE = '总部商务';
/**
 * The other accepted value, '1', cancels without moving anything and so needs no target.
 */
const TRANSFER = '2';

/** The projects that others can be moved into: those that are not being cancelled themselves. */
function targets({ company, flows }: World): Project[] {
  // Cancellations still running count here. One that has ended no longer holds its project back:
  // either the project was removed on approval, or it stays and can take others in again.
  const leaving = [...flows.instances.values()]
    .filter(({ definition, ended }) => definition === projectCancellation && !ended)
    .map(({ content }) => content.form['n_contractinfo_code']);
  return company.projects.filter(({ num }) => ![NO_PROJECT, ...leaving].includes(num));
}

/**
 * Ids are texts, while the form may hold a number, hence the conversion.
 */
const targetOf = ({ newProjectId }: Fields, projects: Project[]) =>
  projects.find(({ id }) => id === String(newProjectId));

function complaint(form: Fields, { node }: FlowView, world: World): string | undefined {
  if (node.name !== CHOICE) return undefined;
  // With '1' the form passes at once, with '2' it also needs a project from targets, and anything
  // else is refused.
  if (!['1', TRANSFER].includes(String(form['choose_cancel']))) return '请选择取消方式!';
  const moves = form['choose_cancel'] === TRANSFER;
  return moves && !targetOf(form, targets(world)) ? '转入的项目不存在，请重新选择' : undefined;
}

/** Applied for at a desk, from a project that is under contract. */
export const projectCancellation: RecordFlow = {
  ...PROJECT,
  id: 43,
  key: 'projectcancel',
  name: '项目取消流程',
  path: 'projectcancel',
  nodes: [
    {
      ...PAGE_APPLICANT,
      actions: ['first_submit', 'delete'],
      editable: [],
      hidden: ['choose_cancel'],
    },
    approval('销售经理审批', 'manager', { hidden: ['choose_cancel', 'contract_service'] }),
    approval(CHOICE, '商务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['choose_cancel'],
    }),
    approval('总经理审批', '总经办', { actions: ['submit', 'back', 'zf', 'close_project'] }),
  ],
  // Cloned so that editing the cancellation leaves the form of the approval or change behind it
  // untouched. The members after the spread replace any that came along from there, such as the
  // reason of an earlier change.
  blank: (applicant, world) => ({
    ...structuredClone(currentProject(applicant, world).content.form),
    choose_cancel: '',
    newProjectId: '',
    newProjectName: '',
    chenge_reason: '客户调整了投资计划，合同双方同意终止。',
  }),
  answers: {
    // Searches number, contract number and name as one text; an empty search matches every target.
    // The id sent as n_contract_id is the one that targetOf compares.
    queryContractInfo: ({ world, query }) =>
      page(
        targets(world).filter(({ num, contractNum, name }) =>
          `${num} ${contractNum} ${name}`.includes((query['name'] ?? '').trim()),
        ),
        query,
      ).rows.map(({ id, num, contractNum, name, from, to }) => ({
        n_contract_id: id,
        total_project_num: num,
        n_contract_num: contractNum,
        n_contract_name: name,
        start_date: from,
        end_date: to,
      })),
  },
  started: ({ pid, applicant }, { flows }) => {
    const text = new TextEncoder().encode('双方同意终止合同，互不追究。');
    // The file is filed under this flow's own id, 43, and the pid of the instance.
    flows.attach({ definite: 43, type: '0', key: String(pid) }, '终止协议.txt', text, applicant);
  },
  subject,
  complaint,
  /** What was planned and paid goes on in the other project. */
  approved: ({ content: { form } }, { company }) => {
    const project = company.project(form['n_contractinfo_code']);
    // Without this, indexOf below would give -1 for a missing project and splice would remove the
    // last one in the list.
    if (!project) return;
    const target = form['choose_cancel'] === TRANSFER && targetOf(form, company.projects);
    if (target) {
      // Values add up: a project of 500,000 moved into one of 300,000 leaves 800,000. Budget,
      // receipts and contracts are appended to the target's own.
      target.value = target.value.plus(project.value);
      target.budget.push(...project.budget);
      target.receipts.push(...project.receipts);
      target.contracts.push(...project.contracts);
      // Payments refer to their project by number, which would lead nowhere once the project is
      // gone.
      for (const payment of company.payments)
        if (payment.num === project.num) payment.num = target.num;
    }
    company.projects.splice(company.projects.indexOf(project), 1);
  },
  settled: () => ({ choose_cancel: '1' }),
  examples: () => [{ form: {} }],
};
