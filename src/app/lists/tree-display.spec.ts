/*
 * Covers the tree in two steps: `decorate` alone, on the flags it writes into records, then the
 * rendered component, on what it draws and emits. The rendered cases share `show`, which mounts a
 * tree with both layouts and collects each emitted action in order.
 */
import { TestBed } from '@angular/core/testing';
import { TreeLayout, TreeNode, decorate } from './tree';
import { TreeDisplayAction, TreeDisplayComponent } from './tree-display';

interface Box {
  no: string;
  boxes?: Box[];
}

/**
 * `send` is offered only below the top level, so a test has to unfold the tree before it can tap
 * that button.
 */
const boxes: TreeLayout<Box> = {
  treeType: 'boxes',
  children: 'boxes',
  indented: true,
  texts: [[['箱号：', 'no']]],
  tap: 'choose',
  buttons: [['寄出', 'send', ({ firstNode }) => !firstNode]],
};

const parcels: TreeLayout<Box> = {
  treeType: 'parcels',
  children: 'boxes',
  texts: [[['', 'no']]],
  tick: { box: ({ firstNode }) => firstNode, action: 'ticked' },
};

describe('decorate', () => {
  it('marks each level, and lets the page decide on the rest', () => {
    const deepest: Box = { no: 'c' };
    const rows: Box[] = [{ no: 'a', boxes: [{ no: 'b', boxes: [deepest] }] }, { no: 'd' }];
    const nodes = decorate(rows, boxes, (_row, top) => ({ canSend: top }), 34);
    const flags = { treeType: 'boxes', isShow: false, isTree: true };
    expect(nodes[0]).toBe(rows[0]);
    expect(nodes[1]).toEqual({
      ...flags,
      no: 'd',
      firstNode: true,
      paddingLeft: '34px',
      canSend: true,
    });
    // Two levels below the start of 34, at 16 px each: 34 + 16 + 16 = 66. `isTree` is true even on
    // this childless record, because it is worked out once from the top rows for the whole tree.
    expect(deepest).toEqual({
      ...flags,
      no: 'c',
      firstNode: false,
      paddingLeft: '66px',
      canSend: false,
    });
  });

  it('keeps no room for expanders where nothing unfolds', () => {
    const [node] = decorate([{ no: 'a', boxes: [] }], boxes);
    expect([node.isTree, node.paddingLeft]).toEqual([false, '8px']);
  });
});

describe('tree-display', () => {
  function show(treeData: TreeNode<Box>[]) {
    const fixture = TestBed.createComponent(TreeDisplayComponent<Box>);
    fixture.componentRef.setInput('layouts', [boxes, parcels]);
    fixture.componentRef.setInput('treeData', treeData);
    const heard: TreeDisplayAction<Box>[] = [];
    fixture.componentInstance.treeOut.subscribe((event) => heard.push(event));
    // Renders before it queries, so that the elements found reflect what the last tap changed in
    // the nodes.
    const all = (selector: string) => {
      fixture.changeDetectorRef.markForCheck();
      fixture.detectChanges();
      return (fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>(selector);
    };
    return { heard, all, tap: (selector: string) => all(selector)[0].click() };
  }

  it('unfolds records and tells once what is done with one, however deep it lies', () => {
    const deepest: Box = { no: 'c' };
    const { heard, all, tap } = show(
      decorate([{ no: 'a', boxes: [{ no: 'b', boxes: [deepest] }] }], boxes),
    );
    expect(all('.row')).toHaveLength(1);
    tap('.expander');
    tap('tree-display .expander');
    expect(all('.row')).toHaveLength(3);
    // This button sits two displays deep. The two expander taps before it gave a `choose` each;
    // this one gives `send` first, then the row's `choose`.
    tap('tree-display tree-display row-buttons button');
    // A tap inside a row is one on the row, too.
    expect(heard.map(({ action }) => action)).toEqual(['choose', 'choose', 'send', 'choose']);
    // Identity, not equality: the page gets its own record back, not a copy made on the way up.
    expect(heard[2].group).toBe(deepest);
  });

  it('ticks a record by its texts where it has no box', () => {
    const node: TreeNode<Box> = { no: 'a', treeType: 'parcels' };
    // The first node has no `firstNode` flag, so the layout draws no box, yet its texts still tick
    // it. The second names a `treeType` without a layout and gives no row.
    const { heard, all, tap } = show([node, { no: 'b', treeType: 'drawn by nothing' }]);
    tap('record-lines');
    expect(heard).toEqual([{ action: 'ticked', group: node }]);
    expect(node.check).toBe(true);
    expect([all('.box').length, all('.row').length]).toEqual([0, 1]);
  });
});
