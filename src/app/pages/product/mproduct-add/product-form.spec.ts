import { firstMissing } from '../../../models/checks';
import { CHECKS, bodyOf, formOf } from './product-form';

it.each([
  ['服务', 'S'],
  ['S', 'S'],
  ['产品', 'I'],
  [undefined, 'I'],
])('saves the kind %s as %s', (producttype, code) => {
  expect(bodyOf(formOf({ producttype })).producttype).toBe(code);
});

it.each([
  ['2021-03-15', '2021-03-15', '发布日期不能大于结束日期!'],
  ['2021-03-16', '2021-03-15', '发布日期不能大于结束日期!'],
  ['2021-03-15', '2021-03-16', undefined],
  ['2021-03-15', '', undefined],
])('answers to a sale from %s to %s', (releasedatestr, eoldatestr, complaint) => {
  const form = formOf({
    ...{ name: 'A', m_product_category_id: 11, m_product_subcategory_id: 51, kind: 1, make: 2 },
    ...{ sku: 'HM', description: ' ', releasedatestr, eoldatestr },
  });
  expect(firstMissing(form, CHECKS)).toBe(complaint);
  expect(bodyOf(form).eoldate).toBe(eoldatestr && `${eoldatestr} 00:00:00`);
});
