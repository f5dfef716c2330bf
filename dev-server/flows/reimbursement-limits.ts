import { dayText } from '../time';
import type { Person } from '../types';

/** Until further notice. */
const OPEN_END = null;

/** Whether traffic costs are claimed by a flow or paid with the salary. */
const CLAIMED = 1;
const WITH_SALARY = 2;

/**
 * What a person may claim a month, in yuan. Traffic costs have been claimed for a year; engineers
 * travel without a limit.
 */
export function reimbursementLimits({ positionname }: Person, today: Date) {
  const isManager = /经理|主管|总监/.test(positionname);
  const travels = positionname.includes('工程师');
  const month = (months: number, day = 1) =>
    `${dayText(new Date(today.getFullYear(), today.getMonth() + months, day))} 00:00:00`;
  return [
    {
      vaild_from: month(-24),
      vaild_to: month(-12, 0),
      quota: isManager ? 200 : 100,
      quota_traffic: 0,
      traffic_reimbursement_type: WITH_SALARY,
    },
    {
      vaild_from: month(-12),
      vaild_to: OPEN_END,
      quota: isManager ? 300 : 150,
      quota_traffic: travels ? 0 : isManager ? 1000 : 500,
      traffic_reimbursement_type: CLAIMED,
    },
  ];
}
