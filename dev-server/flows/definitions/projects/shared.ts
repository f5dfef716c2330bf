import { page } from '../../../paging';
import { amount, cents, sum } from '../../../money';
import { named, textOf } from '../../../options';
import { recordsIn } from '../../../records';
import { Refusal } from '../../../refusal';
import { now } from '../../../time';
import type { World } from '../../../world';
import { isHidden, type Fields, type FlowCall, type RecordFlow } from '../../definition';
import type { FlowInstance, FlowView } from '../../flow';
import { BUSINESS_UNITS, COST_DESCRIPTIONS, SALE_AREAS, SERVICE_AREAS } from './record';

type List = 'wFormContractPaymentList' | 'wFormContractSaleList' | 'contractCostDeptList';

/** The lists that are filled in on the way: what tells their lines apart, and what names their record. */
const LISTS: Record<List, { id: string; key: string }> = {
  wFormContractPaymentList: { id: 'w_form_contract_payment_id', key: 'w_form_contract_id' },
  wFormContractSaleList: { id: 'w_form_contract_sale_id', key: 'w_form_contract_id' },
  contractCostDeptList: { id: 'w_form_contract_cost_id', key: 'w_rorm_contract_id' },
};

/** What else can be changed on a phone; all other members stay as the desk has them. */
const TYPED = [
  'sale_area',
  'service_area',
  'n_contractinfo_code',
  'n_contract_num',
  'customer_code',
  'customer_code_id',
  'customer_name',
  'choose_cancel',
  'newProjectId',
  'newProjectName',
];

export const linesOf = (form: Fields, list: string) => recordsIn(form[list]);

/** Those of some members that a posted record has. */
export const pick = (posted: Fields, members: string[]): Fields =>
  Object.fromEntries(
    members.filter((member) => member in posted).map((member) => [member, posted[member]]),
  );

export const total = (form: Fields, list: string, member = 'money') =>
  sum(linesOf(form, list).map((line) => line[member]));

/** What the customer is to pay may not come to more than the contract. */
export const termsComplaint = (form: Fields): string | undefined => {
  if (!linesOf(form, 'wFormContractPaymentList').length) return '请填写合同付款方式';
  const terms = total(form, 'wFormContractPaymentList', 'pay_money');
  return terms.gt(amount(form['contract_money'])) ? '收款金额合计不能超过合同金额' : undefined;
};

/** New lines get their ids when they are first stored; whose they are is only told when they are shown. */
export function numbered(lines: Fields[], list: List, world: World): Fields[] {
  const { id, key } = LISTS[list];
  return lines.map(({ [key]: _record, ...line }) => ({
    ...line,
    [id]: line[id] || world.nextId(),
  }));
}

/** Of the services, only the rate that the sales manager grants is ever typed. */
function ratedServices(posted: Fields, world: World): Fields[] | undefined {
  const held = world.flows.under(posted['w_FORM_CONTRACT_ID'])?.content.form;
  const rates = posted['wFormLocationcodeList'];
  if (!held || !Array.isArray(rates)) return undefined;
  return linesOf(held, 'wFormLocationcodeList').map((line) => {
    const id = line['w_form_locationcode_id'];
    const typed = recordsIn(rates).find((one) => one['w_form_locationcode_id'] === id);
    return { ...line, sales_manager_cost: typed?.['sales_manager_cost'] ?? '' };
  });
}

function kept(posted: Fields, world: World): Fields {
  const lists = (Object.keys(LISTS) as List[])
    .filter((list) => Array.isArray(posted[list]))
    .map((list) => [list, numbered(linesOf(posted, list), list, world)]);
  const services = ratedServices(posted, world);
  const customer = world.company.customers.find(({ code }) => code === posted['customer_code']);
  return {
    ...pick(posted, TYPED),
    // A code may have been typed: it alone counts.
    ...(customer && { customer_code_id: customer.id, customer_name: customer.short }),
    ...Object.fromEntries(lists),
    ...(services && { wFormLocationcodeList: services }),
  };
}

/** The divisions' budget with the names of its codes. */
const budgetShown = (lines: Fields[], form: Fields): Fields[] =>
  lines.map((line) => ({
    ...line,
    cost_description_name: textOf(COST_DESCRIPTIONS, line['cost_description']),
    service_category_name: linesOf(form, 'wFormLocationcodeList').find(
      ({ service_category }) => service_category === String(line['service_category']),
    )?.['service_category_name'],
  }));

const sharesShown = (lines: Fields[], form: Fields): Fields[] =>
  lines.map((line) => ({
    ...line,
    share_money_real: cents(
      amount(form['contract_money']).times(amount(line['share_per'])).div(100),
    ),
  }));

/** One of the lists that are filled in on the way, as the forms read it. */
function listShown({ content: { form }, pid }: FlowInstance, list: List): Fields[] {
  const lines = linesOf(form, list).map((line) => ({ ...line, [LISTS[list].key]: pid }));
  if (list === 'contractCostDeptList') return budgetShown(lines, form);
  return list === 'wFormContractSaleList' ? sharesShown(lines, form) : lines;
}

