import { Component, DoCheck, input, output } from '@angular/core';
import { FlowGroup } from '../../forms/flow-group';
import { Answer } from '../../lists/answer';
import { TreeLayout, TreeNode, markNodes } from '../../lists/tree';
import { TreeDisplayAction } from '../../lists/tree-display';
import { same } from '../../models/codes';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { LineTree } from './line-tree';
import { OrderLine, orderLines } from './order-lines';

/** The lines of a document, and below them those that serve it. A tap on any of them marks what belongs together. */
@Component({
  selector: 'served-lines',
  imports: [FlowGroup, LineTree, PAGE_PARTS],
  template: `
    <title-bar title="单证明细">
      <leave-arrow slot="start" (leave)="leave.emit()" />
    </title-bar>
    <ion-content>
      <flow-group title="单证设备">
        <line-tree
          empty="该单证没有明细"
          [lines]="wanted()"
          [layout]="orderLines"
          (treeOut)="orderTapped($event)"
        />
      </flow-group>
      <flow-group [title]="title()">
        <line-tree
          [empty]="empty()"
          [lines]="serving()"
          [layout]="layout()"
          (treeOut)="servingTapped($event)"
        />
      </flow-group>
    </ion-content>
  `,
  host: { class: 'ion-page' },
})
export class ServedLines<Row extends object> implements DoCheck {
  readonly wanted = input.required<Answer<TreeNode<OrderLine>[]>>();

  readonly title = input.required<string>();
  readonly empty = input.required<string>();
  readonly serving = input.required<Answer<TreeNode<Row>[]>>();
  readonly layout = input.required<TreeLayout<Row>>();
  /** Where they name the document line that they serve. */
  readonly serves = input.required<keyof Row>();

  /** A button was tapped, of the document or of what serves it. */
  readonly wantedAct = output<TreeDisplayAction<OrderLine>>();
  readonly servingAct = output<TreeDisplayAction<Row>>();
  readonly leave = output();

  readonly orderLines = orderLines;
  /** The document line that is marked with what serves it, and the lists where they are. */
  private chosen?: unknown;
  private marked: unknown[] = [];

  /** One of the lists may come later than the tap, or anew. */
  ngDoCheck() {
    const lists = [this.wanted().value, this.serving().value];
    if (this.chosen !== undefined && lists.some((list, index) => list !== this.marked[index])) {
      this.mark(this.chosen);
    }
  }

  orderTapped(tap: TreeDisplayAction<OrderLine>) {
    if (tap.action === orderLines.tap) this.mark(tap.group.n_document_line_id);
    else this.wantedAct.emit(tap);
  }

  servingTapped(tap: TreeDisplayAction<Row>) {
    if (tap.action === this.layout().tap) this.mark(tap.group[this.serves()]);
    else this.servingAct.emit(tap);
  }

  private mark(id: unknown) {
    const member = this.serves();
    const [wanted, serving] = [this.wanted().value, this.serving().value];
    markNodes(wanted, orderLines, (line) => same(line.n_document_line_id, id));
    markNodes(serving, this.layout(), (line) => same(line[member], id));
    this.chosen = id;
    this.marked = [wanted, serving];
  }
}
