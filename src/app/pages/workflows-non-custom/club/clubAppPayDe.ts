import { Component } from '@angular/core';
import { FlowDate, FlowText } from '../../../forms/field-rows';
import { FlowMoney } from '../../../forms/flow-money';
import { LineFrame } from '../../../forms/line-frame';
import { RequiredMembers } from '../../../forms/plain-record';
import { RecordLineEditor } from '../../../forms/record-line-editor';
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
  imports: [FlowDate, FlowMoney, FlowText, LineFrame],
  template: `
    @let missing = validOptions.missing;
    <line-frame title="报销明细" [editable]="readOnly" (save)="saveCurrentForm()">
      <flow-date
        label="费用产生日期"
        required
        [hasError]="missing['costDate']"
        [(value)]="form.costDate"
      />
      <flow-text
        label="活动项目"
        required
        [hasError]="missing['activeProject']"
        [(value)]="form.activeProject"
      />
      <flow-money
        label="费用金额"
        required
        [hasError]="missing['trCost']"
        [(value)]="form.trCost"
      />
      <flow-text
        label="发票数量"
        type="number"
        required
        [hasError]="missing['trQty']"
        [(value)]="form.trQty"
      />
    </line-frame>
  `,
})
export class clubAppPayDePage extends RecordLineEditor<ClubCost> {
  readonly validOptions = new RequiredMembers('costDate', 'activeProject', 'trCost', 'trQty');
  override readonly incomplete = '带*为必填项，请添写后保存!';
}
