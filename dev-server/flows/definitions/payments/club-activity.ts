/*
 * Defines the application for a club or department activity before money is spent on it. The
 * applicant describes the activity and its cost; finance may still change the quarters it is
 * charged to and the remark. The payment flow for activities reads both exports, to name the type
 * and to find the approved application.
 */
import { yuan } from '../../../money';
import { choices, textOf } from '../../../options';
import type { RecordFlow } from '../../definition';
import { PAGE_APPLICANT, approval } from '../nodes';

export const ACTIVITIES = choices(['部门活动', '公司outing'], 1);

export const clubActivity: RecordFlow = {
  id: 16,
  key: 'clubapp',
  name: 'CLUB及部门活动预申请',
  menu: '行政流程',
  path: 'clubapp',
  keyField: 'wformAdvanceFeeId',
  columns: [
    'ACTIVITY_TYPE',
    'ACTIVITY_DATE',
    'ACTIVITY_MONEY',
    'MONEY_QUARTER',
    'ACTIVITY_PEOPLE',
    'ACTIVITY_DETAIL',
    'REMARK',
  ],
  governs: { MONEY_QUARTER: ['moneyQuarterBegin', 'moneyQuarterEnd'] },
  nodes: [
    PAGE_APPLICANT,
    approval('部门经理审批', 'manager', { actions: ['submit', 'back', 'zf', 'close_project'] }),
    approval('人力资源部审核', '人力资源部'),
    approval('财务部审核', '财务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['MONEY_QUARTER', 'REMARK'],
    }),
  ],
  // The two quarter fields are edited under the single column MONEY_QUARTER.
  blank: () => ({
    activityType: '',
    activityDate: '',
    activityMoney: '',
    moneyQuarterBegin: '',
    moneyQuarterEnd: '',
    activityPeople: '',
    activityDetail: '',
    remark: '',
  }),
  subject: ({ activityType, activityMoney }) => [
    textOf(ACTIVITIES, activityType),
    yuan(activityMoney, '费用'),
  ],
  // Type is asked for before cost, and only one message is given at a time. The other fields may
  // stay empty.
  complaint: ({ activityType, activityMoney }) => {
    if (!activityType) return '请选择活动类型!';
    return activityMoney ? undefined : '请填写活动费用!';
  },
  // The second example shows that the date is plain text, which can hold a span of days, and that
  // a cost can be spread over two quarters.
  examples: (day) => [
    {
      form: {
        activityType: '1',
        activityDate: day(15),
        activityMoney: '2800',
        moneyQuarterBegin: '1',
        moneyQuarterEnd: '1',
        activityPeople: '部门全体同事，共十四人',
        activityDetail: '周五下午羽毛球比赛，之后聚餐。',
        remark: '',
      },
    },
    {
      form: {
        activityType: '2',
        activityDate: `${day(40)} 至 ${day(41)}`,
        activityMoney: '36000',
        moneyQuarterBegin: '2',
        moneyQuarterEnd: '3',
        activityPeople: '自愿报名，预计六十人',
        activityDetail: '莫干山两日徒步，含住宿与往返大巴。',
        remark: '费用由两个季度分担',
      },
    },
  ],
};
