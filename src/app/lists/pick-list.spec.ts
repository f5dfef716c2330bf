import { Component } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { AlertText, Messages } from '../navigation/messages';
import { PagedList } from './paged-list';
import { EmptyTap, PickList } from './pick-list';

interface Payee {
  cardno: string;
  bank: string;
}

@Component({
  imports: [PickList],
  template: `
    <pick-list
      [list]="list"
      [keep]="keep"
      [waits]="waits"
      [emptyTap]="emptyTap"
      (confirm)="heard.push($event.bank)"
      (leave)="heard.push('left')"
    >
      <ng-template let-row>{{ row.bank }}</ng-template>
    </pick-list>
  `,
})
class Picker {
  keep = false;
  waits = false;
  emptyTap: EmptyTap = 'tells';
  heard: string[] = [];
  /** What the server finds next: records of their own, of which no member tells them apart. */
  banks = ['a', 'b', 'c'];
  list = new PagedList<Payee>(25, async () => this.banks.map((bank) => ({ cardno: '', bank })), '');
}

let fixture: ComponentFixture<Picker>;
let picker: Picker;
const all = (selector: string): HTMLElement[] =>
  Array.from((fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>(selector));

async function open(options: Partial<Picker>) {
  const toast = (text: string) => picker.heard.push(text);
  const alert = ({ title }: AlertText) => picker.heard.push(`!${title}`);
  const messages = { toast, alert };
  TestBed.configureTestingModule({ providers: [{ provide: Messages, useValue: messages }] });
  fixture = TestBed.createComponent(Picker);
  picker = Object.assign(fixture.componentInstance, options);
  fixture.autoDetectChanges();
  await fixture.whenStable();
}

async function find(...banks: string[]) {
  picker.banks = banks;
  await picker.list.reload();
  fixture.detectChanges();
}

it('gives the very row that was tapped, as long as it is listed', async () => {
  await open({ emptyTap: 'hidden' });
  all('[role=radio]')[1].click();
  for (const [banks, chosen, confirmed] of [
    ['abc', 'b', 'b'],
    ['cba', 'b', 'b'],
    ['ac', '', undefined],
  ] as const) {
    await find(...banks);
    expect(all('[aria-checked=true]').map((row) => row.textContent)).toEqual([...chosen]);
    all('footer ion-button')[0]?.click();
    expect(picker.heard.pop()).toBe(confirmed);
  }
});

it.each<[string, Partial<Picker>, string[]]>([
  ['no 确认', { emptyTap: 'hidden' }, []],
  ['a text', {}, ['请选择一条记录']],
  ['an alert', { emptyTap: 'alerts' }, ['!请选择一条记录']],
  ['the way out', { emptyTap: 'leaves' }, ['left']],
  ['the earlier choice', { keep: true }, ['b']],
])('offers %s once a search has taken the choice away', async (_name, options, heard) => {
  await open(options);
  all('[role=radio]')[1].click();
  await fixture.whenStable();
  all('footer ion-button')[0].click();
  expect(picker.heard.splice(0)).toEqual(['b']);

  await find('a', 'c');
  all('footer ion-button')[0]?.click();
  expect(picker.heard).toEqual(heard);
});

it('takes nothing that was chosen for another number', async () => {
  await open({ waits: true });
  await find('a', 'b');
  all('[role=radio]')[0].click();
  // The next answer is still on its way.
  all('input')[0].dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
  fixture.detectChanges();
  all('footer ion-button')[0].click();
  expect(picker.heard).toEqual(['请选择一条记录']);
});

it.each<[string, Partial<Picker>, string[]]>([
  ['no 确认', {}, []],
  ['a text', { emptyTap: 'tells-anyway' }, ['请选择一条记录']],
  ['an alert', { emptyTap: 'alerts-anytime' }, ['!请选择一条记录']],
  ['the way out', { emptyTap: 'leaves' }, ['left']],
])('offers %s where nothing is found', async (_name, options, heard) => {
  await open({ ...options, banks: [] });
  all('footer ion-button')[0]?.click();
  expect(picker.heard).toEqual(heard);
});

it('draws few of many rows, and gives the chosen one also where it is not drawn again', async () => {
  let near = () => {};
  class Observer {
    constructor(told: (entries: object[]) => void) {
      near = () => told([{ isIntersecting: true }]);
    }
    observe() {}
    unobserve() {}
    disconnect() {}
  }
  vi.stubGlobal('IntersectionObserver', Observer);
  const banks = Array.from({ length: 20_000 }, (_, index) => `${index}`);
  await open({ banks });
  expect(all('[role=radio]')).toHaveLength(100);
  near();
  fixture.detectChanges();
  all('[role=radio]')[110].click();
  await find(...banks);
  expect(all('[role=radio]')).toHaveLength(100);
  all('footer ion-button')[0].click();
  expect(picker.heard).toEqual(['110']);
});
