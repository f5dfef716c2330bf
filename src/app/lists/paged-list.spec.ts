import { nameOf } from '../models/codes';
import { PageReply, rowsIn } from '../models/server-reply';
import { ListAnswer } from './answer';
import { PagedList } from './paged-list';
import { TreeLayout, childrenOf, decorate, markNodes } from './tree';

type Reply = (PageReply<string> & { result?: number; message?: string }) | string[];

function setUp() {
  const waiting: { posStart: number; name: string; answer: (reply?: Reply) => void }[] = [];
  const list = new PagedList<string, { name: string }>(
    2,
    ({ posStart }, { name }) =>
      new Promise<PageReply<string>>((resolve, reject) => {
        const answer = (reply?: Reply) =>
          reply ? resolve(reply as PageReply<string>) : reject(new Error('lost'));
        waiting.push({ posStart, name, answer });
      }),
    { name: '' },
  );
  /** Answers what is asked next. */
  const load = async (step: 'reload' | 'next', reply: Reply) => {
    const loaded = list[step]();
    waiting.at(-1)!.answer(reply);
    await loaded;
  };
  return { list, waiting, load };
}

it('pages through what was searched, not through what is being typed', async () => {
  const { list, waiting, load } = setUp();
  list.filter.name = 'pay';
  await load('reload', { rows: ['a', 'b'], totalCount: '3' });
  list.filter.name = 'payment';
  await load('next', { rows: ['c'], totalCount: 3 });
  expect(waiting[1]).toMatchObject({ posStart: 2, name: 'pay' });
  expect([list.rows, list.more]).toEqual([['a', 'b', 'c'], false]);
});

it('asks again for the newest search, also when it is on its way or has failed', async () => {
  const { list, waiting, load } = setUp();
  await load('reload', { rows: ['a', 'b'], totalCount: 2 });
  list.filter.name = 'pay';
  void list.reload();
  list.filter.name = 'payment';
  const again = list.renew();
  waiting[2].answer();
  await again;
  void list.renew();
  expect(waiting.slice(1).map(({ name }) => name)).toEqual(['pay', 'pay', 'pay']);
});

it('asks again for as many pages as there were, whatever their length', async () => {
  const { list, waiting, load } = setUp();
  await load('reload', { rows: [...'abcde'], totalCount: 15 });
  await load('next', { rows: [...'fghij'], totalCount: 15 });
  void list.renew();
  expect(waiting.map(({ posStart }) => posStart)).toEqual([0, 5, 0, 5]);
});

it('holds at once what was saved of a row, and asks again for rows that may be older', async () => {
  let asked = 0;
  const list = new PagedList(20, async () => (asked++, [{ id: 1, status: 0 }]), '');
  await list.reload();
  void list.renew();
  list.change(({ id }) => id === 1, { status: 1 });
  expect([list.rows, asked]).toEqual([[{ id: 1, status: 1 }], 3]);
});

it('drops replies of an older search, and asks for no next page of it', async () => {
  const { list, waiting } = setUp();
  const old = list.reload();
  const fresh = list.reload();
  expect(await list.next()).toBe(false);
  waiting[1].answer({ rows: ['new'], totalCount: 1 });
  await fresh;
  waiting[0].answer({ rows: ['old'], totalCount: 9 });
  await old;
  expect([list.rows, list.totalCount, waiting.length]).toEqual([['new'], 1, 2]);
});

it.each([
  ['all pages', [['b', 'c'], ['d', 'e'], ['f']], 5, 'bcdef'],
  ['what is left of them', [['b', 'c'], ['d'], []], 3, 'bcd'],
])('asks again for %s that are on the screen', async (_name, pages, totalCount, rows) => {
  const { list, waiting, load } = setUp();
  await load('reload', { rows: ['a', 'b'], totalCount: 6 });
  await load('next', { rows: ['c', 'd'], totalCount: 6 });
  await load('next', { rows: ['e', 'f'], totalCount: 6 });
  const renewed = list.renew();
  expect(waiting.slice(3).map(({ posStart }) => posStart)).toEqual([0, 2, 4]);
  pages.forEach((page, index) => waiting[3 + index].answer({ rows: page, totalCount }));
  await renewed;
  expect([list.rows.join(''), list.more]).toEqual([rows, false]);
});

