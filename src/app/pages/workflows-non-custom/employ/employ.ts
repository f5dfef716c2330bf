import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { STAY } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';
import { same } from '../../../models/codes';
import { ServerReply } from '../../../models/server-reply';
import { ModalPages } from '../../../navigation/modal-pages';
import { TRY_AGAIN } from '../../../navigation/page-actions';
import { PageCall } from '../../../navigation/page-registry';
import { AccountCheck } from './accountCheck';
import type { Unit } from './companySelect';
import { COMES_BACK, FIRST_TIME, VERDICTS, formerEmployee, withoutFormer } from './formerEmployee';
import type { Manager } from './managerSelect';
import type { Chosen } from './nameList';
import { NEWER_CHECKS, NewHire, OLDER_CHECKS } from './newHire';
import { newerRows, olderRows } from './newHireRows';
import type { Position } from './positionSelect';
import type { Address } from './workAdreeSelect';

/** The levels of the organisation, with the members that hold a choice. */
const LEVELS = {
  1: ['company_id', 'companyname'],
  3: ['division_id', 'divisioname'],
  4: ['department_id', 'departmentname'],
} as const;

type Level = keyof typeof LEVELS;

const THINGS = [
  ['computer', '电脑'],
  ['doorcard', '门卡'],
  ['mobile_phone', '手机'],
  ['office_products', '办公文具'],
];

const thingsOf = (kind: string) =>
  THINGS.map(([thing, text]) => ({ value: `${kind}_${thing}`, text }));

const CODES = ['identification_no', 'erp_account', 'email'];

/** Brings somebody into the company: who joins, where, under whom, and what has to be ready on the first day. */
@Component({
  selector: 'page-employ',
  imports: [AccountCheck, FORM_PARTS, IonButton],
  providers: FLOW_ACTIONS,
  templateUrl: './employ.html',
})
export class employPage extends NonCustomFormPage<NewHire> {
  private readonly modals = inject(ModalPages);

  readonly flow: FlowForm = {
    ...STAY,
    path: 'employee',
    showId: 9,
    store: 'query',
    flowName: '员工入职流程',
    key: 'W_FORM_PEOPLE_ID',
  };

  readonly older = olderRows(this);
  readonly newer = newerRows(this);
  readonly preparations = thingsOf('prepare');
  readonly handovers = thingsOf('is');

  /** What is to be ready on the first day, and what the new colleague has got. */
  perpare: string[] = [];
  isperpare: string[] = [];
  /** The record as it came. */
  defaultValue: NewHire = {};

  protected override afterLoad() {
    const { forms = {} } = this;
    // Some were pasted with a line break, which no field shows. What else has blanks holds more than one.
    for (const code of CODES) {
      if (forms[code]) forms[code] = String(forms[code]).trim();
    }
    const ticked = (things: { value: string }[]) =>
      things.map(({ value }) => value).filter((member) => forms[member]);
    this.perpare = ticked(this.preparations);
    this.isperpare = ticked(this.handovers);
    this.defaultValue = structuredClone(forms);
  }

  protected override get filledIn() {
    return [this.forms, this.perpare, this.isperpare];
  }

  override vaildForm() {
    const checks = { '0': OLDER_CHECKS, '2020': NEWER_CHECKS }[this.version] ?? [];
    return this.check(checks);
  }

  protected override getFormParam() {
    const ticks = [...this.preparations, ...this.handovers].map(({ value }) => {
      return [value, [...this.perpare, ...this.isperpare].includes(value) ? 'Y' : ''];
    });
    return { ...super.getFormParam(), ...Object.fromEntries(ticks) };
  }

  /** The key stays: a save may have brought it since, and without it the next one would make a second record. */
  reset() {
    const forms = this.forms!;
    for (const member of Object.keys(forms)) {
      if (member !== this.flow.key) forms[member] = this.defaultValue[member] || '';
    }
  }

  // Where somebody works.

  async querySelectCompany(orgtype: Level) {
    const forms = this.forms!;
    const { company_id, division_id } = forms;
    if (orgtype === 3 && !company_id) return this.flowActions.alert('请先选择公司!');
    if (orgtype === 4 && !division_id) return this.flowActions.alert('请先选择事业部!');
    const unit = await this.choose<Unit>('companySelectPage', {
      selectCompanyId: company_id,
      selectDivisionId: division_id,
      orgtype,
      orgfullpath: forms.org_FULL_PATH,
      h_RELATION_ID: forms.h_org_relation_id,
    });
    const [id, name] = LEVELS[orgtype];
    // The same one again must not take the relation and path of the units chosen below it.
    if (!unit || same(forms[id], unit.h_ORG_ID)) return;
    this.leaveUnitsBelow(orgtype);
    Object.assign(forms, {
      [id]: unit.h_ORG_ID,
      [name]: unit.name,
      h_org_relation_id: unit.h_RELATION_ID,
      // The path leads to the division, also when a department is chosen.
      ...(orgtype !== 4 && { org_FULL_PATH: unit.org_FULL_PATH }),
    });
  }

