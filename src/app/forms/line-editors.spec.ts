import { TestBed } from '@angular/core/testing';
import { Events } from '../navigation/events';
import { PageStack } from '../navigation/page-stack';
import { HAND_BACK, LineEditors } from './line-editors';

it.each([
  ['is saved', true],
  ['is left', false],
  ['does not open', false],
])('tells when an editor %s', async (how, saved) => {
  const push = async (_page: string, inputs: { form: object; callback(): Promise<void> }) => {
    if (how === 'is saved') await inputs.callback();
    if (how === 'is left') TestBed.inject(Events).publish(HAND_BACK, inputs.form);
    return how !== 'does not open';
  };
  TestBed.configureTestingModule({
    providers: [LineEditors, { provide: PageStack, useValue: { push } }],
  });
  expect(await TestBed.inject(LineEditors).open('detailPage', [])).toBe(saved);
});
