import { TestBed } from '@angular/core/testing';
import { DatePicker } from './date-picker';
import { FREE, SHOWN } from './field-row';
import { RecordRow, RecordRows } from './record-rows';

async function draw<Fields extends object>(rows: RecordRow<Fields>[], record: Fields) {
  const fixture = TestBed.createComponent(RecordRows<Fields>);
  fixture.componentRef.setInput('rows', rows);
  fixture.componentRef.setInput('record', record);
  fixture.autoDetectChanges();
  await fixture.whenStable();
  return { fixture, element: fixture.nativeElement as HTMLElement };
}

it.each([
  ['05', 5],
  ['0', ''],
])('leaves "%s" of a count in its field, which will go on, and holds %j', async (typed, held) => {
  const record = { bills: 105 };
  const { fixture, element } = await draw(
    [['发票数量', 'bills', { right: () => FREE, kind: 'count' }]],
    record,
  );
  const field = element.querySelector('input')!;
  field.value = typed;
  field.dispatchEvent(new Event('input'));
  await fixture.whenStable();
  expect([field.value, record.bills]).toEqual([typed, held]);
});

it.each([
  ['136800.9', '136,800.9'],
  ['1,234,567', '1,234,567'],
  [-25601, '-25,601'],
  [2026, '2026'],
  ['13800138000', '13800138000'],
  ['3-5', '3-5'],
  [null, ''],
])('shows %j as "%s" where a number is locked', async (amount, text) => {
  const { element } = await draw([['付款金额', 'amount', { right: () => SHOWN, kind: 'number' }]], {
    amount,
  });
  expect(element.querySelector('.text')!.textContent).toBe(text);
});

it.each([
  [null, '2026-12-02 00:00:00', '2026-12-02'],
  ['', 'Dec 2, 2026 12:00:00 AM', '2026-12-02'],
  ['2027-01-05', '2026-12-02', '2027-01-05'],
  ['', null, ''],
])('asks for an end of %j after a begin of %j from "%s" on', async (end, begin, start) => {
  const pick = vi.fn(async () => '2027-01-20');
  TestBed.configureTestingModule({ providers: [{ provide: DatePicker, useValue: { pick } }] });
  const record = { begin, end };
  const { fixture, element } = await draw(
    [['结束时间', 'end', { right: () => FREE, kind: 'date', from: '2016-01-01', begin: 'begin' }]],
    record,
  );
  element.querySelector('button')!.click();
  await fixture.whenStable();
  expect(pick).toHaveBeenCalledWith('结束时间', 'date', start, '2016-01-01');
  expect(record.end).toBe('2027-01-20');
});
