/*
 * Shows a tree of records and reports what the user does with them through the single output
 * `treeOut`. The nodes themselves hold the display state, so a tick is written straight into the
 * page's record. Events of a nested display are handed on upwards until they reach the page.
 */
import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addCircleOutline, checkbox, removeCircleOutline, squareOutline } from 'ionicons/icons';
import { linesOf } from '../models/lines';
import { RecordLines } from './record-lines';
import { RowButtons } from './row-buttons';
import { TreeLayout, TreeNode, childrenOf } from './tree';

addIcons({
  'add-circle-outline': addCircleOutline,
  checkbox,
  'remove-circle-outline': removeCircleOutline,
  'square-outline': squareOutline,
});

export interface TreeDisplayAction<Row extends object> {
  action: string;
  /** The page's own record. */
  group: TreeNode<Row>;
}

/**
 * Records with records below them: `<tree-display [layouts]="[partTree]" [treeData]="parts" (treeOut)="do($event)" />`.
 * A record is drawn by the layout that its `treeType` names; `decorate` prepares a server's records.
 */
@Component({
  selector: 'tree-display',
  imports: [IonIcon, RecordLines, RowButtons],
  templateUrl: './tree-display.html',
  styleUrl: './tree-display.scss',
})
export class TreeDisplayComponent<Row extends object> {
  readonly layouts = input.required<TreeLayout<Row>[]>();
  readonly treeData = input<TreeNode<Row>[] | null | undefined>([]);
  readonly treeOut = output<TreeDisplayAction<Row>>();

  readonly childrenOf = childrenOf;
  readonly linesOf = linesOf;

  /**
   * The first layout with that name wins; undefined when there is none, so a caller has to allow
   * for records that are not drawn.
   */
  layoutOf({ treeType }: TreeNode<Row>) {
    return this.layouts().find((layout) => layout.treeType === treeType);
  }

  /**
   * The mark is flipped before the action goes out, so the page already reads the new state in
   * `group.check`. Without an action the tick changes silently.
   */
  tick(node: TreeNode<Row>, { tick }: TreeLayout<Row>) {
    if (!tick) return;
    node.check = !node.check;
    this.doAction(tick.action, node);
  }

  doAction(action: string | undefined, group: TreeNode<Row>) {
    if (action) this.treeOut.emit({ action, group });
  }

  /**
   * Passed on as it came, so `group` stays the record that was tapped, not the parent at this
   * level.
   */
  setTreeAction(event: TreeDisplayAction<Row>) {
    this.treeOut.emit(event);
  }
}
