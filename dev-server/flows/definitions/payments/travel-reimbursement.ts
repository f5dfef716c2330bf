/*
 * Defines the claim for the costs of an approved trip, from the choice of the trip to the amount
 * booked on its project. `tripsOf` finds the applicant's finished travel requests and `tripRow`
 * flattens one for the pick list; the examples are made from the same row. The check of the total
 * and the booking in `payments` both read the claim's lines through `linesOf`, so they work on the
 * same amounts. The mark `is_TP` ties the nodes together: it brings the general manager into the
 * route and makes `complaint` look for that agreement in the flow's entries.
 */
import { activitiesOf } from '../../../company/activities';
import { cents, sum, totalComplaint, yuan } from '../../../money';
import { choices, named } from '../../../options';
import { recordsIn } from '../../../records';
import { asOf, daysAfter, now } from '../../../time';
import type { Person } from '../../../types';
import type { World } from '../../../world';
import { APPROVE, END, type Fields, type RecordFlow } from '../../definition';
import type { FlowInstance } from '../../flow';
import { startFlow } from '../../start';
import { PAGE_APPLICANT, approval } from '../nodes';
import { numberComplaint } from './record-number';
import { TRANSPORT, travelApplication } from './travel-application';

/**
 * `isAgreed` and `complaint` recognise nodes by these names, so the nodes below have to be built
 * from the same constants.
 */
const SPECIAL = '总经理特批';
const FINANCE = '财务部审核';

/**
 * Counted from 1, as the example lines show: '1' for a train ticket, '2' for the hotel and '3' for
 * rides in town.
 */
const EXPENSES = choices(['交通费', '住宿费', '市内交通', '餐费补贴', '其他'], 1);

const linesOf = (form: Fields) => recordsIn(form['wformTrReimbursementDeList']);

/** Somebody's approved trips, the latest first. */
const tripsOf = ({ flows }: World, person: Person): FlowInstance[] =>
  [...flows.instances.values()]
    .filter(({ definition, applicant }) => definition === travelApplication && applicant === person)
    .filter(({ ended }) => ended === END)
    .reverse();

/** A trip as the pick list has it. */
const tripRow = ({ id, pid, content: { form } }: FlowInstance) => ({
  w_flow_instance_id: id,
  w_FORM_TRAVEL_ID: pid,
  type: form['type'],
  project_ID: form['project_ID'],
  project_NUM: form['project_NUM'],
  project_NAME: form['project_NAME'],
  START_DATE: form['start_DATE'],
  RETURN_DATE: form['return_DATE'],
  transportation: TRANSPORT.find(({ value }) => value === String(form['transportation']))?.name,
  destination: form['destination'],
  reason: form['reason'],
});

/** Examples claim the costs of a trip that was approved two weeks before. */
function formerTrip(world: World, applicant: Person): FlowInstance {
  // The start and the approvals both run inside the callback, so that they share the earlier time.
  // The loop approves one node after another and stops only once `ended` is set.
  return asOf(daysAfter(now(), -14), () => {
    const trip = startFlow(world, { definition: travelApplication, applicant });
    while (!trip.ended) world.flows.move(trip, APPROVE, '同意');
    return trip;
  });
}

/** Whether the general manager has agreed to the costs as they were submitted last. */
function isAgreed({ entries }: FlowInstance): boolean {
  // A round begins at the last entry of the applicant's node, so an agreement given before the
  // claim went back no longer counts. With entries for applicant, manager, finance, applicant,
  // manager and `SPECIAL`, the slice starts at the fourth and finds the sixth.
  const round = entries.slice(entries.findLastIndex(({ node }) => node === PAGE_APPLICANT.name));
  return round.some(({ node }) => node === SPECIAL);
}

