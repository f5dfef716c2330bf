import { RecordRow, RowTraits } from '../../../forms/record-rows';
import { YES_NO } from '../../../models/codes';
import { COUNTERSIGNERS, Departure, Layout, columnOf } from './departure';
import type { laborPage } from './labor';

type Row = RecordRow<Departure>;

/** The mailbox stands above what is still to be `settled`. */
interface Rows {
  departure: Row[];
  signed?: Row[];
  settled?: Row[];
}

const APPROVALS = [{ value: '', text: '-请选择-' }, ...YES_NO];
const PENALTIES = [
  { value: '0', text: '有' },
  { value: '1', text: '无' },
];
const INITIATIVES = [
  { value: '0', text: '主动辞职(经过挽留)' },
  { value: '1', text: '主动辞职(未经挽留)' },
  { value: '2', text: '被动离职(公司提出、员工辞职)' },
  { value: '3', text: '被动离职(公司辞退)' },
];

const DAY = { kind: 'date', from: '2016-01-01' } as const;
/** Its wheels start at the first of these dates that is there. */
const dayAfter = (...dates: (keyof Departure)[]): RowTraits<Departure> => {
  return { ...DAY, begin: (leaver) => dates.map((date) => leaver[date]).find(Boolean) };
};

const SIGNATURES = COUNTERSIGNERS.map(([label, member]): Row => {
  return [label, member, { column: columnOf(member), options: YES_NO, required: true }];
});
/** The IT department signs for the mailbox, too. */
const UP_TO_MAILBOX = COUNTERSIGNERS.findIndex(([, member]) => member === 'ehr_HQ_IT') + 1;

/** The rows of the record in each of its layouts. */
export function departureRows(page: laborPage): Record<Layout, Rows> {
  const named = (list: string) => ({ options: () => page.options(list), textKey: 'name' });
  const asked = (column: string, traits: RowTraits<Departure> = {}) => {
    return { column, required: true, ...traits };
  };
  /** The applicant's own part. */
  const own = { right: () => page.application, required: true };
  const resigned = { when: () => !page.dismissal };
  const dismissed = { when: () => page.dismissal };

  const leaver: Row = ['姓名', 'name', { ...own, kind: 'pick', pick: () => page.chooseLeaver() }];
  const applied = (label: string): Row => {
    return [label, 'apply_eparture_date', { ...own, ...resigned, ...DAY }];
  };
  const warehouse: Row = [
    '库房信息',
    'm_warehouse_id',
    asked('m_warehouse_id', {
      options: page.mWarehouseIdOption,
      valueKey: 'm_warehouse_id',
      textKey: 'name',
    }),
  ];
  /** The lists of colleagues are the applicant's; who may name the successor later on types the name. */
  const successor: Row[] = [
    [
      '工作交接人:',
      'person',
      asked('person', {
        kind: 'pick',
        pick: () => page.chooseSuccessor(),
        when: () => page.application.edit,
      }),
    ],
    ['工作交接人:', 'person', asked('person', { when: () => !page.application.edit })],
  ];

  return {
    '0': {
      departure: [
        leaver,
        ['工号', 'employee_no'],
        ['所在公司', 'company_name'],
        ['所在事业部', 'division_name'],
        ['所在部门', 'department_name'],
        ['岗位', 'position_name'],
        ['入职日期', 'joindate'],
        ['手机号码', 'mobilephone'],
        ['家庭电话', 'homephone'],
        ['身份证号', 'identification_no'],
        ['家庭地址', 'home_address'],
        ['工作地址', 'work_address'],
        applied('申请离职日期'),
        [
          '批准离职日期',
          'approval_eparture_date',
          asked('approval_eparture_date', dayAfter('apply_eparture_date')),
        ],
        [
          '实际离职日期',
          'real_eparture_date',
          asked('real_eparture_date', dayAfter('approval_eparture_date', 'apply_eparture_date')),
        ],
        warehouse,
      ],
      settled: [
        ['离职原因', 'leave_reason', asked('leave_reason', { kind: 'area' })],
        ['对本公司/部门改进意见:', 'opinion', { ...own, kind: 'area' }],
        ['有无培训违约金:', 'isdedit', asked('isdedit', { options: PENALTIES })],
        ['违约金金额:', 'dedit', asked('dedit')],
        ['处理方式:', 'treatment', asked('treatment', { kind: 'area' })],
        ['离职原因选项:', 'reasons', asked('reasons', { options: INITIATIVES })],
        ...successor,
      ],
    },
    '2020': {
      departure: [
        leaver,
        ['编号', 'employee_no'],
        [
          '员工性质',
          'peoplelevel',
          { right: () => page.shown('peoplelevel'), ...named('peopleLevelList') },
        ],
        ['法人公司', 'company_name'],
        ['一级部门', 'division_name'],
        ['二级部门', 'department_name'],
        ['三级部门', 'ehr_DEPT_03_TEXT'],
        ['四级部门', 'ehr_DEPT_04_TEXT'],
        ['职位名称', 'position_name'],
        ['入职时间', 'joindate'],
        ['直接上级', 'ehr_MANAGER_TEXT'],
        applied('申请离职时间'),
        [
          '建议离职交接人',
          'ehr_SUGGEST_PERSON_TEXT',
          { column: 'EHR_SUGGEST_PERSON_TEXT', ...resigned },
        ],
        [
          '辞职原因',
          'ehr_RESIGN_TYPE',
          asked('EHR_RESIGN_TYPE', { ...named('resignTypeList'), ...resigned }),
        ],
        [
          '辞退原因',
          'ehr_DISMISSAL_TYPE',
          asked('EHR_DISMISSAL_TYPE', { ...named('dismissalTypeList'), ...dismissed }),
        ],
        ['对本公司/部门改进意见:', 'opinion', asked('opinion', { kind: 'area', ...resigned })],
        ['是否批准离职:', 'ehr_APPROVE', asked('EHR_APPROVE', { options: APPROVALS, ...resigned })],
        [
          '离职时间(最后一天发薪日)',
          'ehr_leavedate',
          asked('EHR_LEAVEDATE', dayAfter('apply_eparture_date')),
        ],
        [
          '信息账号停止日',
          'ehr_close_account',
          asked('EHR_CLOSE_ACCOUNT', dayAfter('ehr_leavedate', 'apply_eparture_date')),
        ],
        ['离职补偿金', 'compensation', asked('compensation', { kind: 'number', ...dismissed })],
        ...successor,
        warehouse,
      ],
      signed: SIGNATURES.slice(0, UP_TO_MAILBOX),
      settled: SIGNATURES.slice(UP_TO_MAILBOX),
    },
    unknown: {
      departure: [
        leaver,
        ['工号', 'employee_no'],
        ['岗位', 'position_name'],
        ['入职日期', 'joindate'],
        applied('申请离职日期'),
        warehouse,
      ],
    },
  };
}
