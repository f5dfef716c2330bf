/*
 * Defines the on-boarding flow, which takes a new employee from the application to joinCompany. A
 * form has one of two layouts, told apart by its version, and the layout decides which steps apply
 * and which columns each step may edit. The column lists feed both the steps and the flow's full
 * set of columns. On checking, complaint looks at place and identity in the first step and at
 * account and mailbox where these are handed out. Example forms of both layouts also serve to seed
 * two running flows.
 */
import { byId } from '../../../company/addresses';
import { organisation } from '../../../company/organisation';
import { positions } from '../../../company/positions';
import { choices, named } from '../../../options';
import type { World } from '../../../world';
import { canEdit, isFirst, type Fields, type FlowNode, type RecordFlow } from '../../definition';
import type { FlowView } from '../../flow';
import { startFlow } from '../../start';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';
import { identityComplaint, identityNumber, joining, ON_BOARDING } from './identity';
import { joinCompany } from './joining';
import { accountComplaint, onBoardingAnswers } from './on-boarding-lists';

/** The form was redrawn in 2020: since then, the personnel system can start the flow with all particulars. */
const OLDER = '0';
const NEWER = '2020';
/**
 * Anything but '2020' counts as older, including a form without a version.
 */
const isOlder = ({ version }: Fields): boolean => version !== NEWER;

/**
 * These lists are used twice: as what a step may edit and, joined together, as the columns of the
 * flow. A column added to one of them therefore reaches both.
 */
const PERSON = [
  'LASTNAME',
  'FIRSTNAME',
  'IDENTIFICATION_NO',
  'HOME_LOCATION_ID',
  'GENDER',
  'BIRTHDAY',
  'MOBILEPHONE',
  'MOBILEPHONE2',
  'HOMEPHONE',
  'ENGLISH_NAME',
  'EDU_EDIT',
];
const JOB = [
  'JOINDATE',
  'companyname',
  'divisionname',
  'departmentname',
  'positionname',
  'MANAGER_ID',
  'managername',
  'WFORM_REPORT_TYPE',
  'REPORT_TYPE',
  'M_LIST',
  'WFORM_POST_PROPERTIES',
  'POST_PROPERTIES',
  'EMPLOY_NATURE',
  'WORKDATE',
  'WORK_STATUS',
  'LAST_JOINDATE',
  'LAST_DEPARTURE_DATE',
  'BUSINESS_OWNERSHIP',
  'IS_COMPUTER_EQUIPMENT',
  'PREPARE_COMPUTER',
];
/** What the personnel department adds, then those who prepare the first day. */
const NUMBER = ['EMPLOYEENO', 'employeeno'];
const TERMS = [
  'OFFICEPHONE',
  'MEAL',
  'TRAFFICPROBATION',
  'COMMUFORMAL',
  'TRAFFIC_SUBSIDIES',
  'TRAFFIC_SUBSIDIES_AFTER',
  'POSITIVE_DATE',
  'HRCHECK',
];
/**
 * The two desk lists, like the two account lists below, belong to one step each; byLayout picks
 * the one that suits the form.
 */
const DESK = ['IS_COMPUTER', 'OTHER_EQUIPMENT'];
const NEWER_DESK = ['STATION_NUMBER', 'LANDLINE'];
const ACCOUNTS = ['ISERP', 'ISEMAIL', 'YIDONGLINGPAI', 'ITCHECK'];
const NEWER_ACCOUNTS = ['EMAIL', 'ERP_ACCOUNT', 'ZUDE_ACCOUNT'];

/**
 * Returns a function because the layout is only known once there is a form: the steps are defined
 * once and asked again for each form.
 */
const byLayout = (older: string[], newer: string[]) => (form: Fields) =>
  isOlder(form) ? older : newer;

const DOES: Pick<FlowNode, 'actions'> = { actions: ['save', 'submit', 'back', 'zf'] };

/**
 * An older form passes all six steps. A newer one skips the manager, personnel and finance,
 * leaving the applicant, 行政准备 and IT开通账号. Its applicant may edit nothing, as its particulars are
 * there from the start.
 */
