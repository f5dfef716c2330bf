/*
 * Edits a payment request directly in the record of the hosting screen, so `setMeta` has to run
 * before anything reads `form`. The head fields are described by `rows`, from which `validOptions`
 * takes what is required; it follows the form on each change detection and is checked in
 * `validMeta`. Lines are edited on a page of their own, and saving or removing one ends in
 * `countLines`, which writes the totals back into the form. Payee and bond are picked through
 * `openDialog`, whose callback copies the chosen row into the form.
 */
import { Component, DoCheck, inject } from '@angular/core';
import { FlowActions } from '../flow-actions';
import { FlowGroup } from '../flow-group';
import { LineList } from '../line-list';
import { RequiredMembers, fillIn } from '../plain-record';
import { ASKED, OPEN } from '../record-line-editor';
import { RecordRow, RecordRows } from '../record-rows';
import { DeptPayDetail, PayOption } from '../../models/department-pay';
import { isOn, same } from '../../models/codes';
import { DialogField, DialogRow } from '../../models/dialog';
import { linesOf } from '../../models/lines';
import { utcDay } from '../../models/local-time';
import { WorkflowMeta } from '../../models/workflow';
import { PageStack } from '../../navigation/page-stack';
import { MoneyPipe } from '../../pipes/money';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { ListAnswer } from '../../lists/answer';
import { exactSum } from '../../models/amounts';
import { AppState } from '../../state';
import { countOf, sumOf } from './line-sums';
import type { WorkflowInstanceComponent } from './meta-form';
import { ProjectFigures } from './project-figures';

/** The one project that may stand beside another in a payment. */
const ANY_PROJECT = 'Z0000';
/** The expense type of a first line that asks for the payment's cost type. */
const NEEDS_COST_TYPE = 1;

interface DeptPayForm {
  invoice_title?: string;
  dept_id?: number | string;
  /** "1": a budget covers the payment. */
  budget?: string;
  cost_type?: number | string;
  payway?: number | string;
  /** "Y": the payee is a person, "N": a company. */
  is_personal?: string;
  payaim?: string;
  /** The company that was picked as payee. */
  cb_partner_id?: number | string;
  bankname?: string;
  bankno?: string;
  predate?: string;
  wform_bid_bond_pay_id?: number | string;
  paycontent?: string;
  pay?: number;
  /** Invoices. */
  payinvoice?: number;
  wFormDeptPayDeList?: DeptPayDetail[];
}

/**
 * Anything but "Y", a missing value included, makes the payee a company.
 */
const toPerson = ({ is_personal }: DeptPayForm) => is_personal === 'Y';
const toCompany = (form: DeptPayForm) => !toPerson(form);

interface DeptOrg {
  h_org_id: number | string;
  name: string;
}

/** Asks for a payment that a division's projects bear. */
@Component({
  selector: 'department-pay',
  imports: [FlowGroup, LineList, MoneyPipe, ProjectFigures, RecordRows],
  templateUrl: './department-pay.html',
})
export class DepartmentPayComponent implements DoCheck, WorkflowInstanceComponent {
  private readonly clientId = inject(AppState).get<number>(AppState.PROP_CLIENT_ID);
  private readonly flow = inject(FlowActions);
  private readonly erp = inject(WorkflowProvider);
  private readonly stack = inject(PageStack);
  meta!: WorkflowMeta;
  form!: DeptPayForm;
  readonly titles = [
    { value: '0', text: 'Ravaz总部' },
    { value: '1', text: '分公司' },
  ];
  readonly orgs = new ListAnswer(() => this.erp.getDeptOrgs<DeptOrg>());
  readonly ways = new ListAnswer(() => this.erp.getDeptPayWays<PayOption>());
  readonly costTypes = new ListAnswer(() => this.erp.getDeptPayTypes<PayOption>());
  readonly expenseTypes = new ListAnswer(() => this.erp.getDeptExpenseTypes<PayOption>());
  /**
   * `payaim` has two rows, one picked and one without a picker. Their conditions are opposites, so
   * exactly one holds at any time.
   */
  readonly rows: RecordRow<DeptPayForm>[] = [
    ['发票抬头', 'invoice_title', { ...ASKED, options: this.titles }],
    [
      '费用归属部门',
      'dept_id',
      { ...ASKED, options: this.orgs, valueKey: 'h_org_id', textKey: 'name' },
    ],
    ['含有预算', 'budget', { ...ASKED, kind: 'toggle', on: '1', off: '0' }],
    ['费用类型', 'cost_type', { ...ASKED, options: this.costTypes, textKey: 'name' }],
    ['付款方式', 'payway', { ...ASKED, options: this.ways, textKey: 'name' }],
    ['付款对象为个人', 'is_personal', { ...OPEN, kind: 'toggle', on: 'Y', off: 'N' }],
    [
      '付款对象',
      'payaim',
      { ...ASKED, when: toCompany, kind: 'pick', pick: () => this.openPayAimDialog() },
    ],
    ['付款对象', 'payaim', { ...ASKED, when: toPerson }],
    // A person is paid without a bank account on the form.
    ['开户行', 'bankname', { ...OPEN, required: toCompany }],
    ['开户行账号', 'bankno', { ...OPEN, required: toCompany }],
    ['付款时间', 'predate', { ...OPEN, kind: 'second' }],
    [
      '关联销售投标保证金',
      ({ wform_bid_bond_pay_id }) => (wform_bid_bond_pay_id ? '已关联' : ''),
      { ...OPEN, kind: 'pick', pick: () => this.openBondDialog() },
    ],
    ['发票内容', 'paycontent', OPEN],
  ];
  readonly validOptions = new RequiredMembers(() => this.rows);
  /**
   * The date is taken once, when the component is created, and serves the lines added later.
   */
  private readonly defaultLine: DeptPayDetail = {
    ad_clint_id: this.clientId,
    billdate: utcDay(),
    isactive: 'Y',
  };

