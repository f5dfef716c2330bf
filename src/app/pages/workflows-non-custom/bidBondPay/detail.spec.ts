import { TestBed } from '@angular/core/testing';
import { Messages } from '../../../navigation/messages';
import { ModalPage, ModalPages } from '../../../navigation/modal-pages';
import { detailPage } from './detail';

it.each([
  // Applied for, the other lines, received, proposed.
  [1000, [300], 800, 700],
  [1000, [300], '500', '500'],
  [1000, [300], 700, 700],
  [1000, [1200], 50, -200],
  ['0.3', [0.1], 1, 0.2],
  [undefined, [], 5, 0],
])('of %s with %j back, an entry of %s gives %s', async (costSum, others, pay_money, amount) => {
  const data = { id: 9, diary_time: '2024-03-05 10:00:00', pay_money };
  TestBed.configureTestingModule({
    providers: [
      { provide: Messages, useValue: {} },
      { provide: ModalPage, useValue: {} },
      { provide: ModalPages, useValue: { open: async () => ({ operation: 'select', data }) } },
    ],
  });
  const editor = TestBed.runInInjectionContext(() => new detailPage());
  const line = { payDate: '', diaryId: '', payment: '2', remark: '', wformBidBondPayDeId: '' };
  // The line itself, with what was typed, counts for nothing.
  const lines = [200, ...others].map((each) => ({ ...line, amount: each }));
  Object.assign(editor, { form: { ...lines[0] }, index: 0, costSum, wFormBidBondPayDes: lines });
  await editor.openDiaryInfo();
  expect(editor.form).toMatchObject({ amount, payment: '2', diaryId: 9 });
});
