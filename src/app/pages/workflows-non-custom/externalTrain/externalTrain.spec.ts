import { TestBed } from '@angular/core/testing';
import { FlowActions } from '../../../forms/flow-actions';
import { Messages } from '../../../navigation/messages';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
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
])('%s', (_case, version, change, hidden, complaints) => {
  const said: string[] = [];
  const alert = ({ title }: { title: string }) => said.push(title);
  TestBed.configureTestingModule({
    providers: [
      FlowActions,
      { provide: Messages, useValue: { alert } },
      ...[WorkflowProvider, ModalPages, PageStack].map((provide) => ({ provide, useValue: {} })),
    ],
  });
  const page = TestBed.runInInjectionContext(() => new externalTrainPage());
  const columns = page.flow.columns!;
  page.instinceInfo = {
    instance: {},
    forms: { ...complete, ...change },
    version,
    columnList: columns.map((name) => ({ name, view: name !== hidden, edit: true })),
  };
  expect(page.vaildForm()).toBe(!complaints.length);
  expect(said).toEqual(complaints);
});
