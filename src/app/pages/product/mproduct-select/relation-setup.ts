import { Code, same } from '../../../models/codes';
import { MproductRow, SKUS } from '../../../models/products/product';

/** What narrows the offered products; "0" stands for any. */
export interface Choices {
  category: Code;
  subcategory: Code;
  brand: Code;
  sku: string;
}

export interface Option {
  id: Code;
  name: string;
}

type Member = keyof Choices;

/** What a relation of a product may be given. */
export interface RelationSetup {
  type: string;
  presets: Choices;
  /** Choices that the user can't change. */
  locked: Member[];
  /** The codes offered, and those left out: the server takes them in quotes. */
  skus: string[];
  nosku: string;
}

const ANY: Choices = { category: '0', subcategory: '0', brand: '0', sku: '0' };
const ALL = ['CFC', 'CFRU', 'HM', 'HF', 'CVP'];

const TYPES: Record<string, string> = {
  替换产品: '0',
  产品组件: '1',
  产品适用于: '2',
  等价产品: '3',
  原厂产品: '4',
};

/** By the father's code: what can be its component, and what it can be a component of. The rest is left out. */
const LEVELS: Record<string, Record<string, [skus: string, left: string]>> = {
  产品组件: {
    HM: ['HF CVP', 'HM CFC CFRU'],
    HF: ['CFC CFRU HF CVP', 'HM'],
    CFC: ['CFC CFRU CVP', 'HM HF'],
    CFRU: ['CFRU CVP', 'HM HF CFC'],
  },
  产品适用于: {
    HM: ['CVP', 'HM HF CFC CFRU'],
    HF: ['HM HF CVP', 'CFC CFRU'],
    CFC: ['CFC HF CVP', 'HM CFRU'],
    CFRU: ['CFC CFRU HF CVP', 'HM'],
  },
};

/** Which of the father's choices a relation takes over, and which of them stay. */
const LIKE_FATHER: Record<string, [preset: Member[], locked: Member[]]> = {
  等价产品: [
    ['category', 'subcategory', 'brand', 'sku'],
    ['category', 'subcategory', 'brand', 'sku'],
  ],
  替换产品: [
    ['category', 'subcategory', 'sku'],
    ['category', 'sku'],
  ],
  原厂产品: [['category', 'subcategory'], []],
};

/** `member` is the first product of the group that is added to, if it has any. */
export function setupOf(
  fromtab: string,
  father: MproductRow,
  member?: Pick<MproductRow, 'm_product_category_id' | 'sku'>,
): RelationSetup {
  const own: Choices = {
    category: father.m_product_category_id || '0',
    subcategory: father.m_product_subcategory_id || '0',
    brand: father.make || '0',
    sku: father.sku || '0',
  };
  const [preset, locked] = LIKE_FATHER[fromtab] ?? [[], []];
  const presets = { ...ANY, ...Object.fromEntries(preset.map((each) => [each, own[each]])) };
  const setup = { type: TYPES[fromtab], presets, locked, skus: ALL, nosku: '' };

  const levels = LEVELS[fromtab];
  if (levels) {
    const [skus, left] = levels[own.sku] ?? ['', ''];
    setup.skus = skus.split(' ').filter(Boolean);
    setup.nosku = left && `'${left.replaceAll(' ', "','")}'`;
  }
  if (member) {
    const category = member.m_product_category_id || '0';
    const subcategory = subcategoryOf(category, father);
    setup.presets = { ...ANY, category, subcategory, sku: member.sku || '0' };
    setup.locked = ['category', 'sku'];
  }
  return setup;
}

/** Within the father's category its subcategory is the likely one. */
export const subcategoryOf = (category: Code, father: MproductRow): Code =>
  same(category, father.m_product_category_id) ? father.m_product_subcategory_id || '0' : '0';

export const skuOptions = (codes: string[]): Option[] =>
  codes.map((code) => ({ id: code, name: SKUS.find(({ value }) => value === code)!.name }));

/** What the relation prescribes can be read, even where the list lacks it. */
export const offering = (options: Option[], id: Code, name?: string): Option[] =>
  same(id, 0) || options.some((option) => same(option.id, id))
    ? options
    : [...options, { id, name: name || String(id) }];
