/*
 * Defines the flow for rewarding a colleague: the applicant fills in the kind, the person and a
 * span of days, then the department's manager and the personnel department approve. The list of
 * reward kinds serves both the select field and the title.
 */
import { choices, counted, textOf } from '../../../options';
import type { CustomFlow } from '../../definition';
import { APPLICANT, approval, HALVES } from '../nodes';

/**
 * Shared with subject, which turns the stored value back into its text; a separate list there
 * could drift from what the form offers.
 */
const REWARDS = choices(['奖励假', '优秀员工奖励', '项目突出贡献奖'], 1);

export const reward: CustomFlow = {
  id: 1022,
  key: 'process1000220',
  name: '员工奖励申请',
  menu: '人事流程',
  nodes: [APPLICANT, approval('部门经理审批', 'manager'), approval('人力资源部审核', '人力资源部')],
  fields: [
    { sql: 'SELECT1', label: '奖励类型', componenttype: 'select', options: REWARDS },
    {
      sql: 'DIALOG_TEXT1',
      label: '奖励对象',
      componenttype: 'dialog_text',
      dialog: 'colleagues',
    },
    { sql: 'BEGINDATE', label: '开始日期', componenttype: 'date' },
    { sql: 'BEGINTIME', label: '开始时段', componenttype: 'select', options: HALVES },
    { sql: 'ENDDATE', label: '结束日期', componenttype: 'date' },
    { sql: 'ENDTIME', label: '结束时段', componenttype: 'select', options: HALVES },
    { sql: 'DAYS', label: '奖励天数', componenttype: 'ro', computed: true },
    { sql: 'CHECKBOX1', label: '公司内公示', componenttype: 'checkbox', optional: true },
    { sql: 'TEXTAREA1', label: '奖励事由', componenttype: 'textarea' },
  ],
  subject: ({ SELECT1, DAYS }) => [textOf(REWARDS, SELECT1), counted(DAYS, '天')],
  // DAYS is computed on the form, so an example has to state it to match its dates: from half '0'
  // of day 10 to half '1' of day 11 makes 2.
  examples: (day) => [
    {
      form: {
        SELECT1: '1',
        DIALOG_TEXT1: '1003',
        BEGINDATE: day(10),
        BEGINTIME: '0',
        ENDDATE: day(11),
        ENDTIME: '1',
        DAYS: 2,
        CHECKBOX1: true,
        TEXTAREA1: '带队提前两周完成客户验收，客户书面表扬。',
      },
    },
  ],
};
