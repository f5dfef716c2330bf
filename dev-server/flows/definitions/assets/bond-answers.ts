/*
 * Answers the lookups and actions behind the bid bond form, together with the record number
 * requests that any flow can make. Lists read the company's data and the bonds in the world afresh
 * on each call, so a change made by one answer shows in the next. A bond is taken over in steps:
 * queryWformContractInfo tells how the bond stands, save2 books the converted money as a
 * repayment, and submit2 moves the bond on once nothing is outstanding. Both changing steps go
 * through linkedBond, which refuses unless the caller holds another bond of the same project at
 * its return step.
 */
import { amount, cents } from '../../../money';
import { page, startOf } from '../../../paging';
import { Refusal } from '../../../refusal';
import { dayText, now } from '../../../time';
import type { World } from '../../../world';
import { APPROVE, END, type RecordFlow } from '../../definition';
import { latest } from '../../flow';
import { flowTitle } from '../../inbox';
import { bondsOf, linkedBond, outstanding, waitsForMoney } from './bond-links';
import {
  BID_BOND,
  CONVERTED,
  FOR_BID,
  journalRow,
  NUMBER,
  opportunityDetail,
  opportunityRow,
  payeeRow,
  projectRows,
  repayments,
} from './bond-records';

/** How many other records have a number. */
const holders = (world: World, number: unknown, pid: unknown) =>
  [...world.flows.instances.values()].filter(
    (flow) => String(flow.pid) !== String(pid) && flow.content.form['recordNum'] === number,
  ).length;

