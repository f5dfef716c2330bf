import { RecordText } from '../../lists/record-lines';
import { TreeLayout } from '../../lists/tree';
import { same } from '../../models/codes';
import { InventoryItem } from '../../models/products/inventory';

/** An item that can be chosen for a document line. */
export interface Offer extends InventoryItem {
  /** Names of its codes, from the tables that came with it. */
  asset_type_name?: string;
  dev_status?: string;
  /** "add" where it can be taken. */
  oper?: string;
}

const PINK = '#b8246b';
const GREEN = '#1a7f2e';

/** The server marks each offer; what has no mark keeps its product to itself. */
const colourOf = ({ color }: InventoryItem) =>
  same(color, 0) ? PINK : same(color, 1) ? GREEN : undefined;

const PLACE: RecordText<InventoryItem>[] = [
  ['库房：', 'm_warehouse_name'],
  ['库位：', 'm_locator_name'],
];

/** Items of the stock that can serve a document line. */
export const inoutlistbyproduct: TreeLayout<Offer> = {
  treeType: 'inoutlistbyproduct',
  children: 'inventories',
  indented: true,
  texts: [
    [
      ['资产编号：', 'no'],
      ...PLACE,
      ['', (item) => colourOf(item) && `产品名：${item.m_product_name ?? ''}`, colourOf],
    ],
    [
      ['资产类型：', 'asset_type_name'],
      ['设备状态：', 'dev_status'],
      ['采购日期：', 'datepo'],
    ],
    [['产品描述：', 'product_description']],
    [
      ['序列号：', 'sn'],
      ['单位比：', 'dwb'],
      ['保修期：', 'dateguaranteestr'],
    ],
  ],
  buttons: [['添加', 'add', ({ firstNode, oper }) => firstNode && oper === 'add']],
};

/** What was bought for a dispatch order and has arrived. */
export const inventory4Rev: TreeLayout<InventoryItem> = {
  treeType: 'inventory4Rev',
  children: 'inventories',
  indented: true,
  texts: [
    [
      ['资产编号：', 'no'],
      ['产品名：', 'm_product_name'],
      ['序列号：', 'sn'],
    ],
    PLACE,
    [['产品描述：', 'product_description']],
  ],
  tick: { box: ({ firstNode }) => firstNode },
};
