import { amountIn, compareAmounts } from '../models/amounts';
import { Check } from '../models/checks';
import { Code } from '../models/codes';

/** What is asked about cash in advance. */
export interface AdvanceFields {
  amount?: Code;
  branchType?: string;
  /** "0" within a month, "1" later. */
  returnTime?: string;
  reason?: string;
  recordNum?: string | null;
}

/** What an advance must have where it can be changed; `repaid` gives what has come back of it. */
export const advanceChecks = (repaid: () => number): Check<AdvanceFields>[] => [
  ['recordNum', '报销单号不能为空!', 'bao_xiao_dan_hao', '报销单号 付款编号'],
  [({ amount }) => amount && amountIn(amount) !== 0, '暂支金额不能为空!', 'amount'],
  ['branchType', '请选择暂支类型!', 'BRANCHTYPE'],
  ['returnTime', '请选择归还时间!', 'RETURN_TIME'],
  ['reason', '暂支事由不能为空!', 'reason'],
  [
    // What is no number is never paid back.
    ({ amount }) => !isNaN(amountIn(amount ?? 0)) && compareAmounts(amount, repaid()) === 0,
    '暂支金额与回款合计金额不等，请修改',
    'trRemimburMark',
  ],
];
