import { TreeLayout } from '../../lists/tree';
import { amountIn } from '../../models/amounts';
import { Code, same } from '../../models/codes';
import { DocumentLine } from '../../models/logistics/document';
import { ServerReply } from '../../models/server-reply';

export interface OrderLine extends DocumentLine {
  /** The page lets its user buy or choose what is still missing. */
  canPleaseBuy?: boolean;
}

const lacks = ({ canPleaseBuy, qty, qty_finished }: OrderLine) =>
  canPleaseBuy && amountIn(qty) > amountIn(qty_finished);

/** The lines of the document that an outbound dispatch serves. */
export const orderLines: TreeLayout<OrderLine> = {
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

export const API_showorderline = '/api/v1/delivery/showorderline';

export interface DocumentLineReply extends ServerReply {
  documentLineList?: OrderLine[];
}

/** How the lines of a document of this type are asked for. */
export function orderLineQuery(docid: Code, type: Code) {
  const kind = same(type, 20)
    ? { doctype: 11 }
    : same(type, 23)
      ? { doctype: 23 }
      : { doctype: 8, ver: 'new' };
  return { docid, pid: 0, ...kind };
}
