/*
 * Defines the overtime request, in which one form can hold several stretches of overtime. The form
 * itself has no fields; everything is entered in lines, and the title adds up their hours. The
 * route is the same for any amount: the manager approves and personnel files it.
 */
import { choices, counted } from '../../../options';
import type { CustomFlow } from '../../definition';
import { APPLICANT, approval } from '../nodes';

export const overtime: CustomFlow = {
  id: 1013,
  key: 'process1000100',
  name: '加班申请',
  menu: '人事流程',
  nodes: [APPLICANT, approval('部门经理审批', 'manager'), approval('人力资源部备案', '人力资源部')],
  fields: [],
  // The app reads a line's fields by position and the type as a position in its options.
  lineFields: [
    {
      sql: 'OVERTIMETYPE',
      label: '加班类型',
      componenttype: 'im_select',
      options: choices(['工作日加班', '休息日加班', '法定节假日加班']),
      preset: '0',
    },
    { sql: 'OVERTIMEDATE', label: '加班日期', componenttype: 'date' },
    { sql: 'OVERTIMEBEGIN', label: '开始时间', componenttype: 'gridtime' },
    { sql: 'OVERTIMEEND', label: '结束时间', componenttype: 'gridtime' },
    { sql: 'OVERTIMEALLTIME', label: '加班小时数', componenttype: 'ro', computed: true },
    { sql: 'OVERTIMEVERIFY', label: '证明人', componenttype: 'text', optional: true },
    { sql: 'OVERTIMEREASON', label: '加班事由', componenttype: 'textarea' },
  ],
  subject: (_, lines) => {
    // Hours arrive as text and are converted before adding, so '3' and '2.5' in the first example
    // make 5.5 and are not strung together. A line without hours counts as 0, and so does a form
    // without lines.
    const hours = lines.reduce((sum, line) => sum + Number(line['OVERTIMEALLTIME'] ?? 0), 0);
    return [counted(hours, '小时')];
  },
  // Types are positions from 0, so '1' is 休息日加班. The hours are written out and must match the
  // times: 18:30 to 21:00 is '2.5'.
  examples: (day) => [
    {
      form: {},
      lines: [
        {
          OVERTIMETYPE: '0',
          OVERTIMEDATE: day(-1),
          OVERTIMEBEGIN: '18:00',
          OVERTIMEEND: '21:00',
          OVERTIMEALLTIME: '3',
          OVERTIMEREASON: '配合客户现场上线，晚间切换系统。',
        },
        {
          OVERTIMETYPE: '0',
          OVERTIMEDATE: day(0),
          OVERTIMEBEGIN: '18:30',
          OVERTIMEEND: '21:00',
          OVERTIMEALLTIME: '2.5',
          OVERTIMEREASON: '处理上线后的遗留问题。',
        },
      ],
    },
    {
      form: {},
      lines: [
        {
          OVERTIMETYPE: '1',
          OVERTIMEDATE: day(-2),
          OVERTIMEBEGIN: '9:00',
          OVERTIMEEND: '13:00',
          OVERTIMEALLTIME: '4',
          OVERTIMEREASON: '季度库存盘点。',
        },
      ],
    },
  ],
};
