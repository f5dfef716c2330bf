import { TestBed } from '@angular/core/testing';
import { FlowActions } from '../../../forms/flow-actions';
import { openForm } from '../../../forms/testing';
import { Messages } from '../../../navigation/messages';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { bidBondPayPage } from './bidBondPay';

const complete = {
  projectNum: 'Z1',
  projcetNum: 'Z1',
  payType: '2',
  payments: '1',
  bidBondType: '2',
  costSum: '1000.30',
  payDate: '2024-01-05 17:00:00',
  takeBack: '2024-03-05 17:00:00',
  payAim: '东海银行',
  bankName: '工商银行',
  bankNo: '62',
  payDescription: '履约',
  isPay: '0',
  realPayDate: '2024-01-05 10:00:00',
  payAmount: 1000.3,
  assistant: '0',
  serviceFee: '1',
  recordNum: 'BX1',
  wFormBidBondPayDes: [{ amount: '700.1' }, { amount: 300.2 }],
};

/** Answers by the last part of their address. Without one, the server has done what it was asked. */
type Answers = Record<string, object>;

async function submitting(nodename: string, change: object, answers: Answers, agrees = true) {
  const { page, said } = await openForm(bidBondPayPage, {
    nodename,
    note_name: nodename,
    forms: { ...complete, ...change },
  });
  const calls: string[] = [];
  const answer = async (path: string) => {
    const name = path.split('/').at(-1)!;
    calls.push(name);
    const reply = answers[name] ?? { result: 1, message: '0' };
    if (reply instanceof Error) throw reply;
    return reply;
  };
  Object.assign(TestBed.inject(WorkflowProvider), {
    getCommonUrlInfo: answer,
    postCommonUrlInfo: answer,
  });
  Object.assign(TestBed.inject(Messages), {
    during: (work: unknown) => work,
    toast: (text: string) => said.push(text),
  });
  Object.assign(TestBed.inject(PageStack), { pop: async () => true });
  TestBed.inject(FlowActions).confirm = async () => agrees;
  return { page, said, calls: calls as readonly string[] };
}

const linked = (result: string, taskId = '5') => ({
  queryWformContractInfo: { taskId, msg: { result } },
});
const refused = { result: '0', message: '不行' };
const done = '提交成功';

it.each<[string, object, Answers, string, string[]]>([
  ['the linked bond goes on first', {}, linked('1'), 'check query save2 submit2 submit', [done]],
  ['or waits elsewhere', {}, linked('0', ''), 'check query save2 submit', [done]],
  ['there is none', {}, linked('2'), 'check query submit', [done]],
  [
    'a refused linked save ends that step only',
    {},
    { ...linked('1'), save2: refused },
    'check query save2 submit',
    ['不行', done],
  ],
  [
    'a linked bond without an answer stops nothing',
    {},
    { queryWformContractInfo: new Error('timeout') },
    'check query submit',
    ['关联的投标保证金处理失败', done],
  ],
  ['a refused check stops it', {}, { check: refused }, 'check', ['不行']],
  ['so does one without an answer', {}, { check: new Error('timeout') }, 'check', ['提交失败']],
  ['the record has its own link', { relateId: 9 }, {}, 'check submit', [done]],
  ['a bond for a bid', { bidBondType: 1 }, {}, 'submit', [done]],
  ['nothing is paid', { isPay: 1 }, {}, 'submit', [done]],
  ['nobody has said so', { isPay: null }, linked('2'), 'check query submit', [done]],
  ['other money was paid', { payAmount: 1000 }, {}, '', ['付款金额必须等于申请金额!']],
])('confirms the money: %s', async (_case, change, answers, expected, told) => {
  const { page, said, calls } = await submitting('回款确认', change, answers);
  await page.doSubmit(1, true);
  expect(calls.join(' ').replace('queryWformContractInfo', 'query')).toBe(expected);
  expect(said).toEqual(told);
});

it.each([
  [true, ['check', 'queryWformContractInfo', 'save2', 'submit2', 'submit']],
  [false, ['check', 'queryWformContractInfo', 'submit']],
])('asks before more is taken over than is open (%s)', async (agrees, expected) => {
  const { page, calls } = await submitting('回款确认', {}, linked('-1'), agrees);
  await page.doSubmit(1, true);
  expect(calls).toEqual(expected);
});

it.each<[string, object, Answers, string, string[]]>([
  ['a free one', {}, {}, 'getCount createNum submit', [done]],
  ['none', { recordNum: '' }, {}, '', ['请点击按钮生成报销单号']],
  [
    'a taken one',
    {},
    { getCount: { message: 2 } },
    'getCount',
    ['已存在该报销单号，请重新点击生成按钮'],
  ],
  [
    'one that could not be checked',
    {},
    { getCount: { message: '-1' } },
    'getCount createNum submit',
    ['抱歉,验证失败！', done],
  ],
  ['a refused one', {}, { createNum: refused }, 'getCount createNum', ['不行']],
])('registers the record number: %s', async (_case, change, answers, expected, told) => {
  const { page, said, calls } = await submitting('各地财务复审', change, answers);
  await page.doSubmit(1, true);
  expect(calls.join(' ')).toBe(expected);
  expect(said).toEqual(told);
});

it.each([
  [{ payAmount: '' }, ['付款金额不能空']],
  [{ payAmount: 0 }, ['付款金额不能空']],
  [{ payAmount: '0' }, []],
  // 0 is the first choice of both.
  [{ assistant: '0', serviceFee: '0' }, []],
  [{ assistant: null }, ['请选择投标结果']],
])('checks a bond with %o', async (change, complaints) => {
  const { page, said } = await openForm(bidBondPayPage, { forms: { ...complete, ...change } });
  expect(page.vaildForm()).toBe(!complaints.length);
  expect(said).toEqual(complaints);
});

it('needs all the money back, to the cent', async () => {
  const { page, said } = await submitting('回款确认', { wFormBidBondPayDes: [{ amount: 1 }] }, {});
  await page.doAction('批准');
  expect(said).toEqual(['申请金额必须等于回款金额!']);
});

const project = { id: 7, contractNum: 'Z2', projectName: '扩容', cbankeListId: 6002 };

it.each([
  ['东海银行', { bankNo: '62', cbankeListId: 6001 }],
  ['江南地铁', { bankNo: '', bankName: '', cbankeListId: null, isPersonal: 'N' }],
])(
  'keeps the account only for the same payee, and the bond of no other project: %s',
  async (bpartnerName, expected) => {
    const forms = { ...complete, isPersonal: 'Y', cbankeListId: 6001, relateId: 9 };
    const data = { ...project, bpartnerName };
    const chosen = { operation: 'select', type: '1', data };
    const { page } = await openForm(bidBondPayPage, { forms }, chosen);
    await page.openSelectModal();
    const taken = { projectNum: 'Z2', payAim: bpartnerName, relateId: '' };
    expect(page.forms).toMatchObject({ ...taken, ...expected });
  },
);

it('forgets the linked bond with its type, and sends no link that has none', async () => {
  const { page, calls } = await submitting(
    '申请人',
    { relateId: 9, title: '投标', wflowTitle: '投标' },
    {},
  );
  page.bidBondTypeChange(2);
  expect(page.forms!.relateId).toBe(9);
  page.bidBondTypeChange('1');
  expect(page.forms).toMatchObject({ relateId: '', title: '', wflowTitle: '投标' });
  await page.doSave();
  expect(page.forms!.wflowTitle).toBe('');
  expect(calls).toEqual(['save']);
});
