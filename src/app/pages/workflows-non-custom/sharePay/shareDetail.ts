import { Component } from '@angular/core';
import { FlowArea } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { FlowMoney } from '../../../forms/flow-money';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { Answer } from '../../../lists/answer';
import { Check } from '../../../models/checks';
import { Code, isThere } from '../../../models/codes';

/** A part of a payment and the division that bears it. */
export interface ShareLine {
  /** Payments of earlier years have one type for all lines. */
  costType?: Code;
  divisionId: Code;
  pay: Code;
  remark: string;
}

/** Edits one line of a shared payment. */
@Component({
  selector: 'page-share-detail',
  imports: [FlowArea, FlowChoice, FlowMoney, LineFrame],
  template: `
    <line-frame title="报销明细信息" editable (save)="saveCurrentForm()" (leave)="dismiss()">
      @if (!isOldFlow) {
        <flow-choice
          label="费用类型"
          textKey="name"
          required
          [options]="costTypeDetailOption"
          [(value)]="form.costType"
        />
      }
      <flow-choice
        label="分摊事业部/中心"
        textKey="name"
        required
        [options]="divisionsOption"
        [(value)]="form.divisionId"
      />
      <flow-money label="费用金额" required [(value)]="form.pay" />
      <flow-area label="备注" placeholder="备注" [(value)]="form.remark" />
    </line-frame>
  `,
})
export class shareDetailPage extends ModalLineEditor<ShareLine> {
  costTypeDetailOption: object[] | Answer<object[]> = [];
  divisionsOption: object[] | Answer<object[]> = [];
  isOldFlow = false;

  readonly checks: Check<ShareLine>[] = [
    [({ costType }) => this.isOldFlow || isThere(costType), '请选择费用类型!'],
    [({ divisionId }) => isThere(divisionId), '请选择分摊事业部/中心!'],
    ['pay', '请填写费用金额!'],
  ];
}
