/*
 * Turns a company's projects and payments into the rows and totals that forms show. The budget,
 * receipt and contract lists pick projects by the numbers in the query and flatten what hangs
 * below them, while payments are looked up in the company's own list. Amounts are mostly given
 * twice, as a number and as grouped text. The totals call the same lists with the same query, so a
 * filter that narrows a list narrows its sum too.
 */
import type { Company } from '../company';
import { costTypeOf } from '../company/ledger';
import { COST_TYPES, type Project } from '../company/projects';
import { cents, grouped, share, sum } from '../money';
import { textOf } from '../options';
import type { Fields } from '../types';
import { END } from './definition';

type Query = Record<string, string>;

/** Forms ask for one project or for several, divided as the user typed them. */
function asked({ projects }: Company, { num, ids = num }: Query): Project[] {
  // A run of separators counts as one, so "Z1001, Z1002" gives two codes. With neither ids nor num
  // the only code is the empty text.
  const codes = (ids ?? '').split(/[\s,，;；、]+/);
  // Filtering the projects, not the codes, keeps the company's order, returns a project once even
  // if its number was typed twice, and drops unknown numbers silently.
  return projects.filter((project) => codes.includes(project.num));
}

/** An empty cost type asks for all. */
const ofType =
  ({ pay_type }: Query) =>
  ({ paytype }: { paytype: string }): boolean =>
    !pay_type || paytype === textOf(COST_TYPES, pay_type);

/**
 * The cost type filter runs last because it reads paytype, which exists only once the rows have
 * been renamed.
 */
export const budgetOf = (company: Company, query: Query) =>
  asked(company, query)
    .flatMap(({ num, budget }) =>
      budget.map(({ type, terms, costType, money, note }) => ({
        project_num: num,
        type,
        payterms: terms,
        paytype: costType,
        money: cents(money),
        strMoney: grouped(money),
        context: note,
      })),
    )
    .filter(ofType(query));

/**
 * Receipts have no cost type, so pay_type in the query does not narrow them.
 */
export const receiptsOf = (company: Company, query: Query) =>
  asked(company, query)
    .flatMap(({ receipts }) => receipts)
    .map(({ name, due, money, invoiced, received }) => ({
      pay_time: due,
      pay_money: cents(money),
      kp_money: cents(invoiced),
      hk_money: cents(received),
      payMoney: grouped(money),
      kpMoney: grouped(invoiced),
      hkMoney: grouped(received),
      percent: share(received, money),
      remake: name,
    }));

/**
 * The member names shift here: num is the project's number, project_num carries the contract's
 * name, and n_contract_num the contract's own number.
 */
export const contractsOf = (company: Company, query: Query) =>
  asked(company, query)
    .flatMap(({ num: project, contracts }) =>
      contracts.map(({ flow, num, name, date, costType, money, note }) => ({
        w_flow_instance_id: flow,
        num: project,
        project_num: name,
        n_contract_num: num,
        payDate: date,
        paytype: costType,
        money: cents(money),
        strMoney: grouped(money),
        context: note,
      })),
    )
    .filter(ofType(query));

/** Only payments that are approved to the end stand in the books. */
export function paymentsOf(company: Company, query: Query) {
  const projects = asked(company, query).map(({ num }) => num);
  return company.payments
    .filter(({ num }) => projects.includes(num))
    .map((payment) => ({
      num: payment.num,
      w_flow_instance_id: payment.flow,
      paydate: payment.date,
      division: payment.division,
      cnum: payment.contract,
      fkje: grouped(payment.money),
      fkdx: payment.payee,
      bank: payment.bank,
      acount: payment.account,
      type: payment.type,
      status: END,
      paytype: costTypeOf(payment),
      budget: String(payment.budget),
    }))
    .filter(ofType(query))
    .filter(({ budget }) => !query['budget'] || budget === query['budget']);
}

/** The sums of the lists above, as the forms show them. */
export function projectCounts(company: Company, query: Query): Fields {
  const budget = sum(budgetOf(company, query).map(({ money }) => money));
  const contracts = sum(contractsOf(company, query).map(({ money }) => money));
  // Payment rows carry their amount only as grouped text, so that text is what gets summed.
  const payments = sum(paymentsOf(company, query).map(({ fkje }) => fkje));
  const receipts = receiptsOf(company, query);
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
