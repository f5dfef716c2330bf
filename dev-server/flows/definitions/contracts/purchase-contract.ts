/*
 * Turns an order from an approved purchase request into a contract with its supplier. nextOrder
 * finds the order, contractRecord derives nearly the whole form from it, and kept lets only a few
 * typed fields through afterwards. The signing nodes then demand a contract number and a return
 * date, and on approval book enters the contract with the projects it buys for. An order counts as
 * used once a contract lists its cno, which is what moves the next contract on to another order.
 */
import { COST_TYPES } from '../../../company/projects';
import { isSubsidiary } from '../../../company/units';
import { amount, cents, yuan } from '../../../money';
import { choices, named, textOf } from '../../../options';
import { dayText, daysAfter, now } from '../../../time';
import type { Person } from '../../../types';
import type { World } from '../../../world';
import type { Fields, RecordFlow } from '../../definition';
import { latest, type FlowInstance } from '../../flow';
import { approvedFlow } from '../../start';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';
import { linesOf, pick } from '../projects/shared';
import { firstMissing } from './missing';
import { comparison, orderLines, ordersOf, type Order } from './orders';
import { PARTS_LISTS } from './parts-contracts';
import { purchaseRequest } from './purchase-request';
import { NUMBERING, RETURN, SIGNING } from './signing';

const INVOICES = choices(['增值税专用发票13%', '增值税专用发票6%', '增值税普通发票', '收据'], 1);

/**
 * Contracts count in any state, so one that is still being approved already takes its order. The
 * link is the cno in the contract's document lines; contractRecord has to go on writing it there,
 * or the same order would be offered again.
 */
const isOrdered = ({ cno }: Order, { flows }: World): boolean =>
  [...flows.instances.values()].some(
    ({ definition, content }) =>
      definition === purchaseContract &&
      linesOf(content.form, 'wFormContractinfoDocList').some((line) => line['cno'] === cno),
  );

/** An order of the newest approved request that has no contract yet. */
const nextOrder = (applicant: Person, world: World): Order => {
  // The same test picks the request and then the order within it. The "!" below rests on this: a
  // request that passed the test has at least one free order.
  const isFree = (order: Order) => !isOrdered(order, world);
  const request = approvedFlow(world, purchaseRequest, applicant, (flow) =>
    ordersOf(flow).some(isFree),
  );
  return ordersOf(request).find(isFree)!;
};

/** What is agreed with every supplier. */
export const USUAL: Fields = {
  promise_instruction: '项目采购',
  is_new_bpartner: 'N',
  price_type: '1',
  renewalinfo: '1',
  content: '到货验收后三十日内付款七成，终验后付清。',
  other_illustration: '无',
  service_sten_require: '客户要求在合同签订前备货',
};

function contractRecord(applicant: Person, world: World): Fields {
  const { company, nextId } = world;
  const { cno, request, supplier, lines, money } = nextOrder(applicant, world);
  const day = (days: number) => dayText(daysAfter(now(), days));
  const project = company.project(request.content.form['projectNum'])!;
  // The part is a fraction of the order's money: for 10000, the calls below give 7000 after 45
  // days and 3000 after 120. The parts must add up to 1, because the list's sum is set to the full
  // money and not added up from the instalments.
  const instalment = (days: number, part: number, pay_requirement_name: string) => ({
    w_form_contract_payment_id: nextId(),
    pay_time: day(days),
    postpone_day: 30,
    pay_money: cents(amount(money).times(part)),
    pay_requirement_name,
    pay_remake: '',
  });
  // USUAL is spread first, so a field named again below would win over it. The budget is set 4%
  // above the price, 10400 for an order of 10000. Fields left as empty strings wait for the
  // applicant or a later node.
  return {
    ...USUAL,
    request_no: request.id,
    request_no_name: `${request.applicant.name} ${purchaseRequest.name} ${project.num}`,
    request_no_noteoper_id: latest(request).id,
    customer_code: `GYS${company.suppliers.find(({ name }) => name === supplier)?.id ?? ''}`,
    customer_name: supplier,
    n_contract_name: `${project.customer.short}${String(lines[0]['productName'])}采购合同`,
    budget_type: COST_TYPES[0].value,
    receive_type: '1',
    final_customer_address: company.customers.find(({ id }) => id === project.customer.id)?.address,
    projectcontext: request.content.form['reason'],
    business_division_name: applicant.division_name,
    contract_subscriber: isSubsidiary(applicant) ? '1' : '0',
    contract_money: money,
    contract_budget: cents(amount(money).times(1.04)),
    sign_time: day(10),
    start_date: day(15),
    end_date: day(380),
    contract_clean_money: '',
    budget_year: '',
    is_bjcg: '',
    n_contract_num: '',
    sign_last_time: '',
    isOne: 0,
    lcIds: project.num,
    wFormContractinfoDocList: [
      {
        cno,
        net_no: `DS${cno.slice(3)}`,
        project_num: project.num,
        sign_last_time: project.from,
        call_id: '',
        doc_price: money,
        remark: '',
        c_name: project.customer.name,
        p_name: project.name,
      },
    ],
    wFormContractinfoDocListSum: money,
    wFormContractPaymentPurList: [
      instalment(45, 0.7, '到货验收后'),
      instalment(120, 0.3, '终验后'),
    ],
    wFormContractPaymentPurListSum: money,
    wFormProjectMemberList: [applicant, ...company.people.of('项目部')].map((person) => ({
      h_people_name: person.name,
      phonenumber: person.mobilephone,
      project_role_name: person.positionname,
      description: '',
    })),
  };
}

