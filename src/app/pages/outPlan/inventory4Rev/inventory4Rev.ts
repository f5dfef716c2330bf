import { Component, OnInit, inject } from '@angular/core';
import { Answer } from '../../../lists/answer';
import { Ticks } from '../../../lists/ticks';
import { TreeNode, decorate } from '../../../lists/tree';
import { Code } from '../../../models/codes';
import { InventoryItem } from '../../../models/products/inventory';
import { ServerReply, rowsIn } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { GuardedPage } from '../../../navigation/page-stack';
import { Changes } from '../../../navigation/unsaved';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { LineTree } from '../line-tree';
import { inventory4Rev } from '../stock-items';

const API_getInventory4Rev = '/api/v1/delivery/getInventory4Rev';
const API_createdelivery = '/api/v1/delivery/createdelivery';

/** What was bought for a dispatch order and has arrived: it goes into an outbound slip. */
@Component({
  selector: 'page-inventory4-rev',
  imports: [LineTree, PAGE_PARTS],
  template: `
    <title-bar title="调度到货备件列表" />
    <ion-content>
      <line-tree empty="没有待出库的到货备件" [lines]="parts" [layout]="layout" />
    </ion-content>
    @if (parts.value?.length) {
      <ion-footer>
        <div class="foot"><ion-button (click)="createdelivery()">出库</ion-button></div>
      </ion-footer>
    }
  `,
  providers: [PageActions],
})
export class Inventory4RevPage implements GuardedPage, OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);

  n_outplan_id: Code = '';
  n_document_id: Code = '';

  readonly layout = inventory4Rev;
  readonly parts: Answer<TreeNode<InventoryItem>[]> = new Answer(async () => {
    const reply = await this.erp.getCommonUrlInfo<ServerReply & { list?: InventoryItem[] }>(
      API_getInventory4Rev,
      { id: this.n_outplan_id },
    );
    const ticked = this.ticks.ticked.map(({ makeid }) => makeid);
    return decorate(rowsIn(reply, 'list'), inventory4Rev, ({ makeid }) => ({
      check: ticked.includes(makeid),
    }));
  });
  private readonly ticks = new Ticks<TreeNode<InventoryItem>>(
    () => this.parts.value ?? [],
    'check',
  );
  readonly changes = new Changes(() => this.ticks.ticked.length);

  ngOnInit() {
    void this.parts.ask();
  }

  /** What is built into a part goes with it, ticked or not. */
  async createdelivery() {
    const { ticked } = this.ticks;
    if (!ticked.length) return this.actions.alert('请选择出库备件!');
    if (!(await this.actions.confirm('确认出库?'))) return;
    const query = { docid: this.n_document_id, ids: ticked.map(({ makeid }) => makeid).join() };
    const created = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_createdelivery, '', query),
      {
        done: '操作成功',
        creates: `slip of arrived parts ${query.ids}`,
        shownBy: ['OutPlanPage'],
      },
    );
    if (created) this.ticks.setAll(false);
    // Also after a refusal, or without an answer: parts may be gone. Those that are there stay ticked.
    void this.parts.ask();
  }
}
