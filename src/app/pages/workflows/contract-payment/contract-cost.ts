import { Component } from '@angular/core';
import { CardHead, LineCards } from '../../../forms/line-cards';
import { ProjectLine } from '../../../forms/project/project-record';
import { RecordRow } from '../../../forms/record-rows';
import { shownDate } from '../../../models/local-time';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { moneyText } from '../../../pipes/money';
import { needsDeposit } from './collection-term';

const ROWS: RecordRow<ProjectLine>[] = [
  ['收款金额(单位:元)：', ({ pay_money }) => moneyText(pay_money)],
  ['条件：', 'pay_requirement'],
  ['付款备注：', 'pay_remake'],
  ['是否需要保证金：', (term) => (needsDeposit(term) ? '是' : '否')],
  ['保证金金额：', ({ earnest_money }) => moneyText(earnest_money), { when: needsDeposit }],
];

/** When and under which conditions the customer pays, to read. */
@Component({
  selector: 'page-contract-cost',
  imports: [LineCards, PAGE_PARTS],
  template: `
    <ion-header>
      <ion-toolbar><back-arrow slot="start" /></ion-toolbar>
    </ion-header>
    <ion-content>
      <line-cards
        key="w_form_contract_payment_id"
        empty="没有收款明细"
        [lines]="projectList"
        [head]="head"
        [rows]="rowsOf"
      />
    </ion-content>
  `,
})
export class ContractCostPage {
  projectList?: ProjectLine[];
  readonly head: CardHead = ['收款时间：', ({ pay_time }) => shownDate(pay_time), ''];
  readonly rowsOf = () => ROWS;
}
