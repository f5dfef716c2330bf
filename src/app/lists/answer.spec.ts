import { Answer } from './answer';

it('keeps its value when a refusal comes in place of the next one', async () => {
  const replies: unknown[] = [['a'], { result: 0, message: '没有权限' }];
  const list = new Answer(async () => replies.shift());
  expect([await list.ask(), await list.ask()]).toEqual([true, false]);
  expect(list).toMatchObject({ value: ['a'], failure: '没有权限', loading: false });
});