const NODES: FlowNode[] = [
  {
    ...PAGE_APPLICANT,
    editable: byLayout([...PERSON, ...JOB], []),
  },
  approval('部门经理审批', 'manager', { chosen: 'manager_id', when: isOlder }),
  approval('人力资源部审核', '人力资源部', {
    ...DOES,
    editable: [...NUMBER, ...TERMS],
    when: isOlder,
  }),
  approval('行政准备', '物流部', { ...DOES, editable: byLayout(DESK, NEWER_DESK) }),
  approval('IT开通账号', '信息部', { ...DOES, editable: byLayout(ACCOUNTS, NEWER_ACCOUNTS) }),
  approval('财务部备案', '财务部', { ...DOES, editable: ['FINACHECK'], when: isOlder }),
];

/**
 * Pairs each column with its lower-case form member, so HRCHECK gives hrcheck. ISEMAIL is
 * overridden where this is used and points to email instead of isemail.
 */
const members = (columns: string[]) =>
  Object.fromEntries(columns.map((column) => [column, column.toLowerCase()]));

/**
 * Names are numbered by position, starting at group1, so 技术服务 is group4, the one the first example
 * uses. Reordering the list would change what a stored name stands for.
 */
const MAIL_GROUPS = ['全体员工', '销售', '项目交付', '技术服务', '职能部门'].map(
  (description, index) => ({ name: `group${index + 1}`, description }),
);

/**
 * Returns the first thing wrong with the form, or undefined if it may go on. It refers to
 * onBoarding, declared further down, which works because the body runs only after the module has
 * loaded.
 */
function complaint(form: Fields, { node, instance }: FlowView, world: World): string | undefined {
  if (isFirst(onBoarding, node)) {
    // The place comes first; the identity number is looked at only once that is in order. The
    // instance is handed over along with it.
    return (
      placeComplaint(form, world) ??
      identityComplaint(world, String(form['identification_no'] ?? ''), instance)
    );
  }
  // The step is recognised by what it may edit, not by its name: the first column of each account
  // list, ISERP or EMAIL, is enough to tell. Changing the order of those lists changes this test.
  const givesAccounts = [ACCOUNTS, NEWER_ACCOUNTS].some(([column]) => canEdit(node, column, form));
  return givesAccounts ? accessComplaint(form, joining(world, instance), world) : undefined;
}

/** Where somebody is to work has to be there. */
function placeComplaint(form: Fields, { company }: World): string | undefined {
  const { company_id, division_id, department_id, manager_id, h_position_id } = form;
  // A unit must exist and hang directly below the given parent, so a valid division of another
  // company is refused. Ids are converted because a form may hold them as text.
  const isIn = (id: unknown, pid: unknown) =>
    organisation.some((unit) => unit.id === Number(id) && unit.pid === Number(pid));
  if (!form['lastname'] || !form['firstname']) return '请填写姓名!';
  // Companies are the units whose parent is 0, the top of the organisation.
  if (!isIn(company_id, 0)) return '请选择公司!';
  if (!isIn(division_id, company_id)) return '所选事业部不属于该公司';
  // The department may be left empty; if there is one, it has to belong to the division just
  // checked.
  if (department_id && !isIn(department_id, division_id)) return '所选部门不属于该事业部';
  if (!byId(positions, h_position_id)) return '请选择岗位!';
  if (!company.people.all.some(({ h_people_id }) => h_people_id === Number(manager_id)))
    return '请选择上级经理!';
  const { mobilephone } = form;
  // Eleven digits starting with 1. The test for a colleague with the same number comes after it,
  // so an empty number is never compared.
  if (!/^1\d{10}$/.test(String(mobilephone ?? ''))) return '手机1应为11位手机号';
  return company.people.all.some((one) => one.mobilephone === mobilephone)
    ? '手机1已由其他员工使用'
    : undefined;
}

