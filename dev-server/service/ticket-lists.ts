import type { ZudeTicketRow } from '../../src/app/models/service/ticket';
import { now, timeText } from '../time';
import type { Account } from '../types';
import { ACCEPT, ANNOUNCED, CONFIRMED, PRE_RETURNED, RECEIVED } from './codes';
import type { Part, Ticket } from './records';
import type { ServiceWorld } from '.';
import { isInspection, typeName } from './tickets';

type Query = Record<string, string>;

const state = ({ lgstcs_part_status }: Part) => String(lgstcs_part_status);
const toReceive = (part: Part) => [CONFIRMED, ANNOUNCED].includes(state(part));
const toReturn = (part: Part) => [RECEIVED, PRE_RETURNED].includes(state(part));

interface List {
  name: 'assign' | 'assign2' | 'oping' | 'complete';
  belongs: (ticket: Ticket) => boolean;
  /** The search text that narrows this list and no other one. */
  key: string;
  /** So do its chips: each lets only some tickets pass while it is 1. */
  chips?: Record<string, (ticket: Ticket, service: ServiceWorld) => boolean>;
  /** Later values stand first. */
  order?: (ticket: Ticket, query: Query) => string | undefined;
}

const LISTS: List[] = [
  {
    name: 'assign',
    key: 'key1',
    belongs: (ticket) => ticket.nextOper === ACCEPT && !isInspection(ticket),
  },
  {
    name: 'assign2',
    key: 'key2',
    belongs: (ticket) => ticket.nextOper === ACCEPT && isInspection(ticket),
    chips: {
      order_flg: ({ tktInfo }) => !!tktInfo.tkt_eta,
      order_flg2: ({ tktInfo }) => !tktInfo.tkt_eta,
    },
  },
  {
    name: 'oping',
    key: 'key3',
    belongs: ({ nextOper }) => !!nextOper && nextOper !== ACCEPT,
    order: ({ tktInfo, times }, { oping_order }) =>
      ({ 2: tktInfo.tkt_eta, 3: times.receivetime })[oping_order] ?? tktInfo.tkt_time,
  },
  {
    name: 'complete',
    key: 'key4',
    belongs: ({ nextOper }) => !nextOper,
    chips: {
      no_upload: (ticket) => !ticket.report && !isInspection(ticket),
      partUnClose: ({ event }, { parts }) =>
        parts.of(event).some((part) => toReceive(part) || toReturn(part)),
      check_no_upload: (ticket) => !ticket.report && isInspection(ticket),
      no_register: ({ registered }) => !registered,
    },
    order: ({ times }) => times.finishtime,
  },
];

/** The rows of the list that is asked for, and how many each of the four has. */
export function ticketLists(service: ServiceWorld, engineer: Account, query: Query) {
  const documents = ({ event }: Ticket) => service.parts.of(event).map(({ erpNo }) => erpNo);
  const ids = ({ id, tktInfo }: Ticket) => [id, tktInfo.ticket_no];
  const eventIds = ({ event }: Ticket) => [event.id, event.eventInfo.event_no];
  const customer = ({ event }: Ticket) => event.eventInfo.event_cust_name;

  const mine = service.tickets.all.filter(
    (ticket) =>
      ticket.engineer === engineer &&
      holds(query['tkt_ticket_id'], () => ids(ticket)) &&
      holds(query['event_id'], () => eventIds(ticket)) &&
      holds(query['n_document_id'], () => documents(ticket)),
  );
  const lists = LISTS.map(({ name, key, belongs, chips = {}, order }) => {
    const on = Object.entries(chips).filter(([chip]) => query[chip] === '1');
    const rows = mine.filter(
      (ticket) =>
        belongs(ticket) &&
        on.every(([, passes]) => passes(ticket, service)) &&
        holds(query[key], () => [
          ...ids(ticket),
          ...eventIds(ticket),
          ...documents(ticket),
          customer(ticket),
        ]),
    );
    if (order) {
      const text = (ticket: Ticket) => order(ticket, query) ?? '';
      rows.sort((one, other) => text(other).localeCompare(text(one)));
    }
    return { name, rows };
  });
  return {
    rows: lists.find(({ name }) => name === query['what'])?.rows ?? [],
    counts: Object.fromEntries(lists.map(({ name, rows }) => [`${name}Count`, rows.length])),
  };
}

const holds = (searched = '', texts: () => unknown[]) =>
  !searched.trim() || texts().some((text) => String(text ?? '').includes(searched.trim()));

function partStatus({ event }: Ticket, { parts }: ServiceWorld): string {
  const ofEvent = parts.of(event);
  if (ofEvent.some(toReceive)) return '待领件';
  if (ofEvent.some(toReturn)) return '待返件';
  return ofEvent.length ? '已完成' : '无备件';
}

/** The customer has asked the engineer to come later. */
export const waitsForCustomer = ({ tktInfo }: Ticket) =>
  tktInfo.tkt_status === '等待客户' || String(tktInfo.tkt_eta ?? '') > timeText(now());

/** Why work has not ended. Phones know the first and the fourth reason by their ids. */
export const PENDING_REASONS = [
  { id: '1', name: '客户原因' },
  { id: '2', name: '等待备件' },
  { id: '3', name: '二线支持中' },
  { id: '4', name: '一线处理中' },
];

/** The first one that fits. */
export function pendingReason(ticket: Ticket, service: ServiceWorld) {
  const [customer, parts, second, first] = PENDING_REASONS;
  if (waitsForCustomer(ticket)) return customer;
  if (partStatus(ticket, service) === '待领件') return parts;
  return service.tickets.of(ticket.event).length > 1 ? second : first;
}

/** What lists show of a ticket. */
export function ticketRow(ticket: Ticket, service: ServiceWorld): ZudeTicketRow {
  const { id, event, tktInfo, log, report, nextOper } = ticket;
  const { eventInfo, device } = event;
  return {
    zude_tkt_ticket_id: id,
    ticket_no: tktInfo.ticket_no,
    is_main: tktInfo.tkt_ismain === '是' ? '主单' : '子单',
    zude_tkt_event_id: event.id,
    iskav: device.location.iskav === '是' ? 'Ravaz' : '',
    createdby: tktInfo.tkt_user_name,
    event_cust_name: eventInfo.event_cust_name,
    isvip_project: device.location.isvip === '1' ? '(VIP)' : '',
    pname: device.asset.asset_model,
    tkt_status: tktInfo.tkt_status,
    oper_time: log[0]?.time ?? tktInfo.tkt_time,
    tkt_type: typeName(ticket),
    havePic: report ? '已上传服务单' : '未上传服务单',
    part_status: partStatus(ticket, service),
    ordertime: tktInfo.tkt_eta,
    eta_user: tktInfo.tkt_eta ? tktInfo.tkt_user_name : '',
    event_cust_user: eventInfo.event_cust_user,
    event_cust_phone: eventInfo.event_cust_phone,
    cust_id: eventInfo.cust_id,
    pendingDays: daysSince(event.opened),
    wfm_reason: nextOper ? pendingReason(ticket, service).name : '',
  };
}

const daysSince = (date: Date) => Math.floor((now().getTime() - date.getTime()) / 86_400_000);
