import { Component } from '@angular/core';
import { FREE, SHOWN } from '../../../forms/field-row';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { INBOX } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { LineList } from '../../../forms/line-list';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';
import { sumOf } from '../../../forms/workflow-instance/line-sums';
import { Code, isOn, nameOf } from '../../../models/codes';
import { MoneyPipe } from '../../../pipes/money';
import type { SalaryLine } from './salaryDetail';

interface SalaryPayment {
  payway?: string;
  paycontent?: string;
  pay?: number;
  /** The company that pays. */
  companyId?: Code;
  payaim?: string;
  remark?: string;
  recordNum?: string | null;
  wFormSalaryBonuspayDes?: SalaryLine[];
}

/** Asks for the payment of salaries and bonuses. */
@Component({
  selector: 'page-salary-bonus-pay',
  imports: [FORM_PARTS, LineList, MoneyPipe],
  providers: FLOW_ACTIONS,
  templateUrl: './salaryBonusPay.html',
  styles: `
    /* Continues the part above, also where that is folded. */
    .below {
      display: block;
      margin-top: -12px;
      border-top: 1px solid var(--line);
      background: var(--ion-background-color);
    }
  `,
})
export class salaryBonusPayPage extends NonCustomFormPage<SalaryPayment> {
  readonly flow: FlowForm = {
    ...INBOX,
    path: 'bonuspay',
    showId: 20,
    store: 'query',
    flowName: '工资奖金付款申请',
    key: 'wformSalaryBoouspayId',
    audit: 'small',
    columns: [
      'PAYWAY',
      'PAYCONTENT',
      'pay',
      'PAYAIM',
      'REMARK',
      'trDeptPayDeCount',
      'horgInfo',
      'RECORD_NUM',
    ],
    recordNum: { member: 'recordNum', column: 'RECORD_NUM', flowId: 20 },
  };

  protected override get filledIn() {
    return [this.forms, this.instance?.['base_explain']];
  }

  /** Remarks belong to the flow, not to the payment. */
  get mayExplain() {
    return isOn(this.instinceInfo?.['readonly']) ? SHOWN : FREE;
  }

  payeeOf({ payaim }: SalaryLine) {
    return nameOf(payaim, this.options('horgInfos'), 'h_org_id', 'fullname');
  }

  async addDetailModal(index: number) {
    const saved = await this.flowActions.editLine(
      'salaryDetailPage',
      this.forms!,
      'wFormSalaryBonuspayDes',
      index,
      { payaim: '', numberPeople: '', pay: '' },
      { payaimOption: this.options('horgInfos') },
    );
    if (saved) this.calcSum();
  }

  deleteLine(index: number) {
    this.forms!.wFormSalaryBonuspayDes!.splice(index, 1);
    this.calcSum();
  }

  private calcSum() {
    this.forms!.pay = sumOf(this.forms!.wFormSalaryBonuspayDes!, 'pay');
  }

  override vaildForm() {
    return this.check([
      ['payway', '请选择付款方式!'],
      ['paycontent', '请选择付款类型!'],
      ['payaim', '请填写支付对象!'],
      ['remark', '请填写付款说明!'],
      [({ wFormSalaryBonuspayDes }) => wFormSalaryBonuspayDes?.length, '请增加报销明细信息!'],
    ]);
  }

  /** Whoever names the paying company does so with every decision. */
  protected override beforeOpinion(oper: number) {
    return this.check([['companyId', '请填写付款公司!', 'horgInfo']]) && super.beforeOpinion(oper);
  }
}
