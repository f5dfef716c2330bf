/*
 * Checks that a form which needs a record number can be approved only once it has one, and that
 * users without the right to give it are not held up. A small page is rendered with a real number
 * row, while open supplies a stubbed server and returns the recorders. Each test clicks the row's
 * button or approves, lets the page settle, and reads the requests, the messages and the text on
 * screen.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Messages } from '../navigation/messages';
import { ModalPages } from '../navigation/modal-pages';
import { PageStack } from '../navigation/page-stack';
import { WorkflowProvider } from '../providers/workflow/workflow-provider';
import { FlowRecordNum } from './flow-record-num';
import { FLOW_ACTIONS } from './flow-actions';
import { INBOX } from './flow-traits';
import { FlowForm, NonCustomFormPage, RecordNum } from './non-custom-form-page';

// The tests' browser can't scroll.
beforeAll(() => (Element.prototype.scrollIntoView = () => undefined));

/**
 * The member holds the number in the record; the column carries the right to give it.
 */
const NUMBERED = { member: 'record_num', column: 'RECORD_NUM_NOW' };

@Component({
  imports: [FlowRecordNum],
  providers: FLOW_ACTIONS,
  template: `
    @if (forms) {
      <flow-record-num
        [right]="right('RECORD_NUM_NOW')"
        [value]="forms.record_num"
        (generate)="getRecordNum()"
      />
    }
  `,
})
class PaymentPage extends NonCustomFormPage<{ record_num?: string }> {
  recordNum: RecordNum = NUMBERED;

  /**
   * Being a getter, it picks up the recordNum that open assigns after the page has been
   * constructed.
   */
  get flow(): FlowForm {
    const { recordNum } = this;
    return {
      ...INBOX,
      path: 'pay',
      showId: 3,
      store: 'body',
      flowName: '',
      recordNum,
    };
  }
}

/** Opens a payment whose record has no number yet; `answer` is what the server says to the next question. */
async function open(edit: boolean, recordNum: RecordNum) {
  const asked: unknown[][] = [];
  const said: string[] = [];
  // The answer is looked up on this object at each request, so a test can replace it between two
  // clicks.
  const server = {
    answer: async (): Promise<unknown> => ({
      instance: {},
      forms: {},
      action: [{ name: 'submit' }],
      columnList: [{ name: 'RECORD_NUM_NOW', view: true, edit }],
    }),
  };
  const getCommonUrlInfo = (...request: unknown[]) => {
    asked.push(request);
    return server.answer();
  };
  const alertShow = (text: string) => said.push(text);
  const during = (work: Promise<unknown>) => work;
  const alert = async ({ title }: { title: string }) => {
    said.push(title);
    return { onDidDismiss: async () => ({}) };
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: WorkflowProvider, useValue: { getCommonUrlInfo, alertShow } },
      { provide: Messages, useValue: { during, alert, toast: alertShow } },
      { provide: ModalPages, useValue: {} },
      { provide: PageStack, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(PaymentPage);
  // Has to happen before the first settled(), since nothing is rendered until then and the page
  // should start with its final settings.
  fixture.componentInstance.recordNum = recordNum;
  const row: HTMLElement = fixture.nativeElement;
  // The first pass starts pending work, the wait lets it finish, and the second pass draws its
  // result.
  const settled = async () => {
    fixture.detectChanges();
    await fixture.whenStable();
    fixture.detectChanges();
  };
  await settled();
  // Forgets the requests made while loading. The array is emptied in place because the stub and
  // the test share it.
  asked.length = 0;
  return { page: fixture.componentInstance, server, asked, said, row, settled };
}

// The shared address is asked with the flow's id and answers in num. A path of the form's own is
// appended to the flow's path, 'pay', is asked without parameters, and answers in record_num.
it.each([
  [
    'the shared address',
    { ...NUMBERED, flowId: 34 },
    { num: 'BX1' },
    ['/api/v1/workflow/getRecordNum', { w_flow_definite_id: 34 }],
  ],
  [
    "the form's own address",
    { ...NUMBERED, path: 'queryRECORD_NUMByID' },
    { record_num: 'BX1' },
    ['/api/v1/workflow/pay/queryRECORD_NUMByID', undefined],
  ],
])('a number from %s is needed to approve', async (_case, recordNum, reply, request) => {
  const { page, server, asked, said, row, settled } = await open(true, recordNum);
  await page.doAction('批准');
  expect(said).toEqual(['请生成报销单号！']);

  server.answer = async () => reply;
  row.querySelector('button')!.click();
  // The second click comes before the first answer has arrived and must not draw another number;
  // the single request expected below proves it.
  row.querySelector('button')!.click();
  await settled();
  expect(asked).toEqual([request]);
  expect(row.textContent).toContain('BX1');

  // A request that fails leaves the number in place, so approval still goes through afterwards.
  server.answer = () => Promise.reject(new Error('offline'));
  row.querySelector('button')!.click();
  await settled();
  expect(row.textContent).toContain('BX1');
  // Taking the messages out with splice lets the next expectation start from an empty list.
  expect(said.splice(0)).toEqual(['请生成报销单号！', expect.any(String)]);
  await page.doAction('批准');
  expect(said.splice(0)).toEqual(['审批']);

  // Unlike a failed request, a refusal by the server clears the number, and approving asks for one
  // again.
  server.answer = async () => ({ result: 0, message: '单号已用完' });
  row.querySelector('button')!.click();
  await settled();
  expect(row.textContent).not.toContain('BX1');
  await page.doAction('批准');
  expect(said).toEqual(['单号已用完', '请生成报销单号！']);
});

// With the column closed there is no button, so demanding a number would leave the user stuck;
// approval goes straight to its dialog.
it('whoever may not give the number approves without it', async () => {
  const { page, said, row } = await open(false, { ...NUMBERED, flowId: 34 });
  expect(row.querySelector('button')).toBeNull();
  await page.doAction('批准');
  expect(said).toEqual(['审批']);
});
