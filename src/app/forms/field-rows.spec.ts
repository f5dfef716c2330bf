import { TestBed } from '@angular/core/testing';
import { FREE } from './field-row';
import { RecordRows } from './record-rows';

it.each([
  ['05', 5],
  ['0', ''],
])('leaves "%s" of a count in its field, which will go on, and holds %j', async (typed, held) => {
  const record = { bills: 105 };
  const fixture = TestBed.createComponent(RecordRows);
  fixture.componentRef.setInput('rows', [
    ['发票数量', 'bills', { right: () => FREE, kind: 'count' }],
  ]);
  fixture.componentRef.setInput('record', record);
  fixture.autoDetectChanges();
  await fixture.whenStable();
  const field = (fixture.nativeElement as HTMLElement).querySelector('input')!;
  field.value = typed;
  field.dispatchEvent(new Event('input'));
  await fixture.whenStable();
  expect([field.value, record.bills]).toEqual([typed, held]);
});
