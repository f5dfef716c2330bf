import { Categories } from './product-lookups';

it('offers the subcategories of a category, and the one that is still held', async () => {
  const rows = [
    { id: 11, name: '电源', type: '1' },
    { id: 2, name: '瀚云', type: 2 },
    { id: '51', name: '电源模块', type: '3', parent_id: '11' },
    { id: 52, name: '硬盘', type: '3', parent_id: 12 },
    { id: 53, name: '固态硬盘', type: '3', parent_id: 12 },
  ];
  let connected = false;
  const categories = new Categories(async () => {
    if (!connected) throw new Error('网络异常');
    return rows;
  });
  const names = (category: number, held?: string) =>
    [categories.subcategoriesOf(category, held)].flat().map((row) => 'name' in row && row.name);

  await categories.ask();
  // The choice itself can ask again.
  expect(categories.brands).toBe(categories);
  expect(categories.subcategoriesOf(11)).toBe(categories);
  connected = true;
  await categories.ask();
  expect(categories.brands).toEqual([rows[1]]);
  expect(names(11)).toEqual(['电源模块']);

  categories.categoryChanged();
  expect(names(12, '51')).toEqual(['电源模块', '硬盘', '固态硬盘']);
  // Once another one is held, it goes; the category stays until it is said to have changed.
  expect(names(0, '53')).toEqual(['硬盘', '固态硬盘']);
  categories.categoryChanged();
  expect(names(0)).toEqual([]);
});
