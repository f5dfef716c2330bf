import { PurchaseLists } from '../../../forms/deals/contract-entries';
import { RecordRow } from '../../../forms/record-rows';
import { PARAGRAPH, code, day, money } from '../../../forms/shown-rows';
import { linesOf } from '../../../models/lines';

type Id = number | string;
type Amount = number | string | null;

/** When the customer pays. */
export interface CollectionTerm {
  w_form_contract_payment_id: Id;
  pay_time?: string;
  pay_money?: Amount;
  /** The record that it belongs to. */
  w_form_contract_id?: Id;
  ad_client_id?: Id;
  ad_org_id?: Id;
}

/** A contract with a customer, before it is signed. Some members mean something else in a purchase contract. */
export interface ReviewedContract extends PurchaseLists {
  /** Its key, twice. */
  w_FORM_CONTRACT_ID?: Id;
  w_form_contract_id?: Id;
  ad_client_id?: Id;
  ad_org_id?: Id;
  n_contractinfo_code?: string;
  /** The flow of the project behind it: of a review, and of a change review. */
  chenge_from_id?: Id;
  chenge_reason?: Id;
  /** The application that came before the contract. */
  applyTitle?: string;
  wform_contract_apply_id?: Id;
  n_contract_name?: string;
  final_customer_address?: string;
  sale_area?: Id;
  service_area?: Id;
  /** "Y" when the contract was won by a bid. */
  bidding?: string;
  contract_signatories_full_name?: string;
  contract_signatories_code?: string;
  contract_signatories_name?: string;
  final_customer_name?: string;
  projectcontext?: string;
  wFormLocationcodeList?: { business_division_name?: string }[];
  renewalinfo?: string;
  /** Who signs: "0" the head office, "1" a branch. */
  contract_subscriber?: string;
  iscontract?: string;
  nokav_name?: string;
  contract_money?: Amount;
  contract_clean_money?: Amount;
  issubcontract?: string;
  subcontract_name?: string;
  isendowment?: string;
  sign_time?: string;
  sign_last_time?: string;
  /** "1" the contract is new, "2" it has come back signed. */
  agree?: string;
  promise_instruction?: string;
  custom_receipt_name?: string;
  n_contract_num?: Id;
  wFormContractPaymentList?: CollectionTerm[];
  wFormContractPaymentListSum?: Amount;
}

type Rows = RecordRow<ReviewedContract>[];

/** Who signs and what it is worth. */
export const PARTIES: Rows = [
  ['合同签署方全称', 'contract_signatories_full_name'],
  ['最终用户全称', 'final_customer_name'],
  ['项目背景说明', 'projectcontext'],
  [
    '所属业务',
    ({ wFormLocationcodeList }) =>
      linesOf(wFormLocationcodeList)
        .map(({ business_division_name }) => business_division_name)
        .join('\n'),
  ],
  code('项目续签描述', 'renewalinfo', { 1: '新签项目', 2: '续签项目' }),
  code('合同签署情况', 'contract_subscriber', { 0: '总公司签', 1: '分公司签署' }),
  code('是否有合同', 'iscontract', { 0: '无合同', 1: '有合同' }),
  ['以何名义提供服务', 'nokav_name'],
  money('合同金额', 'contract_money'),
  money('合同净额', 'contract_clean_money'),
  code('是否转包', 'issubcontract', { 0: '否', 1: '是' }),
  [
    '转包商名称',
    'subcontract_name',
    { when: ({ issubcontract }) => String(issubcontract) === '1' },
  ],
  code('是否垫资', 'isendowment', { N: '否', Y: '是' }),
  day('合同预签订日期', 'sign_time'),
];

/** Below the date and the state of the signed contract. */
export const SIGNATORY: Rows = [
  ['特别承诺说明原因', 'promise_instruction', PARAGRAPH],
  ['合同签署方编码', 'contract_signatories_code'],
  ['合同签署方名称', 'contract_signatories_name'],
  ['合同交付物', 'custom_receipt_name', PARAGRAPH],
];
