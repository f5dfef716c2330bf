/*
 * Tells how much annual leave a person has left by subtracting the days of their claimed leave
 * flows, from January up to the given month, from the year's entitlement.
 */
import { joined } from '../company/people';
import type { Person } from '../types';
import { ANNUAL_LEAVE, leave } from './definitions/people/leave';
import type { FlowEngine } from './engine';
import { isClaimed } from './flow';

/** Days a year by completed years of work: one, ten and twenty years. */
function entitlement(person: Person, year: number): number {
  // Calendar years are compared, not dates: joining in December 2015 gives 9 years for all of
  // 2024, hence 5 days.
  const years = year - Number(joined(person).slice(0, 4));
  return years < 1 ? 0 : years < 10 ? 5 : years < 20 ? 10 : 15;
}

/** Annual leave that is left at the end of a month. */
export function remainingLeave(
  { instances }: FlowEngine,
  person: Person,
  year: number,
  month: number,
): string {
  // Day 31 suits short months too, as dates are compared as text: 2024-02-29 sorts before
  // 2024-02-31.
  const end = `${year}-${String(month).padStart(2, '0')}-31`;
  const used = [...instances.values()]
    .filter(
      (instance) =>
        instance.definition === leave &&
        instance.applicant.h_people_id === person.h_people_id &&
        isClaimed(instance),
    )
    .map(({ content }) => content.form)
    .filter(
      ({ LEAVE_TYPE, BEGINDATE }) =>
        LEAVE_TYPE === ANNUAL_LEAVE &&
        String(BEGINDATE).startsWith(`${year}-`) &&
        String(BEGINDATE) <= end,
    )
    .reduce((sum, { DAYS }) => sum + Number(DAYS), 0);
  const total = entitlement(person, year);
  // The rest stops at 0, while the days used are shown in full.
  return `${Math.max(0, total - used)}天（全年${total}天，已用${used}天）`;
}
