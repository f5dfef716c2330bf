/*
 * Checks the exact subtraction and that an old answer about funding is not reused.
 */
import { TestBed } from '@angular/core/testing';
import { WorkFlowField } from '../../models/workflow';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { FlowActions } from '../flow-actions';
import { AdvanceFunding, subtract } from './advance-funding';

// Plain floating point would give 0.19999999999999998 for the first case. The last keeps two
// decimals because "1000.10" has two.
it.each([
  [0.3, 0.1, '0.2'],
  [100, '150.5', '-50.5'],
  [500, '120', '380'],
  [2999999.9, '1000.10', '2998999.80'],
])('leaves of %s after %s exactly %s', (a, b, difference) =>
  expect(subtract(a, b)).toBe(difference),
);

it('asks again for an amount that was changed and changed back', async () => {
  const run = (act: () => unknown) => act();
  const flow = { once: run, own: run, confirm: vi.fn(async () => true) };
  const message = '{"amount":50,"isSubCompnay":0}';
  TestBed.configureTestingModule({
    providers: [
      AdvanceFunding,
      { provide: FlowActions, useValue: flow },
      { provide: WorkflowProvider, useValue: { getCommonUrlInfo: async () => ({ message }) } },
    ],
  });
  const field = (value: string): WorkFlowField => ({ label: '', componenttype: 'text', value });
  const [choice, amount, rest] = ['2', '100', ''].map(field);
  const funding = TestBed.inject(AdvanceFunding);
  // An instance without a history counts as being at the applicant, so funding is looked up.
  funding.open({ instance: {} }, { choice, amount, rest });
  for (const [asked, left] of [
    ['500', '-450'],
    ['100', '-50'],
  ]) {
    amount.value = asked;
    // In the second round the amount is 100 again, as at opening, but 500 was asked about last, so
    // the rest is cleared and 50 - 100 gives -50.
    funding.forgetOldRest();
    expect([await funding.mayDecide(), rest.value]).toEqual([true, left]);
  }
  expect(flow.confirm).toHaveBeenCalledTimes(2);
});
