import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { Code } from '../../../models/codes';
import { PageReply } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import type { Chosen } from './bondPickers';

export interface PayeeAccount {
  id: Code;
  /** As colleagues call the payee, and as the bank knows it. */
  name: string;
  name2: string;
  openingbank: string;
  cardno: string;
  cbanklistid: Code;
}

const LINES: RecordText<PayeeAccount>[][] = [
  [['简称:', 'name']],
  [['开户名:', 'name2']],
  [['开户行:', 'openingbank']],
  [['开户行账号:', 'cardno']],
];

/** Chooses the account that a bond is paid to. */
@Component({
  selector: 'page-query-pay-aim',
  imports: [PickList, RecordLines],
  template: `
    <pick-list
      emptyTap="leaves"
      title="付款对象"
      placeholder="开户名"
      [list]="accounts"
      (confirm)="page.close({ operation: 'select', data: $event })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-account><record-lines [lines]="LINES" [record]="account" /></ng-template>
    </pick-list>
  `,
})
export class queryPayAimPage {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject<ModalPage<Chosen<PayeeAccount>>>(ModalPage);
  readonly LINES = LINES;

  readonly accounts = new PagedList<PayeeAccount>(
    25,
    ({ count, posStart }, name) =>
      this.erp.getCommonUrlInfo<PageReply<PayeeAccount>>(
        '/api/v1/workflow/bidbondpay/projectPayCustomerInfo',
        { name, count, posStart, gtfs: 2 },
      ),
    '',
  );
}
