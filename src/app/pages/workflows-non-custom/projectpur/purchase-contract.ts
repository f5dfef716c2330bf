import { PurchaseLists } from '../../../forms/deals/contract-entries';
import { RecordRow } from '../../../forms/record-rows';
import { PARAGRAPH, code, day, money } from '../../../forms/shown-rows';
import { ProjectList, ProjectLine, ProjectSum } from '../../../forms/project/project-record';

type Id = number | string;
type Amount = number | string | null;

/** A contract with a supplier. Some members mean something else in a contract review. */
export interface PurchaseContract
  extends
    PurchaseLists,
    Omit<Partial<Record<ProjectList, ProjectLine[]>>, keyof PurchaseLists>,
    Partial<Record<ProjectSum, Amount>> {
  w_FORM_CONTRACT_ID?: Id;
  /** The purchase request that it fulfils: its flow, its title and its node. */
  request_no?: Id;
  request_no_name?: string;
  request_no_noteoper_id?: Id;
  customer_code?: string;
  customer_name?: string;
  n_contract_name?: string;
  /** The kind of purchase. */
  promise_instruction?: string;
  final_customer_address?: string;
  is_new_bpartner?: string;
  price_type?: string;
  projectcontext?: string;
  business_division_name?: string;
  /** Who signs: "0" the head office, "1" a branch. */
  contract_subscriber?: string;
  renewalinfo?: string;
  contract_money?: Amount;
  contract_budget?: Amount;
  sign_time?: string;
  start_date?: string;
  end_date?: string;
  /** The type of invoice. */
  contract_clean_money?: Id;
  content?: string;
  other_illustration?: string;
  service_sten_require?: string;
  budget_year?: string;
  n_contract_num?: Id;
  /** When the signed contract came back. */
  sign_last_time?: string;
}

type Rows = RecordRow<PurchaseContract>[];

/** What is bought from whom, down to the contract's dates. */
export const HEADER: Rows = [
  ['供应商编码', 'customer_code'],
  ['供应商名称', 'customer_name'],
  ['合同名称', 'n_contract_name'],
  ['采购合同类型', 'promise_instruction'],
  code('预算类型', 'budget_type', { 0: '项目成本', 1: '销售成本' }),
  ['交付地址', 'final_customer_address'],
  code('是否新供应商', 'is_new_bpartner', { Y: '是', N: '否' }),
  code('合同价格类型', 'price_type', { 1: '固定价格', 2: '可变价格' }),
  ['项目背景说明', 'projectcontext'],
  ['所属事业部', 'business_division_name'],
  code('合同签署情况', 'contract_subscriber', { 0: '总公司签', 1: '分公司签署' }),
  code('项目续签描述', 'renewalinfo', { 1: '新签项目', 2: '续签项目' }),
  money('合同金额', 'contract_money'),
  money('合同预算', 'contract_budget'),
  day('合同预签订日期', 'sign_time'),
  day('合同起始日期', 'start_date'),
  day('合同终止日期', 'end_date'),
];

/** Below the type of invoice. */
export const TERMS: Rows = [
  ['合同内容以及条款', 'content', PARAGRAPH],
  ['其他说明', 'other_illustration', PARAGRAPH],
  ['服务开始要求原因', 'service_sten_require', PARAGRAPH],
  ['预算年份', 'budget_year', { when: ({ budget_year }) => budget_year }],
];
