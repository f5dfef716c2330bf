import { Component, OnInit, inject } from '@angular/core';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { decorate } from '../../../lists/tree';
import { TreeDisplayComponent } from '../../../lists/tree-display';
import { Code } from '../../../models/codes';
import { LoanStockItem } from '../../../models/loan';
import { ServerReply, rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { outPlan } from './loan-trees';

/** What the server wants to know beside the product. */
const FILTERS = { head: 1, doctype: 0, warehouse2: 0, act: 1, bu: 4, company_id: 100000 };

/** What the page closes with, once the item is set aside. */
export type DispatchedItem = { operation: 'cancel' } | { operation: 'select'; inventory_id: Code };

/** Chooses the item of the stock that is lent for a device. */
@Component({
  selector: 'page-product-select',
  imports: [AnswerState, PAGE_PARTS, TreeDisplayComponent],
  providers: [PageActions],
  template: `
    <title-bar title="库存产品">
      <leave-arrow slot="start" (leave)="page.close({ operation: 'cancel' })" />
    </title-bar>
    <ion-content>
      <answer-state [of]="stock" />
      @if (stock.value; as items) {
        <tree-display
          [layouts]="layouts"
          [treeData]="items"
          (treeOut)="selectProduct($event.group)"
        />
        @if (!items.length) {
          <p class="list-end">该产品没有可调度的库存</p>
        }
      }
    </ion-content>
  `,
})
export class productSelectPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);
  readonly page = inject<ModalPage<DispatchedItem>>(ModalPage);

  buline_id: Code = '';
  mProductId: Code = '';
  instance_id: Code = '';

  readonly layouts = [outPlan];
  readonly stock = new Answer(async () => {
    const query = { ...FILTERS, product: this.mProductId };
    const address = '/api/v1/workflow/buloan/queryOutPlan';
    return decorate(
      rowsIn(await this.erp.getCommonUrlInfo<LoanStockItem[]>(address, query)),
      outPlan,
    );
  });

  ngOnInit() {
    void this.stock.ask();
  }

  async selectProduct({ n_inventory_id: inventory_id = '' }: LoanStockItem) {
    const { instance_id, buline_id } = this;
    const dispatched = await this.actions.send(
      () =>
        this.erp.postCommonUrlInfo<ServerReply>('/api/v1/workflow/buloan/saveOutPlanLine', '', {
          instance_id,
          inventory_id,
          buline_id,
        }),
      { creates: `loan dispatch ${buline_id} ${inventory_id}` },
    );
    if (dispatched) await this.page.close({ operation: 'select', inventory_id });
    else void this.stock.ask();
  }
}
