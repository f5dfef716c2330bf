import { FormEntry, cards } from './form-entries';

export const API_INVOICE_TYPES = '/api/v1/workflow/contractpur/contract_clean_moneyOptions';

type Lines = Record<string, unknown>[];
type Amount = number | string | null;

/** What forms of contracts tell of the purchases behind them. */
export interface PurchaseLists {
  /** Purchase orders, laid out by `isOne`. */
  wFormContractinfoDocList?: Lines;
  wFormContractinfoDocListSum?: Amount;
  isOne?: number | string;
  /** When the supplier is paid. */
  wFormContractPaymentPurList?: Lines;
  wFormContractPaymentPurListSum?: Amount;
  wFormProjectMemberList?: Lines;
  /** The codes of the orders' projects, in one text. */
  lcIds?: string;
  /** "0" project costs, "1" sales costs. */
  budget_type?: string;
  receive_type?: string;
}

const LAYOUTS: Record<string, 'FORM_13_1' | 'FORM_13_2'> = { 1: 'FORM_13_1', 2: 'FORM_13_2' };

export const ORDERS: FormEntry<PurchaseLists> = {
  label: '采购明细',
  list: 'wFormContractinfoDocList',
  sums: [['合同金额：', 'wFormContractinfoDocListSum']],
  page: 'projectCommonListPage',
  inputs: ({ templates }, { isOne, wFormContractinfoDocList }) => ({
    valueList: wFormContractinfoDocList,
    labelDefList: templates[LAYOUTS[String(isOne)] ?? 'FORM_13_0'],
  }),
};

export const PURCHASE_TERMS: FormEntry<PurchaseLists> = {
  label: '合同付款方式',
  sums: [['金额：', 'wFormContractPaymentPurListSum']],
  ...cards('FORM_2_1', 'wFormContractPaymentPurList'),
};

export const MEMBERS: FormEntry<Pick<PurchaseLists, 'wFormProjectMemberList'>> = {
  label: '项目人员相关',
  ...cards('FORM_7_0', 'wFormProjectMemberList'),
};

/** The projects whose figures count: without orders there are none. */
export const projectCodes = ({ wFormContractinfoDocList, lcIds }: PurchaseLists) =>
  wFormContractinfoDocList?.length ? (lcIds ?? '') : '';
