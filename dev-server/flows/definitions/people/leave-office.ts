/*
 * Builds two flows, resignation and dismissal, out of one definition: `leaving` brings the nodes,
 * columns, checks and lookups, and each flow adds its id, name and examples. Both have the key
 * `demission`, so the key alone does not tell them apart. The columns are grouped by the node that
 * fills them in, and the form opens up group by group as the flow moves on. Once it is approved,
 * `leaveCompany` takes over.
 */
import { employeeRecord } from '../../../company/employees';
import { choices, named } from '../../../options';
import { page } from '../../../paging';
import { Refusal } from '../../../refusal';
import type { World } from '../../../world';
import type { FlowCall, FlowNode, RecordFlow } from '../../definition';
import { startFlow } from '../../start';
import { PAGE_APPLICANT, approval } from '../nodes';
import { leaveCompany } from './leaving';

/** The form was redrawn once; flows keep the layout that they were started in. */
const OLDER = '0';
const NEWER = '2020';

/** What the applicant fills in, then what each later node adds; each in both layouts. */
const APPLICATION = [
  'peoplelevel',
  'applyEpartureDate',
  'EHR_SUGGEST_PERSON_TEXT',
  'EHR_RESIGN_TYPE',
  'EHR_DISMISSAL_TYPE',
  'leave_reason',
  'opinion',
  'person',
];
/**
 * `EHR_LEAVEDATE` is open to the personnel department again, so the date that the manager sets can
 * still change there.
 */
const DECISION = ['EHR_APPROVE', 'EHR_LEAVEDATE', 'approval_eparture_date'];
const PERSONNEL = [
  'EHR_CLOSE_ACCOUNT',
  'compensation',
  'EHR_HQ_ADMIN',
  'EHR_HQ_HR_CLASS',
  'EHR_HQ_HR_AGREEMENT',
  'real_eparture_date',
  'reasons',
  'isdedit',
  'dedit',
  'treatment',
];
const HANDOVER = ['m_warehouse_id', 'EHR_HQ_PERSON', 'EHR_HQ_SALES', 'EHR_HQ_MA'];
/**
 * Checking and deleting are listed in small letters and in capitals, as two columns each. At the
 * applicant's node `email` is hidden with this group and yet editable, so it can come with the
 * form without being shown.
 */
const MAILBOX = [
  'EHR_HQ_IT',
  'email',
  'email_check',
  'email_delete',
  'EMAIL_CHECK',
  'EMAIL_DELETE',
];
const MONEY = ['EHR_HQ_FINANCE'];

/**
 * Each node hides the groups of the nodes behind it: five for the applicant, then four, three,
 * two, one, and none for finance. A column added to a group follows by itself, but a new group has
 * to go into the `hidden` list of every earlier node and into `columns`.
 */
const NODES: FlowNode[] = [
  {
    ...PAGE_APPLICANT,
    disableFlg: false,
    // The mailbox comes along with the employee who is chosen.
    editable: [...APPLICATION, 'email'],
    hidden: [...DECISION, ...PERSONNEL, ...HANDOVER, ...MAILBOX, ...MONEY],
  },
  approval('部门经理审批', 'manager', {
    editable: DECISION,
    hidden: [...PERSONNEL, ...HANDOVER, ...MAILBOX, ...MONEY],
  }),
  approval('人力资源部审核', '人力资源部', {
    actions: ['save', 'submit', 'back', 'zf'],
    editable: ['EHR_LEAVEDATE', ...PERSONNEL],
    hidden: [...HANDOVER, ...MAILBOX, ...MONEY],
  }),
  approval('工作与库房交接', '物流部', { editable: HANDOVER, hidden: [...MAILBOX, ...MONEY] }),
  approval('IT关闭账号', '信息部', { editable: MAILBOX, hidden: MONEY }),
  // The newer layout leaves the mailbox open to everybody who sees it.
  approval('财务结算', '财务部', { editable: [...MONEY, 'email'] }),
];

/**
 * The position fixes the id, from 7001 to 7004, and the last stands for nobody's store but for
 * having nothing to hand over. New names belong at the end.
 */
const WAREHOUSES = ['上海中心库', '北京分库', '广州分库', '无库房物品'].map((name, index) => ({
  m_warehouse_id: 7001 + index,
  name,
}));

/** Asks the mail server for a leaving employee's mailbox, or ends it. */
function doEmail({ world, query: { email, op } }: FlowCall) {
  const { mailboxes } = world.company;
  if (!email) throw new Refusal('请填写邮箱信息');
  const open = mailboxes.isOpen(email);
  // Without 'delete' the call only reports and changes nothing. Here 1 is the good answer, that
  // the mailbox is gone, and 0 means that it is still in use.
  if (op !== 'delete') {
    return open
      ? { result: 0, message: '邮箱仍在使用，请删除' }
      : { result: 1, message: '邮箱不存在或已删除' };
  }
  // A second request to delete is refused, whereas asking about the same mailbox would be answered
  // with 1.
  if (!open) throw new Refusal('邮箱不存在或已删除');
  mailboxes.close(email);
  return { result: 1, message: '邮箱已删除' };
}

