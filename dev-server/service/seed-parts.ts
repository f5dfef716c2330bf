/*
 * Gives repair tickets their parts by taking each part through the store's own operations up to a
 * chosen state. `statesFor` picks the states from the ticket's age and next step; one part is then
 * requested for each state, confirmed by the expert and moved on. Tickets must exist before this
 * runs, because their events, engineers and progress are read here.
 */
import { daysAfter, now } from '../time';
import {
  ACCEPT,
  ANNOUNCED,
  APPLIED,
  CONFIRMED,
  PRE_RETURNED,
  RECEIVED,
  RETURNED,
  RETURNING,
  RETURN_TYPES,
  WHOLE_TYPES,
} from './codes';
import type { Part, Ticket } from './records';
import type { ServiceWorld } from '.';
import { isInspection } from './tickets';

/** In the order in which a part takes them. */
const STATES = [APPLIED, CONFIRMED, ANNOUNCED, RECEIVED, PRE_RETURNED, RETURNING, RETURNED];

/** Two years of parts. Most have gone back; those of the newest tickets are still on their way, or in use. */
export function seedParts(service: ServiceWorld): void {
  const { accounts, partRequests, parts, tickets } = service;
  const expert = accounts.find(({ username }) => username === 'fenggang')!;
  // `filter` returns a new array, so reversing it leaves the ticket store in order. Index 0 is the
  // last repair in the store.
  const repairs = tickets.all.filter((ticket) => !isInspection(ticket)).reverse();
  repairs.forEach((ticket, index) => {
    const { event, engineer, nextOper } = ticket;
    const states = statesFor(ticket, index);
    if (!states.length) return;
    const fitting = partRequests.fitting(event);
    const product = fitting[index % fitting.length];
    // One request for each state, so that `ordered[place]` below is the part meant to reach
    // `states[place]`.
    states.forEach(() => partRequests.add(event, product, {}, event.opened));
    // `APPLIED` comes alone from `statesFor`, so leaving here skips no other part. The request
    // stays unconfirmed.
    if (states.includes(APPLIED)) return;

    const address = event.eventInfo.event_cust_addr!;
    partRequests.confirm(expert, event, { address }, event.opened);
    // A colleague may have fetched them.
    const holder = nextOper && index % 7 === 0 ? expert : engineer;
    const ordered = parts.of(event);
    // Must come before the loop, which looks at `partInfo` to choose the type of return.
    if (index % 5 === 0) addCable(service, ordered[0]);
    if (index % 6 === 0) buy(ordered[0]);
    states.forEach((state, place) => {
      // The goal and all states before it. `RETURNING` gives six of the seven, so the part is
      // announced, received, prepared and sent, but not checked in.
      const steps = STATES.slice(0, STATES.indexOf(state) + 1);
      const part = ordered[place];
      // Capped at the present: a part whose ticket was opened yesterday would otherwise be sent
      // back three days from now.
      const at = (days: number) =>
        new Date(Math.min(now().getTime(), daysAfter(event.opened, days).getTime()));
      if (steps.includes(ANNOUNCED)) parts.announce(part, at(0));
      if (steps.includes(RECEIVED)) parts.receive(part, holder, at(1));
      if (steps.includes(PRE_RETURNED)) {
        // A part with something inside takes its type from `WHOLE_TYPES`; others may take any
        // type.
        const types = part.partInfo.length ? WHOLE_TYPES : Object.keys(RETURN_TYPES);
        parts.prepareReturn(part, holder, {
          type: types[(index + place) % types.length],
          pn: product.pn,
          sn: `H${part.zude_lgstcs_part_id}`,
          product,
        });
      }
      if (steps.includes(RETURNING)) parts.sendBack([part], holder, at(4));
      if (steps.includes(RETURNED)) parts.checkIn(part);
    });
  });
}

/** What has become of a ticket's parts: one state for each of them. */
function statesFor({ event, nextOper }: Ticket, index: number): string[] {
  const days = (now().getTime() - event.opened.getTime()) / 86_400_000;
  // Of tickets older than 45 days one in four had a part: index 4 gives a returned one, index 24
  // one still in the engineer's hands, and index 5 none.
  if (days > 45) return index % 4 ? [] : [index % 24 ? RETURNED : RECEIVED];
  if (days > 12) return [RETURNING];
  // A recent ticket with no next step has two parts on their way back, and for every fourth index
  // a third that is still held.
  if (!nextOper) return [PRE_RETURNED, RETURNING, ...(index % 4 ? [] : [RECEIVED])];
  // A ticket still to be accepted shows an early state, or, when the remainder is 3, no part.
  if (nextOper === ACCEPT) return [[APPLIED], [CONFIRMED], [ANNOUNCED], []][index % 4];
  return index % 4 ? [RECEIVED] : [RECEIVED, ANNOUNCED];
}

/** Some come with something inside. */
function addCable({ parts }: ServiceWorld, part: Part): void {
  const { event, owner, part_apply } = part;
  const cable = { owner, part_apply: `${part_apply}-C`, apply_part_desc: '随附线缆' };
  // The cable is a part of its own in the store and is also listed inside the part it came with.
  part.partInfo.push(parts.add(event, cable, 2));
}

/** Some had to be bought first. */
function buy(part: Part): void {
  Object.assign(part, {
    buy_tracking_no: `CG${part.zude_lgstcs_part_id}`,
    buy_ship_name: '通途物流',
    buy_ship_id: '62',
    buy_operatedby_phone: '13800131008',
    buy_updateby_phone: '13800131008',
  });
}
