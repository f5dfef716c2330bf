import { companyId, isSubsidiary } from '../company/units';
import { amount, sum } from '../money';
import { recordsIn } from '../records';
import { Refusal } from '../refusal';
import { dayText, now } from '../time';
import type { World } from '../world';
import type { Fields } from './definition';
import { isClaimed, toId, type FlowInstance } from './flow';
import { flowTitle } from './inbox';
import { reimbursementLimits } from './reimbursement-limits';

/** Advance funding of a company for a year, in yuan. */
const ADVANCE_FUNDING = { headOffice: 3000000, subsidiary: 800000 };

/** Other submitted flows of one kind: what they claim is no longer free. */
function otherFlows({ flows }: World, key: string, own: unknown): FlowInstance[] {
  return [...flows.instances.values()].filter(
    (instance) =>
      instance.definition.key === key && instance.id !== toId(own) && isClaimed(instance),
  );
}

/** What is left of a company's advance funding in the year of a date text. */
export function advanceFunding(world: World, { id, year, companyId: company }: Fields) {
  const isSubCompnay = world.company.people.all.some(
    (person) => companyId(person) === toId(company) && isSubsidiary(person),
  );
  const granted = otherFlows(world, 'process1000200', id)
    .filter(
      ({ applicant, content: { form }, entries }) =>
        companyId(applicant) === toId(company) &&
        String(form['SELECT6']) === '2' &&
        entries[0].accepted.slice(0, 4) === String(year).slice(0, 4),
    )
    .map(({ content }) => content.form['NUMBERBOX3']);
  const budget = isSubCompnay ? ADVANCE_FUNDING.subsidiary : ADVANCE_FUNDING.headOffice;
  return {
    amount: amount(budget).minus(sum(granted)).toNumber(),
    isSubCompnay: isSubCompnay ? 1 : 0,
  };
}

/** A branch cannot draw more than it has; the head office only hears of it. */
export function refuseOverFunding({ id, applicant, content }: FlowInstance, world: World) {
  const { SELECT6, NUMBERBOX3 } = content.form;
  if (String(SELECT6) !== '2' || !isSubsidiary(applicant)) return;
  const query = { id, year: dayText(now()), companyId: companyId(applicant) };
  if (amount(NUMBERBOX3).gt(advanceFunding(world, query).amount))
    throw new Refusal('垫资费用已超标,流程不可提交');
}

/** Reimbursement lines of a type and month that a person has claimed in other flows. */
function claims(world: World, type: unknown, query: Fields) {
  return otherFlows(world, 'cost', query['w_flow_instance_id'])
    .filter(({ applicant }) => applicant.h_people_id === toId(query['h_people_id']))
    .flatMap((flow) =>
      recordsIn(flow.content.form['wFormOutlayDetailList'])
        .filter(
          ({ outlay_type, outlay_date }) =>
            toId(outlay_type) === toId(type) &&
            String(outlay_date).startsWith(String(query['outlay_date'])),
        )
        .map(({ outlay_money }) => ({ flow, outlay_money })),
    );
}

/** Communication costs are claimed once a month. */
export function refuseRepeatedOutlay(world: World, query: Fields): void {
  const [claim] = claims(world, query['outlay_type'], query);
  if (claim)
    throw new Refusal(`${query['outlay_date']}的费用已在“${flowTitle(world, claim.flow)}”中报销`);
}

const TRAFFIC = 1;
const PHONE = 2;

export function refuseTrafficOverQuota(world: World, query: Fields): void {
  const others = claims(world, TRAFFIC, query).map(({ outlay_money }) => outlay_money);
  const total = sum([...others, query['thisFlowSum']]);
  if (total.gt(amount(query['quota_traffic'])))
    throw new Refusal(
      `${query['outlay_date']}交通费累计${total.toFixed(2)}元，超过每月额度${query['quota_traffic']}元`,
    );
}

/** The phone has asked for this before; meanwhile another flow may have claimed the same month. */
export function refuseOverQuota({ id, applicant, content }: FlowInstance, world: World) {
  const limits = reimbursementLimits(applicant, now());
  const lines = recordsIn(content.form['wFormOutlayDetailList']);
  const { h_people_id } = applicant;
  for (const month of new Set(lines.map(({ outlay_date }) => String(outlay_date).slice(0, 7)))) {
    const costs = (type: number) =>
      lines
        .filter((line) => toId(line['outlay_type']) === type)
        .filter((line) => String(line['outlay_date']).startsWith(month))
        .map((line) => line['outlay_money']);
    const query = { h_people_id, w_flow_instance_id: id, outlay_date: month };
    if (costs(PHONE).length) refuseRepeatedOutlay(world, { ...query, outlay_type: PHONE });
    const limit = limits.find(
      ({ vaild_from, vaild_to }) =>
        month >= vaild_from.slice(0, 7) && (!vaild_to || month <= vaild_to.slice(0, 7)),
    );
    const quota_traffic = limit?.quota_traffic;
    if (quota_traffic && costs(TRAFFIC).length) {
      const thisFlowSum = sum(costs(TRAFFIC));
      refuseTrafficOverQuota(world, { ...query, quota_traffic, thisFlowSum });
    }
  }
}
