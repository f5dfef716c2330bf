import { TestBed } from '@angular/core/testing';
import { CardTemplate } from '../../models/card-template';
import { ContractFieldComponent } from './contract-field';

it('lays records out by their template and takes what is typed', () => {
  const template: CardTemplate = {
    title: '合同',
    header_label: '金额',
    header_value: 'sum',
    header_type: 'money',
    columnList: [
      { label: '日期', column: 'day', type: 'date' },
      { label: '链接', column: 'sum', type: 'text_link' },
      { label: '备注', column: 'note', type: 'input' },
      { label: '数量', column: 'count', type: 'input' },
      { label: '内部', column: 'secret', type: 'input' },
    ],
  };
  const record = { sum: 1200, day: '2021-05-06T09:00:00', note: 'a', count: 7, secret: 'x' };
  const cards = TestBed.createComponent(ContractFieldComponent);
  cards.componentRef.setInput('labelDefList', template);
  cards.componentRef.setInput('valueList', [record]);
  cards.componentRef.setInput('isView', { note: true, count: true });
  cards.componentRef.setInput('isEdit', { note: true });
  cards.detectChanges();
  const element: HTMLElement = cards.nativeElement;
  expect(element.textContent?.replace(/\s+/g, '')).toBe(
    '合同金额：￥1,200.00日期:2021-05-06备注数量7',
  );
  const note = element.querySelector('input')!;
  note.value = 'b';
  note.dispatchEvent(new Event('input'));
  expect(record.note).toBe('b');
});
