import { SKUS } from '../../src/app/models/products/product';
import { choices, type Option } from '../options';

export const SKU_NAMES: Option[] = SKUS.map(({ value, name }) => ({
  value: String(value),
  text: name,
}));

export const KINDS = choices(['硬件', '软件', '服务', '耗材'], 1);
export const SERVICE_KIND = '3';
export const ATTRIBUTES = choices(['标准产品', '定制产品', '代理产品'], 11);
export const UNITS = choices(['台', '块', '条', '套', '根', '次'], 21);
export const PRICE_TYPES = choices(['A类 关键备件', 'B类 通用备件', 'C类 耗材', 'D类 整机'], 31);

/** How a component belongs to its product. */
export const LINE_KINDS: Option[] = [
  { value: 'A', text: 'Alternative' },
  { value: 'S', text: '标配' },
  { value: 'O', text: '可选' },
];
