import type { TicketInfo, TicketTimes } from '../../src/app/models/service/ticket';
import { Refusal } from '../refusal';
import { text } from '../replies';
import { now, timeText } from '../time';
import type { Account, Fields } from '../types';
import {
  ACCEPT,
  APPEAL,
  ARRIVE,
  DEPART,
  FINISH,
  INSPECTION,
  LEAVE,
  OPERATION_NAMES,
  REPAIR,
  STATUSES,
  STEPS,
  SUPPORT,
  TICKET_TYPES,
  UPDATE,
} from './codes';
import type { Events } from './events';
import type { Points } from './points';
import type { ServiceEvent, Ticket } from './records';

/** The stamp that each step leaves. */
const STAMPS: Record<number, keyof Ticket['times']> = {
  [ACCEPT]: 'receivetime',
  [DEPART]: 'departuretime',
  [ARRIVE]: 'onsitetime',
  [LEAVE]: 'leavetime',
  [FINISH]: 'finishtime',
};

/** Members of an operation that correct the ticket; empty ones change nothing. */
const CORRECTIONS: Record<string, keyof TicketInfo> = {
  onsite_num: 'onsite_num',
  iszone: 'iszone_id',
  tkttypeid: 'tkt_type_id',
  hardlevelid: 'hard_level_id',
  tkt_step_plus: 'tkt_step',
};

/** What engineers do for events, step by step. Only what stands here changes a ticket. */
export class Tickets {
  /** The latest first. */
  readonly all: Ticket[] = [];

  constructor(
    private readonly nextId: () => number,
    private readonly events: Events,
    private readonly points: Points,
  ) {}

  find(id: unknown): Ticket | undefined {
    return this.all.find((ticket) => ticket.id === String(id));
  }

  get(id: unknown): Ticket {
    const ticket = this.find(id);
    if (!ticket) throw new Refusal('派工单不存在');
    return ticket;
  }

  of(event: ServiceEvent): Ticket[] {
    return this.all.filter((ticket) => ticket.event === event);
  }

  /** Gives an engineer a ticket, which waits to be accepted. */
  assign(event: ServiceEvent, engineer: Account, info: TicketInfo = {}, at = now()): Ticket {
    const id = String(this.nextId());
    const { eventInfo, device } = event;
    const first = !this.of(event).length;
    const ticket: Ticket = {
      id,
      event,
      engineer,
      nextOper: ACCEPT,
      tktInfo: {
        zude_tkt_ticket_id: id,
        ticket_no: `PG${id}`,
        tkt_title: `${device.customer.short}${device.product.subcategory.name}`,
        tkt_time: timeText(at),
        tkt_user_name: event.openedBy.person.name,
        tkt_ismain: first ? '是' : '否',
        order_type: info.tkt_eta ? '已预约' : '未预约',
        tkt_eta: '',
        tkt_status: '待接单',
        tkt_desc: eventInfo.event_desc,
        tkt_step: '',
        tkt_note: '',
        suggest_engineer: engineer.person.name,
        skill_score: '',
        attitude_score: '',
        last_scores: '',
        eval_desc: '',
        wfm_note: '',
        tkt_type_id: Number(REPAIR),
        onsite_num: 1,
        iszone_id: '101',
        hard_level_id: '202',
        ...info,
      },
      times: { dispatchtime: timeText(at) },
      log: [],
      registered: false,
    };
    this.all.unshift(ticket);
    return ticket;
  }

  /** The ticket for which the engineer is under way or on site. */
  onTheWay(engineer: Account): Ticket | undefined {
    return this.all.find(
      (ticket) =>
        ticket.engineer === engineer && [ARRIVE, LEAVE].includes(ticket.nextOper ?? ACCEPT),
    );
  }

  /** `form` holds what the phone sends with every operation. */
  operate(ticket: Ticket, engineer: Account, form: Fields, at = now()): void {
    this.checkOwner(ticket, engineer);
    const operation = Number(form['operid']);
    const statuses = STATUSES[operation];
    if (!statuses) throw new Refusal('没有这种操作');
    const status = statuses.find(({ id }) => String(id) === text(form['oper_status']));
    if (!status && form['oper_status']) throw new Refusal('派工单状态不正确，请重新选择');
    const reason = status?.rc.find(({ rid }) => String(rid) === text(form['reason_code']));

    if (operation === APPEAL) this.appeal(ticket, form, at);
    else {
      if (operation !== UPDATE) this.step(ticket, operation, form, at);
      Object.assign(ticket.tktInfo, corrections(form));
      ticket.tktInfo.tkt_status = status?.value ?? OPERATION_NAMES[operation];
    }
    ticket.log.unshift({
      username: engineer.person.name,
      time: timeText(at),
      oper: OPERATION_NAMES[operation],
      status: status?.value ?? '',
      operDesc: text(form['oper_desc']),
      reasonDesc: reason ? `${reason.rcode}-${reason.rcodedesc}` : '',
    });
  }

