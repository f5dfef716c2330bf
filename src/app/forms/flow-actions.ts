import { Injectable, OnDestroy, inject } from '@angular/core';
import type { AlertInput } from '@ionic/angular';
import { ServerReply, ok } from '../models/server-reply';
import { AlertText, Messages, readable } from '../navigation/messages';
import { ModalPages } from '../navigation/modal-pages';
import { PageStack } from '../navigation/page-stack';
import { WorkflowProvider } from '../providers/workflow/workflow-provider';

const API_DISPATCH_FLOW = '/api/v1/workflow/custom/transit/submit';

type Id = number | string | null | undefined;

export interface Forwarding {
  w_flow_instance_id: Id;
  w_flow_noteoper_id: Id;
  w_flow_definite_id: Id;
  h_people_id: Id;
  reviewresult: string;
}

export type FlowIds = Record<'w_flow_instance_id' | 'w_flow_noteoper_id', number | string>;

export interface OpinionDialog {
  title: string;
  message?: string;
  /** Said when the opinion is empty, which then keeps the dialog open; an empty text lets it pass. */
  missing?: string;
  missingIn?: 'toast' | 'alert';
}

export const DELETE_QUESTION = '是否删除？';

/** What the editor of a line closes with. */
export type EditedLine<Line> = { operation: 'cancel' } | { operation: 'select'; form: Line };

/** What a user does with a flow, whatever its form. One instance a page: `providers: [FlowActions]`. */
@Injectable()
export class FlowActions implements OnDestroy {
  private readonly erp = inject(WorkflowProvider);
  private readonly messages = inject(Messages);
  private readonly modals = inject(ModalPages);
  private readonly stack = inject(PageStack);
  private asking = false;
  private dialog?: HTMLIonAlertElement;
  private running = false;
  private closed = false;
  /** The flow's record is on its way. */
  loading = false;

  /** A question goes with its page, which the back key takes from under it. */
  ngOnDestroy() {
    this.closed = true;
    void this.dialog?.dismiss();
  }

  /** Waits for the flow's record on the page itself, which the user may leave meanwhile. Tells a failure. */
  async load<Info>(record: Promise<Info>) {
    this.loading = true;
    try {
      return await record;
    } catch (failure) {
      this.toast(readable(failure));
      return undefined;
    } finally {
      this.loading = false;
    }
  }

  /** Asks for the approval opinion; nothing when the user cancelled. */
  askOpinion({ title, message, missing, missingIn = 'toast' }: OpinionDialog) {
    const input: AlertInput = { name: 'reviewresult', type: 'text', placeholder: '审批意见' };
    return this.ask({ title, message }, [input], ({ reviewresult = '' }) => {
      if (reviewresult || !missing) return reviewresult;
      this[missingIn](missing);
      return undefined;
    });
  }

  async confirm(title: string, message?: string) {
    return !!(await this.ask({ title, message }, [], () => true));
  }

  /**
   * A dialog stays open until it has an answer or is cancelled; a second tap does not open it twice, and a
   * page that is gone asks nothing.
   */
  private async ask<Answer>(
    text: AlertText,
    inputs: AlertInput[],
    accept: (values: { reviewresult?: string }) => Answer | undefined,
  ) {
    if (this.asking || this.closed) return undefined;
    this.asking = true;
    let answer: Answer | undefined;
    const confirm = (values: { reviewresult?: string }) => {
      answer = accept(values);
      return answer !== undefined;
    };
    const buttons = [
      { text: '取消', role: 'cancel' },
      { text: '确认', handler: confirm },
    ];
    try {
      this.dialog = await this.messages.alert(text, { inputs, buttons });
      await this.dialog.onDidDismiss();
      return answer;
    } finally {
      this.dialog = undefined;
      this.asking = false;
    }
  }

