/*
 * Pins down how replies are told apart as data or refusal. `rowsIn` throws the refusal while
 * `refusalIn` returns it as text, empty when the record counts as come, so their tables are
 * checked differently.
 */
import { refusalIn, rowsIn } from './server-reply';

const row = { id: 1 };

it.each<[reply: unknown, rows: object[]]>([
  [{}, []],
  ['', []],
  [[], []],
  [[row], [row]],
  [{ result: 1, list: null, message: '成功' }, []],
  [{ result: 1, list: {} }, []],
  [{ result: '1', list: '' }, []],
  [{ list: [row] }, [row]],
  // Some servers leave the code of an answer at 0, or say what they always say.
  [{ result: 0, list: [row] }, [row]],
  [{ result: 0, list: [row], message: '成功' }, [row]],
  [{ result: 0, list: [], totalCount: 0 }, []],
  [{ result: 0, list: [], message: '成功' }, []],
  [{ result: null, list: [], message: null }, []],
])('finds the rows of %j', (reply, rows) => {
  expect(rowsIn(reply as { list: object[] }, 'list')).toEqual(rows);
  // Without a name only a member `rows` is looked for, so a record's `list` would go unseen here.
  if (Array.isArray(reply) || !reply) expect(rowsIn(reply as object[])).toEqual(rows);
});

it('takes null for an empty list, but not for the record that holds it', () => {
  expect(rowsIn(null)).toEqual([]);
  expect(() => rowsIn(null as { list?: object[] } | null, 'list')).toThrow('没有数据');
});

// In the last case the outer record has no code and refuses nothing; its `list` is then read as a
// reply itself, where the 0 denies and `msg` is thrown.
it.each<[reply: object, reason: string]>([
  [{ result: 0, message: '没有权限' }, '没有权限'],
  [{ result: '0', list: [], error: '请输入完整的编号' }, '请输入完整的编号'],
  [{ result: -10 }, '没有数据'],
  [{ message: '会话已过期' }, '会话已过期'],
  [{ result: 2, message: '没有权限' }, '没有权限'],
  [{ list: { result: 0, msg: '系统繁忙' } }, '系统繁忙'],
])('tells why a server gives none: %j', (reply, reason) => {
  expect(() => rowsIn(reply as { list: object[] }, 'list')).toThrow(reason);
});

// A 0 beside `areas: []` passes, since an empty list was named and no words object; a bare 0 gives
// 没有数据.
it.each<[reply: unknown, refusal: string]>([
  [{ name: '张伟', result: null }, ''],
  [{ name: '张伟', result: 0, message: '成功' }, ''],
  [{ result: 1, message: '查询成功', list: [] }, ''],
  [{ result: { name: '张伟' } }, ''],
  [{ areas: [] }, ''],
  [{ result: 0, total: 0, areas: [] }, ''],
  [null, '没有数据'],
  [{ result: 0 }, '没有数据'],
  [{ result: 0, message: '没有权限', name: '', total: 0, list: [] }, '没有权限'],
  [{ message: '会话已过期' }, '会话已过期'],
  [{ result: 2, message: '没有权限' }, '没有权限'],
])('takes a record for what it brings: %j', (reply, refusal) => {
  expect(refusalIn(reply)).toBe(refusal);
});