/** Others who join may have been promised the same. */
function accessComplaint(form: Fields, others: Fields[], world: World): string | undefined {
  const { erp_account, email } = form;
  // The first half of the test keeps empty values from clashing: two newcomers who both lack a
  // mailbox have not been promised the same one.
  const promised = (member: string) =>
    others.some((other) => other[member] && other[member] === form[member]);
  // The account is compulsory, as accountComplaint refuses an empty name. It is also settled
  // before the mailbox, so only one message appears at a time.
  const account = accountComplaint(world, erp_account);
  if (account) return `ERP账号：${account}`;
  if (promised('erp_account')) return 'ERP账号：该账号已分配给其他新员工';
  // An empty email is neither looked up nor counted as promised, so a newcomer can go without a
  // mailbox.
  const taken = email && world.company.mailboxes.isOpen(String(email));
  return taken || promised('email') ? '邮箱服务器已存在该邮箱' : undefined;
}

/** Brings somebody into the company: who is approved to the end works here. */
export const onBoarding: RecordFlow = {
  id: 9,
  key: ON_BOARDING,
  name: '员工入职流程',
  menu: '人事流程',
  path: 'employee',
  keyField: 'W_FORM_PEOPLE_ID',
  columns: [
    ...PERSON,
    ...JOB,
    ...NUMBER,
    ...TERMS,
    ...DESK,
    ...ACCOUNTS,
    'FINACHECK',
    ...NEWER_DESK,
    ...NEWER_ACCOUNTS,
  ],
  governs: {
    // Whoever is known by this number brings an employee number along.
    IDENTIFICATION_NO: ['h_people_id', 'h_people_id_old', 'employeeno'],
    HOME_LOCATION_ID: ['homeaddrdssname', 'c_location_id', 'workaddrdssname'],
    EDU_EDIT: ['edu_type', 'edu_name', 'edu_profession', 'edu_end_date'],
    companyname: ['company_id', 'org_FULL_PATH', 'h_org_relation_id'],
    divisionname: ['divisioname', 'division_id'],
    departmentname: ['department_id'],
    positionname: ['h_position_id'],
    managername: ['manager_id', 'manager_relation_id'],
    REPORT_TYPE: ['wform_report_type'],
    POST_PROPERTIES: ['wform_post_properties'],
    PREPARE_COMPUTER: ['prepare_doorcard', 'prepare_mobile_phone', 'prepare_office_products'],
    IS_COMPUTER: ['is_doorcard', 'is_mobile_phone', 'is_office_products'],
    ISERP: ['erp_account'],
    ISEMAIL: ['email'],
  },
  nodes: filledLater(
    { ...members([...TERMS, ...DESK, ...ACCOUNTS, 'FINACHECK']), ISEMAIL: 'email' },
    NODES,
  ),
  ownSeeds: true,
  // The three members are always written, as empty text if they were absent. Trimming matters
  // because accessComplaint compares them exactly as they stand.
  kept: ({ identification_no, erp_account, email, ...form }) => ({
    ...form,
    identification_no: identityNumber(identification_no),
    erp_account: String(erp_account ?? '').trim(),
    email: String(email ?? '').trim(),
  }),
  // A form begun by hand has the older layout, so its applicant can fill in the personal and job
  // columns.
  blank: () => ({
    version: OLDER,
    work_status: '',
    iserp: '',
    isemail: '',
    business_ownership: '1',
  }),
  // The id goes out under two spellings and is empty text while there is none. The choice lists
  // count from 1, so the '3' in particulars is 技术岗 and the '2' in the first example is 本科.
  reply: ({ instance: { content, pid } }) => ({
    version: content.form['version'],
    forms: { ...content.form, W_FORM_PEOPLE_ID: pid || '', w_form_people_id: pid || '' },
    postTypes: named(choices(['管理岗', '销售岗', '技术岗', '职能岗'], 1)),
    employeeTypes: named(choices(['正式员工', '劳务人员', '实习生'], 1)),
    educationList: named(choices(['大专', '本科', '硕士', '博士'], 1)),
    boList: named(choices(['企业业务', '运营商业务', '平台职能'], 1)),
    mailGrps: MAIL_GROUPS,
  }),
  // A newer form may carry the whole name in one member; otherwise it is put together from surname
  // and given name, and missing parts leave no 'undefined' in the title.
  subject: ({ name, lastname = '', firstname = '', positionname }) => [
    name || `${lastname}${firstname}`,
    positionname,
  ],
  complaint,
  approved: joinCompany,
  answers: onBoardingAnswers,
  // Account and mailbox are both derived from the mobile number, which placeComplaint keeps from
  // being one an employee already has. The leading letters are needed, since accountComplaint
  // refuses a name that starts with a digit.
  settled: ({ mobilephone }) => {
    const account = `ruzhi${mobilephone}`;
    return {
      ...{ iserp: 'Y', isemail: 'Y', erp_account: account, email: `${account}@zivarovu.example` },
      ...{ station_NUMBER: '3F-128', landline: '8128' },
    };
  },
  examples: (day, { company }) => {
    // The order of the two examples matters: the first is the older layout and the second the
    // newer one, and seedOnBoarding picks the second by its index.
    const [typed, known] = [company.newCandidate(), company.newCandidate()];
    return [
      {
        form: {
          ...particulars(typed),
          version: OLDER,
          ...{ edu_type: '2', edu_name: '东海大学', edu_profession: '计算机科学' },
          ...{ edu_end_date: '2015-07-01', wform_report_type: '0', m_list: 'group4' },
          ...{ is_computer_equipment: '2', prepare_computer: 'Y', prepare_doorcard: 'Y' },
          joindate: day(14),
        },
      },
      {
        form: {
          ...particulars(known),
          version: NEWER,
          name: `${known.lastname}${known.firstname}`,
          ehr_DEPTTYPE_TEXT: '业务部门',
          ehr_DEPT_03_TEXT: '浦东服务站',
          ehr_BRANCH_OFFICE_TEXT: '上海分公司',
          ehr_WORKLOCATION_TEXT: '上海',
          ehr_JOBLOCATION_TEXT: '上海市浦东新区张江路1000号',
          ehr_TRANSACTORS_TEXT: '梁燕',
          joindate: day(7),
        },
      },
    ];
  },
};

