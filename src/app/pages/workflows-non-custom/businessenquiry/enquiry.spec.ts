import { openForm } from '../../../forms/testing';
import { businessEnquiryPage } from './businessenquiry';
import { Enquiry, isNamed, rollUp } from './enquiry';

it('counts what suppliers are recommended for and what they get, whatever the ids are written as', () => {
  const enquiry: Enquiry = {
    wFormBusinessbuyBpList: [{ wFormBusinessbuyBpId: 11 }, { wFormBusinessbuyBpId: 12 }],
    wFormBusinessbuyDeList: [
      { qty: '3', total: 30.1, salesBpId: '11', enquiryBpId: '12' },
      { qty: 2, total: '50.2', salesBpId: 11, enquiryBpId: 11 },
      { qty: '?', total: null, salesBpId: '', enquiryBpId: null },
    ],
  };
  rollUp(enquiry);
  expect(enquiry.sumTotal).toBe(80.3);
  expect(enquiry.wFormBusinessbuyBpList).toMatchObject([
    { salesQty: 5, enquiryQty: 2, enquiryTotal: 50.2 },
    { salesQty: 0, enquiryQty: 3, enquiryTotal: 30.1 },
  ]);
});

it.each([
  [{ enquiryBpId: '11' }, true],
  [{ salesBpId: 11 }, true],
  [{ salesBpId: '12' }, false],
  [{}, false],
])('keeps a supplier whom a line names: %o', (line, named) => {
  expect(isNamed({ wFormBusinessbuyBpId: 11 }, [line])).toBe(named);
});

const open = (...names: string[]) => names.map((name) => ({ name, view: true, edit: true }));

it.each([
  [['bpList', 'salesAttach'], '请输入联系地址!'],
  [['salesAttach'], '请输入数量!'],
  [['enquiryAttach'], '请选择询价单价!'],
  [[], undefined],
])('asks for what is missing where %j can be filled in', async (columns, complaint) => {
  const line = { productModel: 'A', productName: 'B', detailedConfig: 'C', enquiryBpId: 1 };
  const supplier = { bpName: '启衡', contactPeople: '陈', contactInfo: '139' };
  const { page, said } = await openForm(businessEnquiryPage, {
    columnList: open(...columns),
    forms: { wFormBusinessbuyBpList: [supplier], wFormBusinessbuyDeList: [line] },
  });
  expect(page.vaildForm()).toBe(!complaint);
  expect(said).toEqual(complaint ? [complaint] : []);
});
