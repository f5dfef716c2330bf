import { Code } from '../../../models/codes';

/** What a division plans to spend on one of the project's services. */
export interface CostLine {
  w_form_contract_cost_id: Code;
  /** The server's own spelling. */
  w_rorm_contract_id?: Code;
  ad_client_id?: Code;
  ad_org_id?: Code;
  isactive: string;
  cost_type: number;
  service_category?: Code;
  money?: Code;
  cost_time?: string;
  pay_terms?: string;
  cost_description?: Code;
  context?: string;
}
