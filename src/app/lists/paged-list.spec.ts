import { PageReply } from '../models/server-reply';
import { PagedList } from './paged-list';

function setUp() {
  const waiting: { posStart: number; filter: string; answer: (reply?: unknown) => void }[] = [];
  const list = new PagedList<string>(
    2,
    ({ posStart }, filter) =>
      new Promise<PageReply<string>>((resolve, reject) => {
        const answer = (reply?: unknown) =>
          reply ? resolve(reply as PageReply<string>) : reject(new Error('lost'));
        waiting.push({ posStart, filter, answer });
      }),
    '',
  );
  return { list, waiting };
}

it('pages through what was searched, not through what is being typed', async () => {
  const { list, waiting } = setUp();
  list.filter = 'pay';
  const first = list.reload();
  waiting[0].answer({ rows: ['a', 'b'], totalCount: '3' });
  await first;
  list.filter = 'payment';
  const next = list.next();
  expect(waiting[1]).toMatchObject({ posStart: 2, filter: 'pay' });
  waiting[1].answer({ rows: ['c'], totalCount: 3 });
  await next;
  expect([list.rows, list.more]).toEqual([['a', 'b', 'c'], false]);
});

it('drops replies of an older search and still closes their control', async () => {
  const { list, waiting } = setUp();
  let closed = 0;
  const control = { target: { complete: async () => closed++ } as unknown as EventTarget };
  const old = list.reload(control);
  const fresh = list.reload();
  waiting[1].answer({ rows: ['new'], totalCount: 1 });
  await fresh;
  waiting[0].answer({ rows: ['old'], totalCount: 9 });
  await old;
  expect([list.rows, list.totalCount, closed]).toEqual([['new'], 1, 1]);
});

it('drops a page that was to follow rows which a search has replaced', async () => {
  const { list, waiting } = setUp();
  const first = list.reload();
  waiting[0].answer({ rows: ['a', 'b'], totalCount: 4 });
  await first;
  const search = list.reload();
  const next = list.next();
  waiting[1].answer({ rows: ['c'], totalCount: 1 });
  await search;
  waiting[2].answer({ rows: [], totalCount: 1 });
  expect(await next).toBe(false);
  expect([list.rows, list.totalCount]).toEqual([['c'], 1]);
});

it('keeps its rows through a failure and a reply without rows', async () => {
  const { list, waiting } = setUp();
  const first = list.reload();
  waiting[0].answer({ rows: ['a'], totalCount: 1 });
  await first;
  for (const reply of [undefined, { result: 0 }]) {
    const again = list.reload();
    waiting.at(-1)!.answer(reply);
    expect(await again).toBe(false);
  }
  expect([list.rows, list.totalCount]).toEqual([['a'], 1]);
});
