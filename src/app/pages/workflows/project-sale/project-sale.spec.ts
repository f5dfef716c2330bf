/*
 * Builds the page without Angular, so ngOnInit has to be called by hand before total and complaint
 * are read.
 */
import { projectSalePage } from './project-sale';

// An empty text counts as a share of nothing, an undefined one as missing.
it.each([
  [['60', 40], '100%', true],
  [['100', ''], '100%', true],
  [['99'], '99%', false],
  [['100', undefined], '-', false],
])('shares of %j come to %s, which may be saved: %j', (shares, total, complete) => {
  const page = new projectSalePage();
  page.forms = { wFormContractSaleList: shares.map((share_per) => ({ share_per })) };
  page.ngOnInit();
  expect([page.sums[0].value, !page.complaint]).toEqual([total, complete]);
});
