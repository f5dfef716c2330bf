import { Component } from '@angular/core';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { INBOX } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';
import { RecordRow, RowTraits } from '../../../forms/record-rows';
import { Check } from '../../../models/checks';
import { shownDate } from '../../../models/local-time';

interface Training {
  projectName?: string;
  organization?: string;
  /** The period in words; only the older layout asks for it. */
  deadlineDate?: string;
  isTrave?: string;
  isCertificate?: string;
  startDate?: string;
  endDate?: string;
  pay?: string;
  course?: string;
  appReson?: string;
  people?: string;
  otherBusiness?: string;
  joindate?: string;
  submitdate?: string;
  employ_NATURE?: number | string;
  [ehrMember: string]: unknown;
}

const asked = (column: string, traits: RowTraits<Training> = {}): RowTraits<Training> => {
  return { column, required: true, ...traits };
};
/** Marks a day that came with the record. */
const MIDNIGHT = 'T00:00:00Z';
const DAY = { kind: 'date', from: '2016-01-01' } as const;
const YES_NO = [
  { value: '0', text: '是' },
  { value: '1', text: '否' },
];

type Rows = RecordRow<Training>[];

const WHAT: Rows = [
  ['培训项目名称', 'projectName', asked('projectName')],
  ['培训机构', 'organization', asked('organization')],
];
const WHEN: Rows = [
  ['培训开始日期', 'startDate', asked('startDate', DAY)],
  ['培训结束时间', 'endDate', asked('endDate', { ...DAY, begin: 'startDate' })],
];
const TRIP: Rows = [['是否有差旅', 'isTrave', asked('isTrave', { options: YES_NO })]];
const WHY: Rows = [
  ['主要课程内容', 'course', asked('course', { kind: 'area' })],
  ['申请理由', 'appReson', asked('appReson', { kind: 'area' })],
  ['参加人员', 'people', asked('people', { kind: 'area' })],
  ['其它事项', 'otherBusiness', { column: 'otherBusiness', kind: 'area' }],
];
const OLDER_ROWS: Rows = [
  ...WHAT,
  ['培训时间期限', 'deadlineDate', asked('deadlineDate')],
  ...TRIP,
  ...WHEN,
  ['培训金额', 'pay', asked('pay', { kind: 'number' })],
  ...WHY,
];
const NEWER_ROWS: Rows = [
  ...WHAT,
  ...WHEN,
  ...TRIP,
  // It has no column of its own.
  ['是否有证书', 'isCertificate', asked('isTrave', { options: YES_NO })],
  ['培训费用', 'pay', asked('pay', { kind: 'number' })],
  ...WHY,
];

/** Applies for a course at an institute outside the company. */
@Component({
  selector: 'page-external-train',
  imports: [FORM_PARTS],
  providers: FLOW_ACTIONS,
  templateUrl: './externalTrain.html',
})
export class externalTrainPage extends NonCustomFormPage<Training> {
  readonly flow: FlowForm = {
    ...INBOX,
    path: 'externalTrain',
    showId: 22,
    store: 'query',
    flowName: '外部培训申请',
    key: 'wformExternaTrainId',
    columns: [
      'projectName',
      'organization',
      'deadlineDate',
      'isTrave',
      'startDate',
      'endDate',
      'pay',
      'course',
      'appReson',
      'people',
      'otherBusiness',
    ],
  };

  readonly OLDER_ROWS = OLDER_ROWS;
  readonly NEWER_ROWS = NEWER_ROWS;
  /** What the personnel system knows of the applicant. */
  readonly employee: RecordRow<Training>[] = [
    ['员工编号', 'ehr_EMPNO'],
    ['姓名', 'ehr_PEOPLE_TEXT'],
    ['法人公司', 'ehr_COMPANY_TEXT'],
    ['一级部门', 'ehr_DEPT_01_TEXT'],
    ['二级部门', 'ehr_DEPT_02_TEXT'],
    ['三级部门', 'ehr_DEPT_03_TEXT'],
    ['职位名称', 'ehr_POSITION_TEXT'],
    ['直接上级', 'ehr_MANAGER_TEXT'],
    ['入职时间', ({ joindate }) => shownDate(joindate)],
    ['申请日期', ({ submitdate }) => shownDate(submitdate)],
    [
      '雇佣性质',
      'employ_NATURE',
      { options: () => this.options('employ_nature_list'), textKey: 'name' },
    ],
  ];

  protected override afterLoad() {
    const { startDate, endDate } = this.forms!;
    const loaded = (date?: string) => date && shownDate(date) + MIDNIGHT;
    Object.assign(this.forms!, { startDate: loaded(startDate), endDate: loaded(endDate) });
  }

  override vaildForm() {
    const ends = ({ startDate, endDate }: Training) => shownDate(startDate) <= shownDate(endDate);
    const rows: Check<Training>[] = [
      ['projectName', '请填写培训项目名称!'],
      ['organization', '请填写培训机构!'],
      ['deadlineDate', '请填写培训时间期限!'],
      ['isTrave', '请选择是否有差旅!'],
      ['startDate', '请选择培训开始日期!'],
      ['endDate', '请选择培训结束时间!'],
      [ends, '培训结束时间必须大于培训开始日期!'],
      ['pay', '您输入的培训金额!', '', '培训费用'],
      ['course', '请填写主要课程内容!'],
      ['appReson', '请填写申请理由!'],
      ['people', '请填写参加人员!'],
    ];
    return this.check(rows.filter(([what]) => typeof what === 'function' || this.isShown(what)));
  }

  /** What is not on the screen cannot be filled in. */
  private isShown(column: string | number) {
    return (column !== 'deadlineDate' || this.version === '0') && this.right(`${column}`).view;
  }

  /** A day that came with the record goes back with a blank for its time, a chosen one as it is. */
  protected override getFormParam() {
    const { startDate, endDate } = this.forms!;
    const sent = (date?: string) => (date ?? '').replace(MIDNIGHT, ' ');
    return { ...super.getFormParam(), startDate: sent(startDate), endDate: sent(endDate) };
  }
}
