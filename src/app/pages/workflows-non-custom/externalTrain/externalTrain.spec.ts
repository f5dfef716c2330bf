import { openForm } from '../../../forms/testing';
import { externalTrainPage } from './externalTrain';

const complete = {
  projectName: '认证',
  organization: '华信',
  isTrave: '1',
  startDate: '2027-03-02',
  endDate: '2027-03-02',
  pay: '1',
  course: '网络',
  appReson: '需要',
  people: '本人',
};

it.each([
  ['the newer form has no period in words', '2020', {}, '', []],
  ['the older one asks for it', '', {}, '', ['请填写培训时间期限!']],
  ['an empty field is missed', '2020', { people: '' }, '', ['请填写参加人员!']],
  ['a hidden one is not', '2020', { people: '' }, 'people', []],
])('%s', async (_case, version, change, hidden, complaints) => {
  const forms = { ...complete, ...change };
  const { page, said } = await openForm(externalTrainPage, { forms, version });
  page.instinceInfo!.columnList = page.flow.columns!.map((name) => {
    return { name, view: name !== hidden, edit: true };
  });
  expect(page.vaildForm()).toBe(!complaints.length);
  expect(said).toEqual(complaints);
});

it('sends a day back with a blank for its time, and a newly chosen one as it is', async () => {
  const { page } = await openForm(externalTrainPage, { forms: { ...complete } });
  page.forms!.endDate = '2027-03-03';
  expect(page['getFormParam']()).toMatchObject({ startDate: '2027-03-02 ', endDate: '2027-03-03' });
});