/** What a trip has cost. What finance marks as special goes back, and then to the general manager, too. */
export const travelReimbursement: RecordFlow = {
  id: 5,
  key: 'travel',
  name: '差旅报销',
  menu: '财务流程',
  path: 'travel',
  keyField: 'w_FORM_TR_REIMBURSEMENT_ID',
  // The first stands for all that the applicant fills in.
  columns: ['TRAVEL', 'RECORD_NUM_NOW', 'IS_TP'],
  governs: { RECORD_NUM_NOW: ['record_num'] },
  disableFlg: true,
  nodes: [
    {
      ...PAGE_APPLICANT,
      editable: ['TRAVEL'],
      hidden: ['RECORD_NUM_NOW', 'IS_TP'],
      disableFlg: false,
    },
    approval('部门经理审批', 'manager', { hidden: ['RECORD_NUM_NOW', 'IS_TP'] }),
    approval(SPECIAL, '总经办', {
      hidden: ['RECORD_NUM_NOW'],
      // A blank claim has 'N' here, and the node that may edit the mark is finance, which comes
      // later. On the first pass of such a claim this node is therefore skipped; it takes part
      // once the claim has gone back with 'Y' and is submitted again.
      when: ({ is_TP }) => is_TP === 'Y',
    }),
    approval(FINANCE, '财务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['RECORD_NUM_NOW', 'IS_TP'],
    }),
  ],
  blank: () => ({
    w_ins_id: '',
    w_FORM_TRAVEL_ID: '',
    project_ID: '',
    project_NUM: '',
    project_NAME: '',
    type: '0',
    start_DATE: null,
    return_DATE: null,
    cost_SUM: 0,
    qty_SUM: 0,
    is_TP: 'N',
    record_num: null,
    wformTrReimbursementDeList: [],
  }),
  kept: travelApplication.kept,
  answers: {
    queryTravelDeType: () => named(EXPENSES),
    queryWFormTravelInfo: ({ world, account }) => tripsOf(world, account.person).map(tripRow),
    // The person is only checked to exist, and an unknown id gives an empty list. The activities
    // themselves are chosen by project, type and dates, not by person.
    queryProjectInfoByDate: ({ world: { company }, query }) => {
      const { h_people_id, n_project_id: project, type, startDate: from, returnDate: to } = query;
      return company.people.find(Number(h_people_id))
        ? activitiesOf(company, { project, type, from, to })
        : [];
    },
    // The 5 is this definition's own `id`; `settled` asks with the same one.
    queryRECORD_NUMByID: ({ world }) => ({ result: 1, record_num: world.flows.recordNumber(5) }),
  },
  subject: ({ project_NAME, cost_SUM }) => [project_NAME, yuan(cost_SUM)],
  // The first check that fails is the one reported, in the order trip, times, agreement, total and
  // record number.
  complaint: (form, view) => {
    if (!form['w_FORM_TRAVEL_ID']) return '请选择关联出差申请!';
    if (!(String(form['start_DATE']) < String(form['return_DATE'])))
      return '回程时间必须大于出发时间!';
    // Applies at finance's node alone. A claim marked 'Y' there on its first pass has no entry of
    // the general manager in its round, so it is refused with the advice to send it back.
    if (view.node.name === FINANCE && form['is_TP'] === 'Y' && !isAgreed(view.instance))
      return '特批报销须先退回申请人说明原因，再由总经理审批';
    // The record number is looked at only when the total raises no complaint, for `??` goes on to
    // its right side just on null or undefined.
    return (
      totalComplaint(
        linesOf(form).map(({ tr_COST }) => tr_COST),
        form['cost_SUM'],
      ) ?? numberComplaint(form, view, 'RECORD_NUM_NOW', 'record_num')
    );
  },
  // An opportunity has no books of its own.
  payments: (form) =>
    String(form['type']) === '1'
      ? []
      : [
          {
            num: String(form['project_NUM']),
            money: sum(linesOf(form).map(({ tr_COST }) => tr_COST)),
            type: '差旅报销',
            costType: '0',
            budget: '1',
            contract: '',
            payee: '',
            bank: '',
            account: '',
          },
        ],
  // The 'N' keeps `SPECIAL` out of the route and spares the claim the check for an agreement.
  settled: (_form, _day, { flows }) => ({ record_num: flows.recordNumber(5), is_TP: 'N' }),
  examples: (_day, world, applicant) => {
    // The default is evaluated only when the list is empty, so a former trip is started and
    // approved just for an applicant who has none. Otherwise the latest trip is used.
    const [trip = formerTrip(world, applicant)] = tripsOf(world, applicant);
    // Takes out the three members that the claim spells differently: they return below as
    // `w_ins_id`, `start_DATE` and `return_DATE`.
    const { w_flow_instance_id, START_DATE, RETURN_DATE, ...row } = tripRow(trip);
    const { project_ID, project_NUM, type, w_FORM_TRAVEL_ID, project_NAME } = row;
    // The first ten characters of 'YYYY-MM-DD hh:mm:ss' are the day, which is all that an expense
    // line holds.
    const [first, last] = [START_DATE, RETURN_DATE].map((time) => String(time).slice(0, 10));
    const claim = (more: Fields, expenses: [string, string, string, string, string, string][]) => {
      const lines = expenses.map(([COST_DATE, location, tr_TYPE, tr_COST, tr_QTY, remark]) => {
        return {
          COST_DATE,
          location,
          project_NUM,
          project_ID,
          tr_TYPE,
          tr_COST,
          tr_QTY,
          remark,
        };
      });
      // Both sums are worked out from the lines, so that they cannot drift apart from them: the
      // first claim comes to 139.5 + 836 + 139.5 = 1115 with a quantity of 3. `more` is spread
      // last and so overrides what stands before it.
      return {
        form: {
          w_ins_id: w_flow_instance_id,
          w_FORM_TRAVEL_ID,
          project_ID,
          project_NUM,
          project_NAME,
          type,
          start_DATE: START_DATE,
          return_DATE: RETURN_DATE,
          cost_SUM: cents(sum(lines.map(({ tr_COST }) => tr_COST))),
          qty_SUM: cents(sum(lines.map(({ tr_QTY }) => tr_QTY))),
          wformTrReimbursementDeList: lines,
          ...more,
        },
      };
    };
    // The second claim carries 'Y' from the start, so the general manager is in its route on the
    // first pass already. Its lines come to 1260 + 86.4 = 1346.4.
    return [
      claim({}, [
        [first, '上海-南京', '1', '139.5', '1', '高铁二等座'],
        [first, '南京', '2', '836', '1', '两晚，客户协议酒店'],
        [last, '南京-上海', '1', '139.5', '1', ''],
      ]),
      claim({ is_TP: 'Y' }, [
        [first, '南京', '2', '1260', '2', '展会期间协议酒店满房，超出标准'],
        [first, '南京', '3', '86.4', '3', '机房与酒店往返'],
      ]),
    ];
  },
};
