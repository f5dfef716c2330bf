type Id = number | string;
type Amount = number | string | null;

/** A line of one of the project's lists, in the server's words. */
export type ProjectLine = Record<string, unknown>;

/** The lists of a project, each behind an entry of its form. */
export type ProjectList =
  /** The project's services: each with its division, its amounts and its discount. */
  | 'wFormLocationcodeList'
  | 'wFormContractPaymentList'
  | 'contractCostSaleList'
  | 'wFormContractSaleCostList'
  /** What sales suggests as the divisions' budget, and what they have made of it. */
  | 'wFormContractBudgetList'
  | 'contractCostDeptList'
  /** Who shares in the success, and how much. */
  | 'wFormContractSaleList'
  | 'wFormProjectMemberList';

/** What the server has added up. */
export type ProjectSum =
  | 'wFormLocationcodeListSum'
  | 'wFormLocationcodeListSumRebatePrice'
  | 'wFormContractPaymentListSum'
  | 'contractCostSaleListSum'
  | 'wFormContractSaleCostListSum'
  | 'wFormContractBudgetListSum'
  | 'contractCostDeptListSum';

export interface NumberChoice {
  value: string;
  name: string;
}

/** A customer who has signed with the company. */
export interface SignedCustomerRow {
  c_bpartner_id: Id;
  c_bpartnercode: string;
  /** As colleagues call it, and in full. */
  name: string;
  name2: string;
  str_customerrate: string;
  str_c_industrycode_id: string;
  str1_avenue: string;
}

/** What the list of them closes with. */
export type ChosenCustomer =
  { operation: 'cancel' } | { operation: 'select'; row: SignedCustomerRow };

/** The record of a project on its way through approval, change and cancellation. The server's own spelling. */
export interface ProjectRecord
  extends Partial<Record<ProjectList, ProjectLine[]>>, Partial<Record<ProjectSum, Amount>> {
  /** Its key, twice. */
  w_FORM_CONTRACT_ID?: Id;
  w_form_contract_id?: Id;

  funnel_id?: Id;
  funnel_name?: string;
  priceSummaryList?: { summary_id: Id }[];
  /** The special approval that it rests on. */
  tp_peoject_num?: string;
  n_contract_name?: string;
  final_customer_name?: string;
  final_customer_address?: string;
  sale_area?: Id;
  service_area?: Id;
  is_new_bpartner?: string;
  price_type?: string;
  projectcontext?: string;

  /** "1" a new project, "2" one that goes on from an earlier one, with which it is compared. */
  renewalinfo?: string;
  contract_oldinfo?: string;
  old_total?: Amount;
  new_total?: Amount;
  old_p_cost?: Amount;
  new_p_cost?: Amount;
  old_sale_cost?: Amount;
  new_sale_cost?: Amount;
  old_net_amount?: Amount;
  new_net_amount?: Amount;
  old_gp_str?: string;
  new_gp?: Amount;
  old_discount_off?: Amount;
  new_discount_off?: Amount;
  old_assets_info?: string;
  new_assets_info?: string;

  /** Who signs: "0" the head office, "1" a branch. */
  contract_subscriber?: string;
  iscontract?: string;
  contract_money?: Amount;
  contract_clean_money?: Amount;
  gp_value?: Amount;
  nokav_name?: string;
  issubcontract?: string;
  subcontract_name?: string;
  isendowment?: string;
  sign_time?: string;
  start_date?: string;
  end_date?: string;
  content?: string;
  other_illustration?: string;
  service_sten_require?: string;
  promise_instruction?: string;

  n_contractinfo_code?: Id;
  n_contract_num?: Id;
  customer_code?: string;
  customer_code_id?: Id;
  customer_name?: string;
  /** Numbers that were set aside for it. */
  n_contractinfo_code_options?: NumberChoice[];
  n_contract_num_options?: NumberChoice[];

  /** False shows cost prices among the discounts. */
  listPrice?: unknown;

  /** Of a change: the record that it started from, and that one's flow. Why it is changed, or cancelled. */
  chenge_from_id?: Id;
  w_flow_ins_id_from?: Id;
  change_type_name?: string;
  chenge_reason?: string;

  /** Of a cancellation: "1" ends the project, "2" moves it into another one. */
  choose_cancel?: string;
  newProjectId?: Id;
  newProjectName?: string;
}
