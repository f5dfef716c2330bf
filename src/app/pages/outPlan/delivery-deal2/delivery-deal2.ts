import { Component, OnInit, inject } from '@angular/core';
import { FlowGroup } from '../../../forms/flow-group';
import { Answer } from '../../../lists/answer';
import { decorate, markNodes } from '../../../lists/tree';
import { TreeDisplayAction } from '../../../lists/tree-display';
import { Code, same } from '../../../models/codes';
import { InOut } from '../../../models/logistics/slip';
import { ServerReply, rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { TRY_AGAIN } from '../dispatch-header';
import { LineTree } from '../line-tree';
import { API_showorderline, DocumentLineReply, OrderLine, orderLines } from '../order-lines';
import { SlipLine, inoutLineInfo2 } from '../slip-lines';

const API_getlines = '/api/v1/delivery/getlines';
const API_deleteInOutLineInfo = '/api/v1/delivery/deleteInOutLineInfo';

/** The lines of an outbound slip beside those of its document. What is not to leave goes back to its shelf. */
@Component({
  selector: 'page-delivery-deal2',
  imports: [FlowGroup, LineTree, PAGE_PARTS],
  template: `
    <title-bar title="单证明细">
      <leave-arrow slot="start" (leave)="page.close({ operation: 'select' })" />
    </title-bar>
    <ion-content>
      <flow-group title="单证设备">
        <line-tree
          empty="该单证没有明细"
          [lines]="wanted"
          [layout]="orderLines"
          (treeOut)="mark($event.group.n_document_line_id)"
        />
      </flow-group>
      <flow-group title="出库单明细">
        <line-tree
          empty="该出库单没有明细"
          [lines]="taken"
          [layout]="slipLines"
          (treeOut)="setTreeAction($event)"
        />
      </flow-group>
    </ion-content>
  `,
  providers: [PageActions],
})
export class DeliveryDeal2Page implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);
  readonly page = inject(ModalPage);

  action: 'modify' | 'view' = 'view';
  info!: InOut;
  /** Of the document. */
  type: Code = '';

  readonly orderLines = orderLines;
  readonly slipLines = inoutLineInfo2;

  readonly wanted = new Answer(async () => {
    const query = { docid: this.info.nDocumentId, pid: 0, doctype: this.type };
    const reply = await this.erp.getCommonUrlInfo<DocumentLineReply>(API_showorderline, query);
    return decorate<OrderLine>(rowsIn(reply, 'documentLineList'), orderLines);
  });
  readonly taken = new Answer(async () => {
    const query = { id: this.info.nInoutId, act: 1 };
    const reply = await this.erp.getCommonUrlInfo<ServerReply & { list?: SlipLine[] }>(
      API_getlines,
      query,
    );
    const modify = this.action === 'modify';
    return decorate(rowsIn(reply, 'list'), inoutLineInfo2, () => ({ modify }));
  });

  ngOnInit() {
    this.reload();
  }

  setTreeAction({ action, group }: TreeDisplayAction<SlipLine>) {
    if (action === 'back') void this.return(group);
    else this.mark(group.nDocumentLineId);
  }

  /** A line of the document and everything that is taken out for it. */
  mark(id: unknown) {
    markNodes(this.wanted.value, orderLines, (line) => same(line.n_document_line_id, id));
    markNodes(this.taken.value, inoutLineInfo2, (line) => same(line.nDocumentLineId, id));
  }

  private reload() {
    void this.wanted.ask();
    void this.taken.ask();
  }

  private async return({ nInoutlineId: inoutLineId }: SlipLine) {
    if (!(await this.actions.confirm('确认删除调度明细?'))) return;
    const query = { sourceId: 0, inoutLineId };
    const returned = await this.actions.send(
      () => this.erp.getCommonUrlInfo<ServerReply>(API_deleteInOutLineInfo, query),
      { done: '操作成功', failed: TRY_AGAIN },
    );
    if (returned) this.reload();
  }
}
