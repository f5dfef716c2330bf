import { Component, OnInit, inject } from '@angular/core';
import { FREE, SHOWN } from '../../../forms/field-row';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { STAY } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';
import { RecordRow } from '../../../forms/record-rows';
import { Answer } from '../../../lists/answer';
import { FieldRight } from '../../../models/flow';
import { ModalPages } from '../../../navigation/modal-pages';
import { COUNTERSIGNERS, Departure, Layout, columnOf, demands } from './departure';
import type { ChosenEmployee } from './employSelect';
import { Mailbox } from './mailbox';

interface Warehouse {
  m_warehouse_id: number;
  name: string;
}

const DISMISSAL = 55;
const FLOW_NAMES: Record<string, string> = { 11: '员工离职流程', [DISMISSAL]: '辞退流程' };

/** Sees an employee out, who has resigned or was dismissed: dates, hand-over, mailbox, countersigning. */
@Component({
  selector: 'page-labor',
  imports: [FORM_PARTS, Mailbox],
  providers: FLOW_ACTIONS,
  templateUrl: './labor.html',
  styles: `
    .countersigning {
      display: flex;
      justify-content: space-between;
      padding: 14px 16px 8px;
      font-size: 13px;
      color: var(--quiet-text);
      border-bottom: 1px solid var(--line);
    }
  `,
})
export class laborPage extends NonCustomFormPage<Departure> implements OnInit {
  private readonly modals = inject(ModalPages);

  readonly flow: FlowForm = {
    ...STAY,
    path: 'leaveoffice',
    showId: 11,
    store: 'shared',
    flowName: '',
    key: 'W_FORM_LABOR_TURNOVER_ID',
  };

  readonly mWarehouseIdOption = new Answer(() =>
    this.erp.getCommonUrlInfo<Warehouse[]>('/api/v1/workflow/leaveoffice/m_warehouse_id_options'),
  );
  /** What the mail server last said of the employee's mailbox. */
  validEmail = false;

  readonly columnOf = columnOf;
  readonly yesNo = [
    { value: 'Y', text: '是' },
    { value: 'N', text: '否' },
  ];
  readonly approvals = [{ value: '', text: '-请选择-' }, ...this.yesNo];
  readonly penalties = [
    { value: '0', text: '有' },
    { value: '1', text: '无' },
  ];
  readonly initiatives = [
    { value: '0', text: '主动辞职(经过挽留)' },
    { value: '1', text: '主动辞职(未经挽留)' },
    { value: '2', text: '被动离职(公司提出、员工辞职)' },
    { value: '3', text: '被动离职(公司辞退)' },
  ];
  /** What the pick list brings along. */
  readonly employee: Record<Layout, RecordRow<Departure>[]> = {
    '0': [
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
    ],
    '2020': [
      ['法人公司', 'company_name'],
      ['一级部门', 'division_name'],
      ['二级部门', 'department_name'],
      ['三级部门', 'ehr_DEPT_03_TEXT'],
      ['四级部门', 'ehr_DEPT_04_TEXT'],
      ['职位名称', 'position_name'],
      ['入职时间', 'joindate'],
      ['直接上级', 'ehr_MANAGER_TEXT'],
    ],
    unknown: [
      ['岗位', 'position_name'],
      ['入职日期', 'joindate'],
    ],
  };

  override async ngOnInit() {
    void this.mWarehouseIdOption.ask();
    await super.ngOnInit();
  }

  get layout(): Layout {
    const { version } = this;
    return version === '0' || version === '2020' ? version : 'unknown';
  }

  get dismissal() {
    return Number(this.instance?.w_flow_definite_id) === DISMISSAL;
  }

  /** The applicant's own part, which the server closes for everybody else. */
  get application(): FieldRight {
    return this.instinceInfo?.disableFlg ? SHOWN : FREE;
  }

  get handover(): FieldRight {
    const { view, edit } = this.right('person');
    return { view, edit: edit && this.application.edit };
  }

  get countersigners() {
    return COUNTERSIGNERS.filter(([, member]) => this.right(columnOf(member)).view);
  }

  async chooseLeaver() {
    const employee = await this.chooseEmployee();
    if (!employee) return;
    const {
      employeeno,
      workAddress,
      positionname,
      h_position_id,
      departmentname,
      divisionname,
      companyname,
      joindate,
      ...sameNames
    } = employee;
    Object.assign(this.forms!, sameNames, {
      employee_no: employeeno,
      work_address: workAddress,
      position_name: positionname,
      position_id: h_position_id,
      department_name: departmentname,
      division_name: divisionname,
      company_name: companyname,
      joindate: joindate?.slice(0, 10),
    });
  }

  async chooseSuccessor() {
    const employee = await this.chooseEmployee();
    if (!employee) return;
    Object.assign(this.forms!, { person: employee.name, personid: employee.h_people_id });
  }

  private async chooseEmployee() {
    const chosen = await this.modals.open<ChosenEmployee>('employSelectPage');
    return chosen?.operation === 'select' ? chosen.data : undefined;
  }

  override vaildForm() {
    const right = (column: string) => (column === 'person' ? this.handover : this.right(column));
    return this.flowActions.check(this.forms!, demands(this.layout, this.dismissal, right), right);
  }

  /** Whoever can delete the mailbox is reminded of it. */
  protected override async beforeSend(oper: number | 'save') {
    const column = this.layout === '2020' ? 'EMAIL_DELETE' : 'email_delete';
    const closing = oper === this.erp.ACTION_APPROVE || oper === this.erp.ACTION_BACK;
    if (!closing || this.validEmail || !this.right(column).edit) return true;
    const question = '没有成功删除邮箱服务器中该员工的邮箱信息，是否继续？';
    return this.flowActions.confirm(question, question);
  }

  protected override getInstanceParam() {
    const part = super.getInstanceParam();
    const { w_flow_definite_id, definite_name } = this.instance!;
    return { ...part, definite_name: FLOW_NAMES[w_flow_definite_id ?? ''] ?? definite_name };
  }
}
