import { LONG_AGO } from '../../../forms/date-picker';
import { RecordRow } from '../../../forms/record-rows';
import type { employPage } from './employ';
import { NewHire, requiredEducation } from './newHire';

type Rows = RecordRow<NewHire>[];

const GENDERS = [
  { value: '0', text: '男' },
  { value: '1', text: '女' },
];
const REPORTS = [
  { value: '0', text: '直接汇报' },
  { value: '1', text: '间接汇报' },
  { value: '2', text: '部分汇报' },
];
const STATUSES = [
  { value: '1', text: '新入职' },
  { value: '2', text: '复职' },
];
const COMPUTERS = [
  { value: '1', text: '桌面云' },
  { value: '2', text: '标准办公型笔记本' },
  { value: '3', text: '特殊配置笔记本' },
  { value: '0', text: '不需要' },
];
/** What lies behind somebody may lie far back. */
const DAY = { kind: 'date', from: LONG_AGO } as const;
const SWITCH = { kind: 'toggle', on: 'Y', off: 'N', required: true } as const;

/** The rows of the older layout, as far as they stand alone. */
export function olderRows(page: employPage) {
  const named = (list: string) => ({ options: () => page.options(list), textKey: 'name' });
  /** Everybody sees the row. */
  const shown = (column: string) => ({ right: () => page.shown(column) });
  const split = (shows: string, opens: string) => ({ right: () => page.right(shows, opens) });
  const address = (pick: () => unknown) =>
    ({ ...shown('HOME_LOCATION_ID'), kind: 'pick', pick }) as const;

  const identity: Rows = [
    ['姓', 'lastname', { column: 'LASTNAME', required: true }],
    ['名', 'firstname', { column: 'FIRSTNAME', required: true }],
    ['身份证号', 'identification_no', { column: 'IDENTIFICATION_NO', kind: 'code' }],
  ];
  const person: Rows = [
    ['家庭住址', 'homeaddrdssname', address(() => page.openWorkAdress())],
    ['性别', 'gender', { column: 'GENDER', options: GENDERS }],
    ['生日', 'birthday', { column: 'BIRTHDAY', ...DAY }],
    ['手机1', 'mobilephone', { column: 'MOBILEPHONE' }],
    ['手机2', 'mobilephone2', { column: 'MOBILEPHONE2' }],
    ['家庭电话', 'homephone', { column: 'HOMEPHONE' }],
    ['英文名', 'english_name', { column: 'ENGLISH_NAME' }],
  ];
  const degree = {
    column: 'EDU_EDIT',
    required: (hire: NewHire) => requiredEducation(hire).edu_type,
  };
  const school = {
    column: 'EDU_EDIT',
    required: (hire: NewHire) => requiredEducation(hire).edu_name,
  };
  const education: Rows = [
    ['最高学历', 'edu_type', { ...degree, ...named('educationList') }],
    ['毕业学校', 'edu_name', school],
    ['毕业专业', 'edu_profession', school],
    ['毕业时间', 'edu_end_date', { ...degree, ...DAY }],
  ];
  const job: Rows = [
    ['工号', 'employeeno', split('EMPLOYEENO', 'employeeno')],
    ['入职日期', 'joindate', { column: 'JOINDATE', ...DAY }],
    [
      '所在公司',
      'companyname',
      {
        column: 'companyname',
        kind: 'pick',
        required: true,
        pick: () => page.querySelectCompany(1),
      },
    ],
    [
      '所在事业部',
      'divisioname',
      {
        column: 'divisionname',
        kind: 'pick',
        required: true,
        pick: () => page.querySelectCompany(3),
      },
    ],
    [
      '所在部门',
      'departmentname',
      { column: 'departmentname', kind: 'pick', pick: () => page.querySelectCompany(4) },
    ],
    [
      '岗位',
      'positionname',
      { column: 'positionname', kind: 'pick', required: true, pick: () => page.openPosition() },
    ],
    [
      '上级经理',
      'managername',
      {
        column: 'MANAGER_ID',
        kind: 'pick',
        required: true,
        pick: () => page.openyManager(),
      },
    ],
    [
      '汇报关系',
      'wform_report_type',
      { ...split('WFORM_REPORT_TYPE', 'REPORT_TYPE'), options: REPORTS, required: true },
    ],
    ['工作地址', 'workaddrdssname', { ...address(() => page.openWorkAdress(1)), required: true }],
    [
      '邮件组',
      'm_list',
      {
        column: 'M_LIST',
        options: () => page.options('mailGrps'),
        valueKey: 'name',
        textKey: 'description',
        required: true,
      },
    ],
    [
      '员工岗位性质',
      'wform_post_properties',
      {
        ...split('WFORM_POST_PROPERTIES', 'POST_PROPERTIES'),
        ...named('postTypes'),
        required: true,
      },
    ],
    [
      '员工雇佣性质',
      'employ_nature',
      { column: 'EMPLOY_NATURE', ...named('employeeTypes'), required: true },
    ],
    ['员工电话', 'officephone', { column: 'OFFICEPHONE', required: true }],
    ['员工餐补标准', 'meal', { column: 'MEAL', required: true }],
    ['手机通讯费试用期标准', 'trafficprobation', { column: 'TRAFFICPROBATION', required: true }],
    ['手机通讯费转正后标准', 'commuformal', { column: 'COMMUFORMAL', required: true }],
    ['车辆运行费试用期标准', 'traffic_subsidies', { column: 'TRAFFIC_SUBSIDIES', required: true }],
    [
      '车辆运行费转正后标准',
      'traffic_subsidies_after',
      { column: 'TRAFFIC_SUBSIDIES_AFTER', required: true },
    ],
    ['开始工作时间', 'workdate', { column: 'WORKDATE', ...DAY }],
    ['移动令牌条形码标号', 'yidonglingpai', { column: 'YIDONGLINGPAI', required: true }],
    ['状态', 'work_status', { column: 'WORK_STATUS', options: STATUSES, required: true }],
    ['上一次入职时间', 'last_joindate', { column: 'LAST_JOINDATE', ...DAY }],
    ['上一次离职时间', 'last_departure_date', { column: 'LAST_DEPARTURE_DATE', ...DAY }],
    [
      '转正日期',
      'positive_date',
      { column: 'POSITIVE_DATE', ...DAY, begin: 'joindate', required: true },
    ],
    [
      '业务归属',
      'business_ownership',
      {
        column: 'BUSINESS_OWNERSHIP',
        ...named('boList'),
        required: true,
        when: ({ business_ownership }) => business_ownership,
      },
    ],
  ];
  const computer: Rows = [
    [
      '电脑设备',
      'is_computer_equipment',
      { column: 'IS_COMPUTER_EQUIPMENT', options: COMPUTERS, required: true },
    ],
  ];
  const remarks: Rows = [
    ['人力资源信息备注', 'hrcheck', { ...shown('HRCHECK'), kind: 'area', required: true }],
    ['财务信息备注', 'finacheck', { ...shown('FINACHECK'), kind: 'area', required: true }],
  ];
  const equipment: Rows = [
    ['其他设备', 'other_equipment', { ...shown('OTHER_EQUIPMENT'), kind: 'area', required: true }],
    [
      '系统要求',
      'itcheck',
      {
        ...shown('ITCHECK'),
        kind: 'area',
        required: true,
        // It stays while somebody rewrites it.
        when: ({ itcheck }) => itcheck || page.defaultValue.itcheck,
      },
    ],
    ['是否有ERP账号', 'iserp', { ...shown('ISERP'), ...SWITCH }],
  ];
  const mailbox: Rows = [['是否有工作邮箱', 'isemail', { ...shown('ISEMAIL'), ...SWITCH }]];
  return { identity, person, education, job, computer, remarks, equipment, mailbox };
}