  /**
   * Sends one request of the page at a time, under an indicator; a tap that comes while it runs does nothing.
   * A failure is told with the given text, or with its own, and gives nothing.
   */
  async once<Reply>(send: () => Promise<Reply>, failed: (text: string) => void) {
    if (this.running) return undefined;
    this.running = true;
    try {
      return await this.messages.during(send(), '', false);
    } catch (failure) {
      console.warn('flow', readable(failure));
      if (!this.closed) failed(readable(failure));
      return undefined;
    } finally {
      this.running = false;
    }
  }

  /** Deletes a page's flow after a question. True when the server has done it. */
  async delete(
    { id, taskid }: { id: number | string; taskid: number | string },
    send: (ids: FlowIds) => Promise<ServerReply>,
    message = '',
  ) {
    if (!id || !taskid) {
      this.alert('您还没有保存，请先保存！');
      return false;
    }
    if (!(await this.confirm(DELETE_QUESTION, message))) return false;
    const reply = await this.once(
      () => send({ w_flow_instance_id: id, w_flow_noteoper_id: taskid }),
      () => this.alert('出现错误，请重试'),
    );
    return this.judge(reply, '操作成功');
  }

  /** Hands the flow to another person. True when the server has done it. */
  async forward(forwarding: Forwarding, done = '操作成功') {
    const query = new URLSearchParams(
      Object.entries(forwarding).map(([name, value]) => [name, String(value ?? '')]),
    );
    const reply = await this.once(
      () => this.erp.postCommonUrlInfo<ServerReply>(`${API_DISPATCH_FLOW}?${query}`),
      () => this.alert('出现错误，请重试'),
    );
    return this.judge(reply, done);
  }

  /** True when the server has done it; otherwise its reason shows. Nothing is said for a failure told before. */
  judge(reply: ServerReply | undefined, done = '') {
    if (!reply) return false;
    if (ok(reply)) {
      if (done) this.alert(done);
      return true;
    }
    this.alert(reply.message || '操作失败');
    return false;
  }

  /** True when every condition holds; the text of the first that does not is shown. */
  check(conditions: [holds: unknown, complaint: string][]) {
    const broken = conditions.find(([holds]) => !holds);
    if (broken) this.alert(broken[1]);
    return !broken;
  }

  /**
   * Opens the editor of one line of a record's list: the line at the index, or a fresh one at -1.
   * The editor gets a copy as its `form`; the list changes only when it closes with "select".
   * `if (await this.flowActions.editLine('detailPage', this.forms, 'lines', index, { pay: '' })) this.sum();`
   */
  async editLine<Name extends string, Line extends object>(
    page: string,
    record: Partial<Record<Name, Line[] | null>>,
    member: Name,
    index: number,
    fresh: Line,
    inputs: object = {},
  ) {
    const form = structuredClone(record[member]?.[index] ?? fresh);
    const result = await this.modals.open<EditedLine<Line>>(page, { ...inputs, form, index });
    if (result?.operation !== 'select') return false;
    const lines: Line[] = (record[member] ??= []);
    lines.splice(index < 0 ? lines.length : index, 1, result.form);
    return true;
  }

  alert(title: string, subTitle = '') {
    if (!this.closed) this.erp.alertShow(title, subTitle);
  }

  toast(text: string) {
    if (!this.closed) void this.messages.toast(text, 2000);
  }

  /** Reloads the opener's list, where there is one: a reference view has none, or the text "null". */
  async refresh(callback: unknown) {
    if (typeof callback === 'function') await callback();
  }

  /** Refreshes the opener's list, then leaves for the inbox or one page back. A page that is gone leaves nothing. */
  async leave(to: 'inbox' | 'back', callback?: unknown) {
    // Until the page has gone, a late tap would do the work again.
    this.running = true;
    try {
      await this.refresh(callback);
      if (this.closed) return;
      if (to === 'inbox') await this.erp.gotoRoot(this.stack);
      else await this.stack.pop();
    } finally {
      this.running = false;
    }
  }
}
