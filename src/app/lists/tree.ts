import { linesOf } from '../models/lines';
import { RecordText } from './record-lines';
import { RowButton } from './row-buttons';

/** What a page adds to a server's record for a tree to draw it. */
export interface TreeFlags {
  /** The layout that draws it. */
  treeType?: string;
  /** Its children are shown. */
  isShow?: boolean;
  /** Some row of the tree has children: all keep room for the expander. */
  isTree?: boolean;
  /** A row of the top level. */
  firstNode?: boolean;
  /** How far it is moved in: "24px". */
  paddingLeft?: string;
  /** It belongs to what the user has chosen. */
  clicked?: boolean;
  /** It is ticked. */
  check?: boolean;
}

export type TreeNode<Row extends object> = Row & TreeFlags;

/** How a tree draws the records of one kind, and what can be done with them. */
export interface TreeLayout<Row extends object> {
  treeType: string;
  /** The member that holds a record's children. */
  children: keyof TreeNode<Row> & string;
  /** Line by line; the first one is the heading. */
  texts: RecordText<TreeNode<Row>>[][];
  buttons?: RowButton<TreeNode<Row>>[];
  /** The action of a tap anywhere on the row, which follows that of a button. */
  tap?: string;
  /** Levels are moved in, and the expander stands before the texts, not behind them. */
  indented?: boolean;
  /** A tap on the texts ticks the row, whether its box is drawn or not. */
  tick?: { box: (node: TreeNode<Row>) => unknown; action?: string };
  /** A red note at the row's end, which takes a tap; an empty one is not there. */
  note?: { text: (node: TreeNode<Row>) => string; action: string };
  /** What is done with its children reaches nobody. */
  silent?: boolean;
}

/**
 * Makes a server's records the folded nodes of a tree. `own` gives the page's flags, for the rows of the top level
 * and for those below. Each level stands 16 px further in than the one above it.
 */
export function decorate<Row extends object>(
  rows: Row[] | null | undefined,
  layout: TreeLayout<Row>,
  own: (row: Row, top: boolean) => object = () => ({}),
  start = 8,
): TreeNode<Row>[] {
  const top = linesOf(rows);
  const isTree = top.some((row) => childrenOf(row, layout).length > 0);
  const mark = (level: Row[], padding: number): TreeNode<Row>[] =>
    level.map((row) => {
      mark(childrenOf(row, layout), padding + 16);
      const firstNode = padding === start;
      const flags: TreeFlags = {
        treeType: layout.treeType,
        isShow: false,
        isTree,
        firstNode,
        paddingLeft: `${padding}px`,
      };
      return Object.assign(row, flags, own(row, firstNode));
    });
  return mark(top, start);
}

/** Marks the nodes that belong to what the user has chosen, at any depth, and no others. */
export function markNodes<Row extends object>(
  nodes: TreeNode<Row>[] | null | undefined,
  layout: TreeLayout<Row>,
  belongs: (row: Row) => boolean,
) {
  for (const node of linesOf(nodes)) {
    node.clicked = belongs(node);
    markNodes(childrenOf(node, layout), layout, belongs);
  }
}

/** The node of which that is true, at any depth. */
export function findNode<Row extends object>(
  nodes: TreeNode<Row>[] | null | undefined,
  layout: TreeLayout<Row>,
  isMeant: (row: Row) => boolean,
): TreeNode<Row> | undefined {
  for (const node of linesOf(nodes)) {
    const found = isMeant(node) ? node : findNode(childrenOf(node, layout), layout, isMeant);
    if (found) return found;
  }
  return undefined;
}

export function childrenOf<Row extends object>(row: Row, { children }: TreeLayout<Row>) {
  return linesOf((row as TreeNode<Row>)[children] as TreeNode<Row>[]);
}
