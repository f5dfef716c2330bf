import { Component } from '@angular/core';
import { FeeLine, FeeLineEditor } from '../../../forms/fee-line-editor';
import { RequiredMembers } from '../../../forms/plain-record';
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
  imports: [FeeLine],
  template: '<fee-line [editor]="this" />',
})
export class clubAppPayDePage extends FeeLineEditor<ClubCost> {
  readonly title = '报销明细';
  readonly rows: FeeLineEditor<ClubCost>['rows'] = [
    ['费用产生日期', 'costDate', 'date'],
    ['活动项目', 'activeProject', 'text'],
    ['费用金额', 'trCost', 'money'],
    ['发票数量', 'trQty', 'number'],
  ];
  readonly validOptions = new RequiredMembers('costDate', 'activeProject', 'trCost', 'trQty');
}