/** Somebody who is to repair devices in the customers' server rooms. */
function particulars({
  account: _account,
  ...person
}: ReturnType<World['company']['newCandidate']>) {
  // The unit is found by name and has to exist, or taking it apart throws. Its parent becomes the
  // division, which satisfies isIn, and the first part of its path is the company name. The
  // candidate's account is left out of the form.
  const { id, name, path, relation, pid } = organisation.find(
    (unit) => unit.name === '现场服务组',
  )!;
  const position = positions.find((one) => one.name === '服务工程师')!;
  return {
    ...person,
    ...{ company_id: 1000000, companyname: path.split('/')[0], division_id: pid },
    ...{ divisioname: '技术服务部', department_id: id, departmentname: name },
    ...{ org_FULL_PATH: path, h_org_relation_id: relation },
    ...{ h_position_id: position.id, positionname: position.name },
    ...{ manager_id: 1013, managername: '何梅' },
    ...{
      wform_post_properties: '3',
      employ_nature: '1',
      business_ownership: '1',
      work_status: '1',
    },
    ...{ home_location_id: 8002, homeaddrdssname: '上海市黄浦区福州路318号' },
    ...{ c_location_id: 8001, workaddrdssname: '上海市浦东新区张江路1000号' },
  };
}

/** Two on their way, and a mistake in the personnel files. */
export function seedOnBoarding(world: World): void {
  const clerk = world.accountNamed('liangyan')!.person;
  // 人力资源部审核 exists only for the older layout, so this flow has to start from the older example.
  startFlow(world, { definition: onBoarding, applicant: clerk, node: '人力资源部审核' });
  // Example 1 is the second one, counted from 0: a newer form, waiting where the account is given
  // out.
  startFlow(world, { definition: onBoarding, applicant: clerk, example: 1, node: 'IT开通账号' });
  // Both employees get the same identity number; this is the mistake in the files.
  for (const name of ['gongcheng1', 'gongcheng2']) {
    const { h_people_id } = world.accountNamed(name)!.person;
    world.company.people.files.set(h_people_id, { identification_no: '310104199001010011' });
  }
}
