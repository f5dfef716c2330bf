import { Check } from '../../../models/checks';
import { same } from '../../../models/codes';
import { shownDate } from '../../../models/local-time';
import { MproductRow } from '../../../models/products/product';

/** A product as its form holds it; "0" stands for nothing chosen. */
export const formOf = (row: Partial<MproductRow>) => ({
  m_product_id: row.m_product_id ?? '',
  pname: row.name ?? '',
  // Lists name it, the form's own record holds its code.
  mptype: ['服务', 'S'].includes(row.producttype ?? '') ? 'S' : 'I',
  category: row.m_product_category_id || '0',
  subcategory: row.m_product_subcategory_id || '0',
  kind: row.kind || '0',
  brand: row.make || '0',
  pnum: row.sku || '0',
  maptype: row.m_ATTRIBUTE_ID || '0',
  munits: row.m_UNITS_MEASUREMENT || '0',
  releasedate: shownDate(row.releasedatestr),
  eoldate: shownDate(row.eoldatestr),
  desc: row.description ?? '',
  creater: row.createdname ?? '',
  created: row.createdstr ?? '',
  updater: row.updatedname ?? '',
  updated: row.updatedstr ?? '',
});

export type ProductForm = ReturnType<typeof formOf>;

const dayStart = (day: string) => day && `${day} 00:00:00`;

/** As the server saves it. */
export const bodyOf = (form: ProductForm) => ({
  m_product_id: form.m_product_id,
  name: form.pname,
  producttype: form.mptype,
  m_product_category_id: form.category,
  m_product_subcategory_id: form.subcategory,
  kind: form.kind,
  make: form.brand,
  sku: form.pnum,
  m_ATTRIBUTE_ID: form.maptype,
  m_UNITS_MEASUREMENT: form.munits,
  releasedate: dayStart(form.releasedate),
  eoldate: dayStart(form.eoldate),
  description: form.desc,
});

/** As a list shows it, with the names of its codes. */
export const rowOf = (form: ProductForm, names: Partial<MproductRow>): MproductRow => ({
  ...bodyOf(form),
  producttype: form.mptype === 'S' ? '服务' : '产品',
  releasedatestr: form.releasedate,
  eoldatestr: form.eoldate,
  ...names,
});

const chosen =
  (member: keyof ProductForm) =>
  (form: ProductForm): boolean =>
    !!form[member] && !same(form[member], 0);

export const CHECKS: Check<ProductForm>[] = [
  ['pname', '请输入产品代号!'],
  [chosen('mptype'), '请选择所属类别!'],
  [chosen('category'), '请选择大类!'],
  [chosen('subcategory'), '请选择小类！'],
  [chosen('kind'), '请选择分类！'],
  [chosen('brand'), '请选择品牌！'],
  [chosen('pnum'), '请选择识别码！'],
  ['desc', '请输入描述！'],
  [
    ({ releasedate, eoldate }) => !releasedate || !eoldate || releasedate < eoldate,
    '发布日期不能大于结束日期!',
  ],
];
