import { Directive, inject } from '@angular/core';
import { WFlowNoteoper } from '../../models/flow';
import { linesOf } from '../../models/lines';
import { ServerReply, anyResult } from '../../models/server-reply';
import { PageStack } from '../../navigation/page-stack';
import { ContractTemplateProvider } from '../../providers/workflow/contract-template';
import { FLOW_ACTIONS } from '../flow-actions';
import { ListEditors } from '../list-editors';
import { NonCustomFormPage } from '../non-custom-form-page';
import { markDiscountNodes } from './discount-nodes';
import type { FormEntry } from './form-entries';

/** What a page of a deal takes along: `providers: DEAL_ACTIONS`. */
export const DEAL_ACTIONS = [...FLOW_ACTIONS, ListEditors];

/** A form about what the company sells or buys: projects, contracts, purchases. Its lists stand behind entries. */
@Directive()
export abstract class DealFormPage<Fields extends object> extends NonCustomFormPage<Fields> {
  protected readonly stack = inject(PageStack);
  private readonly editors = inject(ListEditors);
  readonly templates = inject(ContractTemplateProvider);

  readonly entries: FormEntry<Fields>[] = [];
  /** Of a change: what it has altered. */
  readonly isChange?: Record<string, boolean>;

  protected override prepare() {
    const forms = this.forms as Record<string, unknown>;
    forms['contractCostDeptListSum'] ||= 0;
    // The pages behind the entries write into the record's own lists. Where nobody writes, what is no list stays none.
    for (const { list, fills } of this.entries)
      if (list && (forms[list] || (list in forms && fills && this.opens(fills))))
        forms[list] = linesOf(forms[list] as object[]);
    markDiscountNodes(linesOf(this.instance!['wFlowNoteoperList'] as WFlowNoteoper[]));
  }

  sees(column: string) {
    return this.right(column).view;
  }

  opens(column: string) {
    return this.right(column).edit;
  }

  /** For the pages that show what has changed. */
  get marks() {
    return this.isChange ? { isChange: this.isChange } : {};
  }

  offers({ list, view, edit, locked }: FormEntry<Fields>) {
    return (
      (!list || !!this.forms![list]) &&
      (!view || this.sees(view)) &&
      (!edit || this.opens(edit)) &&
      (!locked || !this.opens(locked))
    );
  }

  open(entry: FormEntry<Fields>) {
    const record = this.forms!;
    const given = entry.inputs(this, record);
    if (!entry.saved) void this.stack.push(entry.page, given);
    else {
      const handed = entry.edits ? record[entry.edits] : record;
      void this.editors.open(entry.page, given, handed, () => entry.saved!(this));
    }
  }

  /** Stores a list of the record at once, without the rest of the form. */
  protected async storeList(list: keyof Fields & string, path: string, failed: string) {
    const reply = await this.flowActions.send<ServerReply & { list?: unknown[] }>(
      () => this.erp.postCommonUrlInfo(path, this.forms![list] as object),
      { failed, as: { failed: 'toast' }, judge: anyResult },
    );
    if (!reply) return;
    // New lines come back with their ids.
    if (Array.isArray(reply.list)) Object.assign(this.forms!, { [list]: reply.list });
    const { [list]: lines } = this.forms as Record<string, unknown>;
    // An empty list names no record: the server takes it with the form only. And a form that was never saved is gone
    // once it is left, its lists with it.
    if (this.id && (lines as unknown[]).length) this.changes.settlePart(list, `${list}Sum`);
    await this.flowActions.refresh(this.callback);
  }
}
