/*
 * Checks how project forms ask for missing data, offer their entries, pass inputs on and store the
 * divisions' budget. Most tests build a page with formOf, which puts stubbed services around it
 * and empties the shared recorders; the page then fills said, posted and opened, and the
 * assertions read them. Since formOf also resets reply, a test that wants another answer has to
 * set it afterwards. Two tests load their page through openForm instead.
 */
import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FieldRight } from '../../models/flow';
import { Events } from '../../navigation/events';
import { Messages } from '../../navigation/messages';
import { ModalPages } from '../../navigation/modal-pages';
import { PageStack } from '../../navigation/page-stack';
import { projectPage } from '../../pages/workflows-non-custom/project/project';
import { projectcancelPage } from '../../pages/workflows-non-custom/projectcancel/projectcancel';
import { projectchangePage } from '../../pages/workflows-non-custom/projectchange/projectchange';
import { tpprojectPage } from '../../pages/workflows-non-custom/tpproject/tpproject';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { DEAL_ACTIONS } from '../deals/deal-form-page';
import { FlowActions } from '../flow-actions';
import { BACK, CANCEL } from '../flow-traits';
import { HAND_BACK } from '../line-editors';
import { openForm } from '../testing';
import { ProjectFormPage } from './project-form-page';
import { ProjectNumbers } from './project-numbers';
import { ProjectRecord } from './project-record';

/**
 * Alert titles and toast texts share this one list, in the order in which they appear.
 */
let said: string[];
/**
 * Pairs of the last part of a request's path and a copy of its body.
 */
let posted: [string, unknown][];
let opened: [string, object][];
/**
 * An Error makes a post fail; an object is what the server answers.
 */
let reply: object | Error;

/** A form at a node that opens some columns and hides others. */
function formOf<Page extends ProjectFormPage>(
  page: Type<Page>,
  forms: ProjectRecord,
  rights: Record<string, Partial<FieldRight>> = {},
  instance = {},
) {
  // The stubs below read these variables when they are called, so they write to the fresh arrays
  // and see a reply that is assigned later.
  [said, posted, opened, reply] = [[], [], [], { result: 1 }];
  const say = ({ title }: { title: string }) => said.push(title);
  const erp = {
    postCommonUrlInfo: async (path: string, body: unknown) => {
      // The body is cloned because the form may go on changing the same list; without the copy,
      // the assertion would see its later state instead of what was sent.
      posted.push([path.split('/').at(-1)!, structuredClone(body)]);
      if (reply instanceof Error) throw reply;
      return reply;
    },
    getCommonUrlInfo: async () => reply,
  };
  const messages = {
    alert: say,
    toast: (text: string) => said.push(text),
    during: (request: unknown) => request,
  };
  // The new length of the array is at least 1, so the page is told that it was opened. The entry
  // is recorded before the promise is returned, which lets a test read opened without waiting.
  const push = async (...page: [string, object]) => !!opened.push(page);
  TestBed.configureTestingModule({
    providers: [
      ...DEAL_ACTIONS,
      { provide: Messages, useValue: messages },
      { provide: WorkflowProvider, useValue: erp },
      { provide: PageStack, useValue: { push } },
      { provide: ModalPages, useValue: {} },
    ],
  });
  // The injection context is needed for the page's inject() calls. Made with new, the page is not
  // rendered, and Angular runs none of its lifecycle hooks.
  const form = TestBed.runInInjectionContext(() => new page());
  // A named column can be seen but not edited unless its right says otherwise: { sale_cost: {} }
  // is read-only, { dept_list: OPEN } is editable. Columns that are not named are absent from the
  // list.
  const columnList = Object.entries(rights).map(([name, right]) => ({
    name,
    view: true,
    edit: false,
    ...right,
  }));
  // The record, its flow instance and the rights are handed over directly, so no request is needed
  // to load the form.
  form.instinceInfo = { instance, forms, columnList };
  return form;
}

const OPEN = { edit: true };
const NUMBERS = { n_contractinfo_code: OPEN, n_contract_num: OPEN, customer_code: OPEN };
const CHOICE = { choose_cancel: OPEN };

// The last member of each case is the one complaint expected, or undefined for a valid form.
// Without rights, an empty record passes, because nobody could fill it in. A contract number of
// '0' counts as missing, while 7 is accepted.
it.each([
  [projectPage, {}, NUMBERS, '请生成项目号!'],
  [projectPage, {}, {}, undefined],
  [projectPage, { n_contractinfo_code: 'Z1', n_contract_num: '0' }, NUMBERS, '请生成合同号!'],
  [tpprojectPage, { n_contractinfo_code: 'Z1', n_contract_num: 7 }, NUMBERS, '请选择客户编码!'],
  [projectcancelPage, {}, CHOICE, '请选择取消方式!'],
  [projectcancelPage, { choose_cancel: '2' }, CHOICE, '请选择转入项目号!'],
  [projectcancelPage, { choose_cancel: '1' }, CHOICE, undefined],
])('%# asks for what can be filled in', (page, forms, rights, complaint) => {
  // Checking stops at the first failure: the first case lacks all three values, yet only the
  // project number is asked for.
  expect(formOf<ProjectFormPage>(page, forms, rights).vaildForm()).toBe(!complaint);
  expect(said).toEqual(complaint ? [complaint] : []);
});

