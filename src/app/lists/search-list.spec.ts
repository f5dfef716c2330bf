/*
 * Runs SearchList on canned replies to pin down what the user is told, and which state stays, when
 * the filter is empty or the server refuses.
 */
import { PageReply, ServerReply } from '../models/server-reply';
import { SearchList } from './search-list';

it('tells once what the server has against a search, keeps its rows, and asks for no more of them', async () => {
  const refusal: PageReply<string> & ServerReply = { result: 0, message: '请核实编号' };
  const replies: PageReply<string>[] = [{ rows: ['a'], totalCount: 3 }, refusal, refusal];
  const told: string[] = [];
  const list = new SearchList(
    async () => replies.shift()!,
    '请输入编号',
    (text) => told.push(text),
  );
  await list.reload();
  list.filter = '123';
  // The replies go in turn: one row of 3, a refused reload, a refused next page. The last sets
  // totalCount to the 1 row kept, so nothing more is left to ask for.
  for (const step of ['reload', 'reload', 'next'] as const) await list[step]();
  expect(told).toEqual(['请输入编号', '请核实编号', '请核实编号']);
  expect([list.rows, list.more, list.failure]).toEqual([['a'], false, '']);
});

it('has searched also when the first search was refused: the page then says what to do', async () => {
  const refusal: PageReply<string> & ServerReply = { result: 0, message: '请核实编号' };
  const list = new SearchList(
    async () => refusal,
    '请输入编号',
    () => undefined,
  );
  list.filter = '123';
  await list.reload();
  expect([list.touched, list.failure]).toEqual([true, '']);
});
