import type { Fields } from '../../definition';
import { linesOf } from './shared';

/** Columns of the services that stand behind the form's approval terms; all others are amounts. */
const TERMS = [
  'start_date',
  'end_date',
  'period',
  'final_customer_address',
  'parts_ref',
  'personnel_ref',
  'check_require',
  'train_require',
  'deliverable',
  'ispartinfield',
  'promise_instruction',
  'database_service',
  'si_service',
  'other_ps_service',
];

/** The lists whose values are marked one by one: what tells their lines apart, and their entry on the form. */
const LISTS: Record<string, { id: string; entry: (column: string) => string }> = {
  wFormLocationcodeList: {
    id: 'w_form_locationcode_id',
    entry: (column) => (TERMS.includes(column) ? 'b_spxx' : 'b_zk'),
  },
  wFormContractPaymentList: { id: 'w_form_contract_payment_id', entry: () => 'payment_list' },
  contractCostSaleList: { id: 'w_form_contract_cost_id', entry: () => 'contract_cost' },
  wFormContractSaleCostList: { id: 'id', entry: () => 'contract_sale_cost' },
};

/** Rows that are marked under another name than that of their member. */
const ROWS: Record<string, string> = { tp_peoject_num: 'tp_id' };

/** A form that was saved holds an empty text for all that is nothing, and texts for numbers. */
const plain = (value: unknown) =>
  !value || value === '0' ? '' : JSON.stringify(value).replaceAll('"', '');

const changedMembers = (before: Fields, after: Fields) =>
  [...new Set([...Object.keys(before), ...Object.keys(after)])].filter(
    (member) => plain(before[member]) !== plain(after[member]),
  );

/** What a change has altered, by the names under which the form marks it. */
export function marksOf(before: Fields, after: Fields): string[] {
  const rows = changedMembers(before, after)
    .filter((member) => !member.startsWith('wForm') && !member.startsWith('contractCost'))
    .map((member) => ROWS[member] ?? member);
  const cells = Object.entries(LISTS).flatMap(([list, { id, entry }]) => {
    const [old, now] = [before, after].map((form) => linesOf(form, list));
    const gone = old.some((line) => !now.some((one) => one[id] === line[id]));
    const changed = now.flatMap((line) => {
      const earlier = old.find((one) => one[id] === line[id]) ?? {};
      return changedMembers(earlier, line).flatMap((column) => [
        `${column}_${line[id]}`,
        entry(column),
      ]);
    });
    return gone ? [...changed, entry('')] : changed;
  });
  return [...new Set([...rows, ...cells])];
}
