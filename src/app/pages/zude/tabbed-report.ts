import { Component, TemplateRef, contentChild, input } from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { ListTab, ListTabs } from '../../lists/list-tabs';
import { PagedList } from '../../lists/paged-list';
import { PagedRows } from '../../lists/paged-rows';
import { PageQuery, PageReply } from '../../models/server-reply';
import { PAGE_PARTS } from '../../navigation/page-parts';

type Asking<Row, More> = (tab: string, page: PageQuery) => Promise<(PageReply<Row> & More) | null>;

/**
 * The lists of one report, by their names on the server. The page tells it when it is entered: the list that shows is
 * asked for then, again and again.
 */
export class ReportLists<Row, More = unknown> {
  readonly tabs: ListTab<PagedList<Row, string, More>>[];

  constructor(
    titles: Record<string, string>,
    /** Which one shows. */
    public tab: string,
    ask: Asking<Row, More>,
  ) {
    this.tabs = Object.entries(titles).map(([value, title]) => {
      const list = new PagedList<Row, string, More>(20, (page) => ask(value, page), '');
      return { value, title, list, total: () => (list.touched ? list.totalCount : undefined) };
    });
  }

  get list() {
    return this.tabs.find(({ value }) => value === this.tab)!.list;
  }

  entered() {
    void this.list.renew();
  }
}

/**
 * A page that is nothing but such lists:
 * `<tabbed-report title="巡检单" [lists]="lists"><ng-template let-ticket>…</ng-template></tabbed-report>`.
 * What else stands between the tags is the page's foot.
 */
@Component({
  selector: 'tabbed-report',
  imports: [ListTabs, NgTemplateOutlet, PAGE_PARTS, PagedRows],
  template: `
    @let shown = lists();
    <title-bar [title]="title()">
      @if (shown.tabs.length > 1) {
        <ion-toolbar><list-tabs [tabs]="shown.tabs" [(tab)]="shown.tab" /></ion-toolbar>
      }
    </title-bar>
    <paged-rows [list]="shown.list" [empty]="empty()">
      <ng-template let-record>
        <ng-container *ngTemplateOutlet="row(); context: { $implicit: record }" />
      </ng-template>
    </paged-rows>
    <ng-content />
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class TabbedReport<Row, More = unknown> {
  readonly title = input.required<string>();
  readonly lists = input.required<ReportLists<Row, More>>();
  readonly empty = input('没有符合条件的记录');
  readonly row = contentChild.required<TemplateRef<{ $implicit: Row }>>(TemplateRef);
}
