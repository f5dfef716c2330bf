import { Code, nameOf } from '../codes';

/** A code and what it is called. */
export interface CodeName {
  id: Code;
  name: string;
}

const table = (names: Record<number, string>): CodeName[] =>
  Object.entries(names).map(([id, name]) => ({ id: Number(id), name }));

/** The name of a code, however the server writes it; empty for one that the table lacks. */
export const codeName = (codes: CodeName[], code: unknown) => nameOf(code, codes, 'id', 'name');

/** Of a document. -1 stands for all of them in filters. */
export const typeArray: CodeName[] = [
  { id: -1, name: '全部' },
  { id: 3, name: '租赁采购单' },
  { id: 8, name: '销售单' },
  { id: 9, name: '租赁销售单' },
  { id: 10, name: '维修单' },
  { id: 11, name: '调拨单' },
  { id: 20, name: '采购退货单' },
  { id: 23, name: '销售换货单' },
];

/** In the order in which forms offer them. */
export const FORM_TYPES = [8, 10, 11, 9, 3, 23, 20].map((code) =>
  typeArray.find(({ id }) => id === code)!,
);

export const TRANSFER = 11;
export const REPAIR = 10;

/** Of a document: the server has two families of codes. */
export const statusArray = table({
  2001761: '草稿',
  2001762: '已提交',
  2001763: '已审核',
  2001765: '已关闭',
  3: '已审核',
  4: '关闭中',
});
export const CLOSED = 2001765;
export const CLOSING = 4;

export const priorityArray = table({ 1: '高', 2: '中', 3: '低' });
export const outStatusArray = table({ 0: '未处理', 1: '部分出库', 2: '出库完成' });
export const inStatusArray = table({ 0: '未处理', 1: '部分入库', 2: '入库完成' });

/** Of a slip and its lines. */
export const deliveryStatusArray = table({
  0: '草稿',
  1: '正在出库',
  2: '完成出库',
  3: '完成发货',
  4: '已取消',
});

/** Of a slip. They share their codes with the documents, but not their names. */
export const deliveryDocTypeArray: CodeName[] = [
  { id: 3, name: '租赁采购' },
  { id: 20, name: '采购退货' },
  { id: 5, name: '生产出库' },
  { id: 23, name: '销售换货' },
  { id: 6, name: '报废出库' },
  { id: 8, name: '销售出库' },
  { id: 9, name: '租赁销售' },
  { id: 10, name: '维修出库' },
  { id: 11, name: '调拨出库' },
];

export const qualityArray = table({
  1: '一成新',
  2: '二成新',
  3: '三成新',
  4: '四成新',
  5: '五成新',
  6: '六成新',
  7: '七成新',
  8: '八成新',
  9: '九成新',
  10: '全新',
});

export const testresultArray = table({
  0: '未处理',
  1: '好',
  2: '坏',
  3: '不确定',
  4: 'BWH',
  5: 'BSC',
  6: 'BYHJJ',
  7: 'ZYHYC',
  8: 'ZYHWC',
  9: 'ZWHYC',
  10: 'ZWHWC',
  11: 'BKHJ',
  12: 'BDOA',
});

const STATE_COLOURS = ['#1a7f2e', '#35693b', '#c23b30'];

/** In which colour the state of a slip or of its line stands; none for those that need no eye. */
export const stateColour = (status: unknown): string | undefined => STATE_COLOURS[Number(status)];
