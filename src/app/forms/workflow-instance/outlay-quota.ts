/*
 * Judges expense lines against the quota periods that hold their day and answers with text, where
 * an empty string means there is nothing to say. quotaText words the quota for display and
 * lineProblem words an error. Both leave early for types without a quota and both pick periods
 * through limitsOf, but the display uses the first match while the check goes through all of them.
 */
import { amountIn } from '../../models/amounts';
import { shownDate } from '../../models/local-time';
import { OutlayDetail, ReimbursementLimit } from '../../models/outlay';

export const OUTLAY_TRAFFIC = 1;
export const OUTLAY_PHONE = 2;
/** Traffic costs are paid with the salary. */
const WITH_SALARY = 2;

const NO_LIMIT = '报销额度未维护';

export const dayOf = ({ outlay_date }: OutlayDetail) => shownDate(outlay_date);
export const monthOf = (line: OutlayDetail) => dayOf(line).slice(0, 7);

/** Only traffic and phone costs have a quota. */
function hasQuota({ outlay_type }: OutlayDetail) {
  return [OUTLAY_TRAFFIC, OUTLAY_PHONE].includes(Number(outlay_type));
}

/** The periods that hold the line's day, both ends included. */
export function limitsOf(line: OutlayDetail, limits: ReimbursementLimit[]) {
  const day = dayOf(line);
  // The days are compared as text, which orders them rightly only while shownDate gives
  // zero-padded, year-first dates. A period without vaild_to has no end.
  return limits.filter(
    ({ vaild_from, vaild_to }) =>
      day >= shownDate(vaild_from) && (!vaild_to || day <= shownDate(vaild_to)),
  );
}

/** What a line says of its quota. */
export function quotaText(line: OutlayDetail, limits: ReimbursementLimit[]) {
  if (!hasQuota(line)) return '';
  const [limit] = limitsOf(line, limits);
  if (!limit) return NO_LIMIT;
  if (Number(line.outlay_type) === OUTLAY_PHONE) return `报销额度:${limit.quota ?? 0}`;
  return amountIn(limit.quota_traffic) ? `报销额度:${limit.quota_traffic}` : '';
}

/** What is wrong with a line, or nothing. */
export function lineProblem(
  line: OutlayDetail,
  lines: OutlayDetail[],
  limits: ReimbursementLimit[],
) {
  if (!hasQuota(line)) return '';
  const applying = limitsOf(line, limits);
  if (!applying.length) return NO_LIMIT;
  // Has to come before the quota checks: NaN > quota is false, so an amount that is no number
  // would pass there as within the quota.
  if (Number.isNaN(amountIn(line.outlay_money ?? 0))) return '报销金额不是数字，请修改';
  const problemIn = Number(line.outlay_type) === OUTLAY_TRAFFIC ? trafficProblem : phoneProblem;
  return applying.map((limit) => problemIn(line, limit, lines)).find((problem) => problem) ?? '';
}

function trafficProblem({ outlay_money }: OutlayDetail, limit: ReimbursementLimit) {
  if (Number(limit.traffic_reimbursement_type) === WITH_SALARY) {
    return '交通费报销方式是并入薪酬，不能再提交流程报销';
  }
  const quota = amountIn(limit.quota_traffic);
  return quota && amountIn(outlay_money) > quota ? '交通费用报销额度超额' : '';
}

function phoneProblem(line: OutlayDetail, limit: ReimbursementLimit, lines: OutlayDetail[]) {
  if (amountIn(line.outlay_money) > amountIn(limit.quota)) return '通讯费用报销额度超额';
  // When lines holds the line itself, one match is that line, and two mean another phone line in
  // the same month.
  const sameMonth = lines.filter(
    (other) => Number(other.outlay_type) === OUTLAY_PHONE && monthOf(other) === monthOf(line),
  );
  return sameMonth.length > 1 ? '通讯费存在多条记录。请合并到一条记录中提交。' : '';
}
