/*
 * Checks when a field reports a change and how nested options are flattened. The fields are
 * altered directly, as other code of a form may do, and the component notices at its next check;
 * hence the alternation of detectChanges and whenStable.
 */
import { TestBed } from '@angular/core/testing';
import { WorkFlowField } from '../../models/workflow';
import { PageStack } from '../../navigation/page-stack';
import { ADFieldComponent, FieldChange, flatten } from './ad-field';

it('tells of every change, also of those that hearing of one makes', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: PageStack, useValue: {} }] });
  const field: WorkFlowField = { label: '天<br>数', componenttype: 'ro', value: 1, sql: 'DAYS' };
  const row = TestBed.createComponent(ADFieldComponent);
  const heard: FieldChange[] = [];
  row.componentInstance.changeEmitter.subscribe((change) => {
    heard.push(change);
    // Changes the field again from within the listener. The report comes in a microtask after the
    // check, so the next check finds 3 where 2 was and reports that as well.
    if (heard.length === 1) field.value = 3;
  });
  row.componentRef.setInput('fieldMeta', field);
  await row.whenStable();
  row.detectChanges();
  field.value = 2;
  row.detectChanges();
  await row.whenStable();
  row.detectChanges();
  // Another record is no change.
  row.componentRef.setInput('fieldMeta', { ...field, value: 1 });
  row.detectChanges();
  await row.whenStable();
  const DAYS = { column: '天数', sql: 'DAYS' };
  expect(heard).toEqual([
    { ...DAYS, previousValue: 1, currentValue: 2 },
    { ...DAYS, previousValue: 2, currentValue: 3 },
  ]);
});

it('is silent about a choice that came as the number 0', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: PageStack, useValue: {} }] });
  const options = [{ value: '0', text: '上午' }];
  const field = { label: '', componenttype: 'select', display: true, value: 0, options };
  const row = TestBed.createComponent(ADFieldComponent);
  const heard: FieldChange[] = [];
  row.componentInstance.changeEmitter.subscribe((change) => heard.push(change));
  row.componentRef.setInput('fieldMeta', field);
  row.detectChanges();
  await row.whenStable();
  row.detectChanges();
  await row.whenStable();
  // The value turns from the number 0 into the option's text "0", yet nothing is heard, as both
  // mean the same choice.
  expect([field.value, heard]).toEqual(['0', []]);
});

it('offers the options below an option, each with its parent', () => {
  const below = [
    { value: '1', text: 'a1' },
    { value: '2', text: 'a2' },
  ];
  const options = [
    { value: 'A', text: 'A', options: below },
    { value: 'B', text: 'B', options: null },
  ];
  // A yields one entry for each of its two sub-options, while B, whose options are null, drops
  // out.
  expect(flatten(options)).toEqual([
    { value: 'A|1', text: 'A - a1' },
    { value: 'A|2', text: 'A - a2' },
  ]);
});
