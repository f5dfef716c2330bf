/*
 * Checks, without drawing a page, which query each project page builds from its inputs and how the
 * share received is rounded.
 */
import { ContractInfoPage } from './contract-info';
import { ProjectBudgetPage } from './project-budget';
import { ProjectPayPage } from './project-pay';
import { ProjectReceivePage, receivedShare } from './project-receive';

/**
 * The blanks, an ordinary one before and a full-width one after, must both be gone from each
 * query.
 */
const locationCode = ' Z1001　';

it.each([
  [ProjectBudgetPage, {}, { ids: 'Z1001', pay_type: '', type: '1' }],
  [ContractInfoPage, {}, { num: 'Z1001', pay_type: '', type: '' }],
  [ProjectReceivePage, {}, { num: 'Z1001' }],
  [ProjectReceivePage, { type: 2 }, { num: 'Z1001', type: '2' }],
  [ProjectPayPage, {}, { num: 'Z1001', pay_type: '', budget: '1' }],
  [
    ProjectPayPage,
    { budget: 0, type: '2' },
    { num: 'Z1001', pay_type: '', type: '2', budget: '0' },
  ],
])('%# asks for a project as the server expects it', (page, inputs, query) => {
  // Inputs can be assigned after construction, as `query` reads them only when called.
  const { figures } = Object.assign(new page(), { locationCode, ...inputs });
  expect(figures.query('')).toEqual(query);
});

it.each([
  [50, 200, '25%'],
  [1, 3, '33.33%'],
  [1, 8, '12.5%'],
  [0, 0, ''],
])('%d received of %d due is "%s"', (hk_money, pay_money, share) => {
  expect(receivedShare([{ hk_money, pay_money }])).toBe(share);
});
