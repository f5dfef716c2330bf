/*
 * Checks the quota text and the first problem found for an outlay line, using one shared set of
 * limits and a small line builder. The cases concentrate on period borders, zero quotas and
 * amounts at or just above a quota.
 */
import { OutlayDetail } from '../../models/outlay';
import { lineProblem, quotaText } from './outlay-quota';

/**
 * Both periods hold 2021-10-31, and the second has no end. The first match must win: traffic on
 * that day has 500, while the second period would give it none.
 */
const limits = [
  {
    vaild_from: '2021-10-01 00:00:00',
    vaild_to: '2021-10-31 00:00:00',
    quota: 0,
    quota_traffic: 500,
  },
  { vaild_from: '2021-10-31 00:00:00', quota: 120.5, quota_traffic: 0 },
];

const line = (outlay_type: string, outlay_date: string, outlay_money = '1'): OutlayDetail => ({
  outlay_type,
  outlay_date,
  outlay_money,
});

// A quota of 0 means no limit text for traffic, but is a real limit of 0 for phone costs.
it.each([
  ['traffic on the first day', line('1', '2021-10-01'), '报销额度:500'],
  [
    'traffic on the last day, which the next period holds too',
    line('1', '2021-10-31'),
    '报销额度:500',
  ],
  ['traffic without a quota', line('1', '2021-11-01'), ''],
  ['phone costs with a quota of 0', line('2', '2021-10-02'), '报销额度:0'],
  ['phone costs until further notice', line('2', '2031-01-01'), '报销额度:120.5'],
  ['a day before all periods', line('2', '2021-09-30'), '报销额度未维护'],
  ['other costs', line('3', '2021-10-01'), ''],
])('tells the quota of %s', (_case, line, text) => expect(quotaText(line, limits)).toBe(text));

// The first line is judged, with the whole list beside it for finding a second phone line in the
// same month.
it.each([
  ['a day before all periods', [line('1', '2021-09-30')], '报销额度未维护'],
  ['traffic on its quota', [line('1', '2021-10-01', '500')], ''],
  ['traffic over its quota', [line('1', '2021-10-01', '500.01')], '交通费用报销额度超额'],
  [
    'traffic as it was stored years ago',
    [line('1', '2021-10-01', '1,200.00')],
    '交通费用报销额度超额',
  ],
  ['an amount that is none', [line('1', '2021-10-01', '100元')], '报销金额不是数字，请修改'],
  ['phone costs over their quota', [line('2', '2021-11-01', '120.51')], '通讯费用报销额度超额'],
  [
    'two phone lines in a month',
    [line('2', '2021-11-01'), line('2', '2021-11-30')],
    '通讯费存在多条记录。请合并到一条记录中提交。',
  ],
  [
    'a phone line beside other months and types',
    [line('2', '2021-11-01'), line('2', '2021-12-01'), line('1', '2021-11-01')],
    '',
  ],
  ['other costs', [line('4', '2001-01-01', '9999')], ''],
])('finds what is wrong with %s', (_case, lines, problem) =>
  expect(lineProblem(lines[0], lines, limits)).toBe(problem),
);

it('refuses traffic costs that are paid with the salary', () => {
  const [limit] = limits;
  // The amount of 1 lies far below 500, so only the reimbursement type can cause the refusal.
  const withSalary = [{ ...limit, traffic_reimbursement_type: 2 }];
  const traffic = line('1', '2021-10-05');
  expect(lineProblem(traffic, [traffic], withSalary)).toBe(
    '交通费报销方式是并入薪酬，不能再提交流程报销',
  );
});