const leaving = (own: Pick<RecordFlow, 'id' | 'name' | 'menu' | 'examples'>): RecordFlow => ({
  ...own,
  key: 'demission',
  path: 'leaveoffice',
  keyField: 'W_FORM_LABOR_TURNOVER_ID',
  columns: [...APPLICATION, ...DECISION, ...PERSONNEL, ...HANDOVER, ...MAILBOX, ...MONEY],
  governs: { person: ['personid'] },
  nodes: NODES,
  // The version is written into the form itself, so it stays with the flow, and `reply` sends it
  // back from there.
  blank: () => ({ version: NEWER }),
  subject: ({ name }) => [name],
  // The one who leaves is named in the form, since a dismissal is started by somebody else. The
  // message asks for a name, but the id is what counts.
  complaint: ({ h_people_id }) => (h_people_id ? undefined : '请选择姓名!'),
  disableFlg: true,
  approved: leaveCompany,
  // Everybody who is seeded stays.
  ownSeeds: true,
  reply: ({ instance }) => ({
    version: instance.content.form['version'],
    peopleLevelList: named(choices(['正式员工', '试用期员工', '实习生'], 1)),
    resignTypeList: named(choices(['个人发展', '家庭原因', '薪酬福利', '健康原因', '继续深造'], 1)),
    dismissalTypeList: named(
      choices(['试用期不符合录用条件', '不能胜任工作', '严重违反制度', '岗位撤销'], 1),
    ),
  }),
  answers: {
    m_warehouse_id_options: () => WAREHOUSES,
    // An empty name matches everybody, so `page` is what limits the answer. It is applied before
    // the employee records are put together, which happens for the chosen rows alone.
    showEmployInfo: ({ world, query }) => {
      const { people } = world.company;
      const name = (query['name'] ?? '').trim();
      const found = people.all.filter((person) => person.name.includes(name));
      return page(found, query).rows.map((person) => employeeRecord(people, person));
    },
    doEmail,
  },
});

/**
 * All four examples spread this first and add their own members behind it. `personid` has to
 * belong to the colleague in `person`, the column that governs it.
 */
const PARTS_ENGINEER = {
  h_people_id: 1020,
  name: '谢宇',
  employee_no: 'ZY1020',
  peoplelevel: '1',
  company_name: '紫云瓦科技（上海）有限公司',
  division_name: '技术服务部',
  department_name: '现场服务组',
  ehr_DEPT_03_TEXT: '现场服务组',
  position_name: '备件工程师',
  joindate: '2018-11-15',
  ehr_MANAGER_TEXT: '何梅',
  mobilephone: '13800131020',
  homephone: '021-55881020',
  identification_no: '310101197004151020',
  home_address: '上海市浦东新区锦绣路1020弄6号502室',
  work_address: '上海市浦东新区张江路1000号',
  email: 'xieyu@zivarovu.example',
  person: '冯刚',
  personid: 1011,
};

export const resignation = leaving({
  id: 11,
  name: '员工离职流程',
  menu: '人事流程',
  // One example for each layout: the newer gives the reason as a code, where '2' is 家庭原因 in a list
  // counted from 1, and the older gives it in words.
  examples: (day) => [
    {
      form: {
        ...PARTS_ENGINEER,
        version: NEWER,
        apply_eparture_date: day(30),
        ehr_SUGGEST_PERSON_TEXT: '冯刚',
        ehr_RESIGN_TYPE: '2',
        opinion: '希望备件系统能与工单联动，减少重复录入。',
      },
    },
    {
      form: {
        ...PARTS_ENGINEER,
        version: OLDER,
        apply_eparture_date: day(20),
        leave_reason: '随家人迁往外地，无法继续在上海工作。',
        opinion: '多组织跨部门的技术交流。',
      },
    },
  ],
});

/** Started by the personnel department at its desks: the phone's menu does not offer it. */
export const dismissal = leaving({
  id: 55,
  name: '辞退流程',
  // The code '4' is 岗位撤销, the same reason that the older example spells out.
  examples: () => [
    { form: { ...PARTS_ENGINEER, version: NEWER, ehr_DISMISSAL_TYPE: '4' } },
    {
      form: {
        ...PARTS_ENGINEER,
        version: OLDER,
        leave_reason: '岗位撤销，协商后未能转岗。',
        opinion: '无',
      },
    },
  ],
});

/** One departure of each kind on its way. */
export function seedDepartures(world: World): void {
  // The `!` only quiets the type check: a name without an account makes the seeding fail at
  // `.person`.
  const person = (name: string) => world.accountNamed(name)!.person;
  startFlow(world, {
    definition: resignation,
    applicant: person('xieyu'),
    node: '部门经理审批',
  });
  // The applicant here is not the one who leaves; the form names the parts engineer, as the
  // resignation above does.
  startFlow(world, {
    definition: dismissal,
    applicant: person('liangyan'),
    example: 1,
    node: 'IT关闭账号',
  });
}
