import { Component, OnInit, inject } from '@angular/core';
import { FREE, SHOWN } from '../../../forms/field-row';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { APPROVE, BACK, STAY } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';
import { ListAnswer } from '../../../lists/answer';
import { isOn, isThere } from '../../../models/codes';
import { FieldRight } from '../../../models/flow';
import { linesOf } from '../../../models/lines';
import { shownDate } from '../../../models/local-time';
import { ModalPages } from '../../../navigation/modal-pages';
import { COUNTERSIGNERS, Departure, Layout, columnOf, demands } from './departure';
import { departureRows } from './departureRows';
import type { ChosenEmployee } from './employSelect';
import { Mailbox, MailboxRights } from './mailbox';

interface Warehouse {
  m_warehouse_id: number;
  name: string;
}

const DISMISSAL = 55;
const FLOW_NAMES: Record<string, string> = { 11: '员工离职流程', [DISMISSAL]: '辞退流程' };

/** The columns that govern its address, its check and its end. */
const MAILBOX_COLUMNS: Partial<Record<Layout, string[]>> = {
  '0': ['email', 'email_check', 'email_delete'],
  '2020': ['EHR_HQ_IT', 'EMAIL_CHECK', 'EMAIL_DELETE'],
};

/** What only the choice of an employee fills in. */
const PARTICULARS = [
  'employee_no',
  'company_id',
  'company_name',
  'division_id',
  'division_name',
  'department_id',
  'department_name',
  'ehr_DEPT_03_TEXT',
  'ehr_DEPT_04_TEXT',
  'ehr_MANAGER_TEXT',
  'position_id',
  'position_name',
  'joindate',
  'email',
  'mobilephone',
  'homephone',
  'identification_no',
  'home_address',
  'work_address',
];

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

  readonly mWarehouseIdOption = new ListAnswer(() =>
    this.erp.getCommonUrlInfo<Warehouse[]>('/api/v1/workflow/leaveoffice/m_warehouse_id_options'),
  );
  /** What the mail server last said of the employee's mailbox. */
  validEmail = false;
  /** The members that the last choice of an employee has filled. */
  private ofLeaver: string[] = [];

  readonly rows = departureRows(this);

  override async ngOnInit() {
    void this.mWarehouseIdOption.ask();
    await super.ngOnInit();
  }

  protected override afterLoad() {
    // Chosen before the form was saved.
    if (this.id && this.forms!.name) this.ofLeaver = PARTICULARS;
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
    return isOn(this.instinceInfo?.disableFlg) ? SHOWN : FREE;
  }

  get isCountersigned() {
    return COUNTERSIGNERS.some(([, member]) => this.right(columnOf(member)).view);
  }

  /** What the user may do with the mailbox; nothing where it does not stand in the form. */
  get mailbox(): MailboxRights | undefined {
    const columns = MAILBOX_COLUMNS[this.layout];
    if (!columns) return undefined;
    const [address, check, remove] = columns.map((column) => this.right(column));
    if (!address.view) return undefined;
    // The newer layout leaves the address open to everybody who has something to decide.
    const open = this.layout === '2020' && this.actions.length > 0;
    return { address: open ? FREE : address, check, remove };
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
    const record = {
      ...sameNames,
      employee_no: employeeno,
      work_address: workAddress,
      position_name: positionname,
      position_id: h_position_id,
      department_name: departmentname,
      division_name: divisionname,
      company_name: companyname,
      joindate: shownDate(joindate),
    };
    // What this record lacks must not stay that of the one before. The rest came with the form, or from the user.
    const gone = this.ofLeaver.map((member) => [member, '']);
    const told = Object.entries(record).filter(([, value]) => isThere(value));
    this.ofLeaver = told.map(([member]) => member);
    Object.assign(this.forms!, Object.fromEntries([...gone, ...told]));
    this.validEmail = false;
  }

  async chooseSuccessor() {
    const employee = await this.chooseEmployee();
    if (!employee) return;
    Object.assign(this.forms!, { person: employee.name, personid: employee.h_people_id });
  }

  /** The user has changed a row. */
  changed(member: string) {
    // The id was that of the colleague who stood there before.
    if (member === 'person') this.forms!.personid = '';
  }

  private async chooseEmployee() {
    const chosen = await this.modals.open<ChosenEmployee>('employSelectPage');
    return chosen?.operation === 'select' ? chosen.data : undefined;
  }

  override vaildForm() {
    const right = (column: string) => this.right(column);
    return this.check(demands(this.layout, this.dismissal, right));
  }

  /** Whoever is there to delete the mailbox is reminded of it. */
  protected override async beforeSend(oper: number | 'save') {
    const closing = oper === APPROVE || oper === BACK;
    const deletes = linesOf(this.instinceInfo?.columnList).some(
      ({ name, edit }) => name === 'email_delete' && edit,
    );
    if (!closing || this.validEmail || !deletes) return true;
    const question = '没有成功删除邮箱服务器中该员工的邮箱信息，是否继续？';
    return this.flowActions.confirm(question, question);
  }

  protected override getInstanceParam() {
    const part = super.getInstanceParam();
    const { w_flow_definite_id, definite_name } = this.instance!;
    return { ...part, definite_name: FLOW_NAMES[w_flow_definite_id ?? ''] ?? definite_name };
  }
}
