import { optionList } from './option-list';

it('takes a refusal that comes in place of a list for no options', async () => {
  const refused = Promise.resolve({ result: 0, message: '没有权限' });
  expect(await optionList(refused as never)).toEqual([]);
});