it.each([
  ['keeps its rows when a request gets lost', undefined, 'lost', 'ab', true],
  ['drops them when the server refuses', { result: 0, message: '没有权限' }, '没有权限', '', false],
  ['drops them when it sends none', { rows: null as never }, '', '', false],
])('%s', async (_name, reply, reason, rows, more) => {
  const { list, waiting, load } = setUp();
  await load('reload', { rows: ['a', 'b'], totalCount: 4 });
  const search = list.reload();
  waiting.at(-1)!.answer(reply);
  await search;
  expect([list.failure, list.rows.join(''), list.more]).toEqual([reason, rows, more]);
});

it('keeps what is pulled down when the server refuses it, but not for another search', async () => {
  const { list, waiting, load } = setUp();
  await load('reload', { rows: ['a', 'b'], totalCount: 4 });
  for (const [search, rows] of [
    ['', 'ab'],
    ['c', ''],
  ]) {
    list.filter = { name: search };
    const pulled = list.refresh();
    waiting.at(-1)!.answer({ result: 0, message: '没有权限' });
    await pulled;
    expect([list.rows.join(''), list.failure]).toEqual([rows, '没有权限']);
  }
});

it('keeps its rows when the next page is lost or refused, says why, and tries the same again', async () => {
  const { list, waiting, load } = setUp();
  await load('reload', { rows: ['a', 'b'], totalCount: 4 });
  for (const [reply, reason] of [
    [undefined, 'lost'],
    [{ result: 0, message: '没有权限' }, '没有权限'],
    [{ result: 0, rows: [], message: '没有权限' }, '没有权限'],
    [{ rows: { result: 0, message: '系统繁忙' } as never }, '系统繁忙'],
  ] as const) {
    const next = list.next();
    waiting.at(-1)!.answer(reply as Reply);
    expect(await next).toBe(false);
    expect([list.rows, list.failure]).toEqual([['a', 'b'], reason]);
  }
  const again = list.retry();
  waiting.at(-1)!.answer({ rows: ['c', 'd'], totalCount: 4 });
  await again;
  expect([list.rows.join(''), list.failure]).toEqual(['abcd', '']);
});

it.each([
  [['a'], false],
  [['ab'], true],
  // This server does not part its lists, and would send the same again.
  [['abc'], false],
  [['ab', 'cde'], true],
  [['ab', 'c'], false],
])('takes a full page of a bare list for the promise of another one: %j', async (pages, more) => {
  const { list, load } = setUp();
  for (const [index, page] of pages.entries()) await load(index ? 'next' : 'reload', [...page]);
  expect([list.rows.join(''), list.more]).toEqual([pages.join(''), more]);
});

it('takes null for no answer where rows come by the page', async () => {
  const list = new PagedList<string>(2, async () => null, '');
  expect([await list.reload(), list.failure]).toEqual([false, '没有数据']);
});

it.each([[null], [undefined], [{}], ['']])('%j is an empty list to every piece', async (sent) => {
  const nothing = sent as never;
  const replies = [async () => rowsIn<string>(nothing), async () => ({ rows: nothing })];
  // Of a whole page, null is no answer.
  if (sent !== null) replies.push(async () => nothing);
  for (const ask of replies) {
    const list = new PagedList<string>(2, ask, '');
    expect([await list.reload(), list.rows, list.more, list.failure]).toEqual([
      true,
      [],
      false,
      '',
    ]);
  }
  const answer = new ListAnswer(async () => nothing);
  expect([await answer.ask(), answer.value]).toEqual([true, []]);

  const layout: TreeLayout<{ parts: object[] }> = { treeType: '', children: 'parts', texts: [] };
  expect(decorate(nothing, layout)).toEqual([]);
  const [row] = decorate([{ parts: nothing }], layout);
  markNodes([row], layout, () => true);
  expect([row.isTree, row.clicked, childrenOf(row, layout)]).toEqual([false, true, []]);
  expect(nameOf(1, nothing)).toBe('');
});
