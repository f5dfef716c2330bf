import { Component } from '@angular/core';
import { FeeLineEditor } from '../../../forms/fee-line-editor';
import { ASKED, RecordLine } from '../../../forms/record-line-editor';
import { RecordRow } from '../../../forms/record-rows';
import { Code } from '../../../models/codes';

/** One cost of an activity. */
export interface ClubCost {
  isactive?: string;
  amount?: number;
  costDate?: string;
  activeProject?: string;
  trCost?: Code;
  /** Invoices. */
  trQty?: Code;
}

/** Edits one cost of a club's activity, or only shows it. */
@Component({
  selector: 'page-club-app-pay-de',
  imports: [RecordLine],
  template: '<record-line [editor]="this" />',
})
export class clubAppPayDePage extends FeeLineEditor<ClubCost> {
  readonly title = '报销明细';
  override readonly section = '报销明细信息';
  readonly rows: RecordRow<ClubCost>[] = [
    ['费用产生日期', 'costDate', { ...ASKED, kind: 'date' }],
    ['活动项目', 'activeProject', ASKED],
    ['费用金额', 'trCost', { ...ASKED, kind: 'money' }],
    ['发票数量', 'trQty', { ...ASKED, kind: 'number' }],
  ];
}
