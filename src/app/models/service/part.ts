import { Code, same } from '../codes';
import { linesOf } from '../lines';
import { ServerReply } from '../server-reply';

/** What has become of a spare part, as the tree's buttons need to know it. */
export const PART_STATUS = {
  confirmed: 100085,
  announced: 100382,
  received: 100339,
  preReturned: 100341,
};

/** The return type of a part that the customer keeps for the time being. */
export const KEPT_BY_CUSTOMER = 100345;

/** A spare part of an event: what was applied for, what the warehouse sent, who has it, and what went back. */
export interface ZudePartInfo {
  zude_lgstcs_part_id: Code;
  erpNo?: string;
  lgstcs_part_no?: string;
  zude_tkt_event_no?: string;
  eventId?: Code;
  lgstcs_part_status?: Code;
  partStatus?: string;
  /** 1 for a main part; any other value marks one that was inside it. */
  treeLevel?: Code;
  /** The parts inside this one. */
  partInfo?: ZudePartInfo[];

  part_apply?: string;
  partApplyTm?: string;
  apply_part_desc?: string;
  apply_desc?: string;
  part_apply_warehouse?: string;
  owner?: string;
  /** User name of whoever holds the part. */
  engineer?: string;

  etaType?: string;
  part_send?: string;
  part_send_sn?: string;
  part_send_warehouse?: string;
  partSendTm?: string;
  eta_note?: string;
  eta_part_desc?: string;
  dispatcher?: string;
  dispatchTm?: string;
  /** The server's own spelling. */
  doumentLineId?: string;
  deliveryAddr?: string;
  carrier?: string;
  carrier_phone?: string;
  carrier_awb_no?: string;

  part_received?: string;
  part_received_sn?: string;
  partReceiveTm?: string;
  rec_part_desc?: string;
  rec_product_id?: Code;
  part_returned?: string;
  part_returned_sn?: string;
  partReturnTm?: string;
  rtn_part_desc?: string;
  rtn_product_id?: Code;
  returnTypeId?: Code;
  returnType?: string;
  return_ref_in_order?: string;

  /** The shipment that brings the part to the engineer; without a waybill it can't be followed. */
  TRACKING_NO?: string;
  bpartner_name?: string;
  ship_id?: Code;
  operatedby_mobilephone?: string;
  mobilephone?: string;
  /** The shipment that brought a bought part to the warehouse. */
  buy_tracking_no?: string;
  buy_ship_name?: string;
  buy_ship_id?: Code;
  buy_operatedby_phone?: string;
  buy_updateby_phone?: string;
}

/** One stop of a shipment. */
export interface ZudeTrackingEvent {
  time: string;
  context: string;
}

/** Part operations name each part that they refused: `result` is -1 then. */
export interface PartReply extends ServerReply {
  failed?: { partNo?: string; eventNo?: string; failReason?: string }[];
  /** Of a single part. */
  failReason?: string;
}

const UNEXPECTED = '操作发生异常';

/** What the server has against each part, line by line. */
const failuresOf = ({ result, failed }: PartReply) =>
  linesOf(same(result, -1) ? failed : [])
    .map((one) => `${one.partNo ?? one.eventNo ?? ''}:${one.failReason ?? ''}\n`)
    .join('');

/** What a user is told when a part was not picked up or returned. */
export function partRefusal(reply: PartReply) {
  const failures = failuresOf(reply);
  if (failures) return `\n${failures}`;
  if (same(reply.result, -10)) return '会话已过期，请重新登录';
  return reply.failReason || reply.message || UNEXPECTED;
}

/** The same when a colleague's part was not taken over. */
export const takeoverRefusal = (reply: PartReply) => failuresOf(reply) || UNEXPECTED;
