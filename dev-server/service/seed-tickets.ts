/*
 * Builds two years of finished tickets, a current workload for one engineer and some calls for
 * expert support. `start` opens an event, adds a diagnosis unless it is an inspection, and assigns
 * the ticket; `advance` and `finish` then carry it on through `tickets.operate`, with times
 * counted from the event's opening. Remainders of the index vary the cases. `seedSupport` picks
 * from tickets that are already there, so it has to run after `seedTickets`.
 */
import { daysAfter, now, timeText } from '../time';
import type { Account } from '../types';
import { areaOfCity, engineersOf } from './areas';
import { DEPART, FINISH, INSPECTION, INSPECTION_CALL, LEAVE, STATUSES, STEPS } from './codes';
import type { Device, ServiceEvent, Ticket } from './records';
import type { ServiceWorld } from '.';

const FAULTS = [
  '设备告警灯亮，日志报电源模块故障',
  '第3号硬盘离线，阵列降级运行',
  '业务口大量丢包，重启后未恢复',
  '内存报ECC错误，业务偶发中断',
  '风扇转速异常，机箱温度过高',
];

const DIAGNOSIS =
  '万用表、防静电手环$step同型号备件1件$step需短时中断业务，请客户确认窗口$step操作前备份配置';

/** Types of fault tickets, the most frequent ones several times. */
const TYPES = ['100502', '100502', '102602', '100503', '100502', '102263', '102264'];

/**
 * Eight rounds of the 72 regular devices.
 */
const PAST = 576;
const CURRENT = 91;

/** Two years of work for all devices, and what is being done now. */
export function seedTickets(service: ServiceWorld): void {
  const { accounts, devices } = service;
  const regular = devices.slice(0, 72);
  for (let index = 0; index < PAST; index++) {
    // Runs from 720 days ago down to about 13, so past work ends before the current tickets begin
    // at day 11.
    const day = 720 - (index * 708) / PAST;
    // 5 and 72 have no common factor, so 72 tickets in a row reach each of 72 devices once, though
    // not in list order.
    const device = regular[(index * 5) % regular.length];
    const engineers = engineersOf(accounts, areaOfCity(device.customer.city));
    const engineer = engineers[Math.floor(index / 7) % engineers.length];
    const ticket = start(service, device, engineer, { day, index });
    // Tickets older than 40 days all get their report; of the newer ones, one in three.
    finish(service, ticket, { day, reported: day > 40 || index % 3 === 0 });
  }

  // The devices before these wait for events of the user's own.
  const busy = regular.slice(36);
  const zhenglei = accounts.find(({ username }) => username === 'zhenglei')!;
  for (let index = 0; index < CURRENT; index++) {
    const device = busy[index % busy.length];
    // Index 0 lies 11 days back and index 90 one day.
    const day = 11 - index / 9;
    // The remainder by 4 sets the state: 0 is a fault just assigned, 1 an inspection just
    // assigned, 2 a fault under way and 3 one that is finished but has no report.
    const ticket = start(service, device, zhenglei, { day, index, inspection: index % 4 === 1 });
    if (index % 4 === 3) finish(service, ticket, { day, reported: false });
    // Index 10 stops before `DEPART` and index 14 before `FINISH`. Index 90 would also match the
    // `DEPART` rule, but is caught first and stops before `LEAVE`.
    if (index % 4 === 2) advance(service, ticket, stepOf(index));
  }
}

/** Some of the tickets that have been left wait for an expert, too. */
export function seedSupport(service: ServiceWorld): void {
  const { accounts, tickets } = service;
  const expert = accounts.find(({ username }) => username === 'fenggang')!;
  // `filter` and `slice` fix the list before support tickets are added, so the loop does not meet
  // its own results. At most nine are taken, and the first, fourth and seventh support tickets are
  // moved on.
  const left = tickets.all.filter(({ nextOper }) => nextOper === FINISH).slice(-9);
  left.forEach((ticket, index) => {
    const { engineer, event } = ticket;
    const support = tickets.support(ticket, engineer, expert, '请协助分析日志', event.opened);
    if (index % 3 === 0) advance(service, support, FINISH);
  });
}

/** One is on site, the others have been left or are still far away. */
const stepOf = (index: number) =>
  index === CURRENT - 1 ? LEAVE : index % 8 === 2 ? DEPART : FINISH;

