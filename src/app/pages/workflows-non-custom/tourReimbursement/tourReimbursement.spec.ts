import { openForm } from '../../../forms/testing';
import { tourReimbursementPage } from './tourReimbursement';

const expense = {
  COST_DATE: '2024-03-05',
  location: '南京',
  project_NUM: 'Z1001',
  project_ID: 8002,
  tr_TYPE: 1,
  tr_COST: '0.1',
  tr_QTY: '1',
  remark: '',
};

const complete = {
  project_NAME: '数据中心扩容',
  project_NUM: 'Z1001',
  cost_SUM: 0.1,
  start_DATE: '2024-03-05 08:30:00',
  return_DATE: '2024-03-05 19:00:00',
  wformTrReimbursementDeList: [expense],
};

it.each([
  [{}, []],
  [{ project_NAME: '', cost_SUM: 0 }, ['请选择关联出差申请!']],
  [{ cost_SUM: '0', start_DATE: null }, ['请先填写报销费用!']],
  [{ start_DATE: null }, ['请选择出发时间！']],
  [{ return_DATE: '' }, ['请选择回程时间！']],
  [{ return_DATE: complete.start_DATE }, ['回程时间必须大于出发时间!']],
])('checks a claim with %o', async (change, complaints) => {
  const { page, said } = await openForm(tourReimbursementPage, {
    forms: { ...complete, ...change },
  });
  expect(page.vaildForm()).toBe(!complaints.length);
  expect(said).toEqual(complaints);
});

it('takes over another trip, whose expenses keep their days', async () => {
  const trip = {
    w_flow_instance_id: 7,
    w_FORM_TRAVEL_ID: 8,
    type: 1,
    project_ID: 'XS3001',
    project_NUM: 'XS3001',
    project_NAME: '私有云平台',
    START_DATE: '2024-04-01 07:00:00',
    RETURN_DATE: '2024-04-02 09:00:00',
  };
  const closes = { operation: 'select', selectTravelInfo: trip };
  const forms = structuredClone(complete);
  const { page } = await openForm(tourReimbursementPage, { forms }, closes);
  await page.openSelectModal();
  expect(page.applyType).toBe('商机');
  expect([page.start_date, page.return_date]).toEqual([trip.START_DATE, trip.RETURN_DATE]);
  expect(page.forms).toMatchObject({
    w_ins_id: 7,
    w_FORM_TRAVEL_ID: 8,
    project_NAME: '私有云平台',
    wformTrReimbursementDeList: [{ ...expense, project_NUM: 'XS3001', project_ID: 'XS3001' }],
  });
});
