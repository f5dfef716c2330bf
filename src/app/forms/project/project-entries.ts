import { MEMBERS } from '../deals/contract-entries';
import { FormEntry, cards } from '../deals/form-entries';
import type { ProjectFormPage } from './project-form-page';
import { ProjectRecord, ProjectSum } from './project-record';

/** What stands behind an entry of a project's form. */
export type ProjectEntry = FormEntry<ProjectRecord, ProjectFormPage>;

const amount = (member: ProjectSum): ProjectEntry['sums'] => [['金额：', member]];

/** `marks` is `{ isChange }` in a project's change, and nothing elsewhere. */
export const PROJECT_LISTS = {
  approvals: {
    label: '审批信息',
    list: 'wFormLocationcodeList',
    mark: 'b_spxx',
    page: 'ContractLocationcodePage',
    inputs: ({ marks }, { wFormLocationcodeList }) => ({
      projectList: wFormLocationcodeList,
      ...marks,
    }),
  },
  discounts: {
    label: '折扣信息',
    list: 'wFormLocationcodeList',
    view: 'contract_zk',
    sums: [
      ['合同金额：', 'wFormLocationcodeListSum'],
      ['合同净额：', 'wFormLocationcodeListSumRebatePrice'],
    ],
    mark: 'b_zk',
    page: 'ContractProjectPage',
    // Without a `listPrice` the page shows list prices, so that it goes along only where the record has one.
    inputs: ({ rightMaps, marks }, { wFormLocationcodeList, listPrice }) => ({
      projectList: wFormLocationcodeList,
      ...rightMaps,
      ...(listPrice !== undefined && { listPrice }),
      ...marks,
    }),
  },
  collection: {
    label: '合同付款方式(销售填写)',
    list: 'wFormContractPaymentList',
    fills: 'payment_edit',
    view: 'contract_pay',
    sums: amount('wFormContractPaymentListSum'),
    mark: 'payment_list',
    page: 'ContractPaymentPage',
    inputs: ({ rightMaps, marks }, { wFormContractPaymentList }) => ({
      projectList: wFormContractPaymentList,
      ...rightMaps,
      ...marks,
    }),
  },
  costs: {
    label: '项目成本计算(销售填写)',
    sums: amount('contractCostSaleListSum'),
    mark: 'contract_cost',
    ...cards('FORM_3_0', 'contractCostSaleList', ({ marks }) => marks),
  },
  salesCosts: {
    label: '销售成本明细相关(销售填写)',
    view: 'sale_cost',
    sums: amount('wFormContractSaleCostListSum'),
    mark: 'contract_sale_cost',
    ...cards('FORM_4_0', 'wFormContractSaleCostList', ({ rightMaps, marks }) => ({
      ...rightMaps,
      ...marks,
    })),
  },
  suggestedBudget: {
    label: '事业部成本预算（销售建议）',
    sums: amount('wFormContractBudgetListSum'),
    ...cards('FORM_14_0', 'wFormContractBudgetList'),
  },
  budgetEditor: {
    label: '事业部成本预算（事业部填写 ）',
    edit: 'dept_list',
    sums: amount('contractCostDeptListSum'),
    always: true,
    page: 'projectCostdeptPage',
    inputs: (_page, forms) => ({ forms }),
    saved: (page) => page.prepareUpdateDept(),
  },
  budget: {
    label: '事业部成本预算（事业部填写 ）',
    locked: 'dept_list',
    sums: amount('contractCostDeptListSum'),
    ...cards('FORM_15_0', 'contractCostDeptList'),
  },
  services: {
    label: '服务业绩确认(销售填写)(明细表)',
    view: 'contract_service',
    ...cards('FORM_5_1', 'wFormLocationcodeList'),
  },
  shareEditor: {
    label: '服务业绩分摊',
    list: 'wFormContractSaleList',
    fills: 'contract_sale',
    view: 'contract_sale',
    edit: 'contract_sale',
    page: 'projectSalePage',
    inputs: (_page, forms) => ({ forms }),
    saved: (page) => page.prepareUpdateSale(),
  },
  shares: {
    label: '服务业绩分摊（销售填写）',
    view: 'contract_sale',
    locked: 'contract_sale',
    ...cards('FORM_6_1', 'wFormContractSaleList'),
  },
  members: MEMBERS,
} satisfies Record<string, ProjectEntry>;

export const ENTRIES: ProjectEntry[] = Object.values(PROJECT_LISTS);

/** A cancellation has its own word for the collection terms. */
const CANCEL_LISTS = {
  ...PROJECT_LISTS,
  collection: { ...PROJECT_LISTS.collection, label: '合同收款信息(销售填写)' },
};
export const CANCEL_ENTRIES: ProjectEntry[] = Object.values(CANCEL_LISTS).map((entry) => ({
  ...entry,
  red: true,
}));

const { discounts: _prices, ...others } = CANCEL_LISTS;

/** A special approval ends with what it grants: each service with the list of its devices. */
export const SPECIAL_ENTRIES: ProjectEntry[] = [
  ...Object.values(others),
  { label: '折扣信息', ...cards('FORM_1_0', 'wFormLocationcodeList') },
];
