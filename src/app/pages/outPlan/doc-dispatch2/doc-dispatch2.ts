import { Component, OnInit, inject } from '@angular/core';
import type { AlertInput } from '@ionic/angular';
import { Answer } from '../../../lists/answer';
import { decorate, findNode } from '../../../lists/tree';
import { TreeDisplayAction } from '../../../lists/tree-display';
import { difference } from '../../../models/amounts';
import { Code, same } from '../../../models/codes';
import { ServerReply, rowsIn } from '../../../models/server-reply';
import { ModalPage, ModalPages } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { DispatchOrder, DispatchPage } from '../dispatch-header';
import {
  API_showorderline,
  DocumentLineReply,
  OrderLine,
  orderLineQuery,
  orderLines,
} from '../order-lines';
import { API_delOutPlanLines, API_getOutPlanLine, PlanLine, outPlanLines } from '../out-plan-lines';
import { ServedLines } from '../served-lines';

/** Makes the lines of a dispatch order from those of its document: bought, or taken from the stock. */
@Component({
  selector: 'page-doc-dispatch2',
  imports: [ServedLines],
  template: `
    <served-lines
      title="调度单明细"
      empty="还没有调度明细"
      serves="n_document_line_id"
      [wanted]="wanted"
      [serving]="planned"
      [layout]="outPlanLines"
      (wantedAct)="setOrderAction($event)"
      (servingAct)="delete($event.group)"
      (leave)="dismiss()"
    />
  `,
  providers: [PageActions],
})
export class DocDispatch2Page extends DispatchPage implements OnInit {
  private readonly page = inject(ModalPage);
  private readonly modals = inject(ModalPages);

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
    return action === 'pleaseBuy' ? this.pleaseBuy(group) : this.stockDevice(group);
  }

  async delete({ n_outplan_line_id: ids }: PlanLine) {
    if (!(await this.actions.confirm('确认删除调度明细?'))) return;
    await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_delOutPlanLines, '', { ids }),
      { done: '操作成功' },
    );
    this.reload();
  }

  /** After whatever was sent: without an answer, or after a refusal, the lists may be old, too. */
  private reload() {
    void this.wanted.ask();
    void this.planned.ask();
  }

  private async pleaseBuy(line: OrderLine) {
    const { n_document_line_id: id } = line;
    const question = '是否确认创建调度单并添加库存备件?';
    if (!this.n_outplan_id && !(await this.actions.confirm(question))) return;
    const field = this.unsaved.get(id) ?? { name: 'qty', type: 'number', placeholder: '请购数' };
    const complaint = (wanted: string) => {
      if (!wanted) return '请填写请购数!';
      const isMeant = (each: OrderLine) => same(each.n_document_line_id, id);
      const { qty, qty_finished } = findNode(this.wanted.value, orderLines, isMeant) ?? line;
      if (Number(wanted) > difference(qty, qty_finished)) return '请购数超出出库数!';
      return Number(wanted) > 0 ? '' : '请购数不得为零!';
    };
    const typed = await this.actions.prompt('设置请购数', [field], ({ qty: wanted }) =>
      // What was planned last may still be missing from the list.
      this.wanted.loading ? this.wanted.ready().then(() => complaint(wanted)) : complaint(wanted),
    );
    if (!typed) return;
    this.unsaved.set(id, field);
    if (!(await this.saveHeader())) return;
    const bought = { type: 2, docline_id: id, qty: typed['qty'], no: '', rate: '' } as const;
    if (await this.saveLine(bought)) this.unsaved.delete(id);
    this.reload();
  }

  private async stockDevice({ n_document_line_id }: OrderLine) {
    const result = await this.modals.open<DispatchOrder>('DocDispatch3Page', {
      n_document_line_id,
      ...this.header,
    });
    this.adopt(result);
    if (result) this.reload();
  }
}
