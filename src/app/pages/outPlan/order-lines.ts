import { TreeLayout } from '../../lists/tree';

/** What the tree reads of a source document's line. */
export interface DocumentLineRow {
  subDocLine?: DocumentLineRow[];
  poproductname?: string;
  productdescandku?: string;
  description?: string;
  qty?: number | string;
  qty_finished?: number | string;
  out_qty_finished?: number | string;
  /** The page lets its user buy or choose what is still missing. */
  canPleaseBuy?: boolean;
}

const lacks = ({ canPleaseBuy, qty, qty_finished }: DocumentLineRow) =>
  canPleaseBuy && Number(qty) > Number(qty_finished);

/** The lines of the document that an outbound dispatch serves. */
export const orderLines: TreeLayout<DocumentLineRow> = {
  treeType: 'orderLines',
  children: 'subDocLine',
  indented: true,
  tap: 'itemClick',
  texts: [
    [
      ['产品：', 'poproductname'],
      ['总数：', 'qty'],
      ['已调度数：', 'qty_finished'],
      ['已完成数：', 'out_qty_finished'],
    ],
    [['产品描述：', 'productdescandku']],
    [['备注：', 'description']],
  ],
  buttons: [
    ['请购', 'pleaseBuy', lacks],
    ['库存对应设备', 'stockDevice', lacks],
  ],
};
