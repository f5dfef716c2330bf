import { Component, OnInit, ViewContainerRef, inject, viewChild } from '@angular/core';
import { FORM_COMPONENTS } from '../../forms/workflow-instance/form-components';
import type { WorkflowInstanceComponent } from '../../forms/workflow-instance/meta-form';
import { FLOW_ACTIONS } from '../../forms/flow-actions';
import { FREE, HIDDEN, SHOWN } from '../../forms/field-row';
import { FlowFormPage, doneWith } from '../../forms/flow-form-page';
import { FlowFrame } from '../../forms/flow-frame';
import { APPROVE, BACK, FORWARD } from '../../forms/flow-traits';
import { isOn } from '../../models/codes';
import { ColumnRight, FieldRight, FlowPage, rightsIn } from '../../models/flow';
import { linesOf } from '../../models/lines';
import { ServerReply, anyResult } from '../../models/server-reply';
import { WorkflowMeta } from '../../models/workflow';
import { NeedsNewStart, late } from '../../navigation/late';
import { Messages, readable } from '../../navigation/messages';
import {
  FlowAction,
  WORKFLOW_OPTIONS,
  actionUrl,
  isPlainRecord,
} from '../../providers/workflow/routing-tables';

const API_DELETE_FLOW = '/api/v1/workflow/custom/delete';

/** The server's names of the actions, with their buttons. */
const ACTION_TEXTS: Record<string, string> = {
  save: '保存',
  submit: '提交',
  zf: '转发',
  delete: '删除',
  back: '回退',
};

/** Shows any custom flow and lets the user act on it. The flow's own form is hosted in the middle. */
@Component({
  selector: 'page-workflow-common',
  imports: [FlowFrame],
  providers: [FLOW_ACTIONS],
  template: `
    <flow-frame
      between=" "
      [page]="this"
      [attachments]="haveAttachment"
      [urgency]="instance?.emergency ?? ''"
    >
      <ng-container #form />
    </flow-frame>
  `,
})
export class WorkflowCommonPage extends FlowFormPage implements FlowPage, OnInit {
  private readonly messages = inject(Messages);
  private readonly slot = viewChild.required('form', { read: ViewContainerRef });

  key = '';
  name = '';
  url = '';

  meta?: WorkflowMeta;
  override actions: { name: string; text: string }[] = [];
  private columns: ColumnRight[] = [];
  private component?: WorkflowInstanceComponent;

  constructor() {
    super();
    this.flowActions.toastTime = 2000;
  }

  get title() {
    return this.name;
  }

  get instance() {
    return this.meta?.instance;
  }

  protected get kind() {
    return this.key;
  }

  protected get isOpen() {
    return !!this.component?.editable;
  }

  protected get filledIn() {
    return [this.meta?.forms, this.meta?.subList];
  }

  get haveAttachment() {
    return !!this.erp.getHaveAttachment(this.key);
  }

  ngOnInit() {
    void this.flowActions.load(() => this.initMeta());
  }

  /** In a plain record: a column is as open as the server says, and the rest unless all is locked. */
  right(column: string): FieldRight {
    if (!column) return isOn(this.meta?.readonly) ? SHOWN : FREE;
    return this.columns.filter(({ name }) => name === column).at(-1) ?? HIDDEN;
  }

  async doAction(text: string) {
    const action = this.actions.find((each) => each.text === text);
    if (!action || !this.meta) return;
    // Whoever can't fill in what is missing must be able to send the flow back to those who can.
    if (action.name !== 'back' && !this.onlyAsked && !this.isComplete()) return;
    if (action.name === 'save') await this.send('save');
    else if (action.name === 'delete') await this.doDelete();
    else if (action.name === 'zf') await this.doDispatch();
    else await this.decide(action.name as FlowAction);
  }

  private async initMeta() {
    const form = FORM_COMPONENTS[this.erp.gainWorkflowComponent(this.key) ?? ''];
    const [meta, load] = await Promise.all([
      this.erp.getWorkflowDetail(this.url),
      form && late(form).catch((failure) => this.codeFailed(failure)),
    ]);
    const instance = meta?.instance;
    if (!instance) throw new Error((meta as ServerReply | null)?.message || '流程加载失败');
    if (!instance.pro_department_id) {
      instance.pro_department_id = instance.department_id;
      instance.loginDate = this.erp.getNowFormatDate();
    }
    this.meta = meta;
    this.columns = rightsIn(meta['columnList'] as ColumnRight[]);
    if (this.id) this.flowActions.found(this.newFlow);
    if (!load) return;
    this.component = this.slot().createComponent(load).instance;
    this.component.setMeta(meta);
    this.component.setFlowOptions(this.erp);
    this.actions = linesOf(meta.action)
      .filter(({ name }) => Object.hasOwn(ACTION_TEXTS, name))
      .map(({ name }) => ({ name, text: ACTION_TEXTS[name] }));
  }

  /** A new release has taken it away: trying again can't help. */
  private codeFailed(failure: unknown): never {
    if (failure instanceof NeedsNewStart && this.flowActions.shown)
      this.messages.pageFailed(failure);
    throw failure;
  }

  /** The form marks what is missing; the user is led to the first of it. */
  private isComplete() {
    if (this.component?.validMeta()) return true;
    setTimeout(() => this.flowActions.leadTo('flow-row.error'));
    return false;
  }

  /** Submits or sends back, with an opinion. */
  private async decide(action: FlowAction) {
    const back = action === 'back';
    if (!this.onlyAsked && (await this.component?.mayDecide?.(back)) === false) return;
    const oper = back ? BACK : APPROVE;
    const opinion = await this.askOpinion(oper, back ? '打回必须填写审批意见' : '');
    if (opinion === undefined) return;
    const plain = isPlainRecord(this.instance?.w_flow_definite_id);
    await this.send(action, plain ? action : oper, opinion);
  }

  private askOpinion(oper: number, missing = '') {
    const text = { title: '审批意见', message: '请输入审批意见' };
    return this.flowActions.askOpinion({ oper, ...text, missing });
  }

  private async send(name: FlowAction, action: FlowAction | number = name, reviewResult?: string) {
    const request = () => this.erp.doNextWorkFlow({ meta: this.meta!, action, reviewResult });
    const reply = await this.flowActions.send(request, {
      done: doneWith(`${ACTION_TEXTS[name]}成功`),
      failed: readable,
      as: 'toast',
      judge: anyResult,
      creates: !this.id && this.newFlow,
      shownBy: ['WorkflowListPage', { curStatus: name === 'save' ? 'pending' : 'finished' }],
    });
    if (reply) await this.flowActions.leave('inbox', this.callback);
  }

  private async doDelete() {
    const id = this.instance?.w_flow_definite_id;
    const path = isPlainRecord(id) ? actionUrl(WORKFLOW_OPTIONS, id, 'delete') : API_DELETE_FLOW;
    const deleted = await this.flowActions.delete(this, (ids) =>
      this.erp.deleteCommonUrlInfo(path, ids),
    );
    if (deleted) await this.flowActions.leave('inbox', this.callback);
  }

  private async doDispatch() {
    if (!this.hasReceiver()) return;
    const opinion = await this.askOpinion(FORWARD);
    if (opinion !== undefined) await this.forward(opinion);
  }
}
