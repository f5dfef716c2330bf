import { PartReply, partRefusal, takeoverRefusal } from './part';

const failed = [
  { partNo: 'BJ1', failReason: '已返件' },
  { partNo: 'BJ2', failReason: null as never },
];

it.each<[reply: PartReply, told: string, atTakeover: string]>([
  [{ result: '-1', failed }, '\nBJ1:已返件\nBJ2:\n', 'BJ1:已返件\nBJ2:\n'],
  [{ result: -1, failed: null as never, message: '系统繁忙' }, '系统繁忙', '操作发生异常'],
  [{ result: -2, failReason: 'SN重复' }, 'SN重复', '操作发生异常'],
  [{ result: -10 }, '会话已过期，请重新登录', '操作发生异常'],
  [{}, '操作发生异常', '操作发生异常'],
])('tells why a part was refused: %j', (reply, told, atTakeover) => {
  expect(partRefusal(reply)).toBe(told);
  expect(takeoverRefusal(reply)).toBe(atTakeover);
});
