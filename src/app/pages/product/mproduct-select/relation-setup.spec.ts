import { setupOf } from './relation-setup';

const father = (sku: string) => ({
  m_product_id: 7,
  name: 'X',
  m_product_category_id: '11',
  m_product_subcategory_id: '51',
  make: '2',
  sku,
});

/** Type, presets, locks, offered and left-out codes. */
const shown = (...given: Parameters<typeof setupOf>) => {
  const { type, presets, locked, skus, nosku } = setupOf(...given);
  const { category, subcategory, brand, sku } = presets;
  return [type, [category, subcategory, brand, sku].join(), locked.join(), skus.join(), nosku];
};

const ANY = '0,0,0,0';
const ALL = 'CFC,CFRU,HM,HF,CVP';

it.each([
  ['产品组件', 'HM', ['1', ANY, '', 'HF,CVP', "'HM','CFC','CFRU'"]],
  ['产品组件', 'HF', ['1', ANY, '', 'CFC,CFRU,HF,CVP', "'HM'"]],
  ['产品组件', 'CFC', ['1', ANY, '', 'CFC,CFRU,CVP', "'HM','HF'"]],
  ['产品组件', 'CFRU', ['1', ANY, '', 'CFRU,CVP', "'HM','HF','CFC'"]],
  ['产品组件', 'CVP', ['1', ANY, '', '', '']],
  ['产品适用于', 'HM', ['2', ANY, '', 'CVP', "'HM','HF','CFC','CFRU'"]],
  ['产品适用于', 'HF', ['2', ANY, '', 'HM,HF,CVP', "'CFC','CFRU'"]],
  ['产品适用于', 'CFC', ['2', ANY, '', 'CFC,HF,CVP', "'HM','CFRU'"]],
  ['产品适用于', 'CFRU', ['2', ANY, '', 'CFC,CFRU,HF,CVP', "'HM'"]],
  ['产品适用于', 'CVP', ['2', ANY, '', '', '']],
  ['等价产品', 'HF', ['3', '11,51,2,HF', 'category,subcategory,brand,sku', ALL, '']],
  ['替换产品', 'HF', ['0', '11,51,0,HF', 'category,sku', ALL, '']],
  ['原厂产品', 'HF', ['4', '11,51,0,0', '', ALL, '']],
])('offers for %s of a product %s', (fromtab, sku, expected) => {
  expect(shown(fromtab, father(sku))).toEqual(expected);
});

it.each([
  ['11', '11,51,0,CFC'],
  [12, '12,0,0,CFC'],
])('keeps a group to the category %s and the code of its first member', (category, presets) => {
  const member = { m_product_category_id: category, sku: 'CFC' };
  const expected = ['1', presets, 'category,sku', 'CFC,CFRU,HF,CVP', "'HM'"];
  expect(shown('产品组件', father('HF'), member)).toEqual(expected);
});
