import { RecordRow } from '../../../forms/record-rows';
import {
  CustomerContacts,
  EventInfo,
  TicketTimes,
  ZudeTicketDetail,
} from '../../../models/service/ticket';
import { stepsOf } from '../steps';

export const EVENT_ROWS: RecordRow<EventInfo>[] = [
  ['事件单类型:', 'event_style_name'],
  ['服务类型:', 'service_type'],
  ['服务级别:', 'service_level'],
  ['签约客户:', 'event_contract_cust_name'],
  ['归属客户:', 'event_cust_name3'],
  ['使用客户:', 'event_cust_name2'],
  ['使用客户(改):', 'event_cust_name'],
  ['客户联系人:', 'event_cust_user'],
  ['行业:', 'event_industry_name'],
  ['是否保内:', 'is_service'],
  ['设备所在省份:', 'event_province'],
  ['设备所在地区:', 'event_city'],
  ['服务管辖地:', 'service_addr'],
  ['所属区域:', 'event_area'],
  ['联系方式:', 'event_cust_phone'],
  ['故障类型:', 'event_type_name'],
  ['故障等级:', 'event_level_name'],
  ['故障时间:', 'event_time'],
  ['开单时间:', 'event_open_time'],
  ['开单人:', 'event_open_user_name'],
  ['PART_ETA类型:', 'part_eta_type'],
  ['PART_ETA:', 'part_eta'],
  ['客户地址:', 'event_cust_addr'],
  ['故障内容:', 'event_desc'],
  ['请求内容:', 'event_ask_desc'],
  ['回复内容:', 'event_re_ask_desc'],
  ['备注信息:', 'event_note'],
  ['销售机会号:', 'funnel_id'],
  ['包含设备:', 'event_device'],
];

export const CUSTOMER_ROWS: RecordRow<CustomerContacts>[] = [
  ['客户名称1:', 'custname1'],
  ['联系人1:', 'contactname1'],
  ['客户地址1:', 'address1'],
  ['联系电话1:', 'tel1'],
  ['客户名称2:', 'custname2'],
  ['联系人2:', 'contactname2'],
  ['客户地址2:', 'address2'],
  ['联系电话2:', 'tel2'],
];

const diagnosed = { when: ({ diagInfo }: ZudeTicketDetail) => diagInfo };
const plan = (index: number) => (ticket: ZudeTicketDetail) =>
  stepsOf(ticket.diagInfo?.diag_step)[index];

export const DIAGNOSIS_ROWS: RecordRow<ZudeTicketDetail>[] = [
  ['故障内容：', ({ tktInfo }) => tktInfo?.tkt_desc],
  ['诊断人：', ({ diagInfo }) => diagInfo?.diag_user, diagnosed],
  ['诊断时间：', ({ diagInfo }) => diagInfo?.diag_time, diagnosed],
  ['诊断内容：', ({ diagInfo }) => diagInfo?.diag_desc, diagnosed],
  ['预计工时：', ({ diagInfo }) => diagInfo?.order_time, diagnosed],
  ['是否需要备件：', ({ diagInfo }) => diagInfo?.need_part, diagnosed],
  ['是否需要备份：', ({ diagInfo }) => diagInfo?.need_backup, diagnosed],
  ['是否需要停机：', ({ diagInfo }) => diagInfo?.need_shutdown, diagnosed],
  ['Action plan：', () => '', diagnosed],
  ['现场工具：', plan(0), diagnosed],
  ['备件需求：', plan(1), diagnosed],
  ['业务影响：', plan(2), diagnosed],
  ['操作要求：', plan(3), diagnosed],
  ['备注：', ({ diagInfo }) => diagInfo?.diag_note, diagnosed],
];

const stamp = (member: keyof Omit<TicketTimes, 'tktoper'>) => (ticket: ZudeTicketDetail) =>
  ticket.tktoper?.[member];

export const TIME_ROWS: RecordRow<ZudeTicketDetail>[] = [
  ['预约时间:', ({ tktInfo }) => tktInfo?.tkt_eta],
  ['派单时间:', stamp('dispatchtime')],
  ['接单时间:', stamp('receivetime')],
  ['出发时间:', stamp('departuretime')],
  ['到场时间:', stamp('onsitetime')],
  ['离场时间:', stamp('leavetime')],
  ['完成时间:', stamp('finishtime')],
  ['关单时间:', stamp('closetime')],
];
