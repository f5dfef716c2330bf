import { Component } from '@angular/core';
import { FeeLineEditor } from '../../../forms/fee-line-editor';
import { ASKED, OPEN, RecordLine } from '../../../forms/record-line-editor';
import { RecordRow } from '../../../forms/record-rows';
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
  imports: [RecordLine],
  template: '<record-line [editor]="this" />',
})
export class AdvanceDePage extends FeeLineEditor<Repayment> {
  readonly title = '回款明细';
  override readonly section = '回款明细信息';
  readonly rows: RecordRow<Repayment>[] = [
    ['回款日期', 'payDate', { ...ASKED, kind: 'date' }],
    ['回款金额', 'amount', { ...ASKED, kind: 'money' }],
    ['报销凭证号', 'recordNum', ASKED],
    ['备注', 'remark', OPEN],
  ];
}
