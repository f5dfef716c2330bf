import { Code, nameOf } from '../codes';

/** A code and what it is called. */
export interface CodeName {
  id: Code;
  name: string;
}

/** In the order in which they are offered. */
export const table = (...names: [id: number, name: string][]): CodeName[] =>
  names.map(([id, name]) => ({ id, name }));

/** The name of a code, however the server writes it; empty for one that the table lacks. */
export const codeName = (codes: CodeName[], code: unknown) => nameOf(code, codes, 'id', 'name');

/** Of a document. -1 stands for all of them in filters. */
export const typeArray = table(
  [-1, '全部'],
  [3, '租赁采购单'],
  [8, '销售单'],
  [9, '租赁销售单'],
  [10, '维修单'],
  [11, '调拨单'],
  [20, '采购退货单'],
  [23, '销售换货单'],
);

/** In the order in which forms offer them. */
export const FORM_TYPES = [8, 10, 11, 9, 3, 23, 20].map((code) =>
  typeArray.find(({ id }) => id === code)!,
);

export const TRANSFER = 11;
export const REPAIR = 10;

/** Of a document: the server has two families of codes. */
export const statusArray = table(
  [2001761, '草稿'],
  [2001762, '已提交'],
  [2001763, '已审核'],
  [2001765, '已关闭'],
  [3, '已审核'],
  [4, '关闭中'],
);
export const CLOSED = 2001765;
export const CLOSING = 4;

export const priorityArray = table([1, '高'], [2, '中'], [3, '低']);
export const outStatusArray = table([0, '未处理'], [1, '部分出库'], [2, '出库完成']);
export const inStatusArray = table([0, '未处理'], [1, '部分入库'], [2, '入库完成']);

/** Of a slip and its lines. */
export const deliveryStatusArray = table(
  [0, '草稿'],
  [1, '正在出库'],
  [2, '完成出库'],
  [3, '完成发货'],
  [4, '已取消'],
);

/** Of a slip. They share their codes with the documents, but not their names. */
export const deliveryDocTypeArray = table(
  [3, '租赁采购'],
  [20, '采购退货'],
  [5, '生产出库'],
  [23, '销售换货'],
  [6, '报废出库'],
  [8, '销售出库'],
  [9, '租赁销售'],
  [10, '维修出库'],
  [11, '调拨出库'],
);

export const qualityArray = table(
  [1, '一成新'],
  [2, '二成新'],
  [3, '三成新'],
  [4, '四成新'],
  [5, '五成新'],
  [6, '六成新'],
  [7, '七成新'],
  [8, '八成新'],
  [9, '九成新'],
  [10, '全新'],
);

export const testresultArray = table(
  [0, '未处理'],
  [1, '好'],
  [2, '坏'],
  [3, '不确定'],
  [4, 'BWH'],
  [5, 'BSC'],
  [6, 'BYHJJ'],
  [7, 'ZYHYC'],
  [8, 'ZYHWC'],
  [9, 'ZWHYC'],
  [10, 'ZWHWC'],
  [11, 'BKHJ'],
  [12, 'BDOA'],
);

const STATE_COLOURS: Record<string, string> = { 0: '#1a7f2e', 1: '#35693b', 2: '#c23b30' };

/** In which colour the state of a slip or of its line stands; none for those that need no eye. */
export const stateColour = (status: unknown): string | undefined => STATE_COLOURS[String(status)];
