import { Code } from '../codes';

/** A code and its name, as the ERP lists them. */
export interface ValueName {
  value: Code;
  name: string;
}

/** A brand, a category or a subcategory of products. */
export interface ProductCategory {
  id: Code;
  name: string;
  /** "1" a category, "2" a brand, "3" a subcategory. */
  type: Code;
  /** The category of a subcategory. */
  parent_id?: Code;
}

/** A product of the master data. Pages hand their rows on as they came. */
export interface MproductRow {
  m_product_id: Code;
  /** The product code. */
  name: string;
  /** "服务" is a service, any other text a product. */
  producttype?: string;
  m_product_category_id?: Code;
  m_product_category_name?: string;
  m_product_subcategory_id?: Code;
  m_product_subcategory_name?: string;
  kind?: Code;
  kindName?: string;
  /** The brand's id. */
  make?: Code;
  bandname?: string;
  sku?: string;
  sku_str?: string;
  m_ATTRIBUTE_ID?: Code;
  m_attribute_str?: string;
  m_UNITS_MEASUREMENT?: Code;
  m_units_measurement_str?: string;
  releasedatestr?: string;
  eoldatestr?: string;
  description?: string;
  createdname?: string;
  createdstr?: string;
  updatedname?: string;
  updatedstr?: string;
  verifiedbyname?: string;
  verifiedstr?: string;
  /** How its review stands: `APPROVED`, `REJECTED` or `UNREVIEWED`. */
  isverified2?: string;
  price_type_name?: string;
  /** The user's tick; never sent. */
  selected?: boolean;
}

export const APPROVED = '审核通过';
export const REJECTED = '审核否决';
export const UNREVIEWED = '未审核';

/** What a product code identifies. */
export const SKUS: ValueName[] = [
  { value: 'CFC', name: '备件FC' },
  { value: 'CFRU', name: '备件FRU' },
  { value: 'HM', name: '整机型号' },
  { value: 'HF', name: '整机产品号' },
  { value: 'CVP', name: '虚拟产品' },
];
