import { RecordRow } from '../../forms/record-rows';
import { TicketInfo } from '../../models/service/ticket';
import { stepsOf } from './steps';

/** A ticket as its own page and the reports show it. */
export const TICKET_ROWS: RecordRow<TicketInfo>[] = [
  ['派工单类型:', 'tkt_type_name'],
  ['建单时间:', 'tkt_time'],
  ['建单人:', 'tkt_user_name'],
  ['是否主责:', 'tkt_ismain'],
  ['预约类型:', 'order_type'],
  ['预约时间:', 'tkt_eta'],
  ['派工单状态:', 'tkt_status'],
  ['客户名称:', 'tkt_cust_name'],
  ['客户联系人:', 'tkt_cust_man'],
  ['联系方式:', 'tkt_cust_phone'],
  ['客户地址:', 'tkt_cust_addr'],
  ['故障内容:', 'tkt_desc'],
  [
    '操作步骤:',
    ({ tkt_step }) =>
      stepsOf(tkt_step)
        .map((step, index) => `${index + 1}:${step} `)
        .join(''),
  ],
  ['备注:', 'tkt_note'],
  ['建议工程师:', 'suggest_engineer'],
  ['实派工程师:', 'engineer'],
  ['技能评分:', 'skill_score'],
  ['态度评分:', 'attitude_score'],
  ['最终评分:', 'last_scores'],
  ['评价描述:', 'eval_desc'],
  ['调度备注:', 'wfm_note'],
];