it.each([
  ['a project is cancelled', projectPage, CANCEL, false],
  ['a project goes back', projectPage, BACK, true],
  ['a change goes back, whose form has no way to fill in a number', projectchangePage, BACK, false],
  ['a cancellation is given up', projectcancelPage, CANCEL, true],
])('when %s, its form is checked or not', (_case, page, oper, checked) => {
  expect(formOf<ProjectFormPage>(page, {}).flow.checkedAfter.includes(oper)).toBe(checked);
});

/**
 * The lists are empty but present. That matters because a list that comes as null is offered only
 * where it can be filled.
 */
const LISTS: ProjectRecord = {
  wFormLocationcodeList: [],
  wFormContractPaymentList: [],
  wFormContractSaleCostList: [],
  contractCostDeptList: [],
  wFormContractSaleList: [],
};

// Labels are compared in order, so moving an entry breaks these cases as surely as hiding it. The
// same open right on contract_sale gives one label on a project and another on a cancellation,
// where the shares stay read-only.
it.each([
  [
    'nothing but what everybody sees',
    projectPage,
    {},
    ['审批信息', '事业部成本预算（事业部填写 ）'],
  ],
  [
    'what the columns show, and editors where they are open',
    projectPage,
    { contract_zk: {}, sale_cost: {}, contract_sale: OPEN, dept_list: OPEN },
    [
      '审批信息',
      '折扣信息',
      '销售成本明细相关(销售填写)',
      '事业部成本预算（事业部填写 ）',
      '服务业绩分摊',
    ],
  ],
  [
    'all figures of a cancellation, and its shares to read',
    projectcancelPage,
    { contract_sale: OPEN },
    [
      '审批信息',
      '折扣信息',
      '合同收款信息(销售填写)',
      '销售成本明细相关(销售填写)',
      '事业部成本预算（事业部填写 ）',
      '服务业绩分摊（销售填写）',
    ],
  ],
  [
    'a special approval with its services last',
    tpprojectPage,
    {},
    [
      '审批信息',
      '合同收款信息(销售填写)',
      '销售成本明细相关(销售填写)',
      '事业部成本预算（事业部填写 ）',
      '折扣信息',
    ],
  ],
])('offers %s', (_case, page, rights, labels) => {
  const form = formOf<ProjectFormPage>(page, LISTS, rights);
  const offered = form.entries.filter((entry) => form.offers(entry));
  expect(offered.map(({ label }) => label)).toEqual(labels);
});

// Each case gives the list as it arrives, whether payment_edit is open, how many entries are
// offered and what is sent back. Only a null list that nobody can fill stays hidden; where it can
// be filled, null is offered and sent as an empty array.
it.each([
  [null, true, 1, []],
  ['', true, 1, []],
  [{}, false, 1, []],
  [null, false, 0, ''],
])('a list that comes as %j where it can be filled: %j', async (list, edit, offered, sent) => {
  const { page } = await openForm(projectPage, {
    forms: { wFormContractPaymentList: list },
    columnList: [
      { name: 'contract_pay', view: true, edit: false },
      { name: 'payment_edit', view: true, edit },
    ],
  });
  // The record holds no other list, so this counts the payment entry alone.
  expect(page.entries.filter((entry) => page.offers(entry))).toHaveLength(offered);
  expect(page['getFormParam']()).toMatchObject({ wFormContractPaymentList: sent });
});

const SET_ASIDE = [{ value: 'Z1', name: 'Z1' }];

// NUMBERS opens the contract number in each case, so only the node's name and the list of choices
// decide. The node that gives out numbers differs between the two pages.
it.each<[string, Type<ProjectFormPage>, string, object[] | undefined, boolean]>([
  ['chosen where some were set aside', projectPage, '总部商务', SET_ASIDE, true],
  ['made where none was', projectPage, '总部商务', [], false],
  ['made at any other node', projectPage, '总经理审批', SET_ASIDE, false],
  ['chosen in a special approval, too', tpprojectPage, '商务开号', SET_ASIDE, true],
  ['made there where none was set aside', tpprojectPage, '商务开号', [], false],
])('numbers are %s', (_case, page, note_name, choices, chosen) => {
  const forms = { n_contractinfo_code_options: choices } as ProjectRecord;
  const form = formOf<ProjectFormPage>(page, forms, NUMBERS, { note_name });
  const numbers = TestBed.createComponent(ProjectNumbers);
  // The page is a required input, which throws if it is read before it is set, so this has to come
  // before choicesOf.
  numbers.componentRef.setInput('page', form);
  const offered = numbers.componentInstance.choicesOf('n_contractinfo_code_options');
  // Identity is compared, not content: the component returns the record's own array. An empty one
  // becomes undefined, which means that a new number is made.
  expect(offered).toBe(chosen ? choices : undefined);
});

