/*
 * Pins down the password rule, the dynamic code and the seed renewal. Only the renewal needs
 * Angular's injector, with a workflow provider that answers from a queue.
 */
import { TestBed } from '@angular/core/testing';
import { ServerFailure } from '../../auth/transport';
import { WorkflowProvider } from '../workflow/workflow-provider';
import { codeAt, getDataFormat } from './dynamic-password';
import { SessionProvider, fitsPasswordRule } from './session-provider';

const passwords: [string, boolean][] = [
  ['abc123', true],
  [`${'a'.repeat(49)}1`, true],
  [`${'a'.repeat(50)}1`, false],
  ['ab123', false],
  ['abcdef', false],
  ['123456', false],
  ['abc 123', false],
  ['abc_123', false],
  ['密码abc123', false],
];
it.each(passwords)('the password rule on "%s"', (password, fits) => {
  expect(fitsPasswordRule(password)).toBe(fits);
});

// The seconds are cut off. The digest's first half yields the digits 206, its second half 637, and
// together they make 206637.
it('makes six digits of the seed and the company’s minute', () => {
  const time = new Date('2022-03-05T08:07:59+08:00');
  expect(getDataFormat(time)).toBe('2022-03-05 08:07');
  // sha256("seed2022-03-05 08:07") = ace2d06da7… 637483adf2…
  expect(codeAt('seed', time)).toBe('206637');
});

// Each call takes the next reply, so the new seed is stored only if refreshKey asks a second time
// after the unanswered failure.
it('asks for another seed when the answer with the new one got lost', async () => {
  const replies = [
    Promise.reject(new ServerFailure(0)),
    Promise.resolve({ result: 1, key: 'new' }),
  ];
  const erp = { postCommonUrlInfo: () => replies.shift() };
  TestBed.configureTestingModule({ providers: [{ provide: WorkflowProvider, useValue: erp }] });
  const session = TestBed.inject(SessionProvider);
  await session.refreshKey();
  expect(await session.seed()).toBe('new');
});
