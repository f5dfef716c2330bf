import { TestBed } from '@angular/core/testing';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { employSelectPage } from './employSelect';

it('opens with what the server gives unasked, however many that are, and goes on behind them', async () => {
  const people = Array.from({ length: 30 }, (_, h_people_id) => ({ h_people_id, name: '张伟' }));
  const asked: unknown[] = [];
  const getLaborEmployInfo = async (...query: [string, { posStart: number }?]) => {
    asked.push(query);
    const [, page] = query;
    return page ? people.slice(page.posStart) : people.slice(0, 10);
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: ModalPage, useValue: {} },
      { provide: WorkflowProvider, useValue: { getLaborEmployInfo } },
    ],
  });
  const { list } = TestBed.runInInjectionContext(() => new employSelectPage());
  await list.reload();
  while (list.more) await list.next();
  expect(list.rows).toEqual(people);
  expect(asked).toEqual([[''], ['', { count: 25, posStart: 10 }]]);
});
