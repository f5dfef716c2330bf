import { ZudeTicketDetail } from '../../../models/service/ticket';
import { eventAfter, getByteLen, joinedSteps, wantsSteps } from './oper-rules';

const ticket = (
  tkt_type_id: number | string,
  event_style: number | string = 1101,
  tktInfo: ZudeTicketDetail['tktInfo'] = { tkt_ismain: '是' },
): ZudeTicketDetail => ({ tktInfo: { tkt_type_id, ...tktInfo }, eventInfo: { event_style } });

describe('the end of a ticket', () => {
  const repair = ticket('100502');
  const sub = ticket(100502, 1101, { tkt_ismain: '否' });
  const inspection = ticket(90001, 1101, { tkt_ismain: '是', tkt_type_name: '上门巡检' });

  it.each([
    // ticket, status, reason, whether steps are wanted, what becomes of the event
    ['a repair that is done', repair, 100383, 81, true, 'may end'],
    ['one that is not, for the customer', repair, '100384', '125', false, 'lacks a ticket'],
    ['one that is not, for a part', repair, 100384, 124, true, 'lacks a ticket'],
    ['one that goes on elsewhere', repair, 20108, '', true, 'goes on'],
    ['a colleague’s share of it', sub, 100383, 81, true, 'goes on'],
    ['a repair out of warranty', ticket(100502, 101243), 100383, 82, false, 'lacks a ticket'],
    ['work from afar', ticket(102602), '100385', '92', false, 'may end'],
    ['an inspection', inspection, 100383, 82, false, 'goes on'],
  ])('%s', (_name, tkt, status, reason, steps, after) => {
    expect(wantsSteps(tkt, status, reason)).toBe(steps);
    expect(eventAfter(tkt, status, reason)).toBe(after);
  });
});

it('counts Chinese characters twice, and what lies outside the basic plane four times', () => {
  const texts = ['', 'abcdefghijkl', '故障已经排除', '处理结果：', '已处理完a', '\u0080', '😀'];
  expect(texts.map(getByteLen)).toEqual([0, 12, 12, 10, 9, 1, 4]);
});

it('joins steps, without empty ones at the beginning', () => {
  const steps = [
    ['a', '', 'c'],
    ['', 'b', 'c'],
    ['', '', ''],
  ];
  expect(steps.map(joinedSteps)).toEqual(['a$step$stepc', 'b$stepc', '']);
});
