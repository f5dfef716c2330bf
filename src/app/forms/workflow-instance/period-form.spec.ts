import { WorkFlowField } from '../../models/workflow';
import type { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { Holidays } from './leave-days';
import { LeaveRequestComponent } from './leave-request';
import { PERIOD_FIELDS, PeriodForm } from './period-form';
import { RewardComponent } from './reward';

/** "2021-05-06 1": a day and its half. */
async function daysOf(form: PeriodForm, from: string, to: string, type = '20048|1', days?: number) {
  const values = [...from.split(' '), ...to.split(' '), type, days];
  const keys = [...PERIOD_FIELDS, 'LEAVE_TYPE', 'DAYS'];
  const fields = keys.map((sql, index): WorkFlowField => {
    return { sql, label: sql, componenttype: 'text', display: true, value: values[index] };
  });
  form.setMeta({ instance: {}, forms: { forms: fields } });
  const end = form.field('ENDDATE')!;
  await form.changeField({ column: '', currentValue: '', previousValue: '' }, end);
  return { days: form.field('DAYS')!.value, marked: !!end.hasError };
}

const MAY = { 5: ['2021/5/1', '2021/5/2', '2021/5/3', '2021/5/4', '2021/5/5'] };

it.each<[from: string, to: string, holidays: Holidays | null, days: number | '']>([
  ['2021-05-06 0', '2021-05-06 1', {}, 1],
  ['2021-05-06 0', '2021-05-06 0', {}, 0.5],
  ['2021-05-06 1', '2021-05-06 0', {}, ''],
  ['2021-05-06 1', '2021-05-07 0', {}, 1],
  ['2021-04-30 0', '2021-05-06 1', MAY, 2],
  ['2021-05-03 1', '2021-05-06 1', MAY, 1],
  ['2021-05-03 0', '2021-05-03 1', MAY, ''],
  ['2021-12-31 0', '2022-01-04 1', { 1: ['2022/1/1', '2022/1/2', '2022/1/3'] }, 2],
])('leave from %s to %s', async (from, to, holidays, days) => {
  const form = new LeaveRequestComponent();
  form.setFlowOptions({ getCommonUrlInfo: async () => holidays } as unknown as WorkflowProvider);
  expect(await daysOf(form, from, to)).toEqual({ days, marked: days === '' });
});

it('counts marriage leave by the calendar, and no days when holidays are unknown', async () => {
  const form = new LeaveRequestComponent();
  const getCommonUrlInfo = () => Promise.reject(new Error('lost'));
  form.setFlowOptions({ getCommonUrlInfo } as unknown as WorkflowProvider);
  const days = async (type: string) =>
    (await daysOf(form, '2021-05-01 0', '2021-05-10 1', type)).days;
  expect([await days('20048|4'), await days('20048|1')]).toEqual([10, '']);
});

it('never sends the days of an earlier period', async () => {
  const form = new LeaveRequestComponent();
  let answer!: (holidays: Holidays) => void;
  const getCommonUrlInfo = () => new Promise((resolve) => (answer = resolve));
  form.setFlowOptions({ getCommonUrlInfo } as unknown as WorkflowProvider);
  const counted = daysOf(form, '2021-05-06 0', '2021-05-07 1', '20048|1', 1);
  expect(form.validMeta()).toBe(false);
  answer({});
  expect(await counted).toEqual({ days: 2, marked: false });
  expect(form.validMeta()).toBe(true);
});

it.each([
  ['2021-05-06 0', '2021-05-06 1', 1],
  ['2021-05-06 1', '2021-05-06 1', 0.5],
  ['2021-05-06 1', '2021-05-07 0', 1],
  ['2021-05-06 1', '2021-05-08 0', 2],
  ['2021-05-06 0', '2021-05-10 1', 5],
  ['2021-05-07 0', '2021-05-06 1', ''],
])('a reward from %s to %s', async (from, to, days) => {
  expect(await daysOf(new RewardComponent(), from, to)).toEqual({ days, marked: days === '' });
});
