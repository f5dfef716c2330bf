import { Directive, inject } from '@angular/core';
import { FlowButton, WFlowNoteoper, currentEntry } from '../models/flow';
import { ServerReply, ok, wordsOf } from '../models/server-reply';
import { WorkFlowInstance } from '../models/workflow';
import { WorkflowProvider } from '../providers/workflow/workflow-provider';
import { FlowActions } from './flow-actions';
import { FORWARD } from './flow-traits';

const API_DISPATCH_FLOW = '/api/v1/workflow/custom/transit/submit';

export const isForwarded = (entry?: WFlowNoteoper) => Number(entry?.oper_ID) === FORWARD;

/** Told when it is done, with the remark that the server may have made. */
export const doneWith = (done: string) => (reply: ServerReply) =>
  [done, !ok(reply) && wordsOf({ ...reply })].filter(Boolean).join('，');

/** A flow that is filled in and decided on here, whether the server or a page of its own describes its form. */
@Directive()
export abstract class FlowFormPage {
  protected readonly erp = inject(WorkflowProvider);
  protected readonly flowActions = inject(FlowActions);
  readonly changes = this.flowActions.watch(() => this.edited);

  id: number | string = '';
  taskid: number | string = '';
  callback?: unknown;

  actions: FlowButton[] = [];
  private dis_h_people_id = '';

  abstract readonly instance?: WorkFlowInstance;
  /** Sets the flows of this form apart from those of all others. */
  protected abstract readonly kind: string;
  /** Its user may change something of the record. */
  protected abstract readonly isOpen: boolean;
  /** What its user changes: the record, and whatever the page keeps beside it. */
  protected abstract readonly filledIn: unknown;

  /** Nothing until the record has come, and nothing in one that is closed. */
  get edited() {
    if (!this.actions.length) return undefined;
    return { ...(this.filledIn as object), forwardTo: this.dis_h_people_id };
  }

  get w_flow_instance_id() {
    return this.id ?? '';
  }

  /** The user was asked for an opinion and no more. The answer goes back to whoever asked, who is held to the checks. */
  protected get onlyAsked() {
    return !this.isOpen && isForwarded(currentEntry(this.instance!));
  }

  /** What is made when the flow is new: of which kind, and whose. */
  protected get newFlow() {
    return `flow ${this.kind} ${this.instance?.h_people_id}`;
  }

  setDispather(h_people_id: string) {
    this.dis_h_people_id = h_people_id;
  }

  /** False: nobody was chosen to whom the flow goes. The user has been told, and led to that row below the form. */
  protected hasReceiver() {
    if (this.dis_h_people_id) return true;
    this.flowActions.alert('请选择转发人员');
    this.flowActions.leadTo('workflow-dispatch', 'nearest');
    return false;
  }

  protected async forward(reviewresult: string, done = '操作成功') {
    const forwarding = {
      w_flow_instance_id: this.id,
      w_flow_noteoper_id: this.taskid,
      w_flow_definite_id: this.instance?.w_flow_definite_id,
      h_people_id: this.dis_h_people_id,
      reviewresult,
    };
    const reply = await this.flowActions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_DISPATCH_FLOW, '', forwarding),
      { done },
    );
    if (reply) await this.flowActions.leave('inbox', this.callback);
  }
}
