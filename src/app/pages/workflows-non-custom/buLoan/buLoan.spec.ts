import { openForm } from '../../../forms/testing';
import { buLoanPage } from './buLoan';

const complete = {
  id: 7,
  salesOpportunity: { funnel_name: 'XS3001' },
  serviceType: '1',
  bu_selected: 204,
  cBpartnerName: '东海银行',
  contact: '陈工',
  tel: '138',
  loanStart: '2019-01-05 00:00:00',
  loanEnd: '2019-01-20 00:00:00',
  buLoanLines: [{ id: 1, buLoanLines: [] }],
};

const open = (change: object, note_name = '申请人') =>
  openForm(buLoanPage, {
    instance: { note_name },
    forms: { ...complete, ...change },
    action: [{ name: 'save' }],
    columnList: [{ name: 'doclines', view: true, edit: true }],
  });

it.each([
  [{}, []],
  [{ loanEnd: '2019-01-05 08:00:00' }, ['借用结束必须大于借用开始时间!']],
  [{ loanEnd: '', buLoanLines: null }, ['请选择借用结束时间！']],
  [{ buLoanLines: null }, ['请增加借用设备!']],
  // 0 is a service, too.
  [{ serviceType: 0 }, []],
  [{ serviceType: '' }, ['请选择服务名称!']],
])('checks a loan with %o', async (change, complaints) => {
  const { page, said } = await open(change);
  expect(page.vaildForm()).toBe(!complaints.length);
  expect(said).toEqual(complaints);
});

it.each([
  ['2019-01-01', 4],
  ['2019-01-05', 0],
  ['', 3],
])('counts the days to %s', async (loanEnd, days) => {
  const { page } = await open({ loanDay: 3 });
  page.forms!.loanEnd = loanEnd;
  page.changeLoan('loanEnd');
  expect(page.forms!.loanDay).toBe(days);
});

it.each([
  ['', true],
  [5, false],
])('would lose a new device only of a new loan (%s)', async (id, loses) => {
  const { page } = await open({});
  page.id = id;
  page.changes.start();
  page.forms!.buLoanLines!.push({ id: 2 });
  expect(page.changes.none).toBe(!loses);
});

it('offers what the column allows on devices at every level', async () => {
  const { page } = await open({ buLoanLines: [{ id: 1, buLoanLines: [{ id: 2 }] }] });
  const flags = { doclinesEdit: true, deliverylinesEdit: false, isShow: false };
  expect(page.forms!.buLoanLines).toMatchObject([{ ...flags, buLoanLines: [flags] }]);
});