/** The newer layout: what the personnel system has sent along, which nobody changes here, and the first day. */
export function newerRows(page: employPage) {
  const named = (list: string) => ({ options: () => page.options(list), textKey: 'name' });
  const typed = (column: string) => ({ right: () => page.shown(column), kind: 'area' }) as const;
  const person: Rows = [
    ['姓名', 'name'],
    ['员工性质', 'wform_post_properties', named('postTypes')],
    ['法人公司', 'companyname'],
    ['雇佣性质', 'employ_nature', named('employeeTypes')],
    ['部门类型', 'ehr_DEPTTYPE_TEXT'],
    ['一级部门', 'divisioname'],
    ['二级部门', 'departmentname'],
    ['三级部门', 'ehr_DEPT_03_TEXT'],
    ['四级部门', 'ehr_DEPT_04_TEXT'],
    ['所属分公司', 'ehr_BRANCH_OFFICE_TEXT'],
    ['所属分办事处', 'ehr_AGENCY_TEXT'],
    ['岗位名称', 'positionname'],
    ['直接上级', 'managername'],
    ['工作地点', 'ehr_WORKLOCATION_TEXT'],
    ['入职地点', 'ehr_JOBLOCATION_TEXT'],
    ['入职办理人', 'ehr_TRANSACTORS_TEXT'],
    ['报到时间', 'joindate'],
  ];
  const desk: Rows = [
    ['ZUDE账号', 'zude_ACCOUNT', typed('ZUDE_ACCOUNT')],
    ['准备工位，工位号', 'station_NUMBER', typed('STATION_NUMBER')],
    ['准备座机，座机号码', 'landline', typed('LANDLINE')],
  ];
  return { person: person.map(required), desk: desk.map(required) };
}

const required = ([label, member, traits]: RecordRow<NewHire>): RecordRow<NewHire> => [
  label,
  member,
  { ...traits, required: true },
];
