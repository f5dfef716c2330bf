import { daysAfter, timeText } from '../time';
import { ANNOUNCED, CONFIRMED, PRE_RETURNED, RECEIVED } from './codes';
import { shipment } from './parts';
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
    const waybill = `SD${event.id}88`;
    const at = timeText(daysAfter(event.opened, 1));
    const info: Partial<Part> = {
      lgstcs_part_status: index % 2 ? state : Number(state),
      owner: holder.person.name,
      part_apply: pn,
      partApplyTm: timeText(event.opened),
      apply_part_desc: description,
      part_apply_warehouse: '上海备件库',
      ...(state !== CONFIRMED && {
        etaType: '库房发货',
        part_send: pn,
        part_send_sn: `BJSN${event.id}`,
        part_send_warehouse: '上海备件库',
        partSendTm: at,
        eta_part_desc: description,
        dispatcher: '周杰',
        dispatchTm: at,
        ...shipment(waybill),
      }),
      // Some had to be bought first.
      ...(index % 6 === 2 && {
        buy_tracking_no: `CG${event.id}`,
        buy_ship_name: '通途物流',
        buy_ship_id: '62',
        buy_operatedby_phone: '13800131008',
        buy_updateby_phone: '13800131008',
      }),
      ...([RECEIVED, PRE_RETURNED].includes(state) && {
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
