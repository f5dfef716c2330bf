import { Component, ElementRef, OnInit, ViewContainerRef, inject, viewChild } from '@angular/core';
import { FORM_COMPONENTS } from '../../forms/workflow-instance/form-components';
import type { WorkflowInstanceComponent } from '../../forms/workflow-instance/meta-form';
import { FLOW_ACTIONS, FlowActions } from '../../forms/flow-actions';
import { FREE, HIDDEN, SHOWN } from '../../forms/field-row';
import { FlowFrame } from '../../forms/flow-frame';
import { isOn } from '../../models/codes';
import { ColumnRight, FieldRight, FlowPage, currentEntry, rightsIn } from '../../models/flow';
import { linesOf } from '../../models/lines';
import { ServerReply, anyResult, ok } from '../../models/server-reply';
import { WorkflowMeta } from '../../models/workflow';
import { NeedsNewStart, late } from '../../navigation/late';
import { Messages, readable } from '../../navigation/messages';
import {
  FlowAction,
  WORKFLOW_OPTIONS,
  actionUrl,
  isPlainRecord,
} from '../../providers/workflow/routing-tables';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';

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
export class WorkflowCommonPage implements FlowPage, OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly flow = inject(FlowActions);
  private readonly messages = inject(Messages);
  readonly changes = this.flow.watch(() => this.edited);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly slot = viewChild.required('form', { read: ViewContainerRef });

  key = '';
  name = '';
  url = '';
  id: number | string = '';
  taskid: number | string = '';
  callback?: () => Promise<void>;

  meta?: WorkflowMeta;
  actions: { name: string; text: string }[] = [];
  private columns: ColumnRight[] = [];
  private component?: WorkflowInstanceComponent;
  private dis_h_people_id = '';

  constructor() {
    this.flow.toastTime = 2000;
  }

  get title() {
    return this.name;
  }

  get instance() {
    return this.meta?.instance;
  }

  private get edited() {
    const { meta, dis_h_people_id } = this;
    return this.actions.length ? [meta?.forms, meta?.subList, dis_h_people_id] : undefined;
  }

  get w_flow_instance_id() {
    return this.id ?? '';
  }

  /** The user was asked for an opinion and no more. The answer goes back to whoever asked, who is held to the checks. */
  private get onlyAsked() {
    const forwarded = Number(currentEntry(this.instance!)?.oper_ID) === this.erp.ACTION_FORWARD;
    return forwarded && !this.component?.editable;
  }

  /** What is made when the flow is new: of which kind, and whose. */
  private get newFlow() {
    return `flow ${this.key} ${this.instance?.h_people_id}`;
  }

  get haveAttachment() {
    return !!this.erp.getHaveAttachment(this.key);
  }

  ngOnInit() {
    void this.flow.load(() => this.initMeta());
  }

  /** In a plain record: a column is as open as the server says, and the rest unless all is locked. */
  right(column: string): FieldRight {
    if (!column) return isOn(this.meta?.readonly) ? SHOWN : FREE;
    return this.columns.filter(({ name }) => name === column).at(-1) ?? HIDDEN;
  }

  setDispather(h_people_id: string) {
    this.dis_h_people_id = h_people_id;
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
    if (this.id) this.flow.found(this.newFlow);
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
    if (failure instanceof NeedsNewStart && this.flow.shown) this.messages.pageFailed(failure);
    throw failure;
  }

  /** The form marks what is missing; the user is led to the first of it. */
  private isComplete() {
    if (this.component?.validMeta()) return true;
    setTimeout(() =>
      this.element.querySelector('flow-row.error')?.scrollIntoView({ block: 'center' }),
    );
    return false;
  }

  /** Submits or sends back, with an opinion. */
  private async decide(action: FlowAction) {
    const back = action === 'back';
    if (!this.onlyAsked && (await this.component?.mayDecide?.(back)) === false) return;
    const code = back ? this.erp.ACTION_BACK : this.erp.ACTION_APPROVE;
    const opinion = await this.flow.askOpinion({
      oper: code,
      title: '审批意见',
      message: '请输入审批意见',
      missing: back ? '打回必须填写审批意见' : '',
    });
    if (opinion === undefined) return;
    const plain = isPlainRecord(this.instance?.w_flow_definite_id);
    await this.send(plain ? action : code, opinion);
  }

  private async send(action: FlowAction | number, reviewResult?: string) {
    const request = () => this.erp.doNextWorkFlow({ meta: this.meta!, action, reviewResult });
    const reply = await this.flow.send(request, {
      failed: readable,
      as: 'toast',
      judge: anyResult,
      creates: !this.id && this.newFlow,
      shownBy: ['WorkflowListPage', { curStatus: action === 'save' ? 'pending' : 'finished' }],
    });
    if (!reply) return;
    // Done, but not without a remark.
    if (!ok(reply) && reply.message) this.flow.toast(reply.message);
    await this.flow.leave('inbox', this.callback);
  }

  private async doDelete() {
    const id = this.instance?.w_flow_definite_id;
    const path = isPlainRecord(id) ? actionUrl(WORKFLOW_OPTIONS, id, 'delete') : API_DELETE_FLOW;
    const deleted = await this.flow.delete(this, (ids) => this.erp.deleteCommonUrlInfo(path, ids));
    if (deleted) await this.flow.leave('inbox', this.callback);
  }

  private async doDispatch() {
    if (!this.dis_h_people_id) {
      this.flow.alert('请选择转发人员');
      return;
    }
    const opinion = await this.flow.askOpinion({
      oper: this.erp.ACTION_FORWARD,
      title: '审批意见',
      message: '请输入审批意见',
    });
    if (opinion === undefined) return;
    const forwarded = await this.flow.forward({
      w_flow_instance_id: this.id,
      w_flow_noteoper_id: this.taskid,
      w_flow_definite_id: this.instance?.w_flow_definite_id,
      h_people_id: this.dis_h_people_id,
      reviewresult: opinion,
    });
    if (forwarded) await this.flow.leave('inbox', this.callback);
  }
}
