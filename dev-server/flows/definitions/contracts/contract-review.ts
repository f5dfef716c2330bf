/*
 * Builds both contract review flows with one factory, `review`; they differ in id, name and path,
 * in the member that names the source flow, and in how the project's flow is found. A new record
 * starts as a copy of the project's form, made by `reviewRecord`. After that `kept` narrows a post
 * to what may be typed, `complaint` checks what the current node asks for, and `reply` adds the
 * ids and the payment total.
 */
import { SETTINGS } from '../../../../src/app/settings';
import { COST_TYPES } from '../../../company/projects';
import { cents, sum, yuan } from '../../../money';
import { Refusal } from '../../../refusal';
import { now } from '../../../time';
import type { Person } from '../../../types';
import type { World } from '../../../world';
import type { Fields, RecordFlow } from '../../definition';
import { toId, type FlowInstance, type FlowView } from '../../flow';
import { approvedFlow } from '../../start';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';
import { approvedProject, projectChange } from '../projects/change';
import { linesOf, numbered, pick, termsComplaint, total } from '../projects/shared';
import { firstMissing } from './missing';
import { preApplicationOf } from './pre-application';
import { NUMBERING, RETURN, SIGNING } from './signing';

/**
 * Both names are used twice, for the node itself and in the `leads` of 总经理审批, so they have to stay
 * the same in the two places.
 */
const TECHNICAL = '技术评审';
const COMMERCIAL = '商务评审';

/** The contract as the project's flow has settled it. `source` is the member that names that flow. */
function reviewRecord(project: FlowInstance, source: string, { company }: World): Fields {
  const { form } = project.content;
  // A code that the company does not know gives no contracts and an empty `lcIds`, not an error.
  const { contracts = [], num = '' } = company.project(form['n_contractinfo_code']) ?? {};
  // The customer is found by its full name. There must be a match, because its members are read
  // below without a check.
  const customer = company.customers.find(({ name }) => name === form['final_customer_name'])!;
  // Without the clone the review and the project would share their nested lists. `chenge_from_id`
  // and `chenge_reason` are taken out, so that of these two the record has only the one that
  // `source` names, holding the id of this project's flow.
  const { chenge_from_id, chenge_reason, sale_area, service_area, ...known } =
    structuredClone(form);
  return {
    ...known,
    [source]: project.id,
    sale_area,
    service_area,
    bidding: '',
    contract_signatories_full_name: customer.name,
    contract_signatories_code: customer.code,
    contract_signatories_name: customer.short,
    custom_receipt_name: '实施方案、验收报告、巡检报告',
    applyTitle: `${form['funnel_name']}合同预申请`,
    wform_contract_apply_id: project.pid,
    n_contract_num: '',
    sign_last_time: '',
    agree: '',
    ad_client_id: SETTINGS.clientId,
    ad_org_id: 1000000,
    budget_type: COST_TYPES[0].value,
    receive_type: '1',
    isOne: 2,
    lcIds: num,
    wFormContractinfoDocList: contracts.map((contract) => ({
      cno: contract.num,
      net_no: contract.name,
      project_num: num,
      sign_last_time: contract.date,
      call_id: 1,
      price: cents(contract.money),
      doc_price: cents(contract.money),
      remark: contract.note,
      c_name: customer.name,
      p_name: form['n_contract_name'],
    })),
    wFormContractinfoDocListSum: cents(sum(contracts.map(({ money }) => money))),
  };
}

/** What can be changed on a phone; the rest stays as the project has it. */
const TYPED = ['bidding', 'sale_area', 'service_area', 'n_contract_num', 'sign_last_time', 'agree'];

/**
 * The page of the applicant needs the bidding choice and then passes on to `termsComplaint`;
 * NUMBERING needs the contract number, RETURN the signing date and the state of the contract.
 * Other nodes have no complaint.
 */
