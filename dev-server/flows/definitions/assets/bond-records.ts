/*
 * Holds the codes shared by the bid bond modules and turns company data and bond forms into the
 * rows that the form's lists show. Repayments are read from the bond's form on each call and added
 * up, so no running balance has to be kept in step. The journal row uses the same repayment lines
 * to work out how much of a bank entry is still free to be claimed.
 */
import type { Company } from '../../../company';
import { OWN_BANK, type BankEntry } from '../../../company/journal';
import type { Customer } from '../../../company/customers';
import type { Opportunity } from '../../../company/opportunities';
import type { Payee } from '../../../company/suppliers';
import { amount, cents, grouped, sum } from '../../../money';
import { choices, named } from '../../../options';
import { recordsIn } from '../../../records';
import type { Fields } from '../../definition';

/**
 * The definition id by which bondsOf picks bonds out of all flows.
 */
export const BID_BOND = 26;
/** The node that waits for the money to come back. */
export const RETURN = '回款确认';
/** The column of the record number. */
export const NUMBER = 'RECORD_NUM';
/** The kind of bond that a bid asks for. */
export const FOR_BID = '1';
/** The way back of money that stays as security for the contract. */
export const CONVERTED = '2';

export const repayments = (form: Fields) => recordsIn(form['wFormBidBondPayDes']);

/**
 * Converted lines count like money received, which is how a bond can be closed without a bank
 * entry.
 */
export const repaid = (form: Fields) => sum(repayments(form).map((line) => line['amount']));

const CHANCES = choices(['10%', '30%', '50%', '70%', '90%'], 1);
const STATES = choices(['跟进中', '投标中', '已签约'], 1);

/**
 * The value is formatted text, for display and not for calculation.
 */
export const opportunityRow = (deal: Opportunity) => ({
  id: Number(deal.id),
  c_bpartner_id: Number(deal.customer.id),
  sales_name: deal.sales.name,
  name: deal.customer.name,
  project_name: deal.name,
  description: `${deal.num} ${deal.customer.industry}行业`,
  net_contact: grouped(deal.value),
  created: deal.from,
});

/** All that sales knows of a deal. */
export const opportunityDetail = (deal: Opportunity) => ({
  entity: {
    c_bpartner_id: deal.customer.name,
    funnel_name: deal.name,
    description: `${deal.customer.industry}行业，含一年维保`,
    ksrq: deal.from,
    jsrq: `${Number(deal.from.slice(0, 4)) + 1}${deal.from.slice(4)}`,
    order_closed: deal.from.slice(0, 7),
    win_rate: 3,
    status: 2,
    type: 1 + (Number(deal.id) % 2),
    funnel_no: deal.num,
    note: `投标保证金${grouped(deal.bond)}元`,
  },
  rate: named(CHANCES),
  status: named(STATES),
  funnel: [
    {
      department: deal.sales.division_name,
      service_type: '系统集成',
      cv: grouped(deal.value),
      ncv: grouped(deal.value.div(1.13)),
    },
  ],
  mc: deal.sales.name,
});

/**
 * There is one row for each account of the project's customer: two accounts give two rows, and a
 * customer without an account leaves the project out. Rows of one project therefore share their
 * id.
 */
export const projectRows = ({ projects, customerAccounts }: Company) =>
  projects.flatMap(({ id, num, name, customer }) =>
    customerAccounts
      .filter((account) => account.id === customer.id)
      .map(({ bank, account }) => ({
        id: Number(id),
        contractNum: num,
        projectName: name,
        bpartnerName: customer.name,
        cbankeListId: Number(customer.id),
        bankname: bank,
        bankno: account,
      })),
  );

/**
 * A payee that is also a customer shows the customer's short name; name2 keeps the full one.
 */
export const payeeRow = ({ id, name, bank, account }: Payee, customers: Customer[]) => ({
  id: Number(id),
  name: customers.find((customer) => customer.id === id)?.short ?? name,
  name2: name,
  openingbank: bank,
  cardno: account,
  cbanklistid: Number(id),
});

/** An entry of the bank's journal, with what of it no bond has claimed yet. */
export function journalRow({ id, way, party, money, time, note }: BankEntry, bonds: Fields[]) {
  // An outgoing entry is claimed by the bond's own payment, an incoming one by each repayment line
  // that names it. Ids are compared as text because forms may hold them as either type.
  const claimed = (form: Fields) =>
    way === 'out'
      ? [form]
          .filter(({ diaryId }) => String(diaryId) === String(id))
          .map((one) => one['payAmount'])
      : repayments(form)
          .filter(({ diaryId }) => String(diaryId) === String(id))
          .map((line) => line['amount']);
  // An incoming entry of 100000 named by lines of 30000 and 20000 has 50000 left and shows as
  // partly settled. Zero or less counts as fully settled.
  const left = amount(money).minus(sum(bonds.flatMap(claimed)));
  return {
    id,
    ...OWN_BANK,
    diary_time: time,
    real_obj: party,
    pay_money: money,
    umoney: cents(left),
    status: left.lte(0) ? '已核销' : left.lt(money) ? '部分核销' : '未核销',
    description: note,
  };
}
