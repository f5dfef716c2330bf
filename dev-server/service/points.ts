/*
 * Keeps the points that engineers get for work in one in-memory list and shapes them for phones. A
 * point enters through `award` when a ticket ends, or through `request` when an engineer files
 * work by form; new ones of both kinds go through `add`, which sets them waiting. From there
 * `review` moves the state, and `request` may rewrite a point that was sent back. Sums and rows
 * are worked out afresh from state, base and deduction, so no total has to be kept in step.
 */
import type { ZudeUserPoint, ZudeWorkPoint } from '../../src/app/models/service/event';
import { INTERNAL_SUPPORT, REQUEST_TYPES } from '../../src/app/models/service/request-types';
import type { Company } from '../company';
import { Refusal } from '../refusal';
import { text } from '../replies';
import { now, timeText } from '../time';
import type { Account, Fields } from '../types';
import { EVENT_STYLES, TICKET_TYPES } from './codes';
import type { Point, Review, Ticket, Work } from './records';

export const [WAITING, SENT_BACK, ARCHIVED]: Review[] = ['3', '4', '5'];

/**
 * Object keys are strings, so 3 here matches the review code '3'. These texts also go into the
 * refusal that `request` throws.
 */
const REVIEWS: Record<Review, string> = { 3: '待主管审核', 4: '退回', 5: '已归档' };

/** By service request type; any ticket counts as much as work on site. */
const BASE: Record<string, number> = { 102642: 4, 102643: 2, 102644: 3, 102645: 1 };

/**
 * Keyed by the name of an event style, not by its code. A name that is missing here gives an empty
 * line.
 */
const LINES: Record<string, string> = { 保内服务: 'MA', PS保内服务: 'PS', 原厂服务: 'MS' };

/** What engineers get for their work. Only what stands here changes a point. */
export class Points {
  readonly all: Point[] = [];

  constructor(
    private readonly nextId: () => number,
    private readonly company: Company,
  ) {}

  /** The latest work first. */
  of(engineer: Account): Point[] {
    // `filter` makes a new array, so the sort below leaves the order of `all` alone.
    const own = this.all.filter((point) => point.engineer === engineer);
    // Start times are zero-padded from year to second, so comparing them as text is comparing them
    // as times.
    return own.sort((one, other) => other.work.start.localeCompare(one.work.start));
  }

  /** By the number of its ticket. */
  find(ticketId: unknown): Point | undefined {
    return this.all.find((point) => point.ticketId === String(ticketId));
  }

  /** A ticket has ended. */
  award({ id, event, engineer, tktInfo, times }: Ticket, at = now()): Point {
    const { device, eventInfo } = event;
    // `type` is left out on purpose: its absence marks work from a ticket. `baseOf`, `request` and
    // `pointRow` all go by it.
    const work = {
      typeName: TICKET_TYPES[String(tktInfo.tkt_type_id)] ?? '',
      factorName: eventInfo.event_type_name ?? '',
      project: device.project,
      customer: device.customer.name,
      start: times.onsitetime ?? times.receivetime ?? timeText(at),
      end: times.finishtime ?? timeText(at),
      description: eventInfo.event_desc ?? '',
    };
    // The cover has to be a key of `EVENT_STYLES`, because its name is read without a check.
    const line = LINES[EVENT_STYLES[device.cover].name] ?? '';
    return this.add(engineer, work, at, { ticketId: id, eventId: event.id, line });
  }

  /** An engineer files work that no ticket was for, or corrects what was sent back. */
  request(engineer: Account, form: Fields, at = now()): Point {
    // An empty number means new work; any other must lead to a point that may still be corrected.
    const ticketId = text(form['zude_tkt_ticket_id']);
    const filed = ticketId && this.find(ticketId);
    // An unknown number, another engineer's point and a point from a ticket (no `work.type`) get
    // the same refusal, so the answer doesn't tell them apart.
    if (ticketId && !(filed && filed.engineer === engineer && filed.work.type)) {
      throw new Refusal('服务请求不存在');
    }
    if (filed && filed.review !== SENT_BACK) {
      throw new Refusal(`服务请求${REVIEWS[filed.review]}，不能修改`);
    }
    // The form is checked before anything is changed, so a refused correction leaves the point as
    // it was.
    const work = this.workOf(form);
    if (!filed) return this.add(engineer, work, at);
    // The point keeps its numbers, line and filing date. The base is worked out again because the
    // type may have changed.
    Object.assign(filed, { work, base: baseOf(work) });
    // Passing neither `note` nor `minus` clears what the last review left.
    this.review(filed, WAITING, { at });
    return filed;
  }

  /**
   * Replaces note and deduction as well as the state, so leaving them out resets them to '' and 0.
   * With a base of 4, archiving with `minus` 1 yields 3 points, but archiving again without it
   * yields 4.
   */
  review(
    point: Point,
    review: Review,
    { note = '', minus = 0, at = now() }: { note?: string; minus?: number; at?: Date } = {},
  ): void {
    Object.assign(point, { review, note, minus, updated: at });
  }

