import { TestBed } from '@angular/core/testing';
import { Events } from '../navigation/events';
import { PageStack } from '../navigation/page-stack';
import { HAND_BACK } from './line-editors';
import { ListEditors } from './list-editors';

it('hears of the newest editor only, once, and not after its page', () => {
  TestBed.configureTestingModule({
    providers: [ListEditors, { provide: PageStack, useValue: { push: async () => true } }],
  });
  const [editors, events] = [TestBed.inject(ListEditors), TestBed.inject(Events)];
  const record = {};
  const saved: string[] = [];
  const open = (name: string) =>
    editors.open('projectSalePage', {}, record, () => saved.push(name));
  void open('left by the back key');
  void open('saved');
  events.publish(HAND_BACK, {});
  events.publish(HAND_BACK, record);
  events.publish(HAND_BACK, record);
  expect(saved).toEqual(['saved']);
  void open('its page is gone');
  editors.ngOnDestroy();
  events.publish(HAND_BACK, record);
  expect(saved).toEqual(['saved']);
});
