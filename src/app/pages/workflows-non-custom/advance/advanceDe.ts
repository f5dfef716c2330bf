import { Component } from '@angular/core';
import { FlowDate, FlowText } from '../../../forms/field-rows';
import { FlowMoney } from '../../../forms/flow-money';
import { LineFrame } from '../../../forms/line-frame';
import { RequiredMembers } from '../../../forms/plain-record';
import { RecordLineEditor } from '../../../forms/record-line-editor';
import { Code } from '../../../models/codes';

/** Money that came back of an advance. */
export interface Repayment {
  isactive?: string;
  payDate?: string;
  amount?: Code;
  /** Of the voucher. */
  recordNum?: string;
  remark?: string;
}

/** Edits one repayment of an advance, or only shows it. */
@Component({
  selector: 'page-advance-de',
  imports: [FlowDate, FlowMoney, FlowText, LineFrame],
  template: `
    @let missing = validOptions.missing;
    <line-frame title="回款明细" [editable]="readOnly" (save)="saveCurrentForm()">
      <flow-date
        label="回款日期"
        required
        [hasError]="missing['payDate']"
        [(value)]="form.payDate"
      />
      <flow-money
        label="回款金额"
        required
        [hasError]="missing['amount']"
        [(value)]="form.amount"
      />
      <flow-text
        label="报销凭证号"
        required
        [hasError]="missing['recordNum']"
        [(value)]="form.recordNum"
      />
      <flow-text label="备注" [(value)]="form.remark" />
    </line-frame>
  `,
})
export class AdvanceDePage extends RecordLineEditor<Repayment> {
  readonly validOptions = new RequiredMembers('payDate', 'amount', 'recordNum');
  override readonly incomplete = '带*为必填项，请添写后保存!';
}