/**
 * Only these fields are taken from what a page posts. Supplier, money and lines sent along are
 * dropped, so they can't drift from the order they came from.
 */
const TYPED = ['contract_clean_money', 'n_contract_num', 'sign_last_time'];

/** An approved contract stands in the books of each project that it buys for. */
function book({ id, entries, content: { form } }: FlowInstance, { company }: World): void {
  // Spare parts are not bought for a project; their contracts are reported through PARTS_LISTS
  // instead.
  if (form['is_bjcg']) return;
  const name = String(form['customer_name']);
  // The form holds the supplier's name and no plain id, so the name is the key. If it matches
  // nobody, the entry below carries the bare name with empty bank details.
  const supplier = company.suppliers.find((one) => one.name === name);
  // Each line books its own doc_price, not the contract's total, so a contract over two projects
  // is divided between them. A project number that is not found is passed over, and unshift puts
  // the newest contract first.
  for (const { project_num, doc_price } of linesOf(form, 'wFormContractinfoDocList'))
    company.project(project_num)?.contracts.unshift({
      flow: id,
      num: String(form['n_contract_num']),
      name: String(form['n_contract_name']),
      date: entries[0].accepted.slice(0, 10),
      costType: textOf(COST_TYPES, form['budget_type']),
      money: amount(doc_price),
      note: String(form['projectcontext']),
      supplier: supplier ?? { id: '', name, bank: '', account: '' },
    });
}

/** Signs with a supplier what a request has chosen. */
export const purchaseContract: RecordFlow = {
  id: 44,
  key: 'contractpur',
  name: '采购合同审批流程',
  menu: '采购流程',
  path: 'contractpur',
  keyField: 'w_FORM_CONTRACT_ID',
  keyed: true,
  ownSeeds: true,
  disableFlg: true,
  columns: ['contract_clean_money', 'n_contract_num', 'sign_last_time', 'is_bjcg', 'dept_list'],
  // What buys spare parts shows other figures.
  nodes: filledLater(
    { n_contract_num: 'n_contract_num', sign_last_time: 'sign_last_time', is_bjcg: 'is_bjcg' },
    [
      {
        ...PAGE_APPLICANT,
        editable: ['contract_clean_money'],
        disableFlg: false,
      },
      approval('总经理审批', '总经办', { actions: ['submit', 'back', 'zf', 'close_project'] }),
      ...SIGNING,
    ],
  ),
  blank: contractRecord,
  kept: (posted) => pick(posted, TYPED),
  // Spreading false adds nothing, so at nodes other than the two signing ones the list of required
  // fields is empty and there is no complaint.
  complaint: (form, { node }) =>
    firstMissing([form], {
      ...(node.name === NUMBERING && { n_contract_num: '请生成合同号!' }),
      ...(node.name === RETURN && { sign_last_time: '请输入合同拿回日期!' }),
    }),
  approved: book,
  answers: {
    ...PARTS_LISTS,
    getContractPurDocLines: orderLines,
    queryEnquiryCompareList: comparison,
    // Here the options are the kinds of invoice: contract_clean_money holds a choice, not a sum.
    contract_clean_moneyOptions: () => named(INVOICES),
    getAUTO_N_CONTRACT_NUM: ({ world, query }) => [
      `${query['isKG'] === '1' ? 'FCG' : 'CG'}${now().getFullYear()}${world.nextId()}`,
    ],
  },
  subject: ({ n_contract_name, contract_money }) => [n_contract_name, yuan(contract_money)],
  // Supplies what the two signing nodes would have had typed in, with the number built like the CG
  // ones above.
  settled: (_form, day, { nextId }) => ({
    n_contract_num: `CG${now().getFullYear()}${nextId()}`,
    sign_last_time: day(12),
  }),
  examples: () => [{ form: { contract_clean_money: '1' } }],
};
