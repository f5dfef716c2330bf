import { openForm } from '../../../forms/testing';
import { businessbuyPage } from './businessbuy';

it.each([
  [['generateRequisitions', 'mWarehouseId'], {}, '请选择是否生成请购单!'],
  [['mWarehouseId'], { generateRequisitions: 'Y' }, '请选择本地库房!'],
  [['mWarehouseId'], { generateRequisitions: 'N' }, undefined],
  [[], { generateRequisitions: 'Y' }, undefined],
  // A name alone is no product.
  [['pn'], { wFormBusinessbuyDeList: [{ pn: 'A' }] }, '请选择明细中的采购产品名!'],
  [['purEdit'], {}, '请增加采购明细!'],
  [['purEdit'], { wFormBusinessbuyPurList: [{}] }, undefined],
])('where %j can be filled in, %o lacks: %s', async (columns, forms, complaint) => {
  // Also where the user can't see it.
  const columnList = columns.map((name) => ({ name, view: false, edit: true }));
  const { page, said } = await openForm(businessbuyPage, { columnList, forms });
  expect(page.vaildForm()).toBe(!complaint);
  expect(said).toEqual(complaint ? [complaint] : []);
});

it.each([
  ['asks for the form before the opinion where a warehouse is chosen', 'mWarehouseId', true],
  ['and only afterwards where orders are written', 'purEdit', false],
])('%s', async (_case, name, before) => {
  const forms = { generateRequisitions: 'Y' };
  const columnList = [{ name, view: true, edit: true }];
  const { page, said } = await openForm(businessbuyPage, { columnList, forms });
  const asked = vi.spyOn(page['flowActions'], 'askOpinion').mockResolvedValue(undefined);
  await page.doAction('项目取消');
  expect(asked.mock.calls.length).toBe(before ? 0 : 1);
  expect(said).toEqual(before ? ['请选择本地库房!'] : []);
});

it.each([
  ['Z2026', 'Z2026'],
  [7, '7'],
  [0, ''],
  ['0', ''],
  [null, ''],
])('finds the project of %j under %j', async (contractId, code) => {
  const { page } = await openForm(businessbuyPage, { forms: { contractId } });
  expect(page.projectCode).toBe(code);
});

it('lets nobody write orders where the flag for it is off, whatever it is written as', async () => {
  const columnList = [{ name: 'purEdit', view: '1', edit: '0' }];
  const { page } = await openForm(businessbuyPage, { columnList, forms: {} });
  expect(page.right('purEdit')).toMatchObject({ view: true, edit: false });
  expect(page.rightMaps.isEdit).toEqual({ purEdit: false });
});
