/*
 * Turns stored records into the one detail shape that the phone reads, from a real ticket or from
 * a service request. A ticket draws on its event, so its device, parts and fellow tickets are
 * those of the whole event. A request has no steps or parts of its own, and its missing sections
 * are filled with empty values so that both results have the same type.
 */
import type { ZudeTicketDetail } from '../../src/app/models/service/ticket';
import { shownPart } from './parts';
import { requestRow } from './points';
import type { Point, Ticket } from './records';
import type { ServiceWorld } from '.';
import { historyOf, typeName } from './tickets';

/** A whole ticket, as the phone and tests read it. */
export function ticketDetail(
  ticket: Ticket,
  { contacts, parts, tickets }: ServiceWorld,
): ZudeTicketDetail {
  const { event, engineer, tktInfo, nextOper } = ticket;
  const { device, eventInfo, diagInfo } = event;
  const { event_cust_name, event_cust_user, event_cust_phone, event_cust_addr } = eventInfo;
  // Parts hang on the event, so the main ticket and its support tickets show the same ones.
  const ofEvent = parts.of(event);
  // The customer's second contact by position. With fewer than two it is undefined, and JSON then
  // leaves out `contactname2` and `tel2`.
  const second = contacts.filter(({ custName }) => custName === device.customer.name)[1];
  // Within `tktInfo` the ticket's own fields are spread last and win over the values taken from
  // the event. `diagInfo` is left out when nobody has made a diagnosis, and `nextOper` becomes an
  // empty string when no step remains.
  return {
    tktInfo: {
      tkt_type_name: typeName(ticket),
      tkt_cust_name: event_cust_name,
      tkt_cust_man: event_cust_user,
      tkt_cust_phone: event_cust_phone,
      tkt_cust_addr: event_cust_addr,
      engineer: engineer.person.name,
      ...tktInfo,
    },
    eventInfo,
    asset: device.asset,
    location: device.location,
    custInfo: {
      custname1: event_cust_name,
      contactname1: event_cust_user,
      address1: event_cust_addr,
      tel1: event_cust_phone,
      custname2: device.customer.name,
      contactname2: second?.custUser,
      address2: device.customer.address,
      tel2: second?.custPhone,
    },
    ...(diagInfo && { diagInfo }),
    tktoper: historyOf(ticket),
    tktListInfo: tickets.of(event).map((one) => ({
      zude_tkt_ticket_id: one.id,
      ticket_no: one.tktInfo.ticket_no,
      is_main: one.tktInfo.tkt_ismain === '是' ? '主单' : '子单',
      user_realname: one.engineer.person.name,
      tkt_type: typeName(one),
      status: one.tktInfo.tkt_status,
    })),
    partInfo: ofEvent.map(shownPart),
    partSize: ofEvent.length,
    nextOper: nextOper ?? '',
  };
}

/** A service request has a ticket number, too. Nobody works on it step by step, so little is known of it. */
export function requestDetail(point: Point): ZudeTicketDetail {
  const { work, engineer, ticketId, eventId } = point;
  // Taken from the list's row, so that status and note read the same in the list and in the
  // detail.
  const { point_status, verified_note } = requestRow(point);
  // Customer, start and description appear under both ticket and event, since one piece of work
  // stands for the two. The start also serves as arrival on site, and the end as the finish.
  return {
    tktInfo: {
      zude_tkt_ticket_id: ticketId,
      tkt_title: work.factorName,
      tkt_type_name: work.typeName,
      tkt_time: work.start,
      tkt_user_name: engineer.person.name,
      tkt_ismain: '是',
      tkt_status: point_status,
      tkt_cust_name: work.customer,
      tkt_desc: work.description,
      tkt_note: verified_note,
      engineer: engineer.person.name,
    },
    eventInfo: {
      zude_tkt_event_id: eventId,
      event_cust_name: work.customer,
      event_time: work.start,
      event_desc: work.description,
    },
    tktoper: { onsitetime: work.start, finishtime: work.end, tktoper: [] },
    tktListInfo: [],
    partInfo: [],
    partSize: 0,
    nextOper: '',
  };
}
