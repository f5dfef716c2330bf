/*
 * Defines the request to move an employee to another post, with the old and the new position side
 * by side. Visible names are picked from dialogs, and most are paired with a hidden field that
 * holds the id. The title is made from the employee, the target division and the target post.
 */
import type { CustomFlow, MetaField } from '../../definition';
import type { DialogName } from '../../dialogs';
import { APPLICANT, approval } from '../nodes';

/**
 * Builds a visible field filled from the named dialog. Several fields may share one dialog: the
 * employee and the old company, division, department and post all use 'transfer'.
 */
const pick = (sql: string, label: string, dialog: DialogName): MetaField => ({
  sql,
  label,
  componenttype: 'dialog_text',
  dialog,
});

/** Not every division has a director. */
const pickDirector = (sql: string, label: string): MetaField => ({
  ...pick(sql, label, 'colleagues'),
  optional: true,
});

/** Carries the id behind a picked name. */
const idField = (sql: string, label: string): MetaField => ({
  sql,
  label,
  componenttype: 'dialog_text',
  computed: true,
  hidden: true,
});

/**
 * The columns do not follow the order of the form, so a name and its id rarely have a recognisable
 * pair of numbers: the new superior is DIALOG_TEXT15, the id DIALOG_TEXT26. Their place in the
 * list and their labels show what belongs together.
 */
export const positionChange: CustomFlow = {
  id: 1016,
  key: 'process1000160',
  name: '岗位异动申请',
  menu: '人事流程',
  nodes: [
    APPLICANT,
    approval('部门经理审批', 'manager'),
    approval('人力资源部审核', '人力资源部'),
    approval('总经理审批', '总经办'),
  ],
  fields: [
    pick('DIALOG_TEXT1', '异动员工', 'transfer'),
    idField('DIALOG_TEXT2', '异动员工编号'),
    pick('SELECT1', '原分公司', 'transfer'),
    pick('SELECT2', '原平台/事业部', 'transfer'),
    pick('SELECT4', '原部门', 'transfer'),
    pick('TEXT11', '原岗位', 'transfer'),
    idField('DIALOG_TEXT19', '原组织关系编号'),
    pick('DIALOG_TEXT3', '原部门经理', 'colleagues'),
    idField('DIALOG_TEXT4', '原部门经理编号'),
    pickDirector('DIALOG_TEXT16', '原平台/事业部总监'),
    idField('DIALOG_TEXT17', '原平台/事业部总监编号'),
    pick('SELECT5', '目标分公司', 'organisations'),
    pick('SELECT6', '目标平台/事业部', 'organisations'),
    pick('SELECT7', '目标部门', 'organisations'),
    idField('DIALOG_TEXT25', '目标组织关系编号'),
    pick('TEXT15', '目标岗位', 'positions'),
    idField('DIALOG_TEXT27', '目标岗位编号'),
    pick('DIALOG_TEXT9', '目标部门经理', 'colleagues'),
    idField('DIALOG_TEXT10', '目标部门经理编号'),
    pickDirector('DIALOG_TEXT13', '目标平台/事业部总监'),
    idField('DIALOG_TEXT14', '目标平台/事业部总监编号'),
    pick('DIALOG_TEXT15', '异动后直接上级', 'colleagues'),
    idField('DIALOG_TEXT26', '异动后直接上级编号'),
    { sql: 'DATE1', label: '生效日期', componenttype: 'date' },
    { sql: 'TEXTAREA1', label: '异动原因', componenttype: 'textarea' },
  ],
  // Without a target post the second part stays empty instead of reading as a bare 调任. The example
  // gives 调任项目部高级实施工程师.
  subject: ({ DIALOG_TEXT1, SELECT6 = '', TEXT15 }) => [
    DIALOG_TEXT1,
    TEXT15 && `调任${SELECT6}${TEXT15}`,
  ],
  // Fills hidden ids as well as names, and the two have to be kept in step by hand.
  examples: (day) => [
    {
      form: {
        DIALOG_TEXT1: '冯刚',
        DIALOG_TEXT2: '1011',
        SELECT1: '紫云瓦科技（上海）有限公司',
        SELECT2: '技术服务部',
        SELECT4: '现场服务组',
        TEXT11: '高级服务工程师',
        DIALOG_TEXT19: '20401011',
        DIALOG_TEXT3: '何梅',
        DIALOG_TEXT4: '1013',
        DIALOG_TEXT16: '林峰',
        DIALOG_TEXT17: '1012',
        SELECT5: '紫云瓦科技（上海）有限公司',
        SELECT6: '项目部',
        SELECT7: '项目交付一组',
        DIALOG_TEXT25: '12020',
        TEXT15: '高级实施工程师',
        DIALOG_TEXT27: '5010',
        DIALOG_TEXT9: '刘洋',
        DIALOG_TEXT10: '1004',
        DIALOG_TEXT13: '林峰',
        DIALOG_TEXT14: '1012',
        DIALOG_TEXT15: '王强',
        DIALOG_TEXT26: '1003',
        DATE1: day(14),
        TEXTAREA1: '项目交付任务增加，需要熟悉现场的工程师支援。',
      },
    },
  ],
};
