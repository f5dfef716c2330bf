import { inject } from '@angular/core';
import { FREE } from '../../../forms/field-row';
import { RecordRow, RowTraits } from '../../../forms/record-rows';
import { PagedList } from '../../../lists/paged-list';
import { RecordText } from '../../../lists/record-lines';
import { RowButton } from '../../../lists/row-buttons';
import { Code, same } from '../../../models/codes';
import { ServerReply } from '../../../models/server-reply';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

export const API = '/api/v1/delivery';

/** One list of the hub: how its rows look, what narrows it, and what can be done with a row. */
export abstract class HubTab<Row extends object, Filter extends object> {
  protected readonly erp = inject(WorkflowProvider);
  protected readonly stack = inject(PageStack);
  protected readonly modals = inject(ModalPages);
  protected readonly actions = inject(PageActions);

  abstract readonly list: PagedList<Row, Filter>;
  /** The member by which a row is known. */
  protected abstract readonly key: keyof Row;
  abstract readonly lines: RecordText<Row>[][];
  abstract readonly buttons: RowButton<Row>[];
  /** Why it has no rows. */
  abstract readonly empty: string;
  /** To what it is restricted beside its filters. */
  get restriction() {
    return '';
  }

  abstract readonly filters: RecordRow<Filter>[];
  /** Of the search bar, which shares its text with the filters. */
  abstract readonly placeholder: string;
  abstract text: string;
  /** What the filters beside that text say when they let everything pass; the list starts with less. */
  protected abstract readonly all: Partial<Filter>;

  get filtered() {
    return this.list.askedOtherThan(this.all);
  }

  reset() {
    Object.assign(this.list.filter, this.all);
    this.text = '';
  }

  abstract act(action: string, row: Row): unknown;

  /** A row waits for its own requests only. No indicator shows them: whoever wants the next too early is told. */
  protected mustWait(row: Row) {
    const waits = this.actions.isBusyWith(this.nameOf(row));
    if (waits) this.actions.toast('上一操作还未完成，请稍候');
    return waits;
  }

  /** The same one, also where the list has come anew since it was tapped. */
  private nameOf(row: Row) {
    return `${String(this.key)} ${String(row[this.key])}`;
  }

  /** The row holds at once what was saved of it. */
  protected keep(row: Row, saved: Partial<Row>) {
    this.list.change((shown) => same(shown[this.key], row[this.key]), saved);
  }

  /** The user searches. */
  search() {
    return this.list.reload();
  }

  /** What the server has may be another than what is shown. */
  renew(): Promise<boolean> {
    return this.list.renew();
  }

  /** Asks the server something about a row. */
  protected ask<Answer>(row: Row, request: () => Promise<Answer>) {
    return this.actions.once(request, (why) => this.actions.toast(why), false, this.nameOf(row));
  }

  /**
   * Has the server do something, asked first where there is a question. True when it is done. `lost` hears when it may
   * be done without an answer.
   */
  protected async post(
    row: Row,
    path: string,
    query: Record<string, Code>,
    question = '',
    done = '操作成功',
    lost = () => undefined as void,
  ) {
    if (this.mustWait(row)) return false;
    if (question && !(await this.actions.confirm(question))) return false;
    const sent = await this.actions.send(
      () =>
        this.erp
          .postCommonUrlInfo<ServerReply>(`${API}/${path}`, '', query)
          .catch((failure: unknown) => {
            lost();
            throw failure;
          }),
      { done, indicator: false, row: this.nameOf(row) },
    );
    // It may be done all the same, or a colleague was faster.
    if (!sent) void this.renew();
    return !!sent;
  }
}

/** What a list asks for in place of its filters, while a document is chosen. */
export interface OfDocument {
  docid: Code;
  adOrgId: Code;
}

/** A list that shows only what belongs to the chosen document, as long as one is chosen. */
export abstract class FollowingTab<
  Row extends object,
  Filter extends { of?: OfDocument },
> extends HubTab<Row, Filter> {
  override get restriction() {
    const { of } = this.list.asked;
    return of ? `只显示所选单证 ${of.docid} 的记录` : '';
  }

  override get filtered() {
    return !this.list.asked.of && super.filtered;
  }

  /** The tab is shown again: what was there is old. */
  show(of?: OfDocument) {
    this.list.rows = [];
    this.list.totalCount = 0;
    return this.search(of);
  }

  override search(of?: OfDocument) {
    this.list.filter.of = of;
    return super.search();
  }
}

const free = () => FREE;

/** A filter that the user chooses from a list, and one to type. */
export const chosenFrom = <Filter>(
  options: RowTraits<Filter>['options'],
  valueKey = 'id',
  textKey = 'name',
): RowTraits<Filter> => ({ kind: 'choice', right: free, options, valueKey, textKey });
export const typed = (placeholder: string) => ({ right: free, placeholder });
