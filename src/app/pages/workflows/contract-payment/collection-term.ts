import { Code, same } from '../../../models/codes';

/** An instalment that the customer is to pay. */
export interface CollectionTerm {
  w_form_contract_payment_id: Code;
  pay_time?: string;
  pay_money?: Code;
  pay_requirement?: string;
  pay_remake?: string;
  /** 1: the customer wants a deposit. */
  is_pay: Code;
  earnest_money?: Code;
  approval_type?: number;
  isactive?: string;
}

export const needsDeposit = ({ is_pay }: { is_pay?: unknown }) => same(is_pay, 1);
