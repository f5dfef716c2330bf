/*
 * Defines the leave request: its approval route, form fields, title and example forms. The leave
 * type travels as a single string, a group and a type joined by a bar, which leaveType turns back
 * into text for the title. The number of days also appears in the title and decides whether the
 * general manager has to approve.
 */
import { choices, counted } from '../../../options';
import type { CustomFlow } from '../../definition';
import { APPLICANT, approval, HALVES } from '../nodes';

export const ANNUAL_LEAVE = '20048|1';

const LEAVE_TYPES = [
  { value: '20047', text: '事病假', options: choices(['事假', '病假'], 1) },
  {
    value: '20048',
    text: '福利假',
    options: choices(['年假', '调休', '产假', '婚假', '陪产假', '丧假'], 1),
  },
];

/**
 * Finds the group first and then the type inside it, because type values repeat between groups:
 * '20047|2' is 病假, while '20048|2' is 调休. A missing value or an unknown group or type gives an
 * empty string, not an error.
 */
function leaveType(value: unknown): string {
  const [group, type] = String(value).split('|');
  const options = LEAVE_TYPES.find((one) => one.value === group)?.options;
  return options?.find((one) => one.value === type)?.text ?? '';
}

export const leave: CustomFlow = {
  id: 1011,
  key: 'process1000000',
  name: '请假申请',
  menu: '人事流程',
  nodes: [
    APPLICANT,
    approval('部门经理审批', 'manager'),
    approval('总经理审批', '总经办', { when: ({ DAYS }) => Number(DAYS) > 5 }),
    approval('人力资源部备案', '人力资源部'),
  ],
  fields: [
    { sql: 'LEAVE_TYPE', label: '请假类型', componenttype: 'cascade', options: LEAVE_TYPES },
    { sql: 'BEGINDATE', label: '开始日期', componenttype: 'date' },
    { sql: 'BEGINTIME', label: '开始时段', componenttype: 'select', options: HALVES },
    { sql: 'ENDDATE', label: '结束日期', componenttype: 'date' },
    { sql: 'ENDTIME', label: '结束时段', componenttype: 'select', options: HALVES },
    { sql: 'DAYS', label: '请假天数', componenttype: 'ro', computed: true },
    { sql: 'VACATION', label: '剩余年假', componenttype: 'ro', computed: true, optional: true },
    {
      sql: 'DIALOG_TEXT1',
      label: '工作代理人',
      componenttype: 'dialog_text',
      dialog: 'colleagues',
      optional: true,
    },
    { sql: 'REASON', label: '请假事由', componenttype: 'textarea' },
  ],
  subject: ({ LEAVE_TYPE, DAYS }) => [leaveType(LEAVE_TYPE), counted(DAYS, '天')],
  // The days have to agree with the dates by hand: '0' to '1' on one day makes 1, '1' to '1' makes
  // 0.5, and day(21) to day(30) counts both ends and makes 10. Only that last one is above 5 and
  // meets the general manager's condition.
  examples: (day) => [
    {
      form: {
        LEAVE_TYPE: ANNUAL_LEAVE,
        BEGINDATE: day(7),
        BEGINTIME: '0',
        ENDDATE: day(7),
        ENDTIME: '1',
        DAYS: 1,
        REASON: '家中有事，需要回老家一趟，手头工作已安排好。',
      },
    },
    {
      form: {
        LEAVE_TYPE: '20047|2',
        BEGINDATE: day(1),
        BEGINTIME: '1',
        ENDDATE: day(1),
        ENDTIME: '1',
        DAYS: 0.5,
        REASON: '感冒发烧，下午去医院就诊。',
      },
      files: {
        '就诊证明.txt':
          '门诊就诊证明\n\n诊断：急性上呼吸道感染\n建议：休息半天，多饮水，按时服药\n\n市第一人民医院　内科门诊',
      },
    },
    {
      form: {
        LEAVE_TYPE: '20048|4',
        BEGINDATE: day(21),
        BEGINTIME: '0',
        ENDDATE: day(30),
        ENDTIME: '1',
        DAYS: 10,
        REASON: '回家办婚礼，已与同事完成工作交接。',
      },
    },
  ],
};