  /**
   * Numbers that `more` doesn't bring are drawn from `nextId`: filed work takes three, a ticket's
   * point just one. An engineer on the 1.5线 support line gets that line whatever the device's
   * cover says.
   */
  private add(engineer: Account, work: Work, updated: Date, more: Partial<Point> = {}): Point {
    const point: Point = {
      id: String(this.nextId()),
      engineer,
      ticketId: more.ticketId ?? String(this.nextId()),
      eventId: more.eventId ?? String(this.nextId()),
      work,
      line: engineer.supportLine === '1.5线' ? '1.5线' : (more.line ?? ''),
      base: baseOf(work),
      minus: 0,
      review: WAITING,
      note: '',
      filed: updated,
      updated,
    };
    this.all.push(point);
    return point;
  }

  private workOf(form: Fields): Work {
    // The first check that fails decides which refusal is thrown. The factor is then looked up
    // inside this type, so one that belongs to another type is refused.
    const type = REQUEST_TYPES.find(({ value }) => value === text(form['tkt_type']));
    if (!type) throw new Refusal('派工单类型不正确');
    const factor = type.factors.find(({ value }) => value === text(form['breakdown_id']));
    if (!factor) throw new Refusal('故障因素与派工单类型不符');
    // `timeOf` turns unreadable times into '', which is refused here. Equal start and end are
    // refused too.
    const [start, end] = [form['service_start_time'], form['service_end_time']].map(timeOf);
    if (!start || !end || end <= start) throw new Refusal('处理时间不正确');
    const description = text(form['request_context']).trim();
    if (!description) throw new Refusal('请求内容不能为空');

    const { projects, opportunities } = this.company;
    const project = projects.find(({ id }) => id === text(form['locid']));
    const opportunity = opportunities.find(({ id }) => id === text(form['sales_opportunity_id']));
    const customer = text(form['link_cust']).trim();
    // Internal support needs neither project nor customer, and its project and opportunity are
    // dropped even if the form names them. Other types need a customer and at least one of the
    // two.
    const internal = type.value === INTERNAL_SUPPORT;
    if (!internal && !project && !opportunity) throw new Refusal('项目号或者商机号不存在');
    if (!internal && !customer) throw new Refusal('客户名称不能为空');
    return {
      type: type.value,
      factor: factor.value,
      typeName: type.text,
      factorName: factor.text,
      ...(!internal && { project, opportunity }),
      customer,
      start,
      end,
      description,
    };
  }
}

/**
 * Work from a ticket has no type and takes the base of the first request type. A type added to
 * `REQUEST_TYPES` needs its entry in `BASE`, or the base is undefined and sums become NaN.
 */
const baseOf = ({ type }: Work): number => BASE[type ?? REQUEST_TYPES[0].value];

/** Phones send times down to the minute or to the second. */
function timeOf(sent: unknown): string {
  // "2026-05-04 09:30" becomes "2026-05-04T09:30", which is read as local time.
  const date = new Date(text(sent).replace(' ', 'T'));
  return Number.isNaN(date.getTime()) ? '' : timeText(date);
}

/**
 * With base 4 and deduction 1 this gives 3 once archived and 0 before. `sumsOf` counts those 3 as
 * still to come until then, also while the point is sent back.
 */
const got = ({ review, base, minus }: Point): number => (review === ARCHIVED ? base - minus : 0);

/** What a list of points comes to: still to be decided, and decided. */
export const sumsOf = (points: Point[]) => ({
  will_get_point_sum: points
    .filter(({ review }) => review !== ARCHIVED)
    .reduce((sum, { base, minus }) => sum + base - minus, 0),
  get_point_sum: points.reduce((sum, point) => sum + got(point), 0),
});

/** As lists of points show it. */
export function pointRow(point: Point): ZudeUserPoint {
  // Tickets show fixed type names, while filed work shows its own.
  const { work, engineer } = point;
  return {
    p_user_point_id: point.id,
    zude_tkt_event_id: point.eventId,
    zude_tkt_ticket_id: point.ticketId,
    project_name: work.project?.num ?? '',
    funnel_name: work.opportunity?.name ?? '',
    statusName: REVIEWS[point.review],
    type_id_name: work.type ? '服务请求' : '派工单',
    type_id2_name: work.type ? work.typeName : '设备维护',
    bpartner_name: work.customer,
    service_start_time_str: work.start,
    service_end_time_str: work.end,
    base_point: point.base,
    minus_point: point.minus,
    get_point: got(point),
    tkt_type_name: work.typeName,
    breakdown_name: work.factorName,
    event_desc: work.description,
    verified_note: point.note,
    username: engineer.person.name,
    line_name: point.line || '其他',
    updated_str: timeText(point.updated),
  };
}

/** As the engineer who has filed it sees it. */
export function requestRow(point: Point): ZudeWorkPoint {
  const { work } = point;
  return {
    zude_tkt_ticket_id: point.ticketId,
    zude_tkt_event_id: point.eventId,
    user_point_id: point.id,
    event_cust_name: work.customer,
    tkt_type: Number(work.type),
    tkt_type_name: work.typeName,
    breakdown_id: work.factor,
    breakdown_id_name: work.factorName,
    lc_id: work.project?.id ?? '',
    lc_num: work.project?.num ?? '',
    funnel_id: work.opportunity?.id ?? '',
    funnel_name: work.opportunity?.name ?? '',
    point: point.base,
    get_point: got(point),
    point_status: REVIEWS[point.review],
    SERVICE_START_TIME: work.start,
    SERVICE_end_TIME: work.end,
    event_desc: work.description,
    verified_note: point.note,
  };
}
