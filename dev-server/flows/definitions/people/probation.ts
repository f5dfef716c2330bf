/*
 * Defines the request to confirm an employee after probation. The applicant fills in the
 * application, while the appraisal stays hidden; the manager then fills in the appraisal, and
 * personnel checks the result. Both field groups are lists of their own, from which the steps
 * derive what may be edited or hidden.
 */
import type { CustomFlow, MetaField } from '../../definition';
import { APPLICANT, approval } from '../nodes';

/**
 * The order is binding, because a label's position decides its column. Add new ones at the end, or
 * existing scores slide under other labels.
 */
const APPRAISAL = [
  ...['工作质量', '工作效率', '专业知识', '学习能力', '解决问题的能力'],
  ...['责任心', '主动性', '团队合作', '沟通能力', '客户意识'],
  ...['执行力', '计划性', '遵章守纪', '出勤情况', '价值观认同'],
];

/**
 * Columns start at NUMBERBOX3: the first label, index 0, gets 3 and the fifteenth gets 17.
 */
const SCORES = APPRAISAL.map((label, index): MetaField => ({
  sql: `NUMBERBOX${index + 3}`,
  label: `${label}（10分）`,
  componenttype: 'numberbox',
  optional: true,
}));

/** What the manager writes. */
const APPRAISED: MetaField[] = [
  ...SCORES,
  {
    sql: 'STATISTICS1',
    label: '考核总分',
    componenttype: 'statistics',
    computed: true,
    optional: true,
  },
  { sql: 'TEXTAREA2', label: '考核评语', componenttype: 'textarea', optional: true },
];

/** Filled from the row of the picked employee. */
const particular = (sql: string, label: string): MetaField => ({
  sql,
  label,
  componenttype: 'dialog_text',
  computed: true,
});

/**
 * Only the name opens the probation dialog; the particulars have no dialog of their own. Where a
 * particular is spread, the member after it wins, so the superior's name becomes 'ro' and the two
 * ids are hidden.
 */
const APPLICATION: MetaField[] = [
  { sql: 'DIALOG_TEXT1', label: '姓名', componenttype: 'dialog_text', dialog: 'probation' },
  particular('DIALOG_TEXT10', '事业部'),
  particular('DIALOG_TEXT2', '部门'),
  particular('DIALOG_TEXT3', '职位'),
  particular('DIALOG_TEXT4', '所属公司'),
  particular('DIALOG_TEXT5', '入职日期'),
  { sql: 'DATE3', label: '拟转正日期', componenttype: 'date' },
  { sql: 'DATE2', label: '申请日期', componenttype: 'date' },
  { ...particular('DIALOG_TEXT6', '直接上级'), componenttype: 'ro' },
  { ...particular('DIALOG_TEXT8', '直接上级编号'), hidden: true },
  { ...particular('DIALOG_TEXT9', '员工编号'), hidden: true },
  {
    sql: 'DIALOG_TEXT7',
    label: '入职指导人',
    componenttype: 'dialog_text',
    dialog: 'colleagues',
    optional: true,
  },
  { sql: 'TEXTAREA1', label: '试用期工作总结', componenttype: 'textarea' },
];

/**
 * Keeps the steps in line with the fields: a field added to either group is editable or hidden
 * without further changes.
 */
const columnsOf = (fields: MetaField[]): string[] => fields.map(({ sql }) => sql);

export const probation: CustomFlow = {
  id: 1015,
  key: 'process1000182',
  name: '员工转正申请',
  menu: '人事流程',
  nodes: [
    { ...APPLICANT, editable: columnsOf(APPLICATION), hidden: columnsOf(APPRAISED) },
    approval('部门经理考核', 'manager', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: columnsOf(APPRAISED),
    }),
    approval('人力资源部审核', '人力资源部'),
  ],
  fields: [...APPLICATION, ...APPRAISED],
  subject: ({ DIALOG_TEXT1, DIALOG_TEXT3 }) => [DIALOG_TEXT1, DIALOG_TEXT3],
  // Holds no scores or comment, since these belong to the manager's step; that they are optional
  // lets the form do without them.
  examples: (day) => [
    {
      form: {
        DIALOG_TEXT1: '郑磊',
        DIALOG_TEXT10: '技术服务部',
        DIALOG_TEXT2: '远程支持组',
        DIALOG_TEXT3: '服务工程师',
        DIALOG_TEXT4: '紫云瓦科技（上海）有限公司',
        DIALOG_TEXT5: day(-170),
        DATE3: day(12),
        DATE2: day(0),
        DIALOG_TEXT6: '何梅',
        DIALOG_TEXT8: '1013',
        DIALOG_TEXT9: '1010',
        TEXTAREA1: '试用期内独立完成十二次现场服务，熟悉了主要产品线的安装与维护。',
      },
    },
  ],
};
