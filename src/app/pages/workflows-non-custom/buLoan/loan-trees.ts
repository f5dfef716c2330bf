import { TreeLayout, TreeNode, childrenOf } from '../../../lists/tree';
import {
  LoanDeviceLine,
  LoanDispatchLine,
  LoanReturnLine,
  LoanStockItem,
} from '../../../models/loan';

/**
 * A line of any of the three lists, with what the user may do at the current node. The server gets all of it back
 * with the form.
 */
export interface LoanLine extends Partial<LoanDeviceLine & LoanDispatchLine & LoanReturnLine> {
  doclinesEdit?: boolean;
  deliverylinesEdit?: boolean;
  returnlinesEdit?: boolean;
  /** What the `status` of a dispatched item means. */
  statusStr?: string;
}

const changeable = ({ doclinesEdit }: LoanLine) => doclinesEdit;

/** What is to be borrowed. */
export const buLoanLine: TreeLayout<LoanLine> = {
  treeType: 'buLoanLine',
  children: 'buLoanLines',
  texts: [
    [
      ['产品号：', 'product_name'],
      ['借用数量：', 'qty'],
      ['已出库数量：', 'deliveryQty'],
      ['已返还数量：', 'returnQty'],
    ],
    [['产品描述：', 'product_description']],
  ],
  buttons: [
    ['新增子设备', 'addLoan', changeable],
    ['修改借用数量', 'changeNum', changeable],
    ['删除', 'deleteLoan', changeable],
    ['调度', 'diapatch', ({ deliverylinesEdit }) => deliverylinesEdit],
  ],
};

/** What the warehouse has chosen for it. */
export const outPlanLine: TreeLayout<LoanLine> = {
  treeType: 'outPlanLine',
  children: 'outPlanLineList',
  texts: [
    [
      ['产品号：', 'product_name'],
      ['资产编号：', 'no'],
      ['序列号：', 'sn'],
    ],
    [
      ['库房：', 'warehouse'],
      ['库位：', 'locator'],
      ['状态：', 'statusStr'],
    ],
    [['产品描述：', 'product_des']],
  ],
  buttons: [['取消调度', 'diapatchCancel', ({ deliverylinesEdit }) => deliverylinesEdit]],
};

/** What has come back. */
export const returnLine: TreeLayout<LoanLine> = {
  treeType: 'returnLine',
  children: 'returnLineList',
  texts: [
    [
      ['归还产品号：', 'name1'],
      ['归还资产编号：', 'no1'],
      ['归还序列号：', 'sn1'],
    ],
    [
      ['归还库房：', 'warehouse1'],
      ['归还库位：', 'locator1'],
      ['状态：', 'status'],
    ],
    [
      ['发货产品号：', 'name2'],
      ['发货资产编号：', 'no2'],
      ['发货序列号：', 'sn2'],
    ],
    [
      ['发货库房：', 'warehouse2'],
      ['发货库位：', 'locator2'],
    ],
  ],
};

/** What the stock has of a product. Only whole items can be chosen. */
export const outPlan: TreeLayout<LoanStockItem> = {
  treeType: 'outPlan',
  children: 'inventories',
  texts: [
    [
      ['资产编号：', 'no'],
      ['产品名：', 'm_product_name'],
    ],
    [
      ['库房：', 'm_warehouse_name'],
      ['库位：', 'm_locator_name'],
    ],
    [
      ['资产类型：', 'destination'],
      ['设备状态：', 'testresult'],
      ['采购日期：', 'datepostr'],
    ],
    [['产品描述：', 'product_description']],
    [
      ['序列号：', 'sn'],
      ['单位比：', 'dwb'],
      ['保修期：', 'dateguaranteestr'],
    ],
  ],
  buttons: [['确认', 'outPlan', ({ firstNode }) => firstNode]],
};

/** The lines without what only drawing them needs. */
export function sentLines(
  lines: TreeNode<LoanLine>[],
  layout: TreeLayout<LoanLine>,
): TreeNode<LoanLine>[] {
  return lines.map(({ isTree, firstNode, paddingLeft, ...line }) => ({
    ...line,
    [layout.children]: sentLines(childrenOf(line, layout), layout),
  }));
}
