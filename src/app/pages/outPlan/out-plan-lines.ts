import { TreeLayout } from '../../lists/tree';
import { OutPlanLine } from '../../models/logistics/dispatch';
import { codeName, table } from '../../models/logistics/codes';

export const API_getOutPlanLine = '/api/v1/delivery/getOutPlanLines';
export const API_delOutPlanLines = '/api/v1/delivery/delOutPlanLines';

/** With what the page offers to do with the lines of the top level. */
export interface PlanLine extends OutPlanLine {
  delete?: boolean;
  cancel?: boolean;
  partOut?: boolean;
}

const TYPES = table([1, '库存'], [2, '请购'], [3, '请购后到货'], [4, '换货后到货']);

const stateOf = ({ status }: OutPlanLine) => (String(status).trim() === '5' ? '取消' : '正常');

/** The lines of a dispatch order. */
export const outPlanLines: TreeLayout<PlanLine> = {
  treeType: 'outPlanLines',
  children: 'outPlanLineList',
  indented: true,
  tap: 'itemClick',
  texts: [
    [
      ['产品名：', 'product_name'],
      ['资产编号：', 'no'],
      ['序列号：', 'sn'],
    ],
    [
      ['库房：', 'warehouse'],
      ['库位：', 'locator'],
    ],
    [
      ['数量：', 'qty'],
      ['状态：', stateOf],
      ['类型：', ({ type }) => codeName(TYPES, type)],
    ],
    [['产品描述：', 'product_des']],
    [
      ['最后更新人：', 'updatedby_name'],
      ['最后更新时间：', 'updated'],
    ],
    [['备注：', 'description']],
  ],
  buttons: [
    ['删除', 'delete', (line) => line.firstNode && line.delete],
    ['取消', 'cancel', (line) => line.firstNode && line.cancel],
    ['到货备件出库', 'partOut', (line) => line.firstNode && line.partOut],
  ],
};
