import { Code } from '../../../models/codes';

/** Who shares in a project's success, and how much. */
export interface SaleShare {
  w_form_contract_sale_id: Code;
  w_form_contract_id?: Code;
  share_man: string;
  person_id: Code;
  /** In per cent. */
  share_per?: Code;
  isactive: string;
  ad_client_id?: Code;
  ad_org_id?: Code;
  approval_type?: Code;
  /** The server's own spelling. */
  share_monny?: Code | null;
  share_money_real: number;
}
