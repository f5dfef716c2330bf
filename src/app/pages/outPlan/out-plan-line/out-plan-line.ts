import { Component, inject } from '@angular/core';
import { Answer } from '../../../lists/answer';
import { decorate } from '../../../lists/tree';
import { TreeDisplayAction } from '../../../lists/tree-display';
import { Code } from '../../../models/codes';
import { ServerReply, rowsIn } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { LineTree } from '../line-tree';
import { API_delOutPlanLines, API_getOutPlanLine, PlanLine, outPlanLines } from '../out-plan-lines';

const API_cancelLines = '/api/v1/delivery/cancelLines';

/** The lines of a dispatch order, with what its state still allows. */
@Component({
  selector: 'page-out-plan-line',
  imports: [LineTree, PAGE_PARTS],
  template: `
    <title-bar title="调度明细" />
    <ion-content>
      <line-tree
        empty="该调度单没有明细"
        [lines]="lines"
        [layout]="layout"
        (treeOut)="setTreeAction($event)"
      />
    </ion-content>
  `,
  providers: [PageActions],
})
export class OutPlanLinePage {
  private readonly erp = inject(WorkflowProvider);
  private readonly stack = inject(PageStack);
  private readonly actions = inject(PageActions);

  n_outplan_id: Code = '';
  /** The order's. */
  status: Code = '';
  n_document_id: Code = '';

  /** A tap on a row does nothing here. */
  readonly layout = { ...outPlanLines, tap: undefined };
  readonly lines = new Answer(async () => {
    const reply = await this.erp.getCommonUrlInfo<ServerReply & { list?: PlanLine[] }>(
      API_getOutPlanLine,
      { id: this.n_outplan_id },
    );
    const status = String(this.status);
    const approved = status === '2' || status === '3';
    const may = { delete: status === '0' || status === '4', cancel: approved, partOut: approved };
    return decorate(rowsIn(reply, 'list'), outPlanLines, () => may);
  });

  /** Also on return from the parts that have arrived. */
  ionViewWillEnter() {
    void this.lines.ask();
  }

  setTreeAction({ action, group }: TreeDisplayAction<PlanLine>) {
    const { n_outplan_line_id: id, n_outplan_id } = group;
    if (action === 'delete') {
      return this.send('确认删除调度明细?', API_delOutPlanLines, { ids: id });
    }
    if (action === 'cancel') {
      return this.send('确认取消当前调度明细?', API_cancelLines, { lines: id });
    }
    const { n_document_id } = this;
    return this.stack.push('Inventory4RevPage', { n_outplan_id, n_document_id });
  }

  private async send(question: string, path: string, query: Record<string, Code>) {
    if (!(await this.actions.confirm(question))) return;
    await this.actions.send(() => this.erp.postCommonUrlInfo<ServerReply>(path, '', query), {
      done: '操作成功',
    });
    // Also after a refusal, or without an answer: it may be done already.
    void this.lines.ask();
  }
}
