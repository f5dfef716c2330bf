import { TestBed } from '@angular/core/testing';
import { ChipRow } from './chip-row';

it('tells every tap on a needed chip, and switches others off by a second one', () => {
  const row = TestBed.createComponent<ChipRow<number>>(ChipRow);
  const told: unknown[] = [];
  row.componentRef.setInput('chips', [['建单时间降序', 1]]);
  row.componentRef.setInput('chosen', 1);
  row.componentInstance.chosenChange.subscribe((chosen) => told.push(chosen));
  for (const needed of [true, false]) {
    row.componentRef.setInput('needed', needed);
    row.detectChanges();
    (row.nativeElement as HTMLElement).querySelector<HTMLElement>('list-chip')!.click();
  }
  expect(told).toEqual([1, '']);
});
