import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

/** An account that the company pays to. */
interface Payee {
  name: string;
  openingbank: string;
  cardno: string;
}

/** What the page closes with. */
export type ChosenPayee =
  { operation: 'cancel' } | { operation: 'select'; selectPayAimInfo: Payee };

/** Chooses whom a payment goes to. */
@Component({
  selector: 'page-pay-aim-select',
  imports: [PickList],
  template: `
    <pick-list
      title="账户信息"
      placeholder="开户名"
      cancel="clear"
      [list]="payees"
      (confirm)="page.close({ operation: 'select', selectPayAimInfo: $event })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-payee>
        <strong>开户名:{{ payee.name }}</strong>
        <small>开户行:{{ payee.openingbank }}</small>
        <small>开户帐号:{{ payee.cardno }}</small>
      </ng-template>
    </pick-list>
  `,
})
export class payAimSelectPage {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject<ModalPage<ChosenPayee>>(ModalPage);

  readonly payees = new PagedList<Payee>(
    25,
    async ({ count, posStart }, name) =>
      rowsIn(
        await this.erp.getCommonUrlInfo<Payee[]>('/api/v1/workflow/sharepayapp/queryPayAimInf', {
          name,
          count,
          posStart,
        }),
      ),
    '',
  );
}
