import { daysAfter, timeText } from '../time';
import { ANNOUNCED, CONFIRMED, PRE_RETURNED, RECEIVED } from './codes';
import type { Part } from './records';
import type { ServiceWorld } from '.';

const STATES = [CONFIRMED, ANNOUNCED, RECEIVED, PRE_RETURNED];

/** The parts of events that are being worked on: some inside others, some in the hands of a colleague. */
export function seedParts({ accounts, catalogue, events, parts, tickets }: ServiceWorld): void {
  const colleague = accounts.find(({ username }) => username === 'fenggang')!;
  const open = events.all.filter(({ closed }) => !closed);
  open.forEach((event, index) => {
    if (index % 3 === 1) return;
    const [ticket] = tickets.of(event);
    const state = STATES[index % STATES.length];
    const holder = index % 5 === 0 ? colleague : ticket.engineer;
    const { pn, description, id } = catalogue.spareParts[index % catalogue.spareParts.length];
    const received = [RECEIVED, PRE_RETURNED].includes(state);
    const sent = received || state === ANNOUNCED;
    const at = timeText(daysAfter(event.opened, 1));
    const info: Partial<Part> = {
      lgstcs_part_status: index % 2 ? state : Number(state),
      owner: holder.person.name,
      part_apply: pn,
      partApplyTm: timeText(event.opened),
      apply_part_desc: description,
      part_apply_warehouse: '上海备件库',
      ...(sent && {
        etaType: '库房发货',
        part_send: pn,
        part_send_sn: `BJSN${event.id}`,
        part_send_warehouse: '上海备件库',
        partSendTm: at,
        dispatcher: '周杰',
        dispatchTm: at,
        carrier: '顺达速运',
        carrier_phone: '4008112233',
        carrier_awb_no: `SD${event.id}88`,
        TRACKING_NO: `SD${event.id}88`,
        bpartner_name: '顺达速运',
        ship_id: '61',
      }),
      ...(received && {
        engineer: holder.username,
        part_received: pn,
        part_received_sn: `BJSN${event.id}`,
        partReceiveTm: at,
        rec_product_id: id,
      }),
    };
    const inner = index % 4 === 2 ? [{ ...info, erpNo: '', apply_part_desc: '随附线缆' }] : [];
    parts.add(event, { ...info, partInfo: inner as Part[] });
  });
}
