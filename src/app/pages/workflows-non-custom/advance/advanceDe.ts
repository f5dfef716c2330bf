import { Component } from '@angular/core';
import { FeeLine, FeeLineEditor } from '../../../forms/fee-line-editor';
import { RequiredMembers } from '../../../forms/plain-record';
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
  imports: [FeeLine],
  template: '<fee-line [editor]="this" />',
})
export class AdvanceDePage extends FeeLineEditor<Repayment> {
  readonly title = '回款明细';
  readonly rows: FeeLineEditor<Repayment>['rows'] = [
    ['回款日期', 'payDate', 'date'],
    ['回款金额', 'amount', 'money'],
    ['报销凭证号', 'recordNum', 'text'],
    ['备注', 'remark', 'text'],
  ];
  readonly validOptions = new RequiredMembers('payDate', 'amount', 'recordNum');
}