  setMeta(meta: WorkflowMeta) {
    this.meta = meta;
    // `||=` stores a new object in the record when it has none, so `form` and `meta.forms` stay
    // the same object and edits reach what the screen holds.
    this.form = (meta.forms ||= {}) as DeptPayForm;
    if (!meta.instance.w_flow_instance_id) {
      fillIn(this.form, {
        ad_clint_id: this.clientId,
        is_same_object: 'Y',
        isactive: 'Y',
        pay: 0,
        payinvoice: 0,
        wFormDeptPayDeList: [],
      });
    }
    // The toggles know only their two values, so a missing or unexpected one is settled here to
    // "0" or "N". `isPersonal` reads `form`, which therefore has to be set above.
    this.form.budget = same(this.form.budget, '1') ? '1' : '0';
    this.form.is_personal = this.isPersonal ? 'Y' : 'N';
  }

  setFlowOptions() {
    // The lists are requested without waiting, so the form can be drawn before their answers
    // arrive.
    for (const list of [this.orgs, this.ways, this.costTypes, this.expenseTypes]) void list.ask();
  }

  ngDoCheck() {
    this.validOptions.follow(this.form);
  }

  validMeta() {
    // Only the first line decides. Without lines `Number(undefined)` is NaN, which equals nothing,
    // so no cost type is needed.
    const needsCostType = Number(this.lines[0]?.paytype) === NEEDS_COST_TYPE;
    return this.validOptions.check(this.form, needsCostType ? [] : ['cost_type']);
  }

  get readOnly() {
    return isOn(this.meta.readonly);
  }

  get editable() {
    return !this.readOnly;
  }

  get lines() {
    return linesOf(this.form.wFormDeptPayDeList);
  }

  get payItemTotal() {
    // Kept apart from `form.pay`, which `countLines` adds plainly: lines of 0.1 and 0.2 leave
    // 0.30000000000000004 there.
    return exactSum(this.lines, 'pay');
  }

  get isPersonal() {
    return toPerson(this.form);
  }

  togglePersonal(on: boolean) {
    // Switching to a person names the proposer as payee and drops the company's id and account.
    // Switching back empties only the payee, so that a company must be picked.
    this.form.payaim = on ? this.meta.instance.proposername : '';
    if (on) Object.assign(this.form, { bankname: '', bankno: '', cb_partner_id: '' });
  }

  openPayAimDialog() {
    this.openDialog('付款对象', 'payaim', ({ id, title, detail }) => {
      // Absent parts become empty text; otherwise the account of the company picked before would
      // stay beside the new payee.
      const [bankname = '', bankno = ''] = linesOf(detail);
      Object.assign(this.form, { cb_partner_id: id, payaim: title, bankname, bankno });
    });
  }

  openBondDialog() {
    this.openDialog('投标保证金申请', 'bond', ({ id }) => (this.form.wform_bid_bond_pay_id = id));
  }

  async openLine(index: number) {
    const inputs = { options: this.expenseTypes, readOnly: this.readOnly };
    const saved = await this.flow.pushLine(
      'DepartmentPayDetailPage',
      this.form,
      'wFormDeptPayDeList',
      index,
      this.defaultLine,
      inputs,
    );
    // Without a saved line neither projects nor totals change.
    if (saved) this.shareProject(saved);
  }

  removeLine(index: number) {
    this.lines.splice(index, 1);
    this.countLines();
  }

  /** All lines of a payment belong to the project that was saved last. */
  private shareProject({ project_id, project_name, project_num }: DeptPayDetail) {
    for (const line of this.lines) {
      // A line of `ANY_PROJECT` neither gives its project to others nor takes theirs. With lines
      // A, Z0000 and a saved B, the result is B, Z0000, B; if the saved line is Z0000 itself, all
      // lines keep what they have.
      if (project_num === ANY_PROJECT || line.project_num === ANY_PROJECT) continue;
      Object.assign(line, { project_id, project_name, project_num });
    }
    // The totals are counted even when no project was shared, because the saved line may have
    // changed its amounts.
    this.countLines();
  }

  private countLines() {
    // Lines without a readable amount add 0. Invoice counts are cut to whole numbers line by line,
    // so 2.7 and 3 give 5.
    this.form.pay = sumOf(this.lines, 'pay');
    this.form.payinvoice = countOf(this.lines, 'payinvoice');
  }

  private openDialog(label: string, list: string, choose: (row: DialogRow) => unknown) {
    const field: DialogField = { label, dialogurl: `api/v1/workflow/deptpay/${list}` };
    const callback = async (row: DialogRow) => choose(row);
    void this.stack.push('DialogSelectorPage', { field, callback });
  }
}