it('calls some rows of a special approval otherwise, and compares its net amount, too', () => {
  const { projectRows, contractRows, renewalRows } = formOf(tpprojectPage, {});
  const captions = (rows: [string, ...unknown[]][]) => rows.map(([caption]) => caption);
  expect(captions(projectRows).slice(0, 3)).toEqual(['销售机会编号', '销售机会名称', '关联特批']);
  expect(captions(contractRows)).toContain('预计合同金额');
  expect(captions(contractRows)).not.toContain('合同净额');
  expect(captions(renewalRows)).toEqual(['合同总价', '项目成本', '销售成本', '合同净额']);
});

it('hands what has changed to five pages, and a price view only where the record has one', () => {
  // A new object is built because listPrice is added further down; on LISTS itself it could leak
  // into other tests.
  const everything = { ...LISTS, contractCostSaleList: [], wFormProjectMemberList: [] };
  const form = formOf(projectchangePage, everything);
  // Each entry is opened without asking whether it is offered, so rights play no part in the
  // counts below.
  for (const entry of form.entries) form.open(entry);
  // The presence of the key counts here, whatever its value.
  const marked = opened.filter(([, inputs]) => 'isChange' in inputs);
  expect(marked).toHaveLength(5);
  expect(opened.filter(([, inputs]) => 'listPrice' in inputs)).toEqual([]);
  form.forms!.listPrice = '';
  // The same entry was opened before without a price view. That it passes one now shows that
  // inputs are gathered at each opening.
  form.open(form.entries[1]);
  expect(opened.at(-1)).toMatchObject(['ContractProjectPage', { listPrice: '' }]);
});

it('follows a list that the user has changed, however it was left, and trusts the server otherwise', async () => {
  const terms = [{ pay_money: '450,000' }];
  // The sum differs from the single line of 450,000 on purpose, so that adding up too early would
  // show.
  const forms = { wFormContractPaymentList: terms, wFormContractPaymentListSum: 500000 };
  const { page } = await openForm(projectPage, { forms });
  page.ionViewWillEnter();
  expect(forms.wFormContractPaymentListSum).toBe(500000);
  // The list is changed in place and no editor reports it. On the next entry the page has to
  // notice by itself and add up 450,000 and 0.5, reading the comma as a thousands separator.
  terms.push({ pay_money: '0.5' });
  page.ionViewWillEnter();
  expect(forms.wFormContractPaymentListSum).toBe(450000.5);
});

describe('the budget of the divisions', () => {
  // Together with 0.2 this makes 100.1. Plain floating-point addition would give
  // 100.10000000000001, so the exact comparison below also covers rounding, as well as adding text
  // to a number.
  const line = { money: '99.90' };

  async function saved(answer: object | Error) {
    const form = formOf(
      projectPage,
      { contractCostDeptList: [line, { money: 0.2 }] },
      { dept_list: OPEN },
    );
    // Set after formOf, which would otherwise put its own successful answer back.
    reply = answer;
    form.open(form.entries.find(({ edit }) => edit === 'dept_list')!);
    // Plays the part of the editor that returns its lines; the event is what sets off the saving.
    TestBed.inject(Events).publish(HAND_BACK, form.forms);
    // Publishing returns no promise to wait for, so the end of saving is read from busy. The first
    // poll runs at once, hence busy must already be true when publish returns.
    await vi.waitFor(() => expect(TestBed.inject(FlowActions).busy).toBe(false));
    return form.forms!;
  }

  // A returned list replaces the lines, and any other outcome keeps them. A refusal shows the
  // server's own message, a failed request the text that the page supplies.
  it.each([
    ['takes the ids of its lines', { result: 1, list: [{ id: 1 }] }, [{ id: 1 }], []],
    ['loses no line without a list', { result: '3' }, [line, { money: 0.2 }], []],
    [
      'stays when it is refused',
      { result: '0', message: '不行' },
      [line, { money: 0.2 }],
      ['不行'],
    ],
    ['stays when it does not arrive', new Error(), [line, { money: 0.2 }], ['保存事业部预算失败']],
  ])('%s', async (_case, answer, lines, texts) => {
    const forms = await saved(answer);
    expect(posted).toEqual([['saveCostDeptList', [line, { money: 0.2 }]]]);
    // The total is there even when storing fails, because prepareUpdateDept adds up before it
    // sends.
    expect(forms).toEqual({ contractCostDeptList: lines, contractCostDeptListSum: 100.1 });
    expect(said).toEqual(texts);
  });

  it.each([
    ['is settled in a flow that the inbox has', 7, true],
    ['gets lost with a form that was never saved', '', false],
  ])('%s', async (_case, id, settled) => {
    const form = formOf(projectPage, { contractCostDeptList: [] }, { dept_list: OPEN });
    form.id = id;
    form.actions = [{ text: '保存' }];
    // Marks the state to compare with. It has to come before the new list is assigned, or that
    // list would not count as a change.
    form.changes.start();
    form.forms!.contractCostDeptList = [line];
    // Called directly instead of through the event, so that the test can await it.
    await form.prepareUpdateDept();
    expect(form.changes.none).toBe(settled);
  });
});
