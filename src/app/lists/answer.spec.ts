import { Answer, ListAnswer } from './answer';

it.each([
  [{ result: 0, message: '没有权限' }, '没有权限'],
  [null, '没有数据'],
])('keeps its value when %j comes in place of the next one', async (reply, failure) => {
  const replies: unknown[] = [['a'], reply];
  const list = new Answer(async () => replies.shift());
  expect([await list.ask(), await list.ask()]).toEqual([true, false]);
  expect(list).toMatchObject({ value: ['a'], failure, loading: false });
});

it('has come, too, when it is an empty list', async () => {
  const list = new ListAnswer(async () => null);
  expect(await list.ask()).toBe(true);
  expect(list.value).toEqual([]);
});

it('is there only once its newest request is answered', async () => {
  const replies: ((reply: string) => void)[] = [];
  const list = new Answer(() => new Promise<string>((resolve) => replies.push(resolve)));
  void list.ask();
  const shown = list.ready().then(() => list.value);
  void list.ask();
  replies[0]('old');
  await new Promise((resolve) => setTimeout(resolve));
  replies[1]('new');
  expect(await shown).toBe('new');
});

it('is waited for where it is on its way, not asked for again', async () => {
  let asked = 0;
  const list = new Answer(async () => ++asked);
  void list.ask();
  expect([await list.ready(), await list.ready(), asked]).toEqual([true, true, 1]);
});
