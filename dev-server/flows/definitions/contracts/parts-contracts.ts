/*
 * Answers the requests for spare-parts figures: two totals and the two lists they are made from.
 * Nothing is stored here; each call goes through the flow instances again. The contracts come
 * first, chosen by year and company from the query, and the payments are then found through the
 * numbers of those contracts, so both lists follow the same query.
 */
import { companyId } from '../../../company/units';
import { cents, grouped, sum } from '../../../money';
import { page } from '../../../paging';
import type { FlowCall, RecordFlow } from '../../definition';
import { END } from '../../definition';
import { toId, type FlowInstance } from '../../flow';
import { partsPayment } from '../payments/parts-payment';

/**
 * Matches by key and not by definition object, because the purchase contract's own module imports
 * this one. Flows that still run, or ended other than at END, are left out.
 */
const approved = ({ world: { flows } }: FlowCall, key: string): FlowInstance[] =>
  [...flows.instances.values()].filter(
    ({ definition, ended }) => definition.key === key && ended === END,
  );

/** A company's approved contracts for spare parts in a year, the latest first. */
const contractsOf = (call: FlowCall) =>
  approved(call, 'contractpur')
    .filter(
      ({ applicant, content: { form } }) =>
        form['is_bjcg'] &&
        String(form['budget_year']) === call.query['year'] &&
        companyId(applicant) === toId(call.query['people']),
    )
    .map(({ id, entries, content: { form } }) => ({
      w_flow_instance_id: id,
      n_contract_num: form['n_contract_num'],
      project_num: form['n_contract_name'],
      money: cents(sum([form['contract_money']])),
      payDate: entries[0].accepted,
      context: form['projectcontext'],
    }))
    .sort((one, other) => (one.payDate < other.payDate ? 1 : -1));

/** What was paid for them. */
function paymentsOf(call: FlowCall) {
  // The year and company filter reaches payments only through these numbers: a payment made in a
  // later year still counts under the budget year of its contract.
  const contracts = contractsOf(call).map(({ n_contract_num }) => n_contract_num);
  return approved(call, partsPayment.key)
    .filter(({ content: { form } }) => contracts.includes(form['DIALOG_TEXT1']))
    .map(({ id, applicant, content: { form }, ended }) => ({
      w_flow_instance_id: id,
      division: applicant.division_name,
      fkje: grouped(form['DIALOG_TEXT3']),
      fkdx: form['DIALOG_TEXT4'],
      bank: form['DIALOG_TEXT5'],
      acount: form['DIALOG_TEXT6'],
      type: '备件采购',
      status: ended,
    }));
}

const INDEX = '/workflow/deptpay/index';

/** What spare parts come to, and the lists behind it. */
export const PARTS_LISTS: RecordFlow['answers'] = {
  // The totals run over the whole lists, while the two answers below send only the rows that page
  // picks.
  [`${INDEX}/bccount`]: (call) => ({
    purcount: grouped(sum(contractsOf(call).map(({ money }) => money))),
    paycount: grouped(sum(paymentsOf(call).map(({ fkje }) => fkje))),
  }),
  [`${INDEX}/contractinfopurInfo`]: (call) => page(contractsOf(call), call.query).rows,
  [`${INDEX}/projectPayInfo`]: (call) => page(paymentsOf(call), call.query).rows,
};
