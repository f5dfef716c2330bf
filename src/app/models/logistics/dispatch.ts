import { Code } from '../codes';

/** A dispatch order: the plan of what leaves the house for a document. */
export interface OutPlan {
  n_outplan_id: Code;
  name?: string;
  doc_type?: Code;
  n_document_id: Code;
  n_document_name?: string;
  ad_org_id: Code;
  ad_org_name?: string;
  /** 0 draft, 1 submitted, 2 approved, 3 approved and all gone, 4 returned. */
  status: Code;
  description?: string;
  requestedby_name?: string;
  requested?: string;
  reviewedby_name?: string;
  reviewed?: string;
  reviewresult?: string;
  createdby_name?: string;
  created?: string;
}

/** What only the order's own page reads. */
export interface OutPlanDetail extends OutPlan {
  /** The applicant's id. */
  requestedby?: Code;
  received_address?: string;
  receivedby?: string;
  received_tel?: string;
}

export interface OutPlanLine {
  n_outplan_line_id: Code;
  n_outplan_id: Code;
  n_document_line_id: Code;
  product_name?: string;
  no?: string;
  sn?: string;
  warehouse?: string;
  locator?: string;
  qty?: Code;
  /** "5" is a cancelled one, with or without blanks. */
  status?: Code;
  /** 1 from the stock, 2 to be bought, 3 bought and here, 4 exchanged and here. */
  type?: Code;
  product_des?: string;
  updatedby_name?: string;
  updated?: string;
  description?: string;
  outPlanLineList?: OutPlanLine[];
}
