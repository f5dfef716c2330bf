import { filterText } from './dialog-selector';

it.each([
  [['华', ''], 'title:华$$no:'],
  [['5$$no:1', 'a$b'], 'title:5no:1$$no:a$b'],
  [['$$$', '9$'], 'title:$$no:9'],
  [['9$', undefined], 'title:9$$no:'],
])('filters by %s', ([title, no], expected) => {
  const filters = [
    { name: '', sql: 'title', value: title! },
    { name: '', sql: 'no', value: no! },
  ];
  expect(filterText(filters)).toBe(expected);
});
