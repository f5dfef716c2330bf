import { TestBed } from '@angular/core/testing';
import { SHOWN } from './field-row';
import { FlowChoice } from './flow-choice';
import { PayeeRows } from './payee-rows';
import { RecordRows } from './record-rows';
import { code } from './shown-rows';

const WAYS = [
  { value: 1, text: '电汇' },
  { value: '2', text: '支票' },
];

it.each([
  ['2', '支票'],
  ['1', '电汇'],
  [['2', '1'], '电汇、支票'],
  ['承兑汇票', '承兑汇票'],
  [['承兑汇票', '1'], '电汇、承兑汇票'],
  ['3', ''],
  ['', ''],
  [undefined, ''],
])('whoever may only read a choice of %j sees "%s"', (value, text) => {
  const fixture = TestBed.createComponent(FlowChoice);
  fixture.componentRef.setInput('right', SHOWN);
  fixture.componentRef.setInput('options', WAYS);
  fixture.componentRef.setInput('value', value);
  fixture.detectChanges();
  expect((fixture.nativeElement as HTMLElement).querySelector('.text')!.textContent).toBe(text);
});

const gender = (text: string) => ['性别', 'gender', { options: [{ value: 0, text }] }];

it.each([
  ['stands for one', gender('男'), '0'],
  ['asks for one', gender('-请选择-'), 0],
  ['only shows', code('性别', 'gender', { 0: '男' }), '0'],
])('takes the number 0 for a choice, unless it is none: one that %s', async (_, row, held) => {
  const record = { gender: 0 };
  const fixture = TestBed.createComponent(RecordRows);
  fixture.componentRef.setInput('rows', [row]);
  fixture.componentRef.setInput('record', record);
  fixture.detectChanges();
  await fixture.whenStable();
  expect(record.gender).toBe(held);
});

it('keeps the payee where the number 0 says that it is no person', async () => {
  const record = { isPersonal: 0 };
  const fixture = TestBed.createComponent(PayeeRows);
  const turned: unknown[] = [];
  fixture.componentInstance.person.subscribe((person) => turned.push(person));
  for (const [name, value] of Object.entries({ record, on: '1', off: '0' }))
    fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  await fixture.whenStable();
  expect([record, turned]).toEqual([{ isPersonal: '0' }, []]);
});
