import { Report } from './report';

it('takes any reply with figures, also without its list, and keeps them when one has none', async () => {
  const replies = [
    { message: '没有权限', list: null },
    { result: 0, list: [], count: 5 },
    { result: 1, message: '查询成功', count: 0 },
    { result: 1, message: '查询成功' },
    { message: '没有权限', list: null },
  ];
  const seen: unknown[] = [];
  const report = new Report<{ count?: number }>(async () => replies.shift()!);
  while (replies.length) {
    await report.ask();
    seen.push([report.value?.count, report.failure]);
  }
  expect(seen).toEqual([
    [undefined, '没有权限'],
    [5, ''],
    [0, ''],
    [0, '没有数据'],
    [0, '没有权限'],
  ]);
});
