import { Code, same } from '../../../models/codes';
import { ZudeTicketDetail } from '../../../models/service/ticket';
import { STEP_MARK } from '../steps';

/** Diagnosis and repair on site. */
const REPAIR = 100502;
const IN_WARRANTY = 1101;
/** Work that is done from afar ends in one way only. */
const REMOTE_TYPES = [102263, 102264, 102265, 102266, 102269, 102602];

export const DONE_ON_SITE = 100383;
const NOT_DONE_ON_SITE = 100384;
export const DONE_REMOTELY = 100385;
/** Other tickets take the work on. */
const HANDED_ON = 20108;

/** Reasons by their `rid`, not by the code that is shown. */
const SECOND_VISIT = 125;
const SOLVED = [
  [DONE_ON_SITE, 81],
  [DONE_REMOTELY, 92],
];

/** What an appeal may correct, by its reason. */
export const APPEALS = { visits: 122, zone: 121, type: 120, level: 119 };

type Ticket = ZudeTicketDetail | undefined;

/** Whoever repairs a device in warranty says how the 1.5 line has helped. */
export const wantsFeedback = (ticket: Ticket) =>
  same(ticket?.tktInfo?.tkt_type_id, REPAIR) && same(ticket?.eventInfo?.event_style, IN_WARRANTY);

/** They also tell each step, unless the customer wants a second visit. */
export const wantsSteps = (ticket: Ticket, status: Code, reason: Code) =>
  wantsFeedback(ticket) && !(same(status, NOT_DONE_ON_SITE) && same(reason, SECOND_VISIT));

export const isRemote = (ticket: Ticket) =>
  REMOTE_TYPES.some((type) => same(type, ticket?.tktInfo?.tkt_type_id));

/** What the end of a ticket means for its event: only the main ticket decides on that. */
export function eventAfter(ticket: Ticket, status: Code, reason: Code) {
  const { tkt_ismain, tkt_type_name } = ticket?.tktInfo ?? {};
  if (tkt_ismain !== '是' || tkt_type_name === '上门巡检') return 'goes on';
  if (SOLVED.some(([done, why]) => same(done, status) && same(why, reason))) return 'may end';
  return same(status, HANDED_ON) ? 'goes on' : 'lacks a ticket';
}

/** Chinese characters count twice. */
export const getByteLen = (text: string | undefined) =>
  (text ?? '').split('').reduce((sum, unit) => sum + (unit.charCodeAt(0) > 128 ? 2 : 1), 0);

/** Empty steps at the beginning leave nothing behind. */
export const joinedSteps = (steps: string[]) =>
  steps.reduce((joined, step) => (joined ? joined + STEP_MARK + step : step), '');
