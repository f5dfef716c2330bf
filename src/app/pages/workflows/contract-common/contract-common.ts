import { Component, OnInit, inject } from '@angular/core';
import { ShownSum, SumFooter, sumsOf } from '../../../forms/sum-footer';
import { Flags, TemplateCard } from '../../../forms/template-card';
import { queryOf, showLinkPage } from '../../../forms/template-links';
import { PagedList, pageOf } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { CardTemplate, TemplateColumn } from '../../../models/card-template';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { moneyText } from '../../../pipes/money';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

type Row = Record<string, unknown>;

/** A server list that its opener names, laid out by a template. */
@Component({
  selector: 'page-contract-common',
  imports: [PAGE_PARTS, PagedRows, SumFooter, TemplateCard],
  template: `
    <title-bar [title]="labelDefList.title" />
    <paged-rows empty="没有记录" following="努力加载中" [list]="list">
      <ng-template let-row>
        <template-card
          [template]="labelDefList"
          [row]="row"
          [isView]="isView"
          [isEdit]="isEdit"
          (link)="showLinkPage($event, row)"
        />
      </ng-template>
    </paged-rows>
    @if (list.reply?.sums?.length) {
      <ion-footer><sum-footer [sums]="list.reply!.sums" /></ion-footer>
    }
  `,
})
export class ContractCommonPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly stack = inject(PageStack);

  URL = '';
  /** What every request asks with, as a query's text. */
  param = '';
  labelDefList: CardTemplate = { title: '' };
  isView: Flags = {};
  isEdit: Flags = {};
  /** What the whole list comes to, where the opener knows it. */
  footer_total_list: { label: string; column?: string; value: unknown }[] = [];
  list!: PagedList<Row, string, { sums: ShownSum[] }>;

  ngOnInit() {
    const paged = this.labelDefList.isPaging ?? true;
    this.list = new PagedList(
      paged ? 10 : Infinity,
      async (page) => {
        const { posStart, count } = page;
        const query = { ...queryOf(this.param), ...(paged && { count, posStart }) };
        const reply = pageOf(await this.erp.getCommonUrlInfo<Row[]>(this.URL, query), page);
        const sums = posStart ? this.list.reply!.sums : this.sumsOf(reply.rows, paged);
        return { ...reply, sums };
      },
      '',
    );
    void this.list.reload();
  }

  showLinkPage(column: TemplateColumn, row: Row) {
    const { isView, isEdit } = this;
    void showLinkPage(this.stack, column, row, { isView, isEdit });
  }

  /** Those of a list that comes in pages are its opener's. */
  private sumsOf(rows: Row[] | undefined, paged: boolean): ShownSum[] {
    const known = paged ? this.footer_total_list : [];
    if (!known.length) return sumsOf(this.labelDefList.footer_total, rows);
    return known.map(({ label, value }) => ({ label, value: moneyText(value) }));
  }
}
