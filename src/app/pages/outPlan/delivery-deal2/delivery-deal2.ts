import { Component, OnInit, inject } from '@angular/core';
import { Answer } from '../../../lists/answer';
import { decorate } from '../../../lists/tree';
import { Code } from '../../../models/codes';
import { InOut } from '../../../models/logistics/slip';
import { ServerReply, rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { API_showorderline, DocumentLineReply, OrderLine, orderLines } from '../order-lines';
import { ServedLines } from '../served-lines';
import { SlipLine, inoutLineInfo2 } from '../slip-lines';

const API_getlines = '/api/v1/delivery/getlines';
const API_deleteInOutLineInfo = '/api/v1/delivery/deleteInOutLineInfo';

/** The lines of an outbound slip beside those of its document. What is not to leave goes back to its shelf. */
@Component({
  selector: 'page-delivery-deal2',
  imports: [ServedLines],
  template: `
    <served-lines
      title="出库单明细"
      empty="该出库单没有明细"
      serves="nDocumentLineId"
      [wanted]="wanted"
      [serving]="taken"
      [layout]="slipLines"
      (servingAct)="return($event.group)"
      (leave)="page.close({ operation: 'select' })"
    />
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

  async return({ nInoutlineId: inoutLineId }: SlipLine) {
    if (!(await this.actions.confirm('确认删除调度明细?'))) return;
    const query = { sourceId: 0, inoutLineId };
    await this.actions.send(
      () => this.erp.getCommonUrlInfo<ServerReply>(API_deleteInOutLineInfo, query),
      { done: '操作成功' },
    );
    // Also after a refusal, or without an answer: it may be back already.
    this.reload();
  }

  private reload() {
    void this.wanted.ask();
    void this.taken.ask();
  }
}
