import { Code } from '../codes';

/** A customer's fault case, as lists show it. */
export interface ZudeEventRow {
  zude_tkt_event_id: Code;
  request_content?: string;
  event_status?: string;
  call_service_type?: string;
  service_type?: string;
  service_level?: string;
  project_num?: string;
  event_cust_name?: string;
  event_open_time?: string;
  event_desc?: string;
  /** 1: opened outside working hours. */
  isHoliday?: Code;
  pname?: string;
  event_level?: string;
  event_style?: string;
  event_type?: string;
  is_service?: string;
  area_name?: string;
  event_time?: string;
}

/** A piece of support work that an engineer has filed for points. It names a project or a sales opportunity. */
export interface ZudeWorkPoint {
  zude_tkt_ticket_id: Code;
  zude_tkt_event_id: Code;
  user_point_id: Code;
  event_cust_name?: string;
  tkt_type?: Code;
  tkt_type_name?: string;
  breakdown_id?: Code;
  breakdown_id_name?: string;
  lc_id?: Code;
  lc_num?: string;
  funnel_id?: Code;
  funnel_name?: string;
  point?: Code;
  get_point?: Code;
  point_status?: string;
  SERVICE_START_TIME?: string;
  SERVICE_end_TIME?: string;
  event_desc?: string;
  verified_note?: string;
}

/** What an engineer gets for a piece of work, and how far its review has come. */
export interface ZudeUserPoint {
  p_user_point_id: Code;
  zude_tkt_event_id?: Code;
  zude_tkt_ticket_id?: Code;
  project_name?: string;
  funnel_name?: string;
  statusName?: string;
  type_id_name?: string;
  type_id2_name?: string;
  bpartner_name?: string;
  service_start_time_str?: string;
  service_end_time_str?: string;
  base_point?: Code;
  minus_point?: Code;
  get_point?: Code;
  tkt_type_name?: string;
  breakdown_name?: string;
  event_desc?: string;
  verified_note?: string;
  username?: string;
  line_name?: string;
  updated_str?: string;
}

/** What a list of points comes to: those that still wait for their review, and those that the engineer has got. */
export interface PointSums {
  will_get_point_sum?: Code;
  get_point_sum?: Code;
}

/** What has lately been done for a device. */
export interface DeviceHistory {
  zude_tkt_event_id?: Code;
  engineer?: string;
  /** Who of the 1.5 line has helped. */
  engineer15?: string;
  event_open_time?: string;
  oper_time?: string;
  event_desc?: string;
  part_apply?: PartApplication[];
}

export interface PartApplication {
  ApplyPn?: string;
  IsConfirm?: string;
  deliveryaddr?: string;
  partDesc?: string;
}

/** A service request as its engineer's manager sees it. */
export interface ReportedRequest {
  zude_tkt_ticket_id: Code;
  zude_tkt_event_id?: Code;
  project_num?: string;
  funnel_name?: string;
  bp_name?: string;
  statusName?: string;
  tkt_type_name?: string;
  breakdown_name?: string;
  service_start_time?: string;
  service_end_time?: string;
  createdTime?: string;
  base_point?: Code;
  minus_point?: Code;
  get_point?: Code;
  event_desc?: string;
  verified_note?: string;
}
