import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AlertText, Messages } from '../navigation/messages';
import { PagedList } from './paged-list';
import { PickList } from './pick-list';

@Component({
  imports: [PickList],
  template: `
    <pick-list
      [list]="list"
      [keep]="keep"
      [missing]="missing"
      [mayLeave]="mayLeave"
      [act]="act"
      (confirm)="heard.push($event.name)"
      (leave)="heard.push('left')"
    >
      <ng-template let-row>{{ row.name }}</ng-template>
    </pick-list>
  `,
})
class Picker {
  keep = false;
  missing = '';
  mayLeave = false;
  act = '';
  heard: string[] = [];
  /** Rows without a member that tells them apart. */
  list = new PagedList(25, async () => ({ rows: [{ name: 'a' }, { name: 'b' }] }), '');
}

it.each([
  ['no 确认', {}, []],
  ['a text', { missing: '请选择一条记录' }, ['请选择一条记录']],
  ['an alert', { act: '添加', missing: '请选择产品' }, ['!请选择产品']],
  ['the way out', { mayLeave: true }, ['left']],
  ['the earlier choice', { keep: true }, ['b']],
])('offers %s once a search has taken the choice away', async (_name, options, heard) => {
  const toast = (text: string) => picker.heard.push(text);
  const alert = ({ title }: AlertText) => picker.heard.push(`!${title}`);
  const messages = { toast, alert };
  TestBed.configureTestingModule({ providers: [{ provide: Messages, useValue: messages }] });
  const fixture = TestBed.createComponent(Picker);
  const picker = Object.assign(fixture.componentInstance, options);
  const page: HTMLElement = fixture.nativeElement;
  const confirm = () => page.querySelector<HTMLElement>('footer ion-button');
  fixture.autoDetectChanges();
  await fixture.whenStable();

  page.querySelectorAll<HTMLElement>('[role=radio]')[1].click();
  await fixture.whenStable();
  confirm()!.click();
  expect(picker.heard.splice(0)).toEqual(['b']);

  await picker.list.reload();
  await fixture.whenStable();
  confirm()?.click();
  expect(picker.heard).toEqual(heard);
});