interface Case {
  /** How many days ago. */
  day: number;
  /**
   * Chooses fault, type, hour and appointment by remainders, so neighbouring cases differ.
   */
  index: number;
  /**
   * Left out, it is decided by the index: one in nine is an inspection.
   */
  inspection?: boolean;
}

function start(
  { events, tickets, accounts }: ServiceWorld,
  device: Device,
  engineer: Account,
  { day, index, inspection = index % 9 === 4 }: Case,
): Ticket {
  // Opening times run from 9:15 to 16:15.
  const at = ago(day, 9 + (index % 8));
  const desk = accounts.find(({ username }) => username === 'hemei')!;
  // Who may, opens events without the service desk.
  const byHimself = engineer.ticketRights >= 10 && !inspection;
  const expert = engineersOf(accounts, areaOfCity(device.customer.city)).at(-1)!;
  const supported = index % 3 !== 0;
  const event = events.open(
    device,
    byHimself ? engineer : desk,
    {
      event_desc: inspection ? '季度例行巡检' : FAULTS[index % FAULTS.length],
      event_ask_desc: '请尽快安排工程师处理',
      ...(inspection && { call_type: INSPECTION_CALL }),
      ...(supported && {
        to_support: expert.person.h_people_id,
        to_support_name: expert.person.name,
      }),
    },
    at,
  );
  // Needs the opened event, because the diagnosis quotes its description.
  if (!inspection) diagnose(event, expert, at);
  // Some customers have asked for their inspection to be later.
  const appointed = index % 2 === 0 || index % 12 === 1;
  // With an appointment, an index divisible by 4 is due after one day and others after 14. Current
  // inspection 13 is thus due in 14 days, while 17 has no appointment and lacks the field
  // altogether.
  return tickets.assign(
    event,
    engineer,
    {
      tkt_type_id: Number(inspection ? INSPECTION : TYPES[index % TYPES.length]),
      ...(appointed && { tkt_eta: timeText(daysAfter(at, index % 4 ? 14 : 1)) }),
      // The codes come as they please.
      hard_level_id: index % 2 ? '202' : 203,
    },
    at,
  );
}

function diagnose(event: ServiceEvent, expert: Account, at: Date): void {
  event.diagInfo = {
    diag_user: expert.person.name,
    diag_time: timeText(at),
    diag_desc: `${event.eventInfo.event_desc}，初步判断需要更换部件`,
    order_time: '2小时',
    need_part: '是',
    need_backup: '是',
    need_shutdown: '否',
    diag_step: DIAGNOSIS,
    diag_note: '',
  };
}

/** Takes the steps that come before one. */
function advance({ tickets }: ServiceWorld, ticket: Ticket, until: number): void {
  // `until` itself is not taken, so it remains the next step to do.
  const steps = STEPS.slice(0, STEPS.indexOf(until));
  steps.forEach((operid, index) => {
    // The first status of the step and that status's first reason serve as the answer. Steps are
    // an hour apart, the first one an hour after opening.
    const [{ id, rc }] = STATUSES[operid];
    const form = { operid, oper_status: id, reason_code: rc[0].rid, flag: 1 };
    const at = new Date(ticket.event.opened.getTime() + (index + 1) * 3_600_000);
    tickets.operate(ticket, ticket.engineer, form, at);
  });
}

function finish(
  service: ServiceWorld,
  ticket: Ticket,
  { day, reported }: { day: number; reported: boolean },
): void {
  // The earlier steps come first; the closing one follows six hours after opening, and a report is
  // uploaded only after that.
  advance(service, ticket, FINISH);
  const { tickets } = service;
  const at = new Date(ticket.event.opened.getTime() + 6 * 3_600_000);
  const form = {
    operid: FINISH,
    oper_status: 100383,
    reason_code: 81,
    oper_desc: '更换部件后业务恢复正常',
    tkt_step_plus: '检查告警并定位故障$step更换故障部件$step观察一小时，运行正常',
    finishEventFlg: 1,
  };
  tickets.operate(ticket, ticket.engineer, form, at);
  if (reported) tickets.upload(ticket, ticket.engineer, `FW${ticket.id}`);
  // Work from more than 60 days ago counts as registered.
  ticket.registered = day > 60;
}

function ago(days: number, hour: number): Date {
  // The fraction of a day is dropped, so that the time of day comes from `hour` alone: 1.9 days
  // back at 9 is yesterday at 9:15.
  const date = daysAfter(now(), -Math.floor(days));
  date.setHours(hour, 15, 0, 0);
  return date;
}
