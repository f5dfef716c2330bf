import { Injectable, inject } from '@angular/core';
import type { AlertInput } from '@ionic/angular';
import { Answer } from '../lists/answer';
import { LineOf, changeLine } from '../models/lines';
import { ServerReply } from '../models/server-reply';
import { ModalPages } from '../navigation/modal-pages';
import { PageActions } from '../navigation/page-actions';
import { PageCall, PageInputs, PageName } from '../navigation/page-registry';
import { PageStack } from '../navigation/page-stack';
import { WorkflowProvider } from '../providers/workflow/workflow-provider';
import { LineEditors } from './line-editors';
import { Changes } from '../navigation/unsaved';

export type FlowIds = Record<'w_flow_instance_id' | 'w_flow_noteoper_id', number | string>;

export interface OpinionDialog {
  /** What the opinion is about to be sent with. */
  oper: number;
  title: string;
  message?: string;
  /** Said when the opinion is empty, which then keeps the dialog open; an empty text lets it pass. */
  missing?: string;
}

export const DELETE_QUESTION = '是否删除？';

/** What the editor of a line closes with. */
export type EditedLine<Line> =
  { operation: 'cancel' } | { operation: 'select'; form: Line; index: number };

/** What a user does with a flow, whatever its form. A page takes it with `providers: FLOW_ACTIONS`. */
@Injectable()
export class FlowActions extends PageActions {
  private readonly erp = inject(WorkflowProvider);
  private readonly modals = inject(ModalPages);
  protected override readonly stack = inject(PageStack);
  private readonly editors = new LineEditors();
  /** Keeps what was typed when the user thinks again, or the server refuses: for the same operation only. */
  private readonly opinion: AlertInput = {
    name: 'reviewresult',
    type: 'text',
    placeholder: '审批意见',
  };
  private opinionOn?: number;
  /** Of the button that the user has tapped last. */
  colour?: string;
  private changes?: Changes;
  /** The flow's record: on its way, or why it did not come. The frame shows it and offers to ask again. */
  record?: Answer<unknown>;

  /** Fetches and takes over the flow's record; all of it happens again when the user tries again. */
  async load(record: () => Promise<unknown>) {
    this.record = new Answer(record);
    return this.record.ask();
  }

  /** For the page's member `changes`: given the part of the record that the user may change. */
  watch(edited: () => unknown) {
    return (this.changes = new Changes(edited));
  }

  /** For a form inside the page that writes something itself: nobody is asked about it. */
  own(write: () => unknown) {
    if (this.changes) this.changes.own(write);
    else write();
  }

  /** Asks for the approval opinion; nothing when the user cancelled. */
  async askOpinion({ oper, title, message, missing }: OpinionDialog) {
    if (oper !== this.opinionOn) this.opinion.value = '';
    this.opinionOn = oper;
    const typed = await this.prompt(
      { title, message },
      [this.opinion],
      ({ reviewresult }) => (reviewresult ? '' : missing),
      '确认',
      this.colour,
    );
    return typed?.['reviewresult'];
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
    const ids = { w_flow_instance_id: id, w_flow_noteoper_id: taskid };
    return !!(await this.send(() => send(ids), { done: '操作成功' }));
  }

  /**
   * Opens the editor of one line of a record's list as a modal page: the line at the index, or a fresh one at -1.
   * The editor gets a copy as its `form`; the line enters the list when it is saved, and only then this gives it.
   * `if (await this.flowActions.editLine('detailPage', this.forms, 'lines', index, { pay: '' })) this.sum();`
   */
  editLine<Page extends PageName, Holder extends object, Name extends keyof Holder>(
    page: Page,
    record: Holder,
    member: Name,
    index: number,
    fresh: LineOf<Holder[Name]>,
    inputs?: PageInputs<Page>,
  ) {
    return changeLine(record, member, index, fresh, async (form) => {
      const editor = [page, { ...inputs, form, index }] as PageCall;
      const result = await this.modals.open<EditedLine<typeof form>>(...editor);
      return result?.operation === 'select' ? result.form : undefined;
    });
  }

  /** The same for an editor that is pushed onto the stack: a `FormComponent`. */
  pushLine<Page extends PageName, Holder extends object, Name extends keyof Holder>(
    page: Page,
    record: Holder,
    member: Name,
    index: number,
    fresh: LineOf<Holder[Name]>,
    inputs?: PageInputs<Page>,
  ) {
    return changeLine(record, member, index, fresh, async (form) =>
      (await this.editors.open(page, form, { ...inputs, index })) ? form : undefined,
    );
  }

  /** Reloads the opener's list, where there is one: a reference view has none, or the text "null". */
  async refresh(callback: unknown) {
    if (typeof callback === 'function') await callback();
  }

  /** Refreshes the opener's list, then leaves for the inbox or one page back. A page that is gone leaves nothing. */
  override async leave(to: 'inbox' | 'back' = 'back', callback?: unknown) {
    // Until the page has gone, a late tap would do the work again.
    this.running.add(this);
    this.changes?.settle();
    try {
      await this.refresh(callback);
      if (this.closed) return;
      if (to === 'inbox') await this.erp.gotoRoot(this.stack);
      else await super.leave();
    } finally {
      this.running.delete(this);
    }
  }
}

/** For a page of a flow: parts that serve any page get the same instance as `PageActions`. */
export const FLOW_ACTIONS = [FlowActions, { provide: PageActions, useExisting: FlowActions }];
