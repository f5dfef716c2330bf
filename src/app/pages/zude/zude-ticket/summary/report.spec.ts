/*
 * Checks which replies `Report` takes as figures, and when older figures stand or go. Both tests
 * use one report for several asks, as each outcome depends on what the ask before it left behind.
 */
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
  const report = new Report(
    () => ({}),
    async (): Promise<{ count?: number }> => replies.shift()!,
  );
  while (replies.length) {
    await report.ask();
    seen.push([report.value?.count, report.failure]);
  }
  // A count of 0 is a figure and replaces the 5; a reply without one leaves that 0 in place and
  // only sets the failure.
  expect(seen).toEqual([
    [undefined, '没有权限'],
    [5, ''],
    [0, ''],
    [0, '没有数据'],
    [0, '没有权限'],
  ]);
});

it('keeps no figures of another query, whatever comes of that', async () => {
  let year = '2026';
  let line = async () => ({ count: 5 });
  const report = new Report(
    () => ({ year }),
    () => line(),
  );
  await report.ask();
  year = '2025';
  expect([report.value, report.asked]).toEqual([{ count: 5 }, { year: '2026' }]);
  line = () => Promise.reject(new Error('系统繁忙'));
  // Not awaited yet: the old figures must go as soon as another query is asked, before its reply.
  const asking = report.ask();
  expect([report.value, report.asked]).toEqual([undefined, { year: '2025' }]);
  await asking;
  expect([report.value, report.failure]).toEqual([undefined, '系统繁忙']);
});
