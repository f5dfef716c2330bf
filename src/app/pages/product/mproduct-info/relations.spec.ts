import { nextGroup } from './relations';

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
