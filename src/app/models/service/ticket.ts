import { Code } from '../codes';
import { ServerReply } from '../server-reply';
import { ZudePartInfo } from './part';

/**
 * What the user may do beside handling tickets: `result` is 10 with self-service, plus 1 with the business summary,
 * and `message` lists the ids of the areas that the summary covers.
 */
export type ZudeVisitArea = ServerReply;

/** A ticket as lists show it. */
export interface ZudeTicketRow {
  zude_tkt_ticket_id: Code;
  ticket_no?: string;
  is_main?: string;
  zude_tkt_event_id?: Code;
  iskav?: string;
  createdby?: string;
  event_cust_name?: string;
  isvip_project?: string;
  pname?: string;
  tkt_status?: string;
  oper_time?: string;
  tkt_type?: string;
  /** Whether the photo of the service report is there, as text. */
  havePic?: string;
  part_status?: string;
  ordertime?: string;
  eta_user?: string;
  event_cust_user?: string;
  event_cust_phone?: string;
  cust_id?: Code;
  pendingDays?: Code;
  wfm_reason?: string;
}

/** What an engineer does with a ticket, with the server's codes. */
export const OPERATIONS = {
  接单: 10060,
  出发: 10070,
  到场: 10080,
  离场: 10090,
  结束处理: 10108,
  更新: 10100,
  派工单申诉: 101362,
} as const;

export type Operation = keyof typeof OPERATIONS;

/** A whole ticket. The server answers with the record itself, without a `result`. */
export interface ZudeTicketDetail {
  tktInfo?: TicketInfo;
  eventInfo?: EventInfo;
  asset?: Asset;
  location?: ServiceProject;
  custInfo?: CustomerContacts;
  diagInfo?: Diagnosis;
  tktoper?: TicketTimes;
  /** All tickets of the same event. */
  tktListInfo?: SiblingTicket[];
  /** The main parts of the event, with those inside them. */
  partInfo?: ZudePartInfo[];
  partSize?: Code;
  /** The code of what comes next; none when nothing does. */
  nextOper?: Code;
}

export interface TicketInfo {
  zude_tkt_ticket_id?: Code;
  ticket_no?: string;
  tkt_title?: string;
  tkt_type_name?: string;
  tkt_time?: string;
  tkt_user_name?: string;
  /** "是": carries the responsibility for its event. */
  tkt_ismain?: string;
  order_type?: string;
  tkt_eta?: string;
  tkt_status?: string;
  tkt_cust_name?: string;
  tkt_cust_man?: string;
  tkt_cust_phone?: string;
  tkt_cust_addr?: string;
  tkt_desc?: string;
  /** Pieces joined by "$step". */
  tkt_step?: string;
  tkt_note?: string;
  suggest_engineer?: string;
  engineer?: string;
  skill_score?: Code;
  attitude_score?: Code;
  last_scores?: Code;
  eval_desc?: string;
  wfm_note?: string;
  tkt_type_id?: Code;
  /** How often somebody was on site. */
  onsite_num?: Code;
  iszone_id?: Code;
  hard_level_id?: Code;
}

export interface EventInfo {
  zude_tkt_event_id?: Code;
  event_no?: string;
  cust_id?: Code;
  call_type?: Code;
  /** 1101: in warranty. */
  event_style?: Code;
  /** The 1.5-line engineer who supports the event. */
  to_support?: Code;
  to_support_name?: string;
  event_style_name?: string;
  service_type?: string;
  service_level?: string;
  event_contract_cust_name?: string;
  event_cust_name3?: string;
  event_cust_name2?: string;
  event_cust_name?: string;
  event_cust_user?: string;
  event_industry_name?: string;
  is_service?: string;
  event_province?: string;
  event_city?: string;
  service_addr?: string;
  event_area?: string;
  event_cust_phone?: string;
  event_type_name?: string;
  event_level_name?: string;
  event_time?: string;
  event_open_time?: string;
  event_open_user_name?: string;
  part_eta_type?: string;
  part_eta?: string;
  event_cust_addr?: string;
  event_desc?: string;
  event_ask_desc?: string;
  event_re_ask_desc?: string;
  event_note?: string;
  funnel_id?: Code;
  event_device?: string;
}

/** A device in service. */
export interface Asset {
  asset_model?: string;
  asset_sn?: string;
  asset_desc?: string;
  asset_make?: string;
  asset_contract_cust_name?: string;
  asset_cust_name3?: string;
  asset_cust_name?: string;
  asset_type?: string;
  asset_type_mid?: string;
  asset_type_sub?: string;
  asset_start?: string;
  asset_end?: string;
  area_province?: string;
  area_city?: string;
  service_area?: string;
  area_name?: string;
  sale_area?: string;
  asset_addr?: string;
}

/** The project under which a device is serviced. */
export interface ServiceProject {
  loc_num?: string;
  loc_type?: string;
  loc_name?: string;
  isvip?: Code;
  iskav?: string;
  loc_desc?: string;
}

export interface CustomerContacts {
  custname1?: string;
  contactname1?: string;
  address1?: string;
  tel1?: string;
  custname2?: string;
  contactname2?: string;
  address2?: string;
  tel2?: string;
}

export interface Diagnosis {
  diag_user?: string;
  diag_time?: string;
  diag_desc?: string;
  order_time?: string;
  need_part?: string;
  need_backup?: string;
  need_shutdown?: string;
  /** Up to four pieces joined by "$step": tools, parts, business impact, what the operation needs. */
  diag_step?: string;
  diag_note?: string;
}

export interface TicketTimes {
  dispatchtime?: string;
  receivetime?: string;
  departuretime?: string;
  onsitetime?: string;
  leavetime?: string;
  finishtime?: string;
  closetime?: string;
  tktoper?: TicketLogEntry[];
}

export interface TicketLogEntry {
  username?: string;
  time?: string;
  oper?: string;
  status?: string;
  operDesc?: string;
  reasonDesc?: string;
}

export interface SiblingTicket {
  zude_tkt_ticket_id?: Code;
  ticket_no?: string;
  is_main?: string;
  user_realname?: string;
  tkt_type?: string;
  status?: string;
}
