import { Component } from '@angular/core';
import { SHOWN } from '../../../forms/field-rows';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';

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

const day = (text?: string) => text?.slice(0, 10) ?? '';

/** Applies for a course at an institute outside the company. */
@Component({
  selector: 'page-external-train',
  imports: [FORM_PARTS],
  providers: FLOW_ACTIONS,
  templateUrl: './externalTrain.html',
})
export class externalTrainPage extends NonCustomFormPage<Training> {
  readonly flow: FlowForm = {
    family: 'inbox',
    path: 'externalTrain',
    showId: 22,
    store: 'query',
    flowName: '外部培训申请',
    key: 'wformExternaTrainId',
    rights: [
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

  readonly yesNo = [
    { value: '0', text: '是' },
    { value: '1', text: '否' },
  ];
  readonly locked = SHOWN;
  readonly employee = [
    ['员工编号', 'ehr_EMPNO'],
    ['姓名', 'ehr_PEOPLE_TEXT'],
    ['法人公司', 'ehr_COMPANY_TEXT'],
    ['一级部门', 'ehr_DEPT_01_TEXT'],
    ['二级部门', 'ehr_DEPT_02_TEXT'],
    ['三级部门', 'ehr_DEPT_03_TEXT'],
    ['职位名称', 'ehr_POSITION_TEXT'],
    ['直接上级', 'ehr_MANAGER_TEXT'],
  ];

  /** "2020" shows the applicant's personnel data; the older "0" does not. */
  get version() {
    return String(this.instinceInfo?.version || '0');
  }

  override vaildForm() {
    const form = this.forms!;
    // What is not on the screen cannot be filled in.
    const given = (column: string) => !!form[column] || !this.right(column).view;
    return this.flowActions.check([
      [given('projectName'), '请填写培训项目名称!'],
      [given('organization'), '请填写培训机构!'],
      [this.version !== '0' || given('deadlineDate'), '请填写培训时间期限!'],
      [given('isTrave'), '请选择是否有差旅!'],
      [given('startDate'), '请选择培训开始日期!'],
      [given('endDate'), '请选择培训结束时间!'],
      [day(form.startDate) <= day(form.endDate), '培训结束时间必须大于培训开始日期!'],
      [given('pay'), '您输入的培训金额!'],
      [given('course'), '请填写主要课程内容!'],
      [given('appReson'), '请填写申请理由!'],
      [given('people'), '请填写参加人员!'],
    ]);
  }

  /** The server expects a blank where other dates have their time. */
  protected override getFormParam() {
    const { startDate, endDate } = this.forms!;
    const sent = (date?: string) => date && `${day(date)} `;
    return {
      ...super.getFormParam(),
      startDate: sent(startDate) ?? '',
      endDate: sent(endDate) ?? '',
    };
  }
}
