import { Component, OnInit, inject } from '@angular/core';
import type { AlertInput } from '@ionic/angular';
import { FlowGroup } from '../../../forms/flow-group';
import { Answer } from '../../../lists/answer';
import { decorate, markNodes } from '../../../lists/tree';
import { TreeDisplayAction } from '../../../lists/tree-display';
import { difference } from '../../../models/amounts';
import { Code, same } from '../../../models/codes';
import { ServerReply, rowsIn } from '../../../models/server-reply';
import { ModalPage, ModalPages } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { DispatchOrder, DispatchPage, TRY_AGAIN } from '../dispatch-header';
import { LineTree } from '../line-tree';
import {
  API_showorderline,
  DocumentLineReply,
  OrderLine,
  orderLineQuery,
  orderLines,
} from '../order-lines';
import { API_delOutPlanLines, API_getOutPlanLine, PlanLine, outPlanLines } from '../out-plan-lines';

/** Makes the lines of a dispatch order from those of its document: bought, or taken from the stock. */
@Component({
  selector: 'page-doc-dispatch2',
  imports: [FlowGroup, LineTree, PAGE_PARTS],
  template: `
    <title-bar title="单证明细">
      <leave-arrow slot="start" (leave)="dismiss()" />
    </title-bar>
    <ion-content>
      <flow-group title="单证设备">
        <line-tree
          empty="该单证没有明细"
          [lines]="wanted"
          [layout]="orderLines"
          (treeOut)="setOrderAction($event)"
        />
      </flow-group>
      <flow-group title="调度单明细">
        <line-tree
          empty="还没有调度明细"
          [lines]="planned"
          [layout]="outPlanLines"
          (treeOut)="setPlanAction($event)"
        />
      </flow-group>
    </ion-content>
  `,
  providers: [PageActions],
})
export class DocDispatch2Page extends DispatchPage implements OnInit {
  private readonly page = inject(ModalPage);
  private readonly modals = inject(ModalPages);

  readonly orderLines = orderLines;
  readonly outPlanLines = outPlanLines;

  readonly wanted = new Answer(async () => {
    const query = orderLineQuery(this.docid, this.type);
    const reply = await this.erp.getCommonUrlInfo<DocumentLineReply>(API_showorderline, query);
    const canPleaseBuy = this.action !== 'view';
    return decorate(rowsIn(reply, 'documentLineList'), orderLines, () => ({ canPleaseBuy }));
  });
  readonly planned = new Answer(async () => {
    const { n_outplan_id: id } = this;
    if (!id) return [];
    const reply = await this.erp.getCommonUrlInfo<ServerReply & { list?: PlanLine[] }>(
      API_getOutPlanLine,
      { id },
    );
    return decorate(rowsIn(reply, 'list'), outPlanLines, () => ({
      delete: this.action !== 'view',
    }));
  });

  /** Quantities that the server did not take, by the document line: the next dialog starts with them. */
  private readonly unsaved = new Map<Code, AlertInput>();

  ngOnInit() {
    this.reload();
  }

  /** Not while an order is being created: it would be lost. */
  async dismiss() {
    if (!this.actions.busy) await this.page.close({ operation: 'select', ...this.order });
  }

  setOrderAction({ action, group }: TreeDisplayAction<OrderLine>) {
    if (action === 'pleaseBuy') void this.pleaseBuy(group);
    else if (action === 'stockDevice') void this.stockDevice(group);
    else this.mark(group.n_document_line_id);
  }

  setPlanAction({ action, group }: TreeDisplayAction<PlanLine>) {
    if (action === 'delete') void this.delete(group);
    else this.mark(group.n_document_line_id);
  }

  private reload() {
    void this.wanted.ask();
    void this.planned.ask();
  }

  /** A document line and everything that serves it. */
  private mark(id: Code) {
    const belongs = ({ n_document_line_id }: { n_document_line_id: Code }) =>
      same(n_document_line_id, id);
    markNodes(this.wanted.value, orderLines, belongs);
    markNodes(this.planned.value, outPlanLines, belongs);
  }

  private async pleaseBuy({ n_document_line_id: id, qty, qty_finished }: OrderLine) {
    const question = '是否确认创建调度单并添加库存备件?';
    if (!this.n_outplan_id && !(await this.actions.confirm(question))) return;
    const most = difference(qty, qty_finished);
    const field = this.unsaved.get(id) ?? { name: 'qty', type: 'number', placeholder: '请购数' };
    const typed = await this.actions.prompt('设置请购数', [field], ({ qty: wanted }) => {
      if (!wanted) return '请填写请购数!';
      if (Number(wanted) > most) return '请购数超出出库数!';
      return Number(wanted) > 0 ? '' : '请购数不得为零!';
    });
    if (!typed) return;
    this.unsaved.set(id, field);
    if (!(await this.saveHeader())) return;
    const { qty: wanted } = typed;
    const line = {
      type: 2,
      docline_id: id,
      qty: wanted,
      no: '',
      rate: '',
    } as const;
    if (!(await this.saveLine(line))) return;
    this.unsaved.delete(id);
    this.reload();
  }

  private async stockDevice({ n_document_line_id }: OrderLine) {
    const result = await this.modals.open<DispatchOrder & { operation: string }>(
      'DocDispatch3Page',
      { n_document_line_id, ...this.header },
    );
    this.adopt(result);
    if (result?.operation === 'back') this.reload();
  }

  private async delete({ n_outplan_line_id: ids }: PlanLine) {
    if (!(await this.actions.confirm('确认删除调度明细?'))) return;
    const deleted = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_delOutPlanLines, '', { ids }),
      { done: '操作成功', failed: TRY_AGAIN },
    );
    if (deleted) this.reload();
  }
}
