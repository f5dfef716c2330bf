/*
 * Defines the flow in which a department asks for new staff: it goes from the applicant through
 * two approvals to the personnel department, which arranges the recruiting. The two field lists
 * steer what each node shows. The recruiter's fields stay hidden until the last node, where they
 * become editable, and the two reason fields, filled in by the applicant, are hidden at the nodes
 * after that.
 */
import { choices, counted } from '../../../options';
import type { CustomFlow } from '../../definition';
import { DIALOGS } from '../../dialogs';
import { APPLICANT, approval } from '../nodes';

/** Later nodes read the reason as one text, which the form makes of these two. */
const REASON_FIELDS = ['TEXT58', 'TEXTAREA59'];

/** What the recruiter fills in. */
const RECRUITER_FIELDS = ['DIALOG_TEXT7', 'DIALOG_TEXT8', 'TIME1'];

/**
 * The applicant can submit without the recruiter's fields: two of them are optional and the third,
 * the recruiter's number, is computed and hidden. A field added to RECRUITER_FIELDS needs the same
 * treatment, since the applicant never sees it.
 */
export const recruitment: CustomFlow = {
  id: 1025,
  key: 'process1000380',
  name: '招聘需求申请',
  menu: '人事流程',
  nodes: [
    { ...APPLICANT, hidden: RECRUITER_FIELDS },
    approval('部门经理审批', 'manager', { hidden: [...REASON_FIELDS, ...RECRUITER_FIELDS] }),
    approval('总经理审批', '总经办', { hidden: [...REASON_FIELDS, ...RECRUITER_FIELDS] }),
    approval('人力资源部安排招聘', '人力资源部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: RECRUITER_FIELDS,
      hidden: REASON_FIELDS,
    }),
  ],
  fields: [
    {
      sql: 'TEXT58',
      label: '原因类别',
      componenttype: 'select',
      options: choices(['预算内新增', '离职替换', '转岗替换', '预算外新增']),
    },
    { sql: 'TEXTAREA59', label: '原因说明', componenttype: 'textarea', optional: true },
    { sql: 'DIALOG_TEXT1', label: '招聘岗位', componenttype: 'dialog_text', dialog: 'positions' },
    { sql: 'NUMBERBOX1', label: '招聘人数', componenttype: 'numberbox', preset: '1' },
    { sql: 'DATE1', label: '期望到岗日期', componenttype: 'date' },
    {
      sql: 'SELECT1',
      label: '学历要求',
      componenttype: 'select',
      options: choices(['不限', '大专', '本科', '硕士']),
    },
    { sql: 'TEXTAREA1', label: '岗位职责', componenttype: 'textarea' },
    { sql: 'TEXTAREA2', label: '任职要求', componenttype: 'textarea', optional: true },
    {
      sql: 'DIALOG_TEXT7',
      label: '招聘负责人',
      componenttype: 'dialog_text',
      dialog: 'colleagues',
      optional: true,
    },
    {
      sql: 'DIALOG_TEXT8',
      label: '招聘负责人编号',
      componenttype: 'dialog_text',
      computed: true,
      hidden: true,
    },
    { sql: 'TIME1', label: '首轮面试时间', componenttype: 'time', optional: true },
  ],
  // Job and head count make up the title, so the first example is named after position 5003 and
  // one person.
  subject: ({ DIALOG_TEXT1, NUMBERBOX1 }) => {
    // The form holds the position's id, not its name. An id without a row gives undefined for the
    // title instead of an error.
    const position = DIALOGS.positions.rows().find(({ id }) => id === DIALOG_TEXT1);
    return [position?.title, counted(NUMBERBOX1, '人')];
  },
  // The second example leaves out the two optional texts, so both a full and a sparse form are
  // covered.
  examples: (day) => [
    {
      form: {
        TEXT58: '1',
        TEXTAREA59: '原负责华东区的同事上月离职',
        DIALOG_TEXT1: '5003',
        NUMBERBOX1: '1',
        DATE1: day(45),
        SELECT1: '2',
        TEXTAREA1: '负责华东区重点客户的维护与拓展，完成年度销售目标。',
        TEXTAREA2: '三年以上行业销售经验，能适应出差。',
      },
    },
    {
      form: {
        TEXT58: '0',
        DIALOG_TEXT1: '5015',
        NUMBERBOX1: '2',
        DATE1: day(30),
        SELECT1: '1',
        TEXTAREA1: '负责客户现场的安装、调试与维护。',
      },
    },
  ],
};
