import { Component, OnInit, inject } from '@angular/core';
import { Answer } from '../../../lists/answer';
import { decorate } from '../../../lists/tree';
import { Code } from '../../../models/codes';
import { rowsIn } from '../../../models/server-reply';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { LineTree } from '../line-tree';
import { API_showorderline, DocumentLineReply, orderLineQuery, orderLines } from '../order-lines';

/** The lines of a document, to look at. */
@Component({
  selector: 'page-doc-detail',
  imports: [LineTree, PAGE_PARTS],
  template: `
    <title-bar title="单证明细" />
    <ion-content>
      <line-tree empty="该单证没有明细" [lines]="lines" [layout]="layout" />
    </ion-content>
  `,
})
export class DocDetailPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);

  docid: Code = '';
  type: Code = '';

  readonly layout = { ...orderLines, tap: undefined };
  readonly lines = new Answer(async () => {
    const query = orderLineQuery(this.docid, this.type);
    const reply = await this.erp.getCommonUrlInfo<DocumentLineReply>(API_showorderline, query);
    return decorate(rowsIn(reply, 'documentLineList'), orderLines);
  });

  ngOnInit() {
    void this.lines.ask();
  }
}
