import { RecordText } from '../../../lists/record-lines';
import { RowButton } from '../../../lists/row-buttons';
import { Code, same } from '../../../models/codes';
import { APPROVED, MproductRow } from '../../../models/products/product';
import { BomProduct, EquivalenceRow, ProductAlias } from '../../../models/products/relations';

/** A row of any relation. */
export type RelationRow = Partial<BomProduct & EquivalenceRow & ProductAlias>;

type Query = Record<string, Code | undefined>;
type Member = keyof RelationRow & string;

/** The other products are built in, equal, made of it, a replacement, or what it was before it got the own brand. */
type Kind = 'component' | 'equivalent' | 'use' | 'substitute' | 'original';

/** One kind of relation that a product has: how its rows look, and what can be done with them. */
export interface Relation {
  kind: Kind;
  /** The tab's title; pages above it name the relation by it. */
  title: string;
  list: string;
  query?: Query;
  /** Why it has no rows. */
  empty: string;
  /** Whose products are not offered for this one, in this order. */
  others: Kind[];

  name?: Member;
  /** Of the name; without one the row keeps it to itself. */
  colour?: (row: RelationRow) => string;
  notes: Member[];
  lines: RecordText<RelationRow>[][];
  buttons: RowButton<RelationRow>[];

  remove: (row: RelationRow, product: MproductRow) => [path: string, query: Query];
  verify: (row: RelationRow, product: MproductRow) => [path: string, query: Query];
}

const approved = (row: RelationRow) => row.isverified2 === APPROVED || row.v_status === '已审核';
const isOpen = (row: RelationRow) => !approved(row);
/** Not by way of another product. */
const own = (row: RelationRow) => isOpen(row) && same(row.isverified, 0);

const REVIEW: RowButton<RelationRow>[] = [
  ['审核', 'verify', isOpen],
  ['取消审核', 'withdraw', approved],
];
const USUAL: RowButton<RelationRow>[] = [['新建', 'add'], ['删除', 'remove', isOpen], ...REVIEW];

const KIND: Member[] = ['m_product_category_name', 'm_product_subcategory_name'];
const TYPE: RecordText<RelationRow>[] = [
  ['品牌：', 'bandname', 'bold'],
  ['识别码：', 'sku_str', 'bold'],
  ['类型：', 'ftypname', 'bold'],
];
const AMOUNTS: RecordText<RelationRow>[] = [
  ['数量：', 'bomqty'],
  ['最小数量:', 'bomqtymin'],
  ['最大数量:', 'bomqtymax'],
  ['增量:', 'bomqtyinc'],
];
const DESCRIPTION: RecordText<RelationRow>[] = [['', 'description']];

const LIKE = {
  notes: [...KIND, 'sku_str', 'isverified2'] as Member[],
  lines: [[['', 'bandname'], ...DESCRIPTION]] as RecordText<RelationRow>[][],
  buttons: USUAL,
};

/** Where a product is used: by itself, by way of an equivalent, or of a substitute. */
const ORIGINS: Record<string, string> = {
  0: 'var(--ion-color-danger)',
  1: '#3a6ea5',
  2: '#2b7a0b',
};

export const RELATIONS: Relation[] = [
  {
    kind: 'component',
    title: '产品组件',
    list: 'bomInfoList',
    query: { isshowG: 'yes' },
    empty: '没有产品组件',
    others: ['use', 'equivalent', 'substitute'],
    notes: [...KIND, 'isverified2'],
    lines: [TYPE, AMOUNTS, DESCRIPTION],
    buttons: [
      ['查看下层', 'viewDown'],
      ['新建', 'add'],
      ['修改', 'modify', (row) => isOpen(row) && !same(row.type, 1)],
      ['删除', 'remove', isOpen],
      ...REVIEW,
    ],
    remove: ({ bomid }, { m_product_id }) => [
      'deleteBom',
      { pid: m_product_id, sid: bomid, group: '' },
    ],
    verify: ({ bomid }) => ['verifyBom', { id: bomid }],
  },
  {
    kind: 'equivalent',
    title: '等价产品',
    list: 'equivalenceInfoList',
    empty: '没有等价产品',
    others: ['substitute', 'use', 'component'],
    ...LIKE,
    remove: ({ m_equivalence_id }) => ['deleteEquivalence', { m_equivalence_id }],
    verify: ({ m_equivalence_id, m_product_id }, { m_product_id: pid }) => [
      'verifyEquivalence',
      { m_equivalence_id, m_product_id, pid },
    ],
  },
  {
    kind: 'use',
    title: '产品适用于',
    list: 'fatherBomProductList',
    empty: '没有使用该产品的产品',
    others: ['component', 'equivalent', 'substitute'],
    colour: ({ isverified }) => ORIGINS[String(isverified)] ?? '',
    notes: [...KIND, 'isverified2'],
    lines: [[...TYPE, ['所属GROUP：', 'bomaltername', 'bold']], AMOUNTS, DESCRIPTION],
    buttons: [['新建', 'add'], ['修改', 'modify', own], ['删除', 'remove', own], ...REVIEW],
    // The line belongs to the other product.
    remove: ({ bomid, m_product_id }) => [
      'deleteBom',
      { pid: m_product_id, sid: bomid, group: '' },
    ],
    verify: ({ bomid }) => ['verifyBom', { id: bomid }],
  },
  {
    kind: 'substitute',
    title: '替换产品',
    list: 'substituteProductList',
    empty: '没有替换产品',
    others: ['equivalent', 'use', 'component'],
    ...LIKE,
    remove: ({ m_equivalence_id: substitute_id, m_product_id }) => [
      'deleteSubstitute',
      { substitute_id, m_product_id },
    ],
    verify: ({ m_equivalence_id: substitute_id, m_product_id }) => [
      'verifySubstitute',
      { substitute_id, m_product_id },
    ],
  },
  {
    kind: 'original',
    title: '原厂产品',
    list: 'originalList',
    empty: '没有原厂产品',
    others: [],
    name: 'v_origin_product_name',
    notes: ['v_origin_product_category', 'v_origin_product_subcategory', 'v_status'],
    lines: [
      [
        ['', 'v_origin_product_make', 'bold'],
        ['', 'v_origin_product_des'],
      ],
    ],
    buttons: USUAL,
    remove: ({ m_product_alias_id }) => ['deleteOriginal', { m_product_alias_id }],
    verify: ({ m_product_alias_id }) => ['verifyOriginal', { m_product_alias_id }],
  },
];

/**
 * The number of a new group: one more than the highest so far. It stands behind "Group"; a name without that word is
 * read from its fifth character on.
 */
export function nextGroup(names: string[]) {
  const numbers = names.map((name) => {
    const at = name.indexOf('Group');
    return parseInt(at < 0 ? name.slice(4) : name.slice(at + 5), 10);
  });
  return Math.max(0, ...numbers.filter((number) => !Number.isNaN(number))) + 1;
}
