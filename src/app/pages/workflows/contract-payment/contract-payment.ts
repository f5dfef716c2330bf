import { Component, OnInit } from '@angular/core';
import { ListEditor } from '../../../forms/list-editor';
import { ShownSum, sumsOf } from '../../../forms/sum-footer';
import { Flags } from '../../../forms/template-card';
import { compareAmounts } from '../../../models/amounts';
import { linesOf } from '../../../models/lines';
import { shownDate } from '../../../models/local-time';
import { MoneyPipe, moneyText } from '../../../pipes/money';
import { CollectionTerm, needsDeposit } from './collection-term';

/** When and under which conditions the customer pays. */
@Component({
  selector: 'page-contract-payment',
  imports: [ListEditor, MoneyPipe],
  template: `
    <list-editor
      title="合同收款方式"
      section="收款明细"
      editor="contractPaymentDetailPage"
      member="projectList"
      [record]="this"
      [canEdit]="!!isEdit['payment_edit']"
      [fresh]="fresh"
      [handBack]="projectList"
      [sums]="sums"
      (changed)="changed($event)"
    >
      <ng-template let-line>
        <h3 [class.changed]="isChanged('pay_time', line)">
          收款时间：<span class="day">{{ day(line.pay_time) }}</span>
        </h3>
        <p [class.changed]="isChanged('pay_requirement', line)">条件：{{ line.pay_requirement }}</p>
        <p [class.changed]="isChanged('pay_remake', line)">备注：{{ line.pay_remake }}</p>
        <p [class.changed]="isChanged('is_pay', line)">
          是否需要保证金：{{ needsDeposit(line) ? '是' : '否' }}
        </p>
        <strong end [class.changed]="isChanged('pay_money', line)">
          {{ line.pay_money | money }}
        </strong>
      </ng-template>
    </list-editor>
  `,
  styles: `
    .day {
      display: inline-block;
    }
  `,
})
export class ContractPaymentPage implements OnInit {
  /** The form's own list: what changes here has changed there. */
  projectList?: CollectionTerm[];
  isEdit: Flags = {};
  isChange: Flags = {};
  sums: ShownSum[] = [];
  /** Of the lines as they were before the last change. */
  private deposits: unknown[] = [];
  readonly day = shownDate;
  readonly needsDeposit = needsDeposit;
  readonly fresh: CollectionTerm = {
    w_form_contract_payment_id: 0,
    is_pay: 0,
    approval_type: 3,
    isactive: 'Y',
  };

  ngOnInit() {
    this.calcSum();
  }

  isChanged(member: string, { w_form_contract_payment_id }: CollectionTerm) {
    return !!this.isChange[`${member}_${w_form_contract_payment_id}`];
  }

  /** There is one deposit for the whole contract: whoever types a new one in one line has typed it in all. */
  changed(line: object | undefined) {
    const { is_pay, earnest_money } = (line ?? {}) as CollectionTerm;
    const isNew = this.deposits.every((known) => compareAmounts(known, earnest_money));
    if (needsDeposit({ is_pay }) && compareAmounts(earnest_money, 0) > 0 && isNew)
      for (const each of linesOf(this.projectList))
        Object.assign(each, { is_pay: 1, earnest_money });
    this.calcSum();
  }

  private calcSum() {
    this.deposits = linesOf(this.projectList)
      .filter(needsDeposit)
      .map(({ earnest_money }) => earnest_money);
    const deposit = this.deposits.at(-1);
    this.sums = sumsOf([{ label: '金额汇总', column: 'pay_money' }], this.projectList);
    if (compareAmounts(deposit, 0))
      this.sums.push({ label: '保证金汇总', value: moneyText(deposit) });
  }
}
