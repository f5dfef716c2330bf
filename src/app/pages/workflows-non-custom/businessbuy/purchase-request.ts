type Id = number | string;
type Amount = number | string | null;

/** What is bought, whoever says so. */
interface Wanted {
  productModel?: string;
  productName?: string;
  detailedConfig?: string;
  univalence?: Amount;
  qty?: Amount;
  total?: Amount;
  /** The supplier. */
  brand?: string;
  contactInfo?: string;
  accountPeriod?: string;
  qualityAssurance?: string;
}

/** A line as the applicant wants it; product people say which product of the master it is. */
export interface RequestLine extends Wanted {
  paymentPercentage?: string;
  pn?: string;
  productId?: Id;
}

/** A line as it will be ordered. */
export type OrderLine = Wanted;

export interface PurchaseRequest {
  wFormBusinessbuyId?: Id;
  type?: string;
  projectNum?: string;
  /** The code under which the project's figures are found. */
  contractId?: Id;
  sumTotal?: Amount;
  /** -1 when nobody was asked for a price. */
  enquiryId?: Id;
  reason?: string;
  advice?: string;
  /** "Y": the goods are requisitioned for a warehouse. */
  generateRequisitions?: string;
  mWarehouseId?: Id;
  wFormBusinessbuyDeList?: RequestLine[];
  wFormBusinessbuyPurList?: OrderLine[];
}

/** A contract that was made of the request. */
export type LinkedContract = {
  project_num: string;
  n_contract_num: string;
  money: Amount;
  w_flow_instance_id: Id;
};
