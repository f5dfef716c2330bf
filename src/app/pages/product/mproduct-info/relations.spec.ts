import { RelationList } from './relation-list';
import { RELATIONS, nextGroup } from './relations';

it.each([
  [[], 1],
  [['Group1', 'Group3'], 4],
  [['Group2 备用', '组A'], 3],
  [['ABCD7'], 8],
  [['Group-5', 'groupB'], 1],
  [['第二组Group 12号'], 13],
])('numbers the group after %j %i', (names, next) => {
  expect(nextGroup(names)).toBe(next);
});

it('keeps groups collapsed until its user has changed something', async () => {
  const productGroupList = [{ m_product_id: 1 }, { m_product_id: '2' }];
  const list = new RelationList(RELATIONS[0], async () => ({ productGroupList }) as never);
  await list.ask();
  list.groups[1].selected = true;
  await list.renew();
  const collapsed = () => list.groups.map(({ selected }) => !!selected);
  expect(collapsed()).toEqual([false, true]);
  await list.ask();
  expect(collapsed()).toEqual([false, false]);
});

const line = { bomid: 1, m_product_id: 7, name: 'X' };

it.each<[string, unknown, rows: number, groups: number, failure?: string]>([
  ['a bare list', [line], 1, 0],
  [
    'components and groups',
    { productNotGroup: [line], productGroupList: [{ subList: null }] },
    1,
    1,
  ],
  ['groups alone', { productNotGroup: null, productGroupList: [{ subList: [line] }] }, 0, 1],
  ['nothing', null, 0, 0],
  ['an empty record', {}, 0, 0],
  ['an empty text', '', 0, 0],
  ['a refusal', { result: 0, message: '无权查看' }, 0, 0, '无权查看'],
])('takes %s for the relations of a product', async (_case, reply, rows, groups, failure = '') => {
  const list = new RelationList(RELATIONS[0], async () => reply as never);
  expect(await list.ask()).toBe(!failure);
  expect([list.rows.length, list.groups.length, list.failure]).toEqual([rows, groups, failure]);
  expect(list.productIds).toEqual(reply && JSON.stringify(reply).includes('bomid') ? [7] : []);
});
