import { Component, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { FLOW_ACTIONS, FlowActions } from '../../../forms/flow-actions';
import { blanked, instancePart } from '../../../forms/flow-bodies';
import { APPROVE, BACK } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { RecordRow } from '../../../forms/record-rows';
import { isThere } from '../../../models/codes';
import { FlowButton, FlowPage, WFlowNoteoper } from '../../../models/flow';
import { linesOf } from '../../../models/lines';
import { shownDate } from '../../../models/local-time';
import { ServerReply, wordsOf } from '../../../models/server-reply';
import { WorkFlowInstance, WorkflowStatus } from '../../../models/workflow';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_EMAIL = '/api/v1/workflow/emailApply';
const API_SUBMIT = `${API_EMAIL}/submit`;
const DEFINITE_ID = 15;

const APPROVAL_NODES = ['上级经理审批', 'IT总监审核', '事业部平台总监'];
const IT_NODES = ['IT开通邮箱账号', '关闭临时账号'];

/** What would end a value in the text of parameters, or change it. */
const MARKS = /[%&+#\s]/g;

const KINDS = [
  { value: 'Y', text: '内部员工' },
  { value: 'N', text: '外部人员' },
  { value: 'I', text: '新入职' },
];
const GENDERS = [
  { value: 'M', text: '男' },
  { value: 'F', text: '女' },
];

interface EmailApplication {
  wFormEmailId?: number | string;
  /** "Y" an employee, "N" an outsider, "I" somebody who joins. */
  isIn?: string;
  outCompany?: string;
  employeeno?: string;
  name?: string;
  gender?: string;
  identificationNo?: string;
  mobilephone?: string;
  applyReason?: string;
  account?: string;
  effect?: string;
  invalid?: string;
}

interface EmailApplyInfo {
  email: EmailApplication;
  workFlowBaseInfo?: WorkFlowInstance;
  /** The flow's header, by position. */
  instanceInfo?: unknown[] | null;
  /** The history; each entry by position, too. */
  wFlowNoteoperStr?: unknown[][] | null;
  department_id?: number | string;
}

/** Approves a mailbox that was applied for at a desk, and has it opened or closed. */
@Component({
  selector: 'page-email',
  imports: [FORM_PARTS, IonButton],
  providers: FLOW_ACTIONS,
  templateUrl: './email.html',
})
export class emailPage implements FlowPage, OnInit {
  private readonly erp = inject(WorkflowProvider);
  readonly flowActions = inject(FlowActions);

  id: number | string = '';
  taskid: number | string = '';
  status: WorkflowStatus = 'new';
  title = '';
  callback?: unknown;

  instinceInfo: EmailApplyInfo = { email: {} };
  instance?: WorkFlowInstance;
  actions: FlowButton[] = [];
  loaded = false;
  private reviewresult = '';

  // It was filled in at a desk; here it is only read.
  readonly applied: RecordRow<EmailApplication>[] = [
    ['员工类型:', 'isIn', { options: KINDS, required: true }],
    ['公司名', 'outCompany', { required: true, when: ({ isIn }) => this.handling && isIn === 'N' }],
    ['员工号', 'employeeno', { required: true, when: ({ isIn }) => this.handling && isIn === 'Y' }],
    ['姓名', 'name', { required: true }],
    ['性别', 'gender', { options: GENDERS }],
    ['身份证号', 'identificationNo'],
    ['联系电话', 'mobilephone'],
    ['申请理由', 'applyReason', { required: true }],
  ];
  readonly account: RecordRow<EmailApplication>[] = [['账号', 'account']];
  readonly period: RecordRow<EmailApplication>[] = [
    ['生效时间', ({ effect }) => shownDate(effect, true), { required: true }],
    ['失效时间', ({ invalid }) => shownDate(invalid, true), { required: true }],
  ];

  ngOnInit() {
    void this.flowActions.load(() => this.loadRecord());
  }

  private async loadRecord() {
    const known = !!this.id && !!this.taskid;
    const query = {
      w_flow_definite_id: DEFINITE_ID,
      status: this.status,
      w_flow_instance_id: known ? this.id : '',
      w_flow_noteoper_id: known ? this.taskid : '',
    };
    const address = `${API_EMAIL}/createOrUpdate`;
    const info = await this.erp.getCommonUrlInfo<EmailApplyInfo & ServerReply>(address, query);
    if (!info?.email) throw new Error(info?.message || '流程加载失败');
    this.instinceInfo = info;
    this.loaded = true;
    this.instance = headerOf(info);
    if (this.waitsAt(APPROVAL_NODES)) this.actions = [{ text: '批准' }, { text: '回退' }];
    if (this.waitsAt(IT_NODES)) this.actions = [{ text: '提交' }];
  }

  get w_flow_instance_id() {
    return this.id;
  }

  get email() {
    return this.instinceInfo.email;
  }

  /** Only whoever handles the flow sees who exactly the mailbox is for. */
  get handling() {
    return this.status === 'pending' && !!this.instinceInfo.workFlowBaseInfo;
  }

  get checksMailbox() {
    return this.waitsAt(IT_NODES);
  }

  private waitsAt(nodes: string[]) {
    const node = this.instinceInfo.workFlowBaseInfo?.['note_name'] as string;
    return this.handling && nodes.includes(node);
  }

  async doAction(text: string) {
    if (text === '批准') await this.addReviewResult(APPROVE);
    if (text === '回退') await this.addReviewResult(BACK);
    if (text === '提交') await this.itSubmit();
  }

  private async addReviewResult(oper: number) {
    const missing = oper === BACK ? '打回必须填写审批意见' : '';
    const opinion = await this.flowActions.askOpinion({ oper, title: '审批', missing });
    if (opinion === undefined) return;
    this.reviewresult = opinion;
    await this.doSubmit(oper);
  }

  private async doSubmit(oper: number) {
    const { workFlowBaseInfo, department_id, email } = this.instinceInfo;
    const part = {
      definite_name: 'Email申请流程',
      w_flow_noteoper_id: this.taskid,
      pid: '',
    };
    const body = {
      instance: { ...instancePart(workFlowBaseInfo!, part), pro_department_id: department_id },
      forms: blanked(email),
      reviewresult: this.reviewresult,
      oper,
    };
    const reply = await this.flowActions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_SUBMIT, body),
      { done: '提交成功', failed: '提交失败', as: { failed: 'toast' } },
    );
    if (reply) await this.leave();
  }

  /** Has the mail server do what the node is for; that also moves the flow on. */
  private async itSubmit() {
    const text = this.itParameters();
    const reply = await this.ask(`${API_EMAIL}/openEmail20181103?${text}`, text);
    if (reply === undefined) return;
    const result = reply?.result;
    const message = reply?.message ?? '';
    if (!isThere(result)) this.flowActions.toast('提交失败');
    else if (isZero(result)) await this.leave();
    // Such a result, a text or a list, comes with a message that says it all.
    else if ((result as unknown as ArrayLike<unknown>)[1] === '0') this.flowActions.alert(message);
    else this.flowActions.alert(`失败：${message}`);
  }

  async invalidButton2() {
    const text = this.itParameters({ account: this.email.account });
    const reply = await this.ask(`${API_EMAIL}/invalidEmailAndAD20181103`, text);
    if (reply === undefined) return;
    const result = reply?.result;
    // Without one it is done, unless the server's words say otherwise.
    const refusal = isThere(result) ? '' : wordsOf({ ...reply });
    if (refusal) this.flowActions.alert(refusal);
    else if (result === 'err') this.flowActions.alert('请提交');
    else if (isZero(result)) {
      this.flowActions.alert('邮箱已存在,流程自动提交！');
      await this.doSubmit(APPROVE);
    } else this.flowActions.alert('邮箱已关闭,请提交流程');
  }

  /** The mail server reads the values as they stand. */
  private itParameters(more: Record<string, unknown> = {}) {
    const { instanceInfo, workFlowBaseInfo, email } = this.instinceInfo;
    const header = linesOf(instanceInfo);
    const parameters = {
      w_flow_instance_id: header[1],
      w_flow_noteoper_id: this.taskid,
      w_flow_definite_id: DEFINITE_ID,
      taskid: workFlowBaseInfo?.['taskid'],
      emailId: email.wFormEmailId,
      pid: header[32],
      ...more,
    };
    return Object.entries(parameters)
      .map(([name, value]) => `${name}=${String(value ?? '').replace(MARKS, encodeURIComponent)}`)
      .join('&');
  }

  private ask(address: string, parameters: string) {
    return this.flowActions.once(
      () => this.erp.postCommonUrlInfo<ServerReply | null>(address, parameters),
      () => this.flowActions.toast('提交失败'),
    );
  }

  private leave() {
    return this.flowActions.leave('inbox', this.callback);
  }
}

const isZero = (result: unknown) => result === 0 || result === '0';

/** What the positions of header and history stand for. */
function headerOf({ instanceInfo, wFlowNoteoperStr }: EmailApplyInfo) {
  if (!instanceInfo) return undefined;
  const [proposername, division_name, department_name, company_name] = [6, 19, 21, 45].map(
    (position) => String(instanceInfo[position] ?? ''),
  );
  const wFlowNoteoperList = linesOf(wFlowNoteoperStr).map((entry) => {
    const [task_NAME, acceptName, accept_TIME, oper_name, review_TIME, , reviewresult] = entry;
    const [note_STATUS, agentName] = entry.slice(7);
    return {
      task_NAME,
      acceptName,
      accept_TIME,
      oper_name,
      review_TIME,
      reviewresult,
      note_STATUS,
      agentName,
    } as WFlowNoteoper;
  });
  return { proposername, division_name, department_name, company_name, wFlowNoteoperList };
}
