import { rowsIn } from './server-reply';

const row = { id: 1 };

it.each<[reply: unknown, rows: object[]]>([
  [null, []],
  [{}, []],
  ['', []],
  [[], []],
  [[row], [row]],
  [{ result: 1, list: null, message: '成功' }, []],
  [{ result: 1, list: {} }, []],
  [{ result: '1', list: '' }, []],
  [{ list: [row] }, [row]],
  // Some servers leave the code of an answer at 0.
  [{ result: 0, list: [row] }, [row]],
])('finds the rows of %j', (reply, rows) => {
  expect(rowsIn(reply as { list: object[] }, 'list')).toEqual(rows);
  if (Array.isArray(reply) || !reply) expect(rowsIn(reply as object[])).toEqual(rows);
});

it.each<[reply: object, reason: string]>([
  [{ result: 0, message: '没有权限' }, '没有权限'],
  [{ result: '0', list: [], error: '请输入完整的编号' }, '请输入完整的编号'],
  [{ result: 0, list: [row], message: '系统繁忙' }, '系统繁忙'],
  [{ result: -10 }, '没有数据'],
  [{ message: '会话已过期' }, '会话已过期'],
  [{ list: { result: 0, msg: '系统繁忙' } }, '系统繁忙'],
])('tells why a server gives none: %j', (reply, reason) => {
  expect(() => rowsIn(reply as { list: object[] }, 'list')).toThrow(reason);
});
