import { TestBed } from '@angular/core/testing';
import { WorkFlowField } from '../models/workflow';
import { Messages } from '../navigation/messages';
import { PageStack } from '../navigation/page-stack';
import { SubformExtraworkPage } from '../pages/workflows/detail/extrawork-request/subform-extrawork';
import { clubAppPayDePage } from '../pages/workflows-non-custom/club/clubAppPayDe';

const field = (sql: string, value: unknown): WorkFlowField => {
  return { sql, label: sql, componenttype: 'text', display: true, value };
};

/** An editor of overtime. */
function edit() {
  TestBed.configureTestingModule({ providers: [{ provide: PageStack, useValue: {} }] });
  const editor = TestBed.runInInjectionContext(() => new SubformExtraworkPage());
  const line = [
    field('OVERTIMEBEGIN', '18:00'),
    field('OVERTIMEEND', '21:00'),
    field('OVERTIMEALLTIME', '3'),
  ];
  editor.form = line;
  const change = (sql: string, value: string) => {
    const changed = editor.field(sql)!;
    changed.value = value;
    editor.changeField({ column: '', currentValue: value, previousValue: '' }, changed);
  };
  return { editor, change, values: () => line.map(({ value }) => value) };
}

it.each([
  ['18:00', '21:00', 3],
  ['18:30', '21:00', 2.5],
  ['18:45', '21:00', 2.5],
  ['18:10', '21:00', 3],
  ['18:00', '21:30', 3],
  ['09:00', '9:20', 0],
  ['21:00', '18:00', -3],
])('overtime from %s to %s', (begin, end, hours) => {
  const { editor, change, values } = edit();
  change('OVERTIMEBEGIN', begin);
  change('OVERTIMEEND', end);
  const { hasError = false } = editor.field('OVERTIMEALLTIME')!;
  expect([values()[2], hasError, editor.validMeta()]).toEqual([hours, hours <= 0, true]);
});

it.each([
  ['0', '1', false],
  ['0.00', '1', false],
  ['0.5', '0', true],
  [5, 1, true],
])('a cost of %j with %j invoices is complete: %j', (trCost, trQty, complete) => {
  const alert = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: Messages, useValue: { alert } },
      { provide: PageStack, useValue: {} },
    ],
  });
  const editor = TestBed.runInInjectionContext(() => new clubAppPayDePage());
  editor.form = { costDate: '2026-03-05', activeProject: '羽毛球', trCost, trQty };
  expect(editor.validMeta()).toBe(complete);
  expect(alert).toHaveBeenCalledTimes(complete ? 0 : 1);
});
