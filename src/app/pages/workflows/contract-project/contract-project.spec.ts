import { TestBed } from '@angular/core/testing';
import { PageStack } from '../../../navigation/page-stack';
import { ContractProjectPage } from './contract-project';

const ALL = { dept_budget: true, sales_manager_cost: true, final_cost: true };
const COSTS = ['GP：', '成本价：', '净折扣率：', '销售经理净折扣率：', '最终净折扣率：'];

it.each([
  ['list prices without a word about it', {}, ['列表价：']],
  ['list prices', { listPrice: true }, ['列表价：']],
  ['cost prices', { listPrice: '0' }, COSTS],
  [
    'cost prices without the rates that are hidden',
    { listPrice: null, isView: {} },
    COSTS.slice(0, 3),
  ],
])('shows %s', (_case, inputs, shown) => {
  TestBed.configureTestingModule({ providers: [{ provide: PageStack, useValue: {} }] });
  const page = TestBed.runInInjectionContext(() => new ContractProjectPage());
  Object.assign(page, { isView: ALL, ...inputs });
  const labels = page
    .rowsOf()
    .filter(([, , traits]) => !traits?.when || traits.when({}))
    .map(([label]) => label);
  expect(labels.filter((label) => ['列表价：', ...COSTS].includes(label))).toEqual(shown);
});
