/*
 * Builds the rows that the product and relation lists answer with. `named` supplies what the
 * product rows share, and the functions here add the members of their own list. Codes get their
 * display text through `textOf`. Nothing is stored or changed: rows are built anew from the
 * present state, so a change shows at the next request.
 */
import type { MproductRow } from '../../src/app/models/products/product';
import type {
  BomInfo,
  BomProduct,
  EquivalenceRow,
  ProductAlias,
} from '../../src/app/models/products/relations';
import { textOf } from '../options';
import { ATTRIBUTES, KINDS, LINE_KINDS, PRICE_TYPES, SKU_NAMES, UNITS } from './codes';
import type { Alias, BomLine, Likeness, Product, Review } from './records';
import type { Relations } from './relations';

/**
 * The Record type makes the compiler ask for a text if another review state is added.
 */
export const REVIEWS: Record<Review, string> = { Y: '审核通过', N: '审核否决', YN: '未审核' };

/** What every list says of a product. */
const named = ({ id, pn, category, subcategory, brand, sku, description }: Product) => ({
  m_product_id: id,
  name: pn,
  m_product_category_name: category.name,
  m_product_subcategory_name: subcategory.name,
  bandname: brand.name,
  sku,
  sku_str: textOf(SKU_NAMES, sku),
  description,
});

/**
 * Category ids go out as text but the brand's id as a number in `make`, so comparisons have to
 * mind the type. Products never changed or reviewed have no such stamp and get empty texts for it.
 */
export const productRow = (product: Product): MproductRow => ({
  ...named(product),
  producttype: product.service ? '服务' : '产品',
  m_product_category_id: String(product.category.id),
  m_product_subcategory_id: String(product.subcategory.id),
  kind: product.kind,
  kindName: textOf(KINDS, product.kind),
  make: Number(product.brand.id),
  m_ATTRIBUTE_ID: product.attribute,
  m_attribute_str: textOf(ATTRIBUTES, product.attribute),
  m_UNITS_MEASUREMENT: product.unit,
  m_units_measurement_str: textOf(UNITS, product.unit),
  releasedatestr: product.released,
  eoldatestr: product.ended,
  createdname: product.created.by.name,
  createdstr: product.created.at,
  updatedname: product.updated?.by.name ?? '',
  updatedstr: product.updated?.at ?? '',
  verifiedbyname: product.verified?.by.name ?? '',
  verifiedstr: product.verified?.at ?? '',
  isverified2: REVIEWS[product.review],
  price_type_name: textOf(PRICE_TYPES, product.priceType),
});

/** A line of a bill of materials, as one of its two products sees the other one. */
export function lineRow(line: BomLine, other: Product, relations: Relations): BomProduct {
  // These flags speak of the other product, not of the line, and count likenesses whatever their
  // review.
  const has = (kind: Likeness['kind']) => (relations.like(other, kind).length ? 'Y' : 'N');
  return {
    ...named(other),
    bomid: line.id,
    bomproducttype: line.kind,
    ftypname: textOf(LINE_KINDS, line.kind),
    bomqty: line.qty,
    bomqtymin: line.min,
    bomqtymax: line.max,
    bomqtyinc: line.step,
    type: line.fixed ? '1' : '0',
    isverified2: REVIEWS[line.review],
    equivalence_flg: has('g'),
    substitute_flg: has('s'),
  };
}

export function bomInfo(product: Product, relations: Relations): BomInfo {
  // The lines are split up below: those without a group go into one list, the rest under their
  // group. A group without lines still appears with an empty list, and its `m_product_id` holds
  // the group's own id.
  const lines = relations.componentsOf(product);
  // Seen from the father, the other product is the part; `fatherRows` passes the father instead.
  const rows = (held: BomLine[]) => held.map((line) => lineRow(line, line.part, relations));
  return {
    productNotGroup: rows(lines.filter(({ group }) => !group)),
    productGroupList: relations.groupsOf(product).map((group) => ({
      m_product_id: group.id,
      name: group.name,
      subList: rows(lines.filter((line) => line.group === group)),
    })),
  };
}

/** Where a product is used: by itself, and by way of what it can stand in for. */
export function fatherRows(product: Product, relations: Relations): BomProduct[] {
  const stand = (kind: Likeness['kind']) => relations.like(product, kind).map(({ other }) => other);
  // A product can be equivalent and substitute at once, and its lines would then come up twice.
  // The first way counts: such a line is shown with '1' and not again with '2'.
  const seen = new Set<BomLine>();
  // The place in this array becomes `isverified`: 0 for the product itself, 1 for equivalents, 2
  // for substitutes. Changing the order would change the meaning of the rows; the review stands in
  // `isverified2`. `seen.add` returns the set, which is truthy, so the filter marks a line and
  // keeps it in one step.
  return [[product], stand('g'), stand('s')].flatMap((parts, isverified) =>
    parts
      .flatMap((part) => relations.usesOf(part))
      .filter((line) => !seen.has(line) && seen.add(line))
      .map((line) => ({
        ...lineRow(line, line.father, relations),
        isverified: String(isverified),
        bomaltername: line.group?.name ?? '',
      })),
  );
}

/**
 * The names are those of the other product, while the review is that of the relation between the
 * two.
 */
export const likenessRows = (
  product: Product,
  kind: Likeness['kind'],
  relations: Relations,
): EquivalenceRow[] =>
  relations.like(product, kind).map(({ likeness, other }) => ({
    ...named(other),
    m_equivalence_id: likeness.id,
    isverified2: REVIEWS[likeness.review],
  }));

/**
 * Describes the origin, since the product that stands for it is the one asked about. The status
 * has two texts: "Y" gives the first, "N" and "YN" share the second.
 */
export const aliasRow = ({ id, origin, review }: Alias): ProductAlias => ({
  m_product_alias_id: id,
  v_origin_product_name: origin.pn,
  v_origin_product_category: origin.category.name,
  v_origin_product_subcategory: origin.subcategory.name,
  v_origin_product_make: origin.brand.name,
  v_origin_product_des: origin.description,
  v_status: review === 'Y' ? '已审核' : '未审核',
});
