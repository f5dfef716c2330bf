import { Component } from '@angular/core';
import { FlowText } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { FlowMoney } from '../../../forms/flow-money';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { Check } from '../../../models/checks';
import { Code } from '../../../models/codes';

/** What one organisation's people are paid. */
export interface SalaryLine {
  /** The organisation. */
  payaim: Code;
  numberPeople: Code;
  pay: Code;
}

/** Edits one line of a salary payment. */
@Component({
  selector: 'page-salary-detail',
  imports: [FlowChoice, FlowMoney, FlowText, LineFrame],
  template: `
    <line-frame title="报销明细信息" editable (save)="saveCurrentForm()" (leave)="dismiss()">
      <flow-choice
        label="付款对象"
        required
        valueKey="h_org_id"
        textKey="fullname"
        [options]="payaimOption"
        [(value)]="form.payaim"
      />
      <flow-text label="人数" type="number" required [(value)]="form.numberPeople" />
      <flow-money label="费用金额" required [(value)]="form.pay" />
    </line-frame>
  `,
})
export class salaryDetailPage extends ModalLineEditor<SalaryLine> {
  /** The organisations with their ids. */
  payaimOption: object[] = [];

  readonly checks: Check<SalaryLine>[] = [
    ['payaim', '请选择付款对象!'],
    ['numberPeople', '请填写人数!'],
    ['pay', '请填写付款金额!'],
  ];
}