/** The addresses of the form's lists, and what else it asks before it is sent. */
export const BOND_ANSWERS: RecordFlow['answers'] = {
  'index/opportunityInfo': ({ world: { company }, query }) =>
    company.opportunities
      .filter(({ name }) => name.includes((query['name'] ?? '').trim()))
      .map(opportunityRow),
  queryOppo: ({ world: { company }, query }) => {
    // The id is compared with === against the query's text, without conversion, although
    // opportunityRow hands ids out as numbers.
    const deal = company.opportunities.find(({ id }) => id === query['id']);
    if (!deal) throw new Refusal('销售机会不存在');
    return opportunityDetail(deal);
  },
  projectInfo: ({ world: { company }, query }) => {
    const wanted = (query['name'] ?? '').trim();
    // Number and name are joined by a space, so one search text can match either or run across
    // both. An empty search matches every row.
    const found = projectRows(company).filter(({ contractNum, projectName }) =>
      `${contractNum} ${projectName}`.includes(wanted),
    );
    return { ...page(found, query), postStart: startOf(query) };
  },
  projectPayCustomerInfo: ({ world: { company }, query }) => {
    const { customerAccounts, customers, payees } = company;
    const found = [...customerAccounts, ...payees].filter(({ name }) =>
      name.includes((query['name'] ?? '').trim()),
    );
    // Paging comes before the mapping, so customers are looked up only for the rows of this page.
    const { rows, totalCount } = page(found, query);
    return {
      rows: rows.map((payee) => payeeRow(payee, customers)),
      totalCount,
      postStart: startOf(query),
    };
  },
  /** Payments are asked for with an `applyId`, receipts without one. */
  journal: ({ world, query }) => {
    // Ended bonds count too, because money they claimed from a journal entry stays claimed. Below,
    // an entry with nothing left drops out unless it is the one named by diaryId.
    const bonds = bondsOf(world).map(({ content }) => content.form);
    // The presence of the key decides, not its value.
    const way = 'applyId' in query ? 'out' : 'in';
    return world.company.journal
      .filter((entry) => entry.way === way && entry.party === query['payAim'])
      .map((entry) => journalRow(entry, bonds))
      .filter(({ id, umoney }) => umoney > 0 || String(id) === query['diaryId']);
  },
  funnel: ({ world, query }) =>
    page(
      bondsOf(world).filter(
        ({ content: { form }, ended }) =>
          ended === END &&
          String(form['projectNum']) === query['num'] &&
          String(form['bidBondType']) === FOR_BID,
      ),
      query,
    ).rows.map((bond) => ({
      w_form_contract_id: bond.pid,
      title: flowTitle(world, bond),
      updated: latest(bond).reviewed,
    })),
  check: ({ world, query }) => {
    const { projcetNum, trRemTotal } = query;
    const paid = bondsOf(world)
      .filter(({ content }) => String(content.form['projectNum']) === projcetNum)
      .reduce((total, { content }) => total.plus(amount(content.form['payAmount'])), amount(0));
    // The limit itself passes: with bonds of 30000 and 20000 paid, 50000 is accepted and 50000.01
    // is refused.
    if (amount(trRemTotal).gt(paid)) throw new Refusal('回款金额超过该项目已付的保证金');
    return { result: 1 };
  },
  // The result is '2' without a bond that has money out, '-1' if the amount exceeds what is out,
  // '1' if the bond waits for its money and '0' if it does not. Too much wins over waiting: 60000
  // against 50000 outstanding gives '-1' at any step.
  queryWformContractInfo: ({ world, body }) => {
    const bond = world.flows.under(body['relateId']);
    const isOut = bond?.definition.id === BID_BOND && outstanding(bond).gt(0);
    if (!isOut) return { msg: { result: '2' } };
    const waits = waitsForMoney(bond);
    const tooMuch = amount(body['payAmount']).gt(outstanding(bond));
    return {
      w_flow_instance_id: bond.id,
      w_flow_noteoper_id: latest(bond).id,
      w_flow_definite_id: BID_BOND,
      taskId: waits ? latest(bond).id : '',
      op: 1,
      msg: { result: tooMuch ? '-1' : waits ? '1' : '0' },
    };
  },
  save2: (call) => {
    const bond = linkedBond(call, call.body['relateId']);
    const open = outstanding(bond);
    // Without this check a repeated call would add a line of zero, since the amount below is
    // capped at what is open.
    if (!open.gt(0)) throw new Refusal('投标保证金已全部收回');
    const paid = amount(call.body['payAmount']);
    // The smaller amount is booked. With 50000 open, a payment of 30000 leaves 20000 open, while
    // one of 80000 books 50000 and closes the bond.
    const line = {
      payDate: dayText(now()),
      amount: cents(paid.lt(open) ? paid : open),
      diaryId: '',
      payment: CONVERTED,
      remark: '转履约保证金',
      wformBidBondPayDeId: call.world.nextId(),
    };
    const { form } = bond.content;
    form['wFormBidBondPayDes'] = [...repayments(form), line];
    return { result: 1 };
  },
  submit2: (call) => {
    const bond = linkedBond(call, call.query['relateId']);
    // A bond of 50000 with only 30000 back is refused here, so the repayments must be booked
    // before this call.
    if (!waitsForMoney(bond) || outstanding(bond).gt(0))
      throw new Refusal('关联的投标保证金还不能提交');
    call.world.flows.move(bond, APPROVE, '转履约保证金');
    return { result: 1 };
  },
  getCount: ({ world, query }) => {
    // Without a number the answer is -1, which keeps "nothing asked" apart from 0, "nobody else
    // has it".
    const { RecordVal, tableIdVal } = query;
    return { message: String(RecordVal ? holders(world, RecordVal, tableIdVal) : -1) };
  },
  createNum: ({ world, account, body }) => {
    const { RECORD_NUM, PID } = body;
    const flow = world.flows.openedFor(account.person, PID, NUMBER);
    // The record itself is left out of the count, so saving its own number again passes. The check
    // must precede the write, as it is what keeps numbers unique.
    if (holders(world, RECORD_NUM, PID)) throw new Refusal('该报销单号已被使用');
    flow.content.form['recordNum'] = RECORD_NUM;
    return { result: 1 };
  },
};
