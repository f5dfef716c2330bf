import { Component, input, output } from '@angular/core';
import { Answer } from '../../lists/answer';
import { AnswerState } from '../../lists/answer-state';
import { TreeLayout, TreeNode } from '../../lists/tree';
import { TreeDisplayAction, TreeDisplayComponent } from '../../lists/tree-display';

/** Lines that a page has asked for, why they are not there, or that there are none. */
@Component({
  selector: 'line-tree',
  imports: [AnswerState, TreeDisplayComponent],
  template: `
    <answer-state [of]="lines()" />
    <tree-display
      [layouts]="[layout()]"
      [treeData]="lines().value"
      (treeOut)="treeOut.emit($event)"
    />
    @if (lines().value?.length === 0 && !lines().loading) {
      <p class="list-end">{{ empty() }}</p>
    }
  `,
})
export class LineTree<Row extends object> {
  readonly lines = input.required<Answer<TreeNode<Row>[]>>();
  readonly layout = input.required<TreeLayout<Row>>();
  readonly empty = input.required<string>();
  readonly treeOut = output<TreeDisplayAction<Row>>();
}
