import { Code } from '../codes';

/** A line of a product's bill of materials, seen from one of its two products: the other one is shown. */
export interface BomProduct {
  bomid: Code;
  m_product_id: Code;
  name: string;
  m_product_category_name?: string;
  m_product_subcategory_name?: string;
  bandname?: string;
  sku?: string;
  sku_str?: string;
  description?: string;
  isverified2?: string;
  /** "A", "S" or "O", and its name. */
  bomproducttype?: string;
  ftypname?: string;
  bomqty?: Code;
  bomqtymin?: Code;
  bomqtymax?: Code;
  bomqtyinc?: Code;
  /** "1": the line can't be edited. */
  type?: Code;
  /** "Y": the shown product has equivalents, or substitutes. */
  equivalence_flg?: string;
  substitute_flg?: string;
  /** Where a product is used: 0 by itself, 1 by way of an equivalent, 2 of a substitute. */
  isverified?: Code;
  /** The group of the line in the other product's bill of materials. */
  bomaltername?: string;
}

/** Components of which one is built in. */
export interface BomAlternative {
  /** The group's own id. */
  m_product_id: Code;
  name: string;
  subList: BomProduct[];
  /** Folded; set by the page only. */
  selected?: boolean;
}

export interface BomInfo {
  productNotGroup: BomProduct[];
  productGroupList: BomAlternative[];
}

/** An equivalent or a substitute. */
export interface EquivalenceRow {
  /** The relation's id. */
  m_equivalence_id: Code;
  m_product_id: Code;
  name: string;
  m_product_category_name?: string;
  m_product_subcategory_name?: string;
  sku_str?: string;
  isverified2?: string;
  bandname?: string;
  description?: string;
}

/** The original that a product of the company's own brand stands for. */
export interface ProductAlias {
  m_product_alias_id: Code;
  v_origin_product_name: string;
  v_origin_product_category?: string;
  v_origin_product_subcategory?: string;
  v_origin_product_make?: string;
  v_origin_product_des?: string;
  v_status?: string;
}
