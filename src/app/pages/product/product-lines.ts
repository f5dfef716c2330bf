import { RecordText } from '../../lists/record-lines';
import { MproductRow } from '../../models/products/product';

/** What stands in brackets behind a product of the master data. */
export const STATE_NOTES: (keyof MproductRow & string)[] = [
  'm_product_category_name',
  'm_product_subcategory_name',
  'isverified2',
];

const KINDS: RecordText<MproductRow>[] = [
  ['品牌：', 'bandname', 'bold'],
  ['识别码：', 'sku_str', 'bold'],
  ['类别：', 'producttype', 'bold'],
  ['分类：', 'kindName', 'bold'],
];

export const PRODUCT_LINES: RecordText<MproductRow>[][] = [KINDS, [['', 'description']]];

/** With the days between which a product is sold. */
export const DATED_LINES: RecordText<MproductRow>[][] = [
  KINDS,
  [
    ['产品发布日期：', 'releasedatestr'],
    ['产品结束日期:', 'eoldatestr'],
  ],
  [['', 'description']],
];