function complaint(form: Fields, { node }: FlowView): string | undefined {
  if (node.name === PAGE_APPLICANT.name)
    return firstMissing([form], { bidding: '请选择是否为招投标项目!' }) ?? termsComplaint(form);
  if (node.name === NUMBERING) return firstMissing([form], { n_contract_num: '请生成合同号!' });
  if (node.name !== RETURN) return undefined;
  return firstMissing([form], {
    sign_last_time: '请输入合同最终签订日期!',
    agree: '请选择合同拿回状态！',
  });
}

/** Both reviews of a contract with a customer: before it is signed, and when it changes. */
const review = (
  { answers, ...own }: Pick<RecordFlow, 'id' | 'name' | 'path' | 'menu' | 'answers'>,
  source: string,
  projectOf: (applicant: Person, world: World) => FlowInstance,
): RecordFlow => ({
  ...own,
  key: 'contractapproval',
  keyField: 'w_FORM_CONTRACT_ID',
  keyed: true,
  ownSeeds: true,
  disableFlg: true,
  columns: [
    'payment_edit',
    'bidding',
    'sale_area',
    'service_area',
    'n_contract_num',
    'sign_last_time',
  ],
  governs: {
    payment_edit: ['wFormContractPaymentList'],
    sign_last_time: ['agree'],
  },
  nodes: filledLater({ n_contract_num: 'n_contract_num' }, [
    {
      ...PAGE_APPLICANT,
      editable: ['payment_edit', 'bidding', 'sale_area', 'service_area'],
      disableFlg: false,
    },
    approval(TECHNICAL, '技术服务部'),
    approval(COMMERCIAL, '商务部'),
    approval('总经理审批', '总经办', {
      actions: ['submit', 'js_back', 'sw_back', 'zf', 'close_project'],
      leads: { 4: TECHNICAL, 8: COMMERCIAL },
    }),
    ...SIGNING,
  ]),
  kept: (posted, world) => {
    const terms = 'wFormContractPaymentList';
    // Payment lines are part of the result only if the post has them as an array. An empty array
    // is therefore kept as an empty list, while a post without the member says nothing about the
    // lines.
    return {
      ...pick(posted, TYPED),
      ...(Array.isArray(posted[terms]) && {
        [terms]: numbered(linesOf(posted, terms), terms, world),
      }),
    };
  },
  complaint,
  // The pid goes out under two spellings, the one of `keyField` and a lower-case one. The payment
  // sum is worked out for each reply from the lines as they are now, so it cannot lag behind them.
  reply: ({ instance: { content, pid } }) => ({
    forms: {
      ...content.form,
      w_FORM_CONTRACT_ID: pid,
      w_form_contract_id: pid,
      wFormContractPaymentListSum: cents(
        total(content.form, 'wFormContractPaymentList', 'pay_money'),
      ),
    },
  }),
  answers: {
    /** Which form shows the flow behind the contract. */
    getViewProjectUrl: ({ world: { flows }, query }) => {
      const flow = flows.instances.get(toId(query['w_flow_instance_id']));
      if (!flow) throw new Refusal('找不到项目流程');
      return { result: 1, w_flow_definite_id: flow.definition.id };
    },
    ...answers,
  },
  blank: (applicant, world) => reviewRecord(projectOf(applicant, world), source, world),
  subject: ({ n_contract_name, contract_money }) => [n_contract_name, yuan(contract_money)],
  // Year and id are joined without a separator: in 2030 an id of 5012 gives HT20305012.
  settled: (_form, day, { nextId }) => ({
    n_contract_num: `HT${now().getFullYear()}${nextId()}`,
    sign_last_time: day(12),
    agree: '2',
  }),
  examples: () => [{ form: { bidding: 'N' } }],
});

/**
 * The answers given here are spread after the shared `getViewProjectUrl`, so one of the same name
 * would replace it.
 */
export const contractReview = review(
  {
    id: 18,
    name: '合同审批流程',
    path: 'contractreview',
    menu: '项目流程',
    answers: { showConappBeforeLay: preApplicationOf },
  },
  'chenge_from_id',
  approvedProject,
);

/** Started at a desk. */
export const changeReview = review(
  { id: 58, name: '合同变更审批流程', path: 'contractreviewbg' },
  'chenge_reason',
  (applicant, world) => approvedFlow(world, projectChange, applicant),
);
