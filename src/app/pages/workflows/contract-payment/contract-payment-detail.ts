import { Component } from '@angular/core';
import { FlowDate, FlowText } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { FlowMoney } from '../../../forms/flow-money';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { amountIn } from '../../../models/amounts';
import { Check } from '../../../models/checks';
import { isThere } from '../../../models/codes';
import { CollectionTerm, needsDeposit } from './collection-term';

/** Edits one instalment of a contract. */
@Component({
  selector: 'page-contract-payment-detail',
  imports: [FlowChoice, FlowDate, FlowMoney, FlowText, LineFrame],
  template: `
    <line-frame
      title="合同收款方式明细信息"
      editable
      (save)="saveCurrentForm()"
      (leave)="dismiss()"
    >
      <flow-date label="收款时间" required from="2016-01-01" [(value)]="form.pay_time" />
      <flow-money label="收款金额(单位:元)" required [(value)]="form.pay_money" />
      <flow-text label="条件" required [(value)]="form.pay_requirement" />
      <flow-text label="备注" [(value)]="form.pay_remake" />
      <flow-choice label="是否需要保证金" required [options]="answers" [(value)]="form.is_pay" />
      @if (needsDeposit(form)) {
        <flow-money label="保证金金额" required [(value)]="form.earnest_money" />
      }
    </line-frame>
  `,
})
export class contractPaymentDetailPage extends ModalLineEditor<CollectionTerm> {
  readonly needsDeposit = needsDeposit;
  readonly answers = [
    { value: '0', text: '否' },
    { value: '1', text: '是' },
  ];
  readonly checks: Check<CollectionTerm>[] = [
    [(term) => !needsDeposit(term) || amountIn(term.earnest_money), '请填写保证金金额!'],
    [({ pay_money }) => isThere(pay_money), '请填写收款金额!'],
    ['pay_time', '请填写收款时间!'],
    ['pay_requirement', '请填写条件!'],
  ];
}
