import { MEMBERS } from '../deals/contract-entries';
import { FormEntry, cards } from '../deals/form-entries';
import type { ProjectFormPage } from './project-form-page';
import { ProjectRecord, ProjectSum } from './project-record';

/** What stands behind an entry of a project's form. */
export type ProjectEntry = FormEntry<ProjectRecord, ProjectFormPage>;

const amount = (member: ProjectSum): ProjectEntry['sums'] => [['金额：', member]];

/** `marks` is `{ isChange }` in a project's change, and nothing elsewhere. */
export const ENTRIES: ProjectEntry[] = [
  {
    label: '审批信息',
    list: 'wFormLocationcodeList',
    mark: 'b_spxx',
    page: 'ContractLocationcodePage',
    inputs: ({ marks }, { wFormLocationcodeList }) => ({
      projectList: wFormLocationcodeList,
      ...marks,
    }),
  },
  {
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
  {
    label: '合同付款方式(销售填写)',
    list: 'wFormContractPaymentList',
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
  {
    label: '项目成本计算(销售填写)',
    sums: amount('contractCostSaleListSum'),
    mark: 'contract_cost',
    ...cards('FORM_3_0', 'contractCostSaleList', ({ marks }) => marks),
  },
  {
    label: '销售成本明细相关(销售填写)',
    view: 'sale_cost',
    sums: amount('wFormContractSaleCostListSum'),
    mark: 'contract_sale_cost',
    ...cards('FORM_4_0', 'wFormContractSaleCostList', ({ rightMaps, marks }) => ({
      ...rightMaps,
      ...marks,
    })),
  },
  {
    label: '事业部成本预算（销售建议）',
    sums: amount('wFormContractBudgetListSum'),
    ...cards('FORM_14_0', 'wFormContractBudgetList'),
  },
  {
    label: '事业部成本预算（事业部填写 ）',
    edit: 'dept_list',
    sums: amount('contractCostDeptListSum'),
    always: true,
    page: 'projectCostdeptPage',
    inputs: (_page, forms) => ({ forms }),
    saved: (page) => page.prepareUpdateDept(),
  },
  {
    label: '事业部成本预算（事业部填写 ）',
    locked: 'dept_list',
    sums: amount('contractCostDeptListSum'),
    ...cards('FORM_15_0', 'contractCostDeptList'),
  },
  {
    label: '服务业绩确认(销售填写)(明细表)',
    view: 'contract_service',
    ...cards('FORM_5_1', 'wFormLocationcodeList'),
  },
  {
    label: '服务业绩分摊',
    list: 'wFormContractSaleList',
    view: 'contract_sale',
    edit: 'contract_sale',
    page: 'projectSalePage',
    inputs: (_page, forms) => ({ forms }),
    saved: (page) => page.prepareUpdateSale(),
  },
  {
    label: '服务业绩分摊（销售填写）',
    view: 'contract_sale',
    locked: 'contract_sale',
    ...cards('FORM_6_1', 'wFormContractSaleList'),
  },
  MEMBERS,
];

/** A cancellation has its own word for the collection terms. */
export const CANCEL_ENTRIES = ENTRIES.map((entry) =>
  entry.page === 'ContractPaymentPage' ? { ...entry, label: '合同收款信息(销售填写)' } : entry,
);

/** A special approval ends with what it grants: each service with the list of its devices. */
export const SPECIAL_ENTRIES: ProjectEntry[] = [
  ...CANCEL_ENTRIES.filter(({ page }) => page !== 'ContractProjectPage'),
  { label: '折扣信息', ...cards('FORM_1_0', 'wFormLocationcodeList') },
];
