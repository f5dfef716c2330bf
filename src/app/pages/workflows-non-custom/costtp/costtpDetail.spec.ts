import { inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Messages } from '../../../navigation/messages';
import { ModalPage, ModalPages } from '../../../navigation/modal-pages';
import { costtpDetailPage } from './costtpDetail';

const complete = {
  dateStart: '2020-01-01 00:00:00',
  dateEnd: '2020-01-01',
  projectId: 7,
  projectNum: 'Z1001',
  costType: 1,
  costPay: '0',
  costDes: '设备运输',
};

/** An editor of the form's third line, whose user answers every question with this button. */
function edit(change: Partial<typeof complete>, answer = '') {
  const said: string[] = [];
  const closed: unknown[] = [];
  const alert = async (
    { title }: { title: string },
    { buttons = [] }: { buttons?: { text: string; handler?(): void }[] } = {},
  ) => {
    said.push(title);
    buttons.find(({ text }) => text === answer)?.handler?.();
    return { onDidDismiss: async () => undefined };
  };
  const close = async (result: unknown) => void closed.push(result);
  TestBed.configureTestingModule({
    providers: [
      { provide: Messages, useValue: { alert } },
      { provide: ModalPage, useFactory: () => new ModalPage(inject(Messages), close) },
      { provide: ModalPages, useValue: {} },
    ],
  });
  const editor = TestBed.runInInjectionContext(() => new costtpDetailPage());
  Object.assign(editor, { form: { ...complete, ...change }, index: 2 });
  editor.ngOnInit();
  return { editor, said, closed };
}

it.each([
  [{ dateStart: '', costDes: '' }, '请填写预计发生时间!'],
  [{ dateStart: '2020-01-02' }, '预计结束时间必须大于预计发生时间!'],
  [{ projectNum: '', costType: 0 }, '请选择项目号!'],
  [{ costPay: 0 as unknown as string }, '请填写预计产生费用!'],
])('keeps a line with %o', (change, complaint) => {
  const { editor, said, closed } = edit(change);
  editor.saveCurrentForm();
  expect({ said, closed }).toEqual({ said: [complaint], closed: [] });
});

it('hands a line back with whole days, also after a second tap', () => {
  const { editor, closed } = edit({});
  expect(editor.form.dateStart).toBe('2020-01-01');
  editor.saveCurrentForm();
  editor.saveCurrentForm();
  const form = { ...complete, dateEnd: '2020-01-01 00:00:00' };
  expect(closed[1]).toEqual({ operation: 'select', form, index: 2 });
});

it.each([
  ['没有改动', '设备运输', 0, 1],
  ['继续', '租车', 1, 0],
  ['放弃', '租车', 1, 1],
])('leaves a line: %s', async (answer, costDes, questions, closes) => {
  const { editor, said, closed } = edit({}, answer);
  editor.form.costDes = costDes;
  await Promise.all([editor.dismiss(), editor.dismiss()]);
  expect(said).toHaveLength(questions);
  expect(closed).toEqual(Array(closes).fill({ operation: 'cancel' }));
});