/** The record as the forms read it: with its key under both names, its sums and the texts of its codes. */
function shown({ instance, node }: FlowView): Fields {
  const { content, pid } = instance;
  const { form } = content;
  const num = form['n_contractinfo_code'];
  const money = (list: string, member?: string) => cents(total(form, list, member));
  return {
    ...form,
    w_FORM_CONTRACT_ID: pid || '',
    w_form_contract_id: pid || '',
    wFormLocationcodeList: linesOf(form, 'wFormLocationcodeList').map((line, index) => ({
      ...line,
      w_form_contract_id: pid,
      project_num: num ? `${num}-${index + 1}` : '',
    })),
    contractCostSaleList: budgetShown(linesOf(form, 'contractCostSaleList'), form),
    ...Object.fromEntries(
      (Object.keys(LISTS) as List[]).map((list) => [list, listShown(instance, list)]),
    ),
    wFormLocationcodeListSum: money('wFormLocationcodeList', 'project_money'),
    wFormLocationcodeListSumRebatePrice: money('wFormLocationcodeList', 'rebate_price'),
    wFormContractPaymentListSum: money('wFormContractPaymentList', 'pay_money'),
    contractCostSaleListSum: money('contractCostSaleList'),
    wFormContractSaleCostListSum: money('wFormContractSaleCostList'),
    wFormContractBudgetListSum: money('wFormContractBudgetList'),
    contractCostDeptListSum: money('contractCostDeptList'),
    // Whoever may see the rates is shown cost prices.
    ...(!isHidden(node, 'sales_manager_cost', form) && { listPrice: false }),
  };
}

/** What all flows of projects have in common. */
export const PROJECT: Pick<
  RecordFlow,
  'keyField' | 'keyed' | 'disableFlg' | 'columns' | 'governs' | 'kept' | 'reply' | 'ownSeeds'
> = {
  keyField: 'w_FORM_CONTRACT_ID',
  keyed: true,
  disableFlg: true,
  ownSeeds: true,
  columns: [
    'n_contractinfo_code',
    'n_contract_num',
    'customer_code',
    'contract_money',
    'contract_clean_money',
    'contract_zk',
    'contract_pay',
    'payment_edit',
    'sale_cost',
    'dept_list',
    'dept_budget',
    'contract_service',
    'contract_sale',
    'sales_manager_cost',
    'final_cost',
    'choose_cancel',
  ],
  governs: {
    customer_code: ['customer_code_id', 'customer_name'],
    payment_edit: ['wFormContractPaymentList'],
    dept_list: ['contractCostDeptList'],
    contract_sale: ['wFormContractSaleList'],
    sales_manager_cost: ['wFormLocationcodeList'],
    choose_cancel: ['newProjectId', 'newProjectName'],
  },
  kept,
  reply: (view) => ({ forms: shown(view) }),
};

/** Stores a list at once, without its form. Its lines name the record; an empty one goes with the next save. */
const store =
  (list: List, column: string) =>
  ({ world, account, body }: FlowCall) => {
    if (!Array.isArray(body)) throw new Refusal('提交的内容不完整');
    const lines = recordsIn(body);
    if (!lines.length) return { result: 1, list: [] };
    const flow = world.flows.openedFor(account.person, lines[0][LISTS[list].key], column);
    const { content } = flow;
    const form = { ...content.form, [list]: numbered(lines, list, world) };
    flow.content = { ...content, form };
    return { result: 1, message: '保存成功', list: listShown(flow, list) };
  };

/** The addresses that all forms of projects share. */
export const SERVICES: RecordFlow['answers'] = {
  sale_areaOptions: () => named(SALE_AREAS),
  service_areaOptions: () => named(SERVICE_AREAS),
  queryBu_name_20180328: () => named(BUSINESS_UNITS),
  cost_descriptionOptions: () => named(COST_DESCRIPTIONS),
  getMaxN_CONTRACTINFO_CODE: ({ world }) => [world.company.newProjectNum()],
  getAUTO_N_CONTRACT_NUM: ({ world, query }) => [
    `${query['isKG'] === '1' ? 'FHT' : 'HT'}${now().getFullYear()}${world.nextId()}`,
  ],
  queryCustomer: ({ world: { company }, query }) =>
    page(
      company.customers.filter(({ short, name }) =>
        `${short} ${name}`.includes((query['name'] ?? '').trim()),
      ),
      query,
    ).rows.map(({ id, code, short, name, grade, industry, address }) => ({
      c_bpartner_id: id,
      c_bpartnercode: code,
      name: short,
      name2: name,
      str_customerrate: grade,
      str_c_industrycode_id: industry,
      str1_avenue: address,
    })),
  savePaymentList: store('wFormContractPaymentList', 'payment_edit'),
  saveCostDeptList: store('contractCostDeptList', 'dept_list'),
  saveSaleList: store('wFormContractSaleList', 'contract_sale'),
};
