/*
 * Checks how leave and reward forms turn two half days into a number of days. The helper leave
 * builds a form with a replaceable holiday request; daysOf fills the fields, reports a change of
 * ENDDATE and reads back DAYS and the error mark. The later tests hold back or fail the holiday
 * answer to see that validMeta refuses until the days are counted.
 */
import { TestBed } from '@angular/core/testing';
import { WorkFlowField } from '../../models/workflow';
import type { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { FlowActions } from '../flow-actions';
import { Holidays } from './leave-days';
import { LeaveRequestComponent } from './leave-request';
import { PERIOD_FIELDS, PeriodForm } from './period-form';
import { RewardComponent } from './reward';

/** A leave whose holidays are asked for in this way. */
function leave(getCommonUrlInfo: () => Promise<unknown>) {
  const toast = vi.fn();
  // The stub has nothing but toast, so a form that calls another member of FlowActions here fails.
  TestBed.configureTestingModule({ providers: [{ provide: FlowActions, useValue: { toast } }] });
  const form = TestBed.runInInjectionContext(() => new LeaveRequestComponent());
  form.setFlowOptions({ getCommonUrlInfo } as unknown as WorkflowProvider);
  return { form, toast };
}

/** "2021-05-06 1": a day and its half. */
async function daysOf(form: PeriodForm, from: string, to: string, type = '20048|1', days?: number) {
  // Matched to the keys by position: splitting the two texts gives day, half, day, half, which is
  // the order of PERIOD_FIELDS.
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

/**
 * Keyed by the month's number, with dates that have no leading zeros.
 */
const MAY = { 5: ['2021/5/1', '2021/5/2', '2021/5/3', '2021/5/4', '2021/5/5'] };

// Both ends count, with 0 for the first half of a day and 1 for the second. From 30 April to 6 May
// is 7 days, less 5 holidays is 2. From the second half of 3 May it is 3.5 days, less 2.5 of
// holidays is 1. Nothing left over gives an empty field and a mark.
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
  const { form } = leave(async () => holidays);
  expect(await daysOf(form, from, to)).toEqual({ days, marked: days === '' });
});

it('counts marriage leave by the calendar, and asks again for holidays that did not come', async () => {
  // One answer for each request, in order: the first fails and the second brings the holidays.
  const answers = [() => Promise.reject(new Error('lost')), async () => MAY];
  const { form, toast } = leave(() => answers.shift()!());
  expect((await daysOf(form, '2021-05-01 0', '2021-05-10 1', '20048|4')).days).toBe(10);
  expect((await daysOf(form, '2021-05-01 0', '2021-05-10 1')).days).toBe('');
  expect(toast).toHaveBeenCalledOnce();
  expect(form.validMeta()).toBe(false);
  // The days arrive without another change of a field, so the test has to wait for them: 10
  // calendar days less 5 holidays.
  await vi.waitFor(() => expect(form.field('DAYS')!.value).toBe(5));
  expect(form.validMeta()).toBe(true);
});

it('never sends the days of an earlier period', async () => {
  let answer!: (holidays: Holidays) => void;
  const { form } = leave(() => new Promise((resolve) => (answer = resolve)));
  // Not awaited yet, so the form can be examined while the holidays are still on their way. DAYS
  // starts with an outdated 1, which must not pass as the answer for two days.
  const counted = daysOf(form, '2021-05-06 0', '2021-05-07 1', '20048|1', 1);
  expect(form.validMeta()).toBe(false);
  answer({});
  expect(await counted).toEqual({ days: 2, marked: false });
  expect(form.validMeta()).toBe(true);
});

// Differs from leave across midnight: from the second half of 6 May to the first half of 7 May a
// leave has 1 day and a reward none. Weekends count, so 6 to 10 May is 5.
it.each([
  ['2021-05-06 0', '2021-05-06 1', 1],
  ['2021-05-06 1', '2021-05-06 1', 0.5],
  ['2021-05-06 1', '2021-05-07 0', ''],
  ['2021-05-06 1', '2021-05-08 0', 1],
  ['2021-05-06 0', '2021-05-10 1', 5],
  ['2021-05-07 0', '2021-05-06 1', ''],
])('a reward from %s to %s', async (from, to, days) => {
  // Created outside an injection context, which works only as long as constructing the form calls
  // no inject().
  expect(await daysOf(new RewardComponent(), from, to)).toEqual({ days, marked: days === '' });
});