  private leaveUnitsBelow(level: Level) {
    const below = Object.entries(LEVELS).filter(([other]) => Number(other) > level);
    for (const member of below.flatMap(([, members]) => members)) this.forms![member] = '';
  }

  async openyManager() {
    const { company_id, h_org_relation_id } = this.forms!;
    if (!company_id) return this.flowActions.alert('请先选择公司!');
    const manager = await this.choose<Manager>('managerSelectPage', {
      h_org_relation_id,
      flag: 'none',
    });
    if (!manager) return;
    Object.assign(this.forms!, {
      managername: manager.name,
      manager_relation_id: manager.h_people_relation_id,
      manager_id: manager.manager_id,
    });
  }

  async openPosition() {
    const position = await this.choose<Position>('positionSelectPage');
    if (!position) return;
    const { h_position_id, name: positionname } = position;
    Object.assign(this.forms!, { h_position_id, positionname });
  }

  /** The address of the work with 1, of the home without. */
  async openWorkAdress(type?: 1) {
    const address = await this.choose<Address>('workAdreeSelectPage');
    if (!address) return;
    const { id, region, city, county, name } = address;
    const text = [region, city, county, name].join('');
    const chosen = type
      ? { workaddrdssname: text, c_location_id: id }
      : { homeaddrdssname: text, home_location_id: id };
    Object.assign(this.forms!, chosen);
  }

  private async choose<Row>(...page: PageCall) {
    const chosen = await this.modals.open<Chosen<Row>>(...page);
    return chosen?.operation === 'select' ? chosen.data : undefined;
  }

  // Whether the company knows the new colleague.

  async yanZheng_IDENTIFICATION_NO() {
    const { identification_no } = this.forms!;
    if (!identification_no) return this.flowActions.alert('请填写身份证号!');
    const reply = await this.flowActions.once(
      () =>
        this.erp.getCommonUrlInfo<ServerReply | null>(
          '/api/v1/workflow/employee/validate/identification_no',
          { identification_no },
        ),
      () => this.flowActions.alert(TRY_AGAIN),
    );
    if (reply !== undefined) await this.judgeIdentity(String(reply?.message ?? ''));
  }

  /** The code, with what belongs to it behind upright lines. */
  private async judgeIdentity(message: string) {
    const [code, ...values] = message.split('|');
    if (code === '1') return this.takeBack(values);
    if (code === '0') this.forms!.work_status = FIRST_TIME;
    if (code === 'error') this.flowActions.alert(`验证出错,错误信息:${values[0] ?? ''}`);
    // An unknown number says nothing, a text is the server's own.
    else this.flowActions.alert(VERDICTS[code] ?? (/^\d+$/.test(code) ? '' : message || TRY_AGAIN));
  }

  private async takeBack(values: string[]) {
    const forms = this.forms!;
    const former = formerEmployee(values);
    const sameName =
      former.lastname?.trim() === (forms.lastname ?? '') &&
      former.firstname === (forms.firstname ?? '');
    if (!sameName)
      return this.flowActions.alert(
        '该人员身份证号码姓名信息与公司数据库中已存在此身份证号码对应的姓名信息不一致，无法添加',
      );
    const question =
      '已存在该身份证信息,点确定则会将已有关于该身份证的信息覆盖该页面所填的信息,点击取消则为返回修改当前页面的身份证号码';
    if (await this.flowActions.confirm(question, '', '确定')) {
      Object.assign(forms, former);
      this.flowActions.alert('验证通过');
    } else forms.identification_no = '';
  }

  /** The user has changed a row. */
  changed(member: string) {
    if (member === 'identification_no') this.update_IDENTIFICATION_NO_val();
  }

  /** With another number it is somebody else. */
  private update_IDENTIFICATION_NO_val() {
    const forms = this.forms!;
    if (same(forms.work_status, COMES_BACK))
      Object.assign(forms, withoutFormer(forms, this.defaultValue));
  }
}
