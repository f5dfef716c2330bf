import { END, type Fields } from './definition';
import { textOf } from './definitions/nodes';
import type { FlowEngine } from './engine';
import type { FlowInstance } from './flow';
import { amount, grouped, share, sum } from './money';
import { COST_TYPES, PROJECTS, type Project } from './projects';
import { dateText, daysAfter } from './time';

type Query = Record<string, string>;

/** Forms ask for one project or for several, divided as the user typed them. */
const asked = ({ num, ids = num }: Query): Project[] => {
  const codes = (ids ?? '').split(/[\s,，;；、]+/);
  return PROJECTS.filter((project) => codes.includes(project.num));
};

/** An empty cost type asks for all. */
const ofType =
  ({ pay_type }: Query) =>
  ({ paytype }: { paytype: string }): boolean =>
    !pay_type || paytype === textOf(COST_TYPES, pay_type);

export const budgetOf = (query: Query) =>
  asked(query)
    .flatMap(({ budget }) => budget)
    .filter(ofType(query));

export const receiptsOf = (query: Query) => asked(query).flatMap(({ receipts }) => receipts);

export const contractsOf = (query: Query) =>
  asked(query)
    .flatMap(({ contracts }) => contracts)
    .filter(ofType(query));

const FIRST_FLOW = dateText(daysAfter(new Date(), -90));

/** First instalments from the time before payments were flows. */
const formerPayments = (query: Query) =>
  contractsOf(query)
    .filter(({ payDate }) => payDate < FIRST_FLOW)
    .map(({ w_flow_instance_id, n_contract_num, payDate, paytype, money, supplier }) => ({
      w_flow_instance_id: w_flow_instance_id - 100000,
      paydate: payDate,
      division: '项目部',
      cnum: n_contract_num,
      fkje: grouped(amount(money).times(0.3)),
      fkdx: supplier.name,
      bank: supplier.bank,
      acount: supplier.account,
      type: '项目付款',
      status: END,
      paytype,
      budget: '1',
    }));

const flowPayments = ({ id, applicant, content, definition, ended, entries }: FlowInstance) =>
  (ended === END ? (definition.payments?.(content.form) ?? []) : []).map((payment) => ({
    num: payment.num,
    w_flow_instance_id: id,
    paydate: entries[0].accepted.slice(0, 10),
    division: applicant.division_name,
    cnum: payment.contract,
    fkje: grouped(payment.money),
    fkdx: payment.payee,
    bank: payment.bank,
    acount: payment.account,
    type: payment.type,
    status: ended,
    paytype: textOf(COST_TYPES, payment.costType),
    budget: String(payment.budget),
  }));

/** What has been paid for projects; only payments that are approved to the end count. */
export function paymentsOf({ instances }: FlowEngine, query: Query) {
  const projects = asked(query).map(({ num }) => num);
  const flows = [...instances.values()]
    .flatMap(flowPayments)
    .filter((payment) => projects.includes(payment.num))
    .filter(ofType(query));
  return [...flows.reverse(), ...formerPayments(query)].filter(
    ({ budget }) => !query['budget'] || budget === query['budget'],
  );
}

/** The sums of the lists above, as the forms show them. */
export function projectCounts(engine: FlowEngine, query: Query): Fields {
  const budget = sum(budgetOf(query).map(({ money }) => money));
  const contracts = sum(contractsOf(query).map(({ money }) => money));
  const payments = sum(paymentsOf(engine, query).map(({ fkje }) => fkje));
  const receipts = receiptsOf(query);
  const due = sum(receipts.map(({ pay_money }) => pay_money));
  const received = sum(receipts.map(({ hk_money }) => hk_money));
  return {
    budgetCount: grouped(budget),
    recevableCount3: grouped(received),
    recevableCount4: share(received, due),
    contractInfoCount: grouped(contracts),
    contractInfoCountPercent: share(contracts, budget),
    projectPayCount: grouped(payments),
    payPercent: share(payments, budget),
  };
}
