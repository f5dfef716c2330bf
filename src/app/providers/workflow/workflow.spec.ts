import { TestBed } from '@angular/core/testing';
import { ServerRequest, Transport } from '../../auth/transport';
import { WorkflowMeta } from '../../models/workflow';
import { getNonCustomPage, getNonCustomPage20181012 } from './routing-tables';
import { WorkflowProvider } from './workflow-provider';

const routes: [string | null, number | string, string][] = [
  ['project', 12, 'projectchangePage'],
  ['project', '1', 'projectPage'],
  ['project', 99, 'projectPage'],
  ['contractapproval', '58', 'contractreviewBgPage'],
  ['contractapproval', 20, 'contractreviewPage'],
  [null, 12, 'projectchangePage'],
  [null, 5, ''],
  ['project', '012', 'projectPage'],
  ['process1000000', 1020, ''],
  ['newideaspay', 31, 'raisedPage'],
];
it.each(routes)('a flow %s / %s opens "%s"', (key, id, page) => {
  expect(getNonCustomPage20181012(key, id)).toBe(page);
});

it('a new flow opens the first page of its key', () => {
  expect(['contractapproval', 'cost', 'Project'].map(getNonCustomPage)).toEqual([
    'contractreviewPage',
    '',
    '',
  ]);
});

describe('saving and submitting a custom flow', () => {
  const sent: ServerRequest[] = [];
  let erp: WorkflowProvider;

  beforeEach(() => {
    sent.length = 0;
    const send = async (request: ServerRequest) => {
      sent.push(JSON.parse(JSON.stringify(request)));
      return { body: { result: 1 }, header: () => null };
    };
    TestBed.configureTestingModule({ providers: [{ provide: Transport, useValue: { send } }] });
    erp = TestBed.inject(WorkflowProvider);
  });

  const path = () => new URL(sent[0].url).pathname;
  const field = (sql: string, value: unknown) => ({ label: '', componenttype: 'text', sql, value });

  it('sends the keyed values of a metadata flow', async () => {
    const meta: WorkflowMeta = {
      instance: { w_flow_definite_id: 1020, title: '请假' },
      forms: {
        id: 7,
        forms: [field('TEXT15', '100'), field('', 'shown'), field('NUMBERBOX3', 12)],
      },
      subList: [{ id: 3, forms: [[field('A', 1)], [field('A', 2)]] }],
    };
    await erp.doNextWorkFlow({ meta, action: 'save' });
    expect(path()).toBe('/dive4/api/v1/workflow/custom/save');
    expect(sent[0].body).toEqual({
      oper: 'save',
      instance: { w_flow_definite_id: 1020, title: '请假' },
      data: {
        id: 7,
        data: [
          { key: 'TEXT15', value: '100' },
          { key: 'NUMBERBOX3', value: 12 },
        ],
      },
      subData: [{ id: 3, data: [[{ key: 'A', value: 1 }], [{ key: 'A', value: 2 }]] }],
    });
  });

  it.each([null, {}, ''])('sends empty lists that came as %j', async (none) => {
    const meta = { instance: {}, forms: { id: 7, forms: none }, subList: none };
    await erp.doNextWorkFlow({ meta: meta as unknown as WorkflowMeta, action: 4 });
    expect(sent[0].body).toMatchObject({ data: { id: 7, data: [] }, subData: [] });
  });

  it('sends a plain record on its own path, each time with its own opinion only', async () => {
    const meta: WorkflowMeta = {
      instance: { w_flow_definite_id: 2 },
      forms: { outlay_num: 'B1' },
      action: [{ name: 'back' }],
    };
    await erp.doNextWorkFlow({ meta, action: 'back', reviewResult: '缺发票' });
    expect(path()).toBe('/dive4/api/v1/workflow/outlay/submit');
    expect(sent[0].body).toEqual({
      instance: { w_flow_definite_id: 2 },
      forms: { outlay_num: 'B1' },
      reviewresult: '缺发票',
      oper: 4,
    });
    await erp.doNextWorkFlow({ meta, action: 'submit' });
    expect(sent[1].body).not.toHaveProperty('reviewresult');
  });

  it('keeps typed text in its own parameter', async () => {
    await erp.getWorkflowList({ posStart: 0, count: 20, title: 'A&status=3', key: 1, getCount: 0 });
    expect(sent[0].query).toEqual({
      posStart: 0,
      count: 20,
      title: 'A&status=3',
      status: 1,
      getCount: 0,
    });
  });
});