  /** What an engineer has done with the event's parts stands in the log of their ticket, or of its main one. */
  note(event: ServiceEvent, engineer: Account, oper: string, operDesc: string): void {
    const tickets = this.of(event);
    const ticket = tickets.find((one) => one.engineer === engineer) ?? tickets.at(-1);
    ticket?.log.unshift({
      username: engineer.person.name,
      time: timeText(now()),
      oper,
      status: ticket.tktInfo.tkt_status,
      operDesc,
      reasonDesc: '',
    });
  }

  /** A colleague takes over what somebody has not finished: from the start, unless the visit is over. */
  handOver(from: Account, to: Account, at = now()): void {
    for (const ticket of this.all) {
      if (ticket.engineer !== from || !ticket.nextOper) continue;
      ticket.engineer = to;
      ticket.appeal = undefined;
      ticket.tktInfo.suggest_engineer = to.person.name;
      if (ticket.nextOper !== FINISH) {
        ticket.nextOper = ACCEPT;
        ticket.times = { dispatchtime: timeText(at) };
        ticket.tktInfo.tkt_status = '待接单';
      }
      ticket.log.unshift({
        username: from.person.name,
        time: timeText(at),
        oper: '转派',
        status: ticket.tktInfo.tkt_status,
        operDesc: `由${to.person.name}接手`,
        reasonDesc: '',
      });
    }
  }

  /** Whether nobody else still works for the ticket's event. */
  isLast({ event, id }: Ticket): boolean {
    return this.of(event).every((other) => other.id === id || !other.nextOper);
  }

  /** A colleague gets a ticket of the same event. */
  support(ticket: Ticket, by: Account, engineer: Account, note: string, at = now()): Ticket {
    this.checkOwner(ticket, by);
    if (ticket.event.closed) throw new Refusal('事件单已经完成', { result: -1 });
    const info = {
      tkt_type_id: Number(SUPPORT),
      tkt_user_name: by.person.name,
      tkt_note: note,
    };
    return this.assign(ticket.event, engineer, info, at);
  }

  upload(ticket: Ticket, engineer: Account, report: string): void {
    this.checkOwner(ticket, engineer);
    if (!report) throw new Refusal('请输入服务报告单号');
    ticket.report = report;
  }

  postponeUpload(ticket: Ticket, engineer: Account, reason: string): void {
    this.checkOwner(ticket, engineer);
    if (!reason) throw new Refusal('请输入暂不上传原因');
    ticket.withoutReport = reason;
  }

  private step(ticket: Ticket, operation: number, form: Fields, at: Date): void {
    const { nextOper, event, engineer, tktInfo } = ticket;
    if (operation !== nextOper) throw new Refusal('派工单当前不能进行该操作，请刷新后再试');
    if (operation === DEPART && this.onTheWay(engineer)) throw new Refusal(this.busy(engineer));
    const late = operation === ACCEPT && tktInfo.tkt_eta && tktInfo.tkt_eta < timeText(at);
    if (late && Number(form['flag']) !== 1) {
      throw new Refusal(`已超过预约时间${tktInfo.tkt_eta}，是否继续接单？`, { result: 2 });
    }
    if (operation === FINISH) {
      if (ticket.appeal) throw new Refusal('该派工单存在未审核的申诉，不能进行结束处理');
      const closes = Number(form['finishEventFlg']) === 1;
      if (closes && !this.isLast(ticket)) throw new Refusal('请核实是否有其它未结束的派工单');
      if (closes || String(tktInfo.tkt_type_id) === INSPECTION) this.events.close(event, at);
    }
    ticket.times[STAMPS[operation]] = timeText(at);
    ticket.nextOper = STEPS[STEPS.indexOf(operation) + 1];
    if (!ticket.nextOper) this.points.award(ticket, at);
  }

  /** Why the engineer can't set out now. */
  busy(engineer: Account): string {
    const other = this.onTheWay(engineer);
    return other ? `派工单${other.id}还没有离场，不能出发` : '';
  }

  private appeal(ticket: Ticket, form: Fields, at: Date): void {
    if (!ticket.nextOper) throw new Refusal('派工单已结束，不能申诉');
    if (ticket.appeal) throw new Refusal('已有未审核的申诉');
    if (!text(form['oper_desc'])) throw new Refusal('请填写备注');
    ticket.appeal = { at, reason: text(form['reason_code']), wanted: corrections(form) };
  }

  private checkOwner(ticket: Ticket, engineer: Account): void {
    if (ticket.engineer !== engineer) throw new Refusal('该派工单不在您名下，不能操作');
  }
}

function corrections(form: Fields): Partial<TicketInfo> {
  const given = Object.entries(CORRECTIONS).filter(([sent]) => text(form[sent]) !== '');
  return Object.fromEntries(given.map(([sent, member]) => [member, text(form[sent])]));
}

export const typeName = ({ tktInfo }: Ticket): string =>
  tktInfo.tkt_type_name ?? TICKET_TYPES[String(tktInfo.tkt_type_id)] ?? '';

export const isInspection = ({ tktInfo }: Ticket): boolean =>
  String(tktInfo.tkt_type_id) === INSPECTION;

/** The stamps and the log, as phones read them. */
export const historyOf = ({ times, log }: Ticket): TicketTimes => ({ ...times, tktoper: log });
