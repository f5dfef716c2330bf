/** Money that the bank has moved. */
export interface BankEntry {
  id: number;
  /** The flow that it belongs to. */
  flow: number;
  way: 'out' | 'in';
  /** Who got it, or who sent it. */
  party: string;
  money: number;
  time: string;
  note: string;
}

/** The account that the bank reports on. */
export const OWN_BANK = { bank: '招商银行上海张江支行', account: '6214830217650001' };
