import { TestBed } from '@angular/core/testing';
import { CardTemplate } from '../../../models/card-template';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { ContractCommonPage } from './contract-common';

const template: CardTemplate = {
  title: '付款',
  columnList: [{ label: '金额', column: 'fkje', type: 'text' }],
  footer_total: [{ label: '汇总', column: 'fkje' }],
};
const page = Array.from({ length: 10 }, () => ({ fkje: '1,000.50' }));

/** A server whose list goes on for another row behind a first full page. */
async function opened(inputs: Partial<ContractCommonPage>) {
  const asked: object[] = [];
  const getCommonUrlInfo = async (_path: string, query: { posStart?: number }) => {
    asked.push(query);
    return query.posStart ? [{ fkje: '9' }] : page;
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: WorkflowProvider, useValue: { getCommonUrlInfo } },
      { provide: PageStack, useValue: {} },
    ],
  });
  const created = TestBed.runInInjectionContext(() => new ContractCommonPage());
  Object.assign(created, { labelDefList: template, param: 'ids=A%26b', ...inputs }).ngOnInit();
  await vi.waitFor(() => expect(created.list.touched).toBe(true));
  if (created.list.more) await created.list.next();
  return { asked, list: created.list };
}

it.each([
  ['in pages, with the sums of the first one', {}, '￥10,005.00'],
  [
    'in pages, with what its opener knows',
    { footer_total_list: [{ label: '汇总', value: '7' }] },
    '￥7.00',
  ],
])('lists %s', async (_case, inputs, value) => {
  const { asked, list } = await opened(inputs);
  expect(asked).toEqual([0, 10].map((posStart) => ({ ids: 'A&b', count: 10, posStart })));
  expect(list.rows).toHaveLength(11);
  expect(list.reply!.sums).toEqual([{ label: '汇总', value }]);
});

it('lists all at once where the template says so', async () => {
  const { asked, list } = await opened({ labelDefList: { ...template, isPaging: false } });
  expect(asked).toEqual([{ ids: 'A&b' }]);
  expect(list.rows).toHaveLength(10);
});
