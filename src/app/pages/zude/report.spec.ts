import { Report } from './report';

interface Reply {
  result?: number;
  message?: string;
  list?: number[] | null;
}

it('takes any reply with its figures, and keeps them when one has none', async () => {
  const replies: Reply[] = [{ message: '没有权限' }, { result: 0, list: [] }, { result: 1 }];
  const report = new Report(async () => replies.shift()!, 'list');
  expect(await report.ask()).toBe(false);
  expect(report).toMatchObject({ value: undefined, failure: '没有权限' });
  expect(await report.ask()).toBe(true);
  expect(await report.ask()).toBe(false);
  expect(report.value?.list).toEqual([]);
});

it('tells an empty list from a refusal, which also comes as null', async () => {
  const replies: Reply[] = [
    { result: 1, list: null },
    { message: '没有权限', list: null },
  ];
  const report = new Report(async () => replies.shift()!, 'list');
  expect(await report.ask()).toBe(true);
  expect(await report.ask()).toBe(false);
  expect(report.failure).toBe('没有权限');
});
