import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { FlowArea, FlowButtons, FlowDate } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { FlowMoney } from '../../../forms/flow-money';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { compareAmounts, difference, exactSum } from '../../../models/amounts';
import { Check } from '../../../models/checks';
import { Code } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { ModalPages } from '../../../navigation/modal-pages';
import type { BankEntry, Chosen } from './bondPickers';

/** Money of a bond that has come back. */
export interface BidBondRepaymentLine {
  payDate: string;
  amount: Code;
  /** The entry of the bank's journal with which it came. */
  diaryId: Code;
  payment: Code;
  remark: string;
  wformBidBondPayDeId: Code;
}

/** Edits one repayment of a bond. */
@Component({
  selector: 'page-detail',
  imports: [FlowArea, FlowButtons, FlowChoice, FlowDate, FlowMoney, IonButton, LineFrame],
  template: `
    <line-frame title="回款信息" editable (save)="saveCurrentForm()" (leave)="dismiss()">
      <flow-date label="日期" [(value)]="form.payDate" />
      <flow-money label="金额" [(value)]="form.amount" />
      <flow-buttons>
        <ion-button fill="outline" size="small" (click)="openDiaryInfo()">选择</ion-button>
      </flow-buttons>
      <flow-choice
        label="类型"
        textKey="name"
        [options]="collectionsTypes"
        [(value)]="form.payment"
      />
      <flow-area label="备注" placeholder="备注" [(value)]="form.remark" />
    </line-frame>
  `,
})
export class detailPage extends ModalLineEditor<BidBondRepaymentLine> {
  private readonly modals = inject(ModalPages);

  collectionsTypes: object[] = [];
  /** All lines of the form, this one as it was. */
  wFormBidBondPayDes?: BidBondRepaymentLine[];
  payAim = '';
  /** The amount that was applied for. */
  costSum?: Code;

  readonly checks: Check<BidBondRepaymentLine>[] = [
    ['payDate', '请选择日期!'],
    [({ amount }) => compareAmounts(amount, 0), '请填写金额!'],
    ['payment', '请选择回款类型!'],
  ];

  /** Proposes what was received, but no more than the other lines leave open. */
  async openDiaryInfo() {
    const { payAim, index, form } = this;
    const inputs = { payAim, diaryId: form.diaryId };
    const chosen = await this.modals.open<Chosen<BankEntry>>('queryDiaryPage', inputs);
    if (chosen?.operation !== 'select') return;
    const { id, diary_time, pay_money } = chosen.data;
    const others = linesOf(this.wFormBidBondPayDes).filter((_line, place) => place !== index);
    const rest = difference(this.costSum, exactSum(others, 'amount'));
    const amount = compareAmounts(rest, pay_money) > 0 ? pay_money || 0 : rest;
    Object.assign(form, { amount, payDate: diary_time, diaryId: id });
  }
}
